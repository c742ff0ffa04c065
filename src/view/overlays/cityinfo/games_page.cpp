#include "view/overlays/cityinfo/games_page.hpp"

#include "city/online/online.hpp"
#include "engine/display/scroll_view.hpp"
#include "engine/display/texture_cache.hpp"
#include "engine/system/device.hpp"
#include "engine/system/files.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr Vec2 pictureSize{600, 323};
constexpr double barHeight = 40;
constexpr double cardSpacing = 700;
/// Each download is read at once, so they can all pass through one file.
constexpr std::string_view downloadFile = "othergame.jpg";

const std::string& storeLink(const OtherGame& game, const DeviceFacts& device) {
    if (device.isIOS) return game.ios;
    return device.isAmazon ? game.amazon : game.google;
}

Picture readPicture(SceneContext& scene, std::string_view bytes) {
    if (!scene.files.write(Folder::Temporary, downloadFile, bytes)) return {};
    return scene.ui.display.textures().fromFile(scene.files.path(Folder::Temporary, downloadFile));
}

/// Takes the place of a spinner.
void downloadPicture(SceneContext& scene, const Group& card, const OtherGame& game) {
    const auto show = [&scene, card, spinner = addSpinner(scene.ui, card)](const Picture& picture) {
        spinner.remove();
        picture ? card.addImage(picture, {.size = pictureSize}) : addEmptyMark(scene.ui, card);
    };
    scene.online.community.getGamePicture(
        card, game,
        {[&scene, show](std::string_view bytes) { show(readPicture(scene, bytes)); }, [show] { show(Picture()); }});
}

void fillCard(SceneContext& scene, const Group& card, const OtherGame& game) {
    const Ui& ui = scene.ui;
    const Vec2 barAt{0, (pictureSize.y + barHeight) / 2};
    card.addRect({.size = pictureSize, .color = Color::grey(0.15)});
    card.addRect({.at = barAt, .size = {pictureSize.x, barHeight}, .color = Color::grey(0.1)});
    addText(ui, card, {.text = game.name, .at = barAt, .width = pictureSize.x - 20, .oneLine = true});
    downloadPicture(scene, card, game);
    if (const std::string& link = storeLink(game, ui.device.facts()); !link.empty()) {
        onClick(card, [&ui, link] { ui.device.openUrl(link); });
    }
}

} // namespace

void buildGamesPage(SceneContext& scene, const Group& page, Vec2 size, const std::vector<OtherGame>& games) {
    if (games.empty()) addEmptyMark(scene.ui, page, size / 2);
    const Vec2 stripSize = size - Vec2{4, 4};
    const double length = cardSpacing * static_cast<double>(games.size());
    const ScrollView strip(page,
                           {.at = size / 2, .size = stripSize, .axis = Axis::Horizontal, .contentLength = length});
    Vec2 at{(std::max(stripSize.x - length, 0.0) + cardSpacing) / 2, (stripSize.y - barHeight) / 2};
    for (const OtherGame& game : games) {
        fillCard(scene, strip.content().addGroup(at), game);
        at.x += cardSpacing;
    }
}

} // namespace bm
