#include "view/scene/controls/screenshot.hpp"

#include "base/log.hpp"
#include "city/world/city.hpp"
#include "engine/system/calendar.hpp"
#include "engine/system/files.hpp"
#include "engine/system/settings.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/ui.hpp"

#include <map>
#include <optional>

namespace bm {
namespace {

/// With the fill that each had. An offer of land may have hidden one already.
std::map<TilePos, std::optional<double>> hidePadlocks(SceneContext& scene) {
    constexpr TileRect innerTiles{{5, 5}, {maxTilesX - 5, maxTilesY - 5}};
    std::map<TilePos, std::optional<double>> fills;
    for (const TilePos tile : innerTiles) {
        if (!scene.city.map[tile].building.isPadlock() || !scene.map.isVisible(tile)) continue;
        fills[tile] = scene.map.setBuildingFill(tile, 0);
    }
    scene.map.preRender();
    return fills;
}

std::string unusedName(const Files& files, const Clock& clock) {
    const std::string stem = dateText(clock.localDate(clock.unixSeconds()), "brindlemark-%Y-%m-%d-%H%M%S");
    std::string name = stem + ".png";
    for (int copy = 2; files.find(Folder::Pictures, name) == FilePresence::Present; ++copy) {
        name = fmt::format("{}-{}.png", stem, copy);
    }
    return name;
}

} // namespace

void takeScreenshot(SceneContext& scene) {
    scene.layers.message.clear();
    scene.layers.ui.setVisible(!scene.settings.debug);
    const auto fills = hidePadlocks(scene);
    const Bitmap picture = scene.ui.display.captureScreen();
    for (const auto& [padlock, fill] : fills) scene.map.setBuildingFill(padlock, fill);
    scene.map.preRender();
    scene.layers.ui.setVisible(true);

    const std::string name = unusedName(scene.files, scene.ui.loop.clock());
    const FileResult written = scene.files.write(Folder::Pictures, name, picture.toPng());
    logLine("{} {}", written ? "screenshot saved to" : "could not write", scene.files.path(Folder::Pictures, name));
}

} // namespace bm
