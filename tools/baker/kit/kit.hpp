/// The whole kit, for a family of models.
#pragma once

#include "core/family.hpp"
#include "core/noise.hpp"
#include "kit/emblems.hpp"
#include "kit/industry.hpp"
#include "kit/lots.hpp"
#include "kit/people.hpp"
#include "kit/plants.hpp"
#include "kit/roofs.hpp"
#include "kit/solids.hpp"
#include "kit/vehicles.hpp"
#include "kit/walls.hpp"
