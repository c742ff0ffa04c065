#include "view/scene/hud/hud.hpp"

#include "city/catalogue/levels.hpp"
#include "city/world/city.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr double slideMs = 150;

void slideTo(const Group& bar, double y, Owner owner, Timing timing) {
    bar.display()->tweens().run(std::move(owner), std::move(timing),
                                [bar, from = bar.y(), y](double share) { bar.setY(std::lerp(from, y, share)); });
}

} // namespace

Hud::Hud(SceneContext& scene)
    : bottom(scene), side(scene, bottom.group()), top(scene), scene_(scene), visitingBar_(scene),
      corner_(scene.layers.ui.addGroup()) {
    followCity();
    followScreen();
    scene.holds.changed[Held::Bars].connect(scope_,
                                            [this](bool isHeld, double ms) { isHeld ? makeWay(ms) : comeBack(ms); });
    scene.citySwitch->arrived.connect(scope_, [this](MapArrival arrival) {
        followCity();
        const Progress& progress = scene_.gameStats.progress;
        if (arrival != MapArrival::Loaded) top.showLevelProgress(levelProgress(progress.level, progress.xp), 0);
    });
    scene.ui.display.resized.connect(scope_, [this] {
        slide_.reset();
        followScreen();
    });
}

void Hud::makeWay(double ms) {
    bottom.hideUIMenus();
    visitingBar_.fade(0, ms);
    fadeTopBar(0, ms);
    // A tool puts its own controls where the bottom bar was.
    fadeBottomBar(0, scene_.tools->banner() ? 0 : ms);
}

void Hud::comeBack(double ms) {
    if (!scene_.gameStats.gates.myMap) return visitingBar_.fade(1, ms);
    fadeTopBar(1, ms);
    fadeBottomBar(1, ms);
}

void Hud::fadeTopBar(double alpha, double ms) {
    fadeTo(top.group(), alpha, ms);
    fadeTo(corner_, alpha, ms);
}

void Hud::fadeBottomBar(double alpha, double ms) {
    fadeTo(bottom.group(), alpha, ms);
}

void Hud::followCity() {
    top.showLevel();
    bottom.followCity();
    side.followCity();
}

void Hud::updateOnLanguageChange() {
    top.rewriteFigures();
    scene_.eyeTool->refresh();
}

void Hud::slideAway() {
    if (restoreControl_) return;
    bottom.hideUIMenus();
    restoreControl_ = addCornerControl(scene_, corner_, {.name = "close", .icon = "close"}, [this] { slideBack(); });
    followScreen();

    slide_.reset();
    slideTo(bottom.group(), bottomY() + 60, slide_, {.time = slideMs});
    slideTo(top.group(), topY() - 100, slide_, {.time = slideMs});
    restoreControl_.after(slideMs, [this] {
        bottom.group().setVisible(false);
        top.group().setVisible(false);
    });
}

void Hud::slideBack() {
    if (!restoreControl_) return;
    restoreControl_.cancelTweens();
    std::exchange(restoreControl_, {}).fadeAway(slideMs);

    slide_.reset();
    for (const auto& [bar, y] : {std::pair{bottom.group(), bottomY()}, std::pair{top.group(), topY()}}) {
        bar.setVisible(true);
        slideTo(bar, y, slide_, {.time = slideMs, .easing = easing::outQuad});
    }
}

void Hud::followScreen() const {
    top.group().setY(topY());
    bottom.group().setY(bottomY());
    top.followScreen();
    bottom.followScreen();
    side.followScreen();
    restoreControl_.setPosition({hudRight(scene_.ui) - 20, topY() + cornerControlDrop});
}

double Hud::topY() const {
    return scene_.ui.screen().top;
}

double Hud::bottomY() const {
    return scene_.ui.screen().bottom() - barLift;
}

} // namespace bm
