/// What the rules know of the screen: the tool in the player's hand, and whether the city is hidden.
#pragma once

#include "base/tile_pos.hpp"
#include "city/world/pieces.hpp"

#include <optional>

namespace bm {

struct BuildingSpec;

/// The families of tools. Highways are drawn with the road tool.
enum class Tool {
    None,
    Building, ///< Placing a new building.
    Move,
    Road,
    Overpass,
    Path,
    Railway,
    Subway,
    Water,
    Texture,
    Trees,
    Bulldoze,
    Remove,    ///< Marking buildings to delete.
    Warehouse, ///< Marking buildings to store.
    Heatmap,
    Count
};

constexpr Tool toolFor(Network network) {
    constexpr Tool tools[] = {Tool::Road, Tool::Path, Tool::Railway, Tool::Overpass, Tool::Subway};
    return tools[static_cast<int>(network)];
}

struct UiMode {
    Tool tool = Tool::None;
    /// The piece that a transport tool lays (0 erases), or the ground type that the texture tool paints.
    int piece = 0;

    bool isIdle() const { return tool == Tool::None; }

    /// The network that the tool draws, if it is a transport tool.
    std::optional<Network> network() const {
        for (const Network candidate : allNetworks) {
            if (toolFor(candidate) == tool) return candidate;
        }
        return std::nullopt;
    }

    bool operator==(const UiMode&) const = default;
};

/// The corner of the border ring, which holds a building dragged in from the catalogue until it is put down.
inline constexpr TilePos holdingTile{0, 0};

/// The building that is being placed or moved. Until that is confirmed it stays anchored on `start`.
struct MoveObject {
    const BuildingSpec* spec = nullptr;
    TilePos start = holdingTile;
    TilePos dragged = holdingTile; ///< The anchor under the finger.
    TilePos target = holdingTile;  ///< Where a confirm puts it: the last anchor at which it was let go and fitted.
    bool mirrored = false;
    bool startMirrorBuilding = false; ///< What a cancel puts back.
    bool isValid = false;             ///< It fits where it is now.
};

struct ScreenState {
    UiMode uiMode;
    std::optional<MoveObject> uiMoveObject;
    bool overlayUp = false; ///< An overlay covers the city.
};

} // namespace bm
