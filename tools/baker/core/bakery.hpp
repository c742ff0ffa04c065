/// One run of the baker: chooses the recipes that were asked for, bakes them and writes the files.
#pragma once

#include "core/tracer.hpp"

#include <string>
#include <vector>

namespace bm::baker {

struct Order {
    /// Families, name codes, sheets ("roads") or shell patterns of them; all, if empty.
    std::vector<std::string> names;
    std::string frames = "*"; ///< the pattern of the frames that a preview shows
    Quality quality;
    std::string resources;
    std::string contactPath; ///< where to write a contact sheet, if anywhere
    double contactScale = 1;
    bool isPreview = false; ///< writes nothing but the contact sheet
};

void bake(const Order& order);

/// Prints every family with its names, and then the catalogue rows that have no recipe.
void listRecipes(const std::string& resources);

} // namespace bm::baker
