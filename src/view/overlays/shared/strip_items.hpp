/// What the items of a `BuildingStrip` are made of.
#pragma once

#include "city/catalogue/building_kinds.hpp"
#include "engine/display/group.hpp"
#include "view/ui/palette.hpp"

#include <functional>
#include <string>
#include <string_view>

namespace bm {

struct BuildingSpec;
struct MapArt;
struct Ui;

/// Between two pictures.
inline constexpr double stripItemGap = 10;

struct StripBuildingOptions {
    double scale = 1;
    std::function<void()> onChosen; ///< without it the picture takes no touches
    /// Called once, with the finger's place on the screen. Without it the picture stays put.
    std::function<void(Vec2)> onDraggedOut;
};

/// A building standing on the baseline over its name. The area that takes its touches is named by its code.
void addStripBuilding(MapArt& art, const Group& item, const BuildingSpec& kind, StripBuildingOptions options);

/// The two lines under an item. Their texts are already translated.
void addStripName(const Ui& ui, const Group& item, std::string text, double width);
void addStripNote(const Ui& ui, const Group& item, std::string text, const Color& color = uiColour2);
/// Covers an item's picture of that size, and its labels.
Shape addStripTouchArea(const Group& item, Vec2 pictureSize, std::string_view name);

} // namespace bm
