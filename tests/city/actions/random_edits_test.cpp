// For a long hunt: EDITING_PLAYERS=1000 build/release/bin/test-actions --gtest_filter='*RandomEdits*'
#include "base/numbers.hpp"
#include "city/actions/building_placement.hpp"
#include "city/actions/building_removal.hpp"
#include "city/actions/bulldozing.hpp"
#include "city/actions/forest_planting.hpp"
#include "city/actions/ground_editing.hpp"
#include "city/actions/transport_drawing.hpp"
#include "city/simulation/rebuilds.hpp"
#include "support/test_city.hpp"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <cstdlib>
#include <memory>

namespace bm {
namespace {

using testing::IsEmpty;

constexpr int editsOfAPlayer = 12;

int numberOfPlayers() {
    const char* number = std::getenv("EDITING_PLAYERS");
    return number ? floorToInt(parseNumber(number).value_or(0)) : 4;
}

/// Players who edit one small neighbourhood with every tool that can change its networks or its water.
struct RandomEdits : TestCity, testing::TestWithParam<int> {
    RandomEdits() {
        random.reseed(static_cast<std::uint64_t>(GetParam()));
        gameStats.wallet.setMoney(1'000'000'000'000);
        gameStats.wallet.setGold(1'000'000);
        draw({"", "", "...~~~~~~", "...~~~~~~", ".~~~~~", "", "..~"});
        rebuildWholeMap(city);
    }

    TilePos anyTile() { return at(random.between(0, 9), random.between(0, 9)); }

    void use(EditSession&& tool) {
        const TilePos from = anyTile();
        tool.tap(from);
        for (int taps = random.between(0, 3); taps > 0; --taps) {
            tool.tap(random.oneIn(3) ? anyTile() : neighbour(from, random.pick(allSides), random.between(1, 5)));
        }
        tool.commit();
    }

    void drawLine() {
        constexpr Piece highway = highwayStraights.alongY;
        const Network network = random.pick(allNetworks);
        const Piece straight = network == Network::Overpass                  ? straights.alongY + overpassOffset
                               : network == Network::Road && random.oneIn(3) ? highway
                                                                             : straights.alongY;
        use(TransportDrawing(city, network, straight + random.between(0, 1)));
    }

    void build() {
        constexpr std::string_view stations[] = {"m15", "m62", "m63", "m94"};
        const std::span kinds = catalogue.buildings();
        const BuildingSpec& kind = random.oneIn(2) ? random.pick(kinds) : catalogue.at(random.pick(stations));
        if (kind.isPadlock()) return;
        beginPlacement(city, {.spec = &kind}, holdingTile);
        dragBuildingTo(city, anyTile());
        if (!commitPlacement(city, {.spec = &kind}, {})) abandonPlacement(city);
    }

    void moveOrRemove() {
        const TilePos anchor = map.getTileStats(anyTile()).occupancy.anchor;
        if (!canRemove(city, anchor)) return;
        if (random.oneIn(2)) return deleteBuildings(city, {{anchor}});
        beginMove(city, anchor);
        dragBuildingTo(city, anyTile());
        if (!commitMove(city)) abandonPlacement(city);
    }

    void edit() {
        switch (random.between(1, 12)) {
        case 1: return use(Bulldozing(city));
        case 2: return use(WaterEditing(city));
        case 3: return use(ForestPlanting(city));
        case 4:
        case 5: return build();
        case 6: return moveOrRemove();
        default: return drawLine();
        }
    }

    static bool isOpen(Network network, Piece piece, Side side) {
        for (const TurnedPieces& ends : {deadEnds, highwayDeadEnds}) {
            if (const auto opening = ends.sideOf(piece); opening && network != Network::Overpass)
                return opening == side;
        }
        return connectsFrom(network, opposite(side), piece) ||
               (network == Network::Road && highwayConnectsFrom(opposite(side), piece));
    }

    /// A bridge keeps its pieces whatever lies beside it, and a road that leads up a ramp is open on the one under it.
    std::vector<std::string> piecesOpenOnAClosedOne() const {
        std::vector<std::string> faults;
        for (const TilePos here : neighbourhood) {
            for (const Network network : allNetworks) {
                for (const Side side : allSides) {
                    const Tile& tile = map[here];
                    const Tile& other = map[neighbour(here, side)];
                    if (!tile.has(network) || !other.has(network) || tile.isBridge() || other.isOverpassExit())
                        continue;
                    if (!isOpen(network, tile.piece(network), side)) continue;
                    if (isOpen(network, other.piece(network), opposite(side))) continue;
                    faults.push_back(fmt::format("network {}: {} at {}, {} on {}", static_cast<int>(network),
                                                 tile.piece(network), here.x - origin.x, here.y - origin.y,
                                                 other.piece(network)));
                }
            }
        }
        return faults;
    }

    /// What can be seen of a map, and what its traffic goes by.
    std::vector<std::string> look(const CityMap& map) const {
        std::vector<std::string> lines;
        for (const TilePos at : neighbourhood) {
            const TileStats& stats = map.getTileStats(at);
            const TransportMarks& marks = stats.transport;
            lines.push_back(fmt::format("{}, {}: {}; platform {}, water {} {}, marks {} {} {} {} {} {} {}", at.x, at.y,
                                        tileRecord(map[at]), stats.isStation, stats.waterTile, stats.canShipBeHere,
                                        marks.roadTile, marks.pathTile, marks.railwayTile, marks.overpassTile,
                                        marks.subwayTile, marks.isSubwayStation, marks.isTunnel));
        }
        return lines;
    }

    /// The lines that differ on the map that a restart would make of this one.
    std::vector<std::string> changesByARestart() {
        const auto next = std::make_unique<City>(catalogue, gameStats, language, random);
        for (const TilePos at : mapTiles) {
            next->map.edit(at) = readTileRecord(tileRecord(map[at]), catalogue, gameStats.gameTime);
        }
        rebuildWholeMap(*next);

        std::vector<std::string> changes;
        const std::vector<std::string> before = look(map);
        const std::vector<std::string> after = look(next->map);
        for (std::size_t i = 0; i < before.size(); ++i) {
            if (before[i] != after[i]) changes.push_back(before[i] + "\n  became " + after[i]);
        }
        return changes;
    }

    /// With room for what the edits call for beyond the tiles that are tapped.
    const TileRect neighbourhood = TileRect{at(0, 0), at(9, 9)}.grownBy(10);
};

TEST_P(RandomEdits, LeaveWholeNetworksThatARestartDoesNotChange) {
    for (int i = 0; i < editsOfAPlayer; ++i) {
        edit();
        ASSERT_THAT(piecesOpenOnAClosedOne(), IsEmpty()) << "after edit " << i;
        ASSERT_THAT(changesByARestart(), IsEmpty()) << "after edit " << i;
    }
}

INSTANTIATE_TEST_SUITE_P(Players, RandomEdits, testing::Range(0, numberOfPlayers()));

} // namespace
} // namespace bm
