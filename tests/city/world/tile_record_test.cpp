#include "world_test.hpp"

#include "base/log.hpp"

namespace bm {
namespace {

struct TileRecord : WorldTest {
    TileRecord() { setLogEnabled(false); }
    ~TileRecord() override { setLogEnabled(true); }

    Tile read(std::string_view record) const { return readTileRecord(record, catalogue, gameStats.gameTime); }
};

TEST_F(TileRecord, SoundRecordsComeBackUnchanged) {
    for (const char* record : {"42", "25,2", "40,1,,,,,5,,,,,,3", "25,3,,,,,100,,,2", "50,,r1,1,3", "50,63",
                               "50,61,m15,,10,777,161,888,33,45,139,29,9,37"}) {
        EXPECT_EQ(tileRecord(read(record)), record);
    }
}

TEST_F(TileRecord, EachFieldHasItsPlace) {
    const Tile tile = read("40,37,m15,1,2,777,3,888,4,5,116,7,8,9");
    EXPECT_TRUE(tile.isRoad() && tile.isRailway() && tile.isPath());
    EXPECT_FALSE(tile.isWater || tile.isOverpass() || tile.isSubway());
    EXPECT_EQ((std::vector<int>{tile.indexRoad(), tile.indexRailway(), tile.indexBridge, tile.indexOverpass(),
                                tile.indexSubway(), tile.groundType, tile.indexPath()}),
              (std::vector{3, 4, 5, 116, 7, 8, 9}));
    EXPECT_EQ(tile.building.timeLastYield, 777);
    EXPECT_EQ(tile.building.timeLastXP, 888);
}

TEST_F(TileRecord, OddRecordsAreMadeSound) {
    const std::pair<std::string_view, const char*> cases[] = {
        {"", "50"},
        {blankTileRecord, "25"},
        {"29", "28"}, // 0.29 is a hair less than that in binary.
        {"99", "60"},
        {"nan,inf", "50"},
        {"50,,,,,,,,,,,,,,7", "50"},
        {"50,-1", "50,63"},
        {"50,,nonesuch,1,3", "50"},
        {"50,,padlock", "50"},
        {"50,,r1,2,99,123,,456", "50,,r1,,10"},
        {"50,,m15", "50,,m15,,,999999,,999999"},
        {"50,,m15,,,1e300,,-1e300", "50,,m15,,,1000000000000000,,-1000000000000000"},
        {"50,16,m62,,,1,,1,,,,5", "50,,m62,,,1,,1"},
        {"50,63,,,,,111,,34,46,110,30,10,38", "50,2"},
        {"50,33,,,,,5.5,,,,,,,-1", "50"},
        {"50,1,,,,,261", "50"},
    };
    for (const auto& [record, expected] : cases) EXPECT_EQ(tileRecord(read(record)), expected) << record;
}

TEST_F(TileRecord, TheWriterHasAWiderRangeOfTerrainThanTheReader) {
    Tile tile;
    tile.noise = 0.1;
    EXPECT_EQ(tileRecord(tile), "15");
    EXPECT_EQ(read("15").noise, 0.25);
    EXPECT_EQ(read("99").noise, 0.65);
}

TEST_F(TileRecord, AnyTextAtAllReadsAsATileThatCanBePlayed) {
    const char* const scraps[] = {",",   ",", ",", ",", ",",     "1",   "9",    "33",
                                  "139", "-", ".", "e", "1e999", "m15", "\xff", " "};
    for (const TilePos where : mapTiles) {
        std::string text;
        for (int i = random.between(0, 40); i > 0; --i) text += random.pick(scraps);

        const Tile& tile = map.edit(where) = read(text);
        for (const Network network : allNetworks) ASSERT_TRUE(isPieceOf(network, tile.piece(network))) << text;
        ASSERT_TRUE(tile.noise >= 0.25 && tile.noise <= 0.65 && tile.groundType <= 9 && tile.indexBridge <= 45) << text;
        ASSERT_TRUE(tile.building.upgrade >= 0 && tile.building.upgrade <= maxUpgrade) << text;
    }
    rebuildBuildings(city);
    for (const Network network : allNetworks) checkNetwork(city, network);
    checkTrainStations(city);
}

} // namespace
} // namespace bm
