/// The two saved records and the server's replies, as they are behind the decryption.
#include "base/numbers.hpp"
#include "base/text.hpp"
#include "city/state/config_record.hpp"
#include "city/storage/game_run.hpp"
#include "city/world/networks.hpp"
#include "fuzz/fuzzer.hpp"
#include "support/all_land.hpp"
#include "support/test_gates.hpp"

#include <fmt/format.h>

#include <filesystem>

namespace bm {
namespace {

/// One row with every key that any list of the server has.
constexpr std::string_view soundRows =
    R"([{"deviceid":"other","name":"a town","level":"12","value":4.5,"residential":900,"likes":3,"views":7,)"
    R"("version":"1.13","cityrating":4.2,"action":1,"rating":4,"number":2,"building":"r1","money":100,"gold":"2",)"
    R"("lastupdated":"2026-06-15 12:00:00","id":1001,"header":"news","text":"hello","url":"","graphic":"game"}])";

/// The lists that are empty in the saved city, and a warehouse with an entry of each form.
constexpr std::string_view soundLists =
    R"(,"lastThirtyDays":{"residential":[5,4],"income":[100,90],"netWorth":[7,6]},"favouriteBuildings":["r1","c1"],)"
    R"("bonusBuildingsCollected":[{"building":"r2","time":1781481780,"built":false}],"friends":"'other'",)"
    R"("warehouse":[{"building":"r1","count":2,"values":[4,0]},{"building":"r1","upgrade":3}])";

struct Fuzz : testing::Test {
    Fuzz() {
        std::filesystem::copy(SAVE_FIXTURES "/1.13/config", run.files.path(Folder::Documents, "config"));
        // The grid of areas is cut short, or its 1,600 cells would draw most of the changes.
        soundConfig = run.decrypted("config");
        const std::size_t grid = soundConfig.find("[[", soundConfig.find("unlockedAreas"));
        soundConfig.replace(grid, soundConfig.find("]]", grid) - grid, "[[1,0],[0,1");
        soundConfig.insert(soundConfig.rfind('}'), soundLists);
    }

    std::string hostileConfig() { return fuzzer.mutate(soundConfig, 60); }

    /// Any kind of building with any pieces, and now and then a field that is nonsense.
    std::string hostileTile(double crowding) {
        Random& random = fuzzer.random;
        const auto sometimes = [&](int most) { return random.chance(crowding) ? random.between(0, most) : 0; };
        const std::span<const BuildingSpec> kinds = run.catalogue.buildings();
        const std::string building = random.chance(crowding) ? random.pick(kinds).name : "";
        std::vector<std::string> fields =
            split(fmt::format("45,{},{},{},{},1,{},1,{},{},{},{},{},{}", sometimes(63), building, sometimes(1),
                              sometimes(10), sometimes(161), sometimes(33), sometimes(45),
                              random.chance(crowding) ? random.between(111, 139) : 0, sometimes(29), sometimes(9),
                              sometimes(37)),
                  ",");
        if (random.oneIn(5)) random.pick(fields) = fuzzer.hostileValue();
        return join(fields, ",");
    }

    /// Often a strip from one edge of the map to the other, since the edges are where reads go astray.
    std::string hostileMap() {
        constexpr TilePos sizes[] = {{1, 1}, {20, 20}, {200, 6}, {6, 200}, {203, 4}};
        // A full map costs as much as many strips, and has few cases that they lack.
        const TilePos size = fuzzer.random.oneIn(40) ? mapTiles.last : fuzzer.random.pick(sizes);
        const double crowding = fuzzer.random.unit();
        std::vector<std::string> columns(size.x);
        for (std::string& column : columns) {
            std::vector<std::string> tiles(size.y);
            for (std::string& tile : tiles) tile = hostileTile(crowding);
            column = "[\"" + join(tiles, "\",\"") + "\"]";
        }
        const std::string map = "[" + join(columns, ",") + "]";
        return fuzzer.random.oneIn(4) ? fuzzer.mutate(map) : map;
    }

