#include "city/simulation/running_city.hpp"

#include <utility>

namespace bm {
namespace {

struct Transport : RunningCity {
    /// Along y the same pieces are laid mirrored.
    void layRunway(TilePos start, Side heading, const std::vector<std::string_view>& pieces) {
        for (const std::string_view piece : pieces) {
            build(piece, start).mirrorBuilding = isAlongY(heading);
            start = neighbour(start, heading);
        }
        rebuildTransportation(city);
    }

    const TransportMarks& marks(int column, int row) const { return map.getTileStats(at(column, row)).transport; }
    const TileStats& stats(int column, int row) const { return map.getTileStats(at(column, row)); }

    std::vector<Runway>& runways = map.sites.validRunways;
};

TEST_F(Transport, ARunwayWorksFromFiveTilesOn) {
    layRunway({10, 50}, Side::Right, {"rw7", "rw2", "rw2", "rw8"});
    EXPECT_TRUE(runways.empty());

    layRunway({10, 50}, Side::Right, {"rw7", "rw2", "rw2", "rw2", "rw8"});
    ASSERT_EQ(runways.size(), 1U);
    EXPECT_EQ(runways[0].centre, (TilePos{12, 50}));
    EXPECT_EQ(std::pair(runways[0].length(), runways[0].direction), std::pair(3, 0));
    EXPECT_TRUE(map.sites.isRunwayTile({14, 50}));

    layRunway({10, 50}, Side::Right, {"rw6"});
    EXPECT_EQ(runways[0].direction, 1);

    layRunway({14, 50}, Side::Right, {"rw2", "rw5"});
    EXPECT_EQ(runways[0].centre, (TilePos{13, 50}));
    EXPECT_EQ(runways[0].direction, -1);
}

TEST_F(Transport, CrossingRunwaysKeepTheirCentresApart) {
    layRunway({10, 50}, Side::Right, {"rw7", "rw2", "rw15", "rw2", "rw8"});
    layRunway({12, 48}, Side::Down, {"rw7", "rw2", "rw15", "rw2", "rw8"});
    layRunway({200, 195}, Side::Down, {"rw2", "rw2", "rw2", "rw2", "rw2", "rw2"});
    ASSERT_EQ(runways.size(), 3U);
    EXPECT_EQ(runways[0].centre, (TilePos{12, 50}));
    EXPECT_EQ(runways[1].centre, (TilePos{12, 51}));
    EXPECT_EQ(runways[2].centre, (TilePos{200, 197}));
}

TEST_F(Transport, TunnelsAreMarkedFromExitToExit) {
    drawPieces(Network::Road, {"94 . . 92 . 94"});
    drawPieces(Network::Railway, {"", "", "33 . 33 . 31"});
    rebuildTransportation(city);
    for (int column = 0; column < 7; ++column) {
        EXPECT_EQ(marks(column, 0).isTunnel, column <= 3) << column;
        EXPECT_EQ(marks(column, 2).isTunnel, column >= 2 && column <= 4) << column;
    }
    EXPECT_EQ(marks(0, 2).pathTile, 74);
}

TEST_F(Transport, SubwayTrainsStopUnderAndBesideStations) {
    drawPieces(Network::Subway, {"5", "5", "5", "5", "5"});
    build("m62", at(0, 1));
    build("m62", at(1, 3));
    recalculate();
    EXPECT_EQ(marks(0, 1).subwayTile, 5);
    for (int row = 0; row < 5; ++row) EXPECT_EQ(marks(0, row).isSubwayStation, row == 1 || row == 3) << row;
    EXPECT_EQ(gameStats.traffic.totalSubwayTrains, 4);
    gameStats.settings.detail = Detail::Off;
    recalculate();
    EXPECT_EQ(gameStats.traffic.totalSubwayTrains, 0);
}

TEST_F(Transport, EachKindCarriesItsOwnLoad) {
    using enum TransportKind;
    const std::pair<TransportKind, double> loads[] = {
        {Buses, 500},    {Train, 2500},    {Subway, 1500},  {Balloon, 50},         {Drone, 750},
        {Space, 50'000}, {Speedboat, 150}, {Airports, 500}, {Seaports, 1'000'000}, {Passengerport, 10'000}};
    BuildingSpec station{.name = "station", .type = BuildingType::Transport, .transportModifier = 2};
    putBuilding(city, origin, station);
    for (const auto& [kind, load] : loads) {
        station.transport = kind;
        rebuildTransportationStats(city);
        EXPECT_EQ(totals.transportCapacity[kind], 2 * load);
    }
}

TEST_F(Transport, AVisitedCityWorksOnLandThatIsLockedAtHome) {
    drawPieces(Network::Railway, {"6 6 6"});
    build("m15", at(1, catalogue.at("m15").size));
    gameStats.progress.unlockedAreas = UnlockedAreas::allLocked();
    for (const bool isHome : {true, false}) {
        TestGates::set(gameStats.gates.myMap, isHome);
        recalculate();
        EXPECT_EQ(stats(1, 0).isStation, !isHome);
        EXPECT_EQ(totals.transportCapacity[TransportKind::Train] > 0, !isHome);
    }
}

TEST_F(Transport, UpgradesAddCapacityExceptToRunways) {
    build("rw30", at(0, 0), 5);
    build("rw2", at(1, 0), 5);
    rebuildTransportationStats(city);
    EXPECT_EQ(totals.transportCapacity[TransportKind::Airports], 1.5 * 500 + 1000);
}

TEST_F(Transport, ShipsKeepToOpenWaterExceptAtADock) {
    draw({"~~~", "~~~", "~~~"});
    rebuildWater(city);
    const int shapes[3][3] = {{7, 10, 8}, {9, 15, 11}, {6, 12, 5}};
    for (const TilePos cell : TileRect{{0, 0}, {2, 2}}) {
        EXPECT_EQ(stats(cell.x, cell.y).waterTile, shapes[cell.y][cell.x]);
        EXPECT_EQ(stats(cell.x, cell.y).canShipBeHere, cell.x == 1 || cell.y == 1);
    }

    build("m94", at(-1, 1)).mirrorBuilding = true;
    build("m92", {3, 3});
    map.edit(at(2, 1)).setPiece(Network::Road, straights.alongY);
    rebuildWater(city);
    EXPECT_TRUE(stats(0, 0).canShipBeHere);
    EXPECT_EQ(stats(2, 1).waterTile, 0);
    EXPECT_EQ(stats(1, 1).waterTile, 11);
}

} // namespace
} // namespace bm
