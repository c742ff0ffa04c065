/// What floats. Unless it is given a place, each stands on the origin and faces +x.
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

enum class Yacht { Speedboat, Sloop, CabinCruiser, FishingBoat, MotorYacht };
constexpr int yachtKinds = 5;

/// An open boat, 2.6 metres long.
void skiff(Model& model, Vec3 at, double degrees, const Material& paint);
/// The same with somebody at the oars.
void rowingBoat(Model& model, Vec3 at, double degrees, const Material& paint);
/// Between 3.5 and 6.5 metres long.
void yacht(Model& model, Yacht kind);
/// The ships are 16 metres long and 4.2 wide.
void ferry(Model& model);
void containerShip(Model& model);
void tanker(Model& model);

} // namespace bm::baker
