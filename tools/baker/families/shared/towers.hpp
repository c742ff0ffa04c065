/// What residential and office towers have in common: a podium, setbacks and a crown.
#pragma once

#include "families/shared/grounds.hpp"

#include <optional>
#include <vector>

namespace bm::baker {

enum class Crown { Machinery, Garden, Helipad, Mast, Spire, Pyramid };

/// Fills the podium of a lot of two tiles.
constexpr Rect usualPlan{2.6, 2.6, 11, 10.8};

struct SetbackTower {
    Rect plan;
    std::vector<int> tiers; ///< floors of each, from the bottom
    double setback = 1.2;
    std::optional<Facade> masonry; ///< otherwise it is clad in `curtain`
    Curtain curtain;
    Crown crown = Crown::Machinery;
};

/// Two glazed floors that fill a town lot, with a planted roof. Returns that roof.
Rect towerPodium(Model& model, Hex tint, const Material& frame = paints::stone);
void towerCrown(Model& model, const Rect& roof, Crown crown);
/// Returns its highest roof.
Rect setbackTower(Model& model, const SetbackTower& tower);
/// A town lot with a podium, and the tower on it.
void towerOnPodium(Model& model, SetbackTower tower);

} // namespace bm::baker
