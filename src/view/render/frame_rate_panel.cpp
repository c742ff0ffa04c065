#include "base/numbers.hpp"
#include "engine/display/display.hpp"
#include "engine/system/device.hpp"
#include "engine/system/event_loop.hpp"
#include "view/render/debug_panels.hpp"
#include "view/render/layer_stack.hpp"

#include <fmt/core.h>

namespace bm {

namespace {

constexpr int framesPerAverage = 31;

int childrenOf(std::initializer_list<Group> layers) {
    int count = 0;
    for (const Group& layer : layers) count += layer.childCount();
    return count;
}

std::string describe(Display& display, const LayerStack& layers, const Device& device) {
    return fmt::format("tex: {}mb  mem: {}mb    zoom: x{:.2f}\nland: {}  buildings: {}\ntransport: {}   anim: {}",
                       display.textures().memoryUsed() >> 20, floorToInt(device.memoryInUseKb() / 1024),
                       layers.master.scale().x, layers.land.childCount(), layers.building.childCount(),
                       childrenOf({layers.path, layers.road, layers.transportOverlay, layers.railway, layers.overpass}),
                       childrenOf({layers.car, layers.carOverpass, layers.train, layers.people}));
}

} // namespace

Group addFrameRatePanel(const Group& parent, const LayerStack& layers, Device& device) {
    Display& display = *parent.display();
    Group panel = parent.addGroup();
    panel.setScale(0.8);
    panel.addRect({.at = {-20, -5},
                   .size = {300, 105},
                   .cornerRadius = 10,
                   .color = black,
                   .anchor = anchors::left,
                   .alpha = 0.5});
    const Label rate = panel.addLabel({.at = {5, -35}, .size = 22, .font = Font::Bold, .anchor = anchors::left});
    const Label facts = panel.addLabel(
        {.at = {5, 10}, .size = 14, .font = Font::Bold, .color = Color::grey(0.75), .anchor = anchors::left});

    panel.onFrame([=, &display, &device, frames = 0, since = display.loop().nowMs()]() mutable {
        panel.setPosition({display.screen().left + 25, display.screen().bottom() - 130});
        if (++frames < framesPerAverage) return;
        const double now = display.loop().nowMs();
        rate.setText(fmt::format("FPS: {}", roundToInt(divideOr(1000.0 * frames, now - since))));
        facts.setText(describe(display, layers, device));
        frames = 0;
        since = now;
    });
    return panel;
}

} // namespace bm
