/// Road vehicles. Each stands centred on `at` and faces `degrees` (0 is +x, 90 is +y).
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

enum class CarShape { Saloon, Hatchback, Estate, OffRoader, Pickup, Van, Sports, Convertible, Taxi, Police };

/// About 2.5 by 1.1 metres.
void car(Model& model, Vec3 at, double degrees, CarShape shape, const Material& colour);
/// Any private car.
void car(Model& model, Vec3 at, double degrees);

enum class Load { Box, Tank, Tipper, Logs, Refuse, Mixer };

/// 4.1 by 1.3 metres.
void truck(Model& model, Vec3 at, double degrees, const Material& cab = 0x2f80c0, const Material& body = paints::white,
           Load load = Load::Box);
void fireEngine(Model& model, Vec3 at, double degrees);
void ambulance(Model& model, Vec3 at, double degrees);
/// 4.6 by 1.3 metres.
void bus(Model& model, Vec3 at, double degrees, const Material& colour = paints::red);
void schoolBus(Model& model, Vec3 at, double degrees);
/// A pair of wheels on an axle along y, at `x`.
void axle(Model& model, double x, double halfTrack, double radius);

} // namespace bm::baker
