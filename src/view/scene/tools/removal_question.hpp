/// Asking before buildings are deleted for good, from the map or from the warehouse.
#pragma once

#include "engine/system/scope.hpp"

#include <functional>

namespace bm {

struct BuildingSpec;
struct Ui;

/// Asks only if the kind was dear to come by.
void confirmRemoval(Ui& ui, Owner owner, const BuildingSpec& kind, std::function<void()> remove);
/// Always asks.
void confirmRemovalOfSeveral(Ui& ui, Owner owner, int count, std::function<void()> remove);

} // namespace bm
