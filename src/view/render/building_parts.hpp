/// The moving parts that a building has on the map and on cards alike. Both are placed from the anchor tile's centre.
#pragma once

#include "engine/display/group.hpp"

#include <string>
#include <string_view>

namespace bm {

struct BuildingSpec;
struct MapArt;

/// The size at which a building's picture is shown.
Vec2 pictureSize(const BuildingSpec& kind);

/// A turbine's blades or a runway's lights, stopped. Dead for any other building.
Sprite getBuildingAnimation(MapArt& art, const Group& parent, const BuildingSpec& kind, bool mirror);

/// The emitter that the catalogue row names, playing. Dead if it names none.
Emitter getBuildingEmitter(const Group& parent, const BuildingSpec& kind, bool mirror);

/// The packaged file "effects/<name>.json".
std::string effectFile(std::string_view name);

/// Particles are sized in screen units, so they do not grow with the camera or a card unless they are told to.
void scaleParticles(const Emitter& emitter, double factor);

} // namespace bm
