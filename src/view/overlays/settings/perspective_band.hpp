/// The slider for the map's perspective. While it is dragged, the settings make way for the live city.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct SceneContext;

/// The slider runs from 0, where the map is not squashed at all, to 100.
double sliderPositionOf(double perspective);
/// Rounded down to thousandths while the slider is held, and to hundredths once it is let go.
double perspectiveAt(double sliderPosition, bool isHeld);

/// `screen` is what fades out meanwhile; the band is lifted into the group that holds it.
void addPerspectiveBand(SceneContext& scene, const Group& parent, const Group& screen, Vec2 at, double width);

} // namespace bm
