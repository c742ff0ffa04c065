#include "view/ui/assets_manager.hpp"

#include "base/log.hpp"
#include "engine/display/texture_cache.hpp"

namespace bm {
namespace {

constexpr std::string_view sheetFiles[] = {"images/ui.png", "images/assets/flags.png", "minigame/images/images.png",
                                           "images/assets/day/trees.png"};
constexpr std::string_view placeholder = "tmp";

} // namespace

void AssetsManager::init() {
    sheets_.clear();
    for (const std::string_view file : sheetFiles) sheets_.push_back(textures_.sheet(file));
    for (const Sheet& sheet : sheets_) sheet.preload();
    checkboxes_ = textures_.gridSheet("images/settings.png", {80, 70});
}

Image AssetsManager::getImage(const Group& parent, std::string_view name, ImageOptions options) const {
    if (const Picture picture = getFill(name)) return parent.addImage(picture, options);

    logLine("could not find image = {}", name);
    options.size.reset();
    return parent.addImage(getFill(placeholder), options);
}

Picture AssetsManager::getFill(std::string_view name) const {
    for (auto sheet = sheets_.rbegin(); sheet != sheets_.rend(); ++sheet) {
        if (Picture picture = sheet->frame(name)) return picture;
    }
    return {};
}

} // namespace bm
