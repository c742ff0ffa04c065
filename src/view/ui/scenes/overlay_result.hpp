/// What an overlay asks of the city scene as it ends. Buildings are named by their code.
#pragma once

#include "base/tile_pos.hpp"
#include "base/vec2.hpp"
#include "city/online/account_link.hpp"
#include "city/online/replies.hpp"
#include "city/state/currency.hpp"
#include "city/state/fresh_start.hpp"
#include "city/world/terrain/new_map.hpp"

#include <cstdint>
#include <optional>
#include <string>
#include <variant>

namespace bm {
namespace results {

using bm::Currency;

/// Nothing is left to be done.
struct Closed {};

/// Place a building from the catalogue, at its price.
struct PlaceBuilding {
    std::string building;
    std::optional<Vec2> draggedTo; ///< the finger's place on the screen, if it is still down
};

struct Preview {
    std::string building;
};

struct AddFromWarehouse {
    std::string building;
    int upgrade = 0;
    int slot = 0;
    std::optional<int> index; ///< which of the slot's copies
    std::optional<Vec2> draggedTo;
};

struct BuildingFromNotification {
    std::string building;
    std::int64_t notificationID = 0;
};

struct AddRoad {
    enum class Kind { Road, Highway, Overpass, Path, Hyperloop, Subway, Count };
    Kind kind = Kind::Road;
};

struct Delete {
    TilePos tile;
};

struct GotoBuilding {
    std::string building;
    std::optional<TilePos> tile; ///< otherwise the nearest of its kind
};

struct EndMiniGame {};

/// Another player's city was chosen.
struct Visit {
    std::optional<LeaderboardEntry> city; ///< absent when its map could not be loaded
};

struct ShowVideoAd {
    std::string building; ///< to unlock
};

/// The player has already been paid this.
struct Exchange {
    Currency currency = Currency::Money;
    std::int64_t amount = 0;
};

/// A gift that is still to be paid.
struct Credit {
    Currency whichOne = Currency::Money;
    std::int64_t amount = 0;
};

struct Reset {
    ResetMode mode{};
    LandscapeChoice landscape;
};

/// Take over the city that is linked to the player's account.
struct Connect {
    LinkChannel channel = LinkChannel::Email;
    std::string cityId;
};

using Any = std::variant<Closed, PlaceBuilding, Preview, AddFromWarehouse, BuildingFromNotification, AddRoad, Delete,
                         GotoBuilding, EndMiniGame, Visit, ShowVideoAd, Exchange, Credit, Reset, Connect>;

} // namespace results

/// A type of its own, so that headers can name it without including all this.
struct OverlayResult : results::Any {
    using results::Any::Any;
};

} // namespace bm