    std::string writtenConfig() const { return writeConfigRecord(run.stats, {}, run.clock); }

    /// Lets income, achievements, levels and the advisor at whatever was loaded.
    static void play(GameRun& game) {
        TestGates::startPlay(game.stats.gates);
        game.simulation.startClock();
        game.simulation.newDay();
        game.simulation.reCalculateStats();
        game.runFrames(4 * EventLoop::framesPerSecond);
    }

    TempDir documents;
    GameRun run{documents};
    Fuzzer fuzzer;
    std::string soundConfig;
};

TEST_F(Fuzz, AConfigThatWasReadIsWrittenSoThatItReadsTheSame) {
    const auto readAndWrite = [&](const ConfigRecord& record) {
        run.stats.messageLog = {};
        record.applyTo(run.stats, {});
        return writtenConfig();
    };
    fuzzer.run(100, [&] {
        const std::string text = hostileConfig();
        const std::optional<ConfigRecord> record = ConfigRecord::parse(text);
        if (!record) return;
        const std::string written = readAndWrite(*record);
        ASSERT_EQ(readAndWrite(ConfigRecord::parse(written).value()), written) << text;
    });
}

TEST_F(Fuzz, AnyMapCanBePlayedMendedAndSaved) {
    run.start();
    const SaveCipher cipher(run.settings.passPhrase);
    run.stats.progress.unlockedAreas = allLand();
    fuzzer.run(3, [&] {
        run.writeFile("data", cipher.encrypt(hostileMap()).value());
        run.storage.getMyMap();
        run.waitForMap();
        play(run);
        for (const Network network : allNetworks) checkNetwork(run.city, network);
        checkTrainStations(run.city);
        ASSERT_TRUE(MapRecord::parse(run.mapText()));
        ASSERT_EQ(run.loop.errorCount(), 0);
    });
}

TEST_F(Fuzz, WhateverTheServerSaysAtStartUpTheGameRunsAndItsSaveLoads) {
    fuzzer.run(2, [&] {
        const TempDir folder;
        GameRun game(folder);
        game.device.online = true;
        game.web.reply("", fuzzer.mutate(std::string(soundRows), 10));
        game.web.reply("gettime.php", fuzzer.hostileValue());
        game.web.reply("get.php", hostileConfig());
        game.web.reply("getmap.php", fuzzer.mutate(game.files.read(Folder::Resources, "data/startcity.json").value()));
        game.start().online.community.getMyStats();
        play(game);
        game.online.support.getDebugInfo();
        game.saveAndUpload();
        if (game.stats.gates.savesBlocked || game.stats.tutorial.firstLoad) return;
        ASSERT_TRUE(ConfigRecord::parse(game.decrypted("config")));
        ASSERT_TRUE(MapRecord::parse(game.decrypted("data")));
    });
}

TEST_F(Fuzz, RowsOfRepliesKeepWithinTheirBounds) {
    fuzzer.run(500, [&] {
        const std::string body = fuzzer.mutate(std::string(soundRows), 10);
        SCOPED_TRACE(body);
        for (const LeaderboardEntry& city : readCities(body).value_or(std::vector<LeaderboardEntry>())) {
            ASSERT_TRUE(isValidCityId(city.deviceID));
            ASSERT_GE(std::min({city.residential, city.likes, city.views}), 0);
        }
        for (const SystemNotification& news : readNotifications(body).value_or(std::vector<SystemNotification>())) {
            ASSERT_GE(std::min(news.money, news.gold), 0);
        }
        const double mean = readRatings(body).value_or(RatingSummary()).mean();
        ASSERT_TRUE(mean >= 0 && mean <= RatingSummary::maxStars);
        ASSERT_GE(readVisitCounts(body).views.value_or(0), 0);
        ASSERT_GE(readServerTime(fuzzer.mutate("1781524800")).value_or(0), 0);
        readBuildingHistory(body, run.clock);
        readOtherGames(body);
    });
}

} // namespace
} // namespace bm
