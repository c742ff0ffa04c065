/// Many pictures in one: the game's sheets, and contact sheets to look at.
#pragma once

#include "core/family.hpp"

#include <string>
#include <vector>

namespace bm::baker {

struct NamedImage {
    std::string name;
    Image image;
};

struct PackedSheet {
    Image image;
    std::string table; ///< JSON; empty if the sheet needs none
};

PackedSheet pack(const std::vector<NamedImage>& frames, const SheetRecipe::Layout& layout);

/// The pictures in rows on green, each with its name under it.
Image contactSheet(const std::vector<NamedImage>& pictures, double scale);

} // namespace bm::baker
