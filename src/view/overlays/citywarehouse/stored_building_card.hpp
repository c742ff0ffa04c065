/// The card of one building in the warehouse, with the buttons that build and delete it.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <optional>

namespace bm {

struct BuildingSpec;
struct SceneContext;

struct StoredCopy {
    const BuildingSpec* kind = nullptr;
    int level = 0;
    int slot = 0;
    std::optional<int> index; ///< which of the slot's copies, if they are shown one by one
};

struct StoredCardActions {
    std::function<void()> build;
    std::function<void()> remove; ///< after the player has been asked, if the kind calls for that
};

/// In the middle of `view`, until a touch beside its buttons, or a removal.
Group showStoredBuildingCard(SceneContext& scene, const Group& view, const StoredCopy& copy,
                             const StoredCardActions& actions);

} // namespace bm
