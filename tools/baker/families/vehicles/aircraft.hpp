/// What flies. Each stands on the origin and faces +x; kinds count from 1.
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

constexpr int airlinerKinds = 12, droneKinds = 5;

enum class Wheels { Up, Down };

/// About 10 metres long and as wide.
void airliner(Model& model, int kind, Wheels wheels);
void drone(Model& model, int kind);
void balloon(Model& model, Hex first, Hex second);

} // namespace bm::baker
