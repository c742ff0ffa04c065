/// Placing a new building or moving an old one, from the first tile to the confirm or the cancel.
/// Meanwhile the building stays anchored on its start tile, and `screen.uiMoveObject` tells where it is held.
#pragma once

#include "base/tile_pos.hpp"
#include "city/world/prices.hpp"

#include <cstdint>
#include <optional>
#include <string_view>

namespace bm {

struct BuildingSpec;
struct City;
struct MoveObject;

/// Which stored copy is being placed. It leaves the warehouse only with the confirm.
struct WarehouseSource {
    int slot = 0;
    int index = 0;
    int upgrade = 0;
};

/// What is to be placed, and on what terms.
struct PlacementOrder {
    const BuildingSpec* spec = nullptr;
    bool showPrice = false; ///< It costs the catalogue's price; otherwise nothing.
    bool isPreview = false; ///< It cannot be confirmed.
    std::optional<WarehouseSource> warehouse;
    std::optional<std::int64_t> notificationID; ///< The notification that gives it away.
    std::optional<TilePos> from;                ///< It starts beside this building, and mirrored like it.
};

/// What a confirm takes and gives.
struct PlacementCharge {
    std::int64_t money = 0;
    std::int64_t gold = 0;
    std::int64_t xp = 0;
};

/// The whole-map passes that a change of buildings has made stale.
struct StaleLayers {
    bool coverage = false;
    bool transport = false;

    static constexpr StaleLayers all() { return {true, true}; }
};

/// Rebuilds these, and always the water, which any building may stand in.
void rebuildStaleLayers(City& city, StaleLayers stale);

struct PlacementOutcome {
    TilePos at;
    bool completesBonus = false; ///< It was a bonus building that had been waiting.
    bool startsChain = false;    ///< Rapid building goes on with the same kind, and the stale layers wait for its end.
};

PlacementCharge quotePlacement(const City& city, const PlacementOrder& order);
bool canAffordAnother(const City& city, const BuildingSpec& spec);

/// The tile itself or the nearest on which the order fits, if there is any.
std::optional<TilePos> findFirstTile(const City& city, const PlacementOrder& order, TilePos near);
/// Where the kind must stand, in English; empty if any free land will do.
std::string_view placementNote(const BuildingSpec& spec);

/// Shows the new building on `first`, which is the `holdingTile` for one that is being dragged in.
void beginPlacement(City& city, const PlacementOrder& order, TilePos first);
void beginMove(City& city, TilePos anchor);

/// Holds the building over that tile, or as near as keeps it on the map.
void dragBuildingTo(City& city, TilePos tile);
/// Where it fits, that is now where a confirm puts it.
void dropBuilding(City& city);
void mirrorHeldBuilding(City& city);

/// Each does nothing unless the building fits where it is held. One that can no longer be paid stays in hand.
std::optional<PlacementOutcome> commitPlacement(City& city, const PlacementOrder& order, const PlacementCharge& charge);
std::optional<PlacementOutcome> commitMove(City& city);

/// Puts the map back as it was. False if no building was in hand.
bool abandonPlacement(City& city);

} // namespace bm
