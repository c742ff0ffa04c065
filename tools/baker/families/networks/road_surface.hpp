/// The colours of a road piece: asphalt, markings, kerbs and pavements.
#pragma once

#include "families/networks/road_plan.hpp"

namespace bm::baker {

/// Transparent off the pavement; it does not stop at the tile's edge.
Paint roadSurface(const RoadPlan& plan, Vec3 point);

} // namespace bm::baker
