/// Finds an interface picture by its frame name alone, whichever packed sheet holds it.
#pragma once

#include "engine/display/group.hpp"

#include <string_view>
#include <vector>

namespace bm {

class TextureCache;

class AssetsManager {
public:
    explicit AssetsManager(TextureCache& textures) : textures_(textures) {}

    /// Loads the sheets. Of two that hold the same name, the later wins.
    void init();

    /// An unknown name is logged, and gives the invisible placeholder at its own size.
    Image getImage(const Group& parent, std::string_view name, ImageOptions options = {}) const;
    /// The empty picture for an unknown name.
    Picture getFill(std::string_view name) const;

    Picture checkboxPicture(bool checked) const { return checkboxes_.frame(checked ? 1 : 2); }

private:
    TextureCache& textures_;
    std::vector<Sheet> sheets_;
    Sheet checkboxes_;
};

} // namespace bm
