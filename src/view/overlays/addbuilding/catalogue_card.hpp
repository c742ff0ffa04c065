/// The catalogue's card for one kind of building: what it costs and does, and the button that fits the player's means.
#pragma once

#include "city/state/currency.hpp"
#include "engine/display/group.hpp"

#include <functional>

namespace bm {

struct BuildingSpec;
struct OverlayResult;
struct SceneContext;

struct CatalogueCardActions {
    std::function<void(const OverlayResult&)> finish; ///< ends the catalogue
    std::function<void(Currency lacking)> openExchange;
    std::function<void()> showInWarehouse;
    std::function<void()> dismiss; ///< closes the card
    std::function<void()> renamed;
    std::function<void()> unlocked; ///< paid for and saved
};

/// Stands above the list item whose foot is at `item`. Touches pass through it, except on its controls.
void addCatalogueCard(SceneContext& scene, const Group& parent, Vec2 item, const BuildingSpec& kind,
                      const CatalogueCardActions& actions);

} // namespace bm
