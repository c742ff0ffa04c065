/// Ready-made lots, for a building to stand in.
#pragma once

#include "families/shared/furnishings.hpp"

namespace bm::baker {

// A lot of two tiles or more is furnished along its front and its right side, each 4 metres deep, and differently for
// every building. The rest is left free.

/// Paving with lawns, cafés, fountains and parked cars.
void townLot(Model& model);
/// Lawn inside a hedge, with a path, beds and trees.
void parkLot(Model& model);
/// Asphalt with a car park all along the front.
void retailLot(Model& model);
/// Concrete inside a fence, with lorries and goods.
void worksLot(Model& model, Load load = Load::Box);

/// One tile of lawn with a path to `doorX`, a bed and a tree.
void gardenPlot(Model& model, double doorX);
/// One tile of paving with planters and passers-by.
void streetPlot(Model& model);

} // namespace bm::baker
