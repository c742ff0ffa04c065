/// The reward buttons at the right edge: free gold, the bonus building and the daily bonus.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct SceneContext;

/// It builds itself once the tutorial is over. Until then its operations do nothing.
class SideColumn {
public:
    SideColumn(SceneContext& scene, const Group& bottomBar);

    /// Once a second: the countdown moves, and the free-gold button follows the supply of ads.
    void tick() const;
    void removeBonusBuildingButton() const;
};

} // namespace bm
