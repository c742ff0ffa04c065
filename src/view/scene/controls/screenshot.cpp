#include "view/scene/controls/screenshot.hpp"

#include "base/log.hpp"
#include "city/world/city.hpp"
#include "engine/system/calendar.hpp"
#include "engine/system/files.hpp"
#include "engine/system/settings.hpp"
#include "view/scene/scene_core.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

void showPadlocks(SceneCore& scene, bool shown) {
    constexpr TileRect innerTiles{{5, 5}, {maxTilesX - 5, maxTilesY - 5}};
    for (const TilePos tile : innerTiles) {
        if (!scene.city.map[tile].building.isPadlock() || !scene.map.isVisible(tile)) continue;
        scene.map.setBuildingFill(tile, shown ? std::nullopt : std::optional(0.0));
    }
    scene.map.preRender();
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

void takeScreenshot(SceneCore& scene) {
    scene.layers.message.clear();
    scene.layers.ui.setVisible(!scene.settings.debug);
    showPadlocks(scene, false);
    const Bitmap picture = scene.ui.display.captureScreen();
    showPadlocks(scene, true);
    scene.layers.ui.setVisible(true);

    const std::string name = unusedName(scene.files, scene.ui.loop.clock());
    const FileResult written = scene.files.write(Folder::Pictures, name, picture.toPng());
    logLine("{} {}", written ? "screenshot saved to" : "could not write", scene.files.path(Folder::Pictures, name));
}

} // namespace bm
