#include "base/language.hpp"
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

std::string describe(Display& display, const LayerStack& layers, const Device& device, const Language& language) {
    const auto childrenOf = [&](std::initializer_list<Group> groups) {
        int count = 0;
        for (const Group& group : groups) count += group.childCount();
        return language.comma_value(count);
    };
    return fmt::format("tex: {}mb  mem: {}mb    zoom: x{}\nland: {}  buildings: {}\ntransport: {}   anim: {}",
                       display.textures().memoryUsed() >> 20, floorToInt(device.memoryInUseKb() / 1024),
                       floorToInt(layers.master.scale().x * 100) / 100.0, childrenOf({layers.land}),
                       childrenOf({layers.building}),
                       childrenOf({layers.path, layers.road, layers.transportOverlay, layers.railway, layers.overpass}),
                       childrenOf({layers.car, layers.carOverpass, layers.train, layers.people}));
}

} // namespace

Group addFrameRatePanel(const Group& parent, const LayerStack& layers, Device& device, const Language& language) {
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

    panel.onFrame([=, &display, &device, &language, frames = 0, sum = 0, lastMs = display.loop().nowMs()]() mutable {
        panel.setPosition({display.screen().left + 25, display.screen().bottom() - 130});
        const double nowMs = display.loop().nowMs();
        sum += floorToInt(1000 / std::max(nowMs - std::exchange(lastMs, nowMs), 1.0));
        if (++frames < framesPerAverage) return;
        rate.setText(fmt::format("FPS: {}", sum / frames));
        facts.setText(describe(display, layers, device, language));
        frames = sum = 0;
    });
    return panel;
}

} // namespace bm
