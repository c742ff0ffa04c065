/// The arithmetic and the tests behind the settings screen.
#pragma once

#include "base/tile_pos.hpp"

#include <string_view>

namespace bm {

bool isValidEmail(std::string_view address);

/// The slider runs from 0, where the map is not squashed at all, to 100.
double sliderPositionOf(double perspective);
/// Rounded down to thousandths while the slider is held, and to hundredths once it is let go.
double perspectiveAt(double sliderPosition, bool isHeld);

/// How light a tile of the reset's preview is, from 0 to 1.
double previewShade(double noise, bool isLocked);
/// Whether the preview of a hard reset shows the tile as locked.
bool isLockedAfterHardReset(TilePos tile);

} // namespace bm
