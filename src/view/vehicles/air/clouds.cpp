#include "view/vehicles/air/clouds.hpp"

#include "base/coordinates.hpp"
#include "engine/display/texture_cache.hpp"
#include "view/render/motion.hpp"

namespace bm {
namespace {

constexpr Vec2 frameSize{216, 108};
constexpr Vec2 cloudSize{128, 64};
constexpr int shapes = 8;
constexpr double fadeMs = 1000;
constexpr double spacingMs = 5000;
constexpr int margin = 5;
constexpr int drift = 10;
constexpr double thinsFromZoom = 0.6;

int cloudsFor(int framesPerSecond) {
    constexpr int leastFps = 15;
    // It is measured over one frame, which may have been very short.
    const int fps = framesPerSecond == 0 ? leastFps : std::min(framesPerSecond, EventLoop::framesPerSecond);
    return fps < leastFps ? 0 : 5 + (fps - leastFps) / 3;
}

} // namespace

Clouds::Clouds(const TrafficContext& traffic)
    : traffic_(traffic), sheet_(traffic.ui.display.textures().gridSheet("images/assets/cloud.png", frameSize)) {
    sheet_.preload();
}

void Clouds::addClouds() {
    if (!traffic_.gameStats.settings.weather) return;
    comingClouds_.reset();
    traffic_.layers.cloud.cancelTweens();
    traffic_.layers.cloud.clear();

    const int count = cloudsFor(traffic_.gameStats.view.avgFPS);
    for (int i = 1; i <= count; ++i) addCloudAfter(i * spacingMs);
    hasClouds_ = true;
    followZoom();
}

void Clouds::removeClouds() {
    hasClouds_ = false;
    comingClouds_.reset();
    const Group& layer = traffic_.layers.cloud;
    layer.tweenTo({.alpha = 0}, {.time = fadeMs / 2, .onComplete = [layer] { layer.clear(); }});
}

void Clouds::followZoom() const {
    if (hasClouds_) traffic_.layers.cloud.setAlpha(std::clamp(1 - (traffic_.zoom() - thinsFromZoom) * 2, 0.0, 1.0));
}

void Clouds::addCloudAfter(double ms) {
    traffic_.ui.loop.after(comingClouds_, ms, [this] { addCloud(); });
}

void Clouds::addCloud() {
    if (!traffic_.gameStats.settings.weather) return;
    Random& random = traffic_.random;

    const int x = random.between(drift, maxTilesX - drift);
    const Group cloud = traffic_.layers.cloud.addGroup(gridToScreenXY(x, maxTilesY + margin));
    const double scale = random.between(5, 9);
    cloud.setScale({random.oneIn(2) ? -scale : scale, scale});

    const Picture picture = sheet_.frame(random.between(1, shapes));
    const double grey = random.between(90, 100) / 100.0;
    const double height = random.between(50, 100);
    cloud.addImage(picture, {.size = cloudSize, .color = {0, 0, 0}, .alpha = 0.15});
    cloud.addImage(picture, {.at = {0, -height}, .size = cloudSize, .color = {grey, grey, grey}});

    const double time = random.between(160'000, 320'000);
    cloud.setAlpha(0);
    cloud.tweenTo({.alpha = random.between(7, 10) / 10.0}, {.time = fadeMs});
    cloud.tweenTo({.alpha = 0}, {.time = fadeMs, .delay = time - fadeMs});
    addMotion(cloud, {.to = gridToScreenXY(x + random.between(-drift, drift), -margin),
                      .time = time,
                      .onComplete = [cloud] { cloud.remove(); }});
    // Its successor does not depend on it: a change of city sweeps the sky.
    addCloudAfter(time + random.between(30'000, 75'000));
}

} // namespace bm
