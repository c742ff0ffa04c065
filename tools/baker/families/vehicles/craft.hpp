/// What floats and what flies. Each stands on the origin and faces +x.
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

constexpr int yachtKinds = 5, airlinerKinds = 12, droneKinds = 5;

/// Kinds count from 1. Between 3.5 and 6.5 metres long.
void yacht(Model& model, int kind);
/// The ships are 16 metres long and 4.2 wide.
void ferry(Model& model);
void containerShip(Model& model);
void tanker(Model& model);

/// About 10 metres long and as wide.
void airliner(Model& model, int kind, bool hasWheelsDown);
void drone(Model& model, int kind);
void balloon(Model& model, Hex first, Hex second);

/// The rockets stand on a launch table this high.
constexpr double launchTableHeight = 3;
void moonRocket(Model& model);
void shuttle(Model& model);
void starship(Model& model);

} // namespace bm::baker
