/// The rockets, each on its launch table over the origin.
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

constexpr double launchTableHeight = 3;

void moonRocket(Model& model);
void shuttle(Model& model);
void starship(Model& model);

} // namespace bm::baker
