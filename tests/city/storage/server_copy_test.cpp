#include "base/text.hpp"
#include "city/state/config_record.hpp"
#include "game_run.hpp"
#include "server/database.hpp"
#include "support/test_gates.hpp"

namespace bm {
namespace {

using testing::HasSubstr;

/// The city "mine", at level 10 with an "r2" on the marked tile, saved on the device and on a real server.
struct ServerCopy : testing::Test {
    ServerCopy() {
        run.start().develop(10, "r2");
        run.saveAndUpload();
    }

    /// Plays a city on another device, and uploads it.
    void uploadFromElsewhere(const std::string& cityId, int level, std::string_view building) {
        const TempDir elsewhere;
        GameRun other(elsewhere, &server, cityId);
        other.start().develop(level, building);
        other.stats.account.email = "old@example.com";
        other.saveAndUpload();
    }

    void visitAnotherCity() {
        uploadFromElsewhere("theirs", 20, "r3");
        run.storage.leaveHome();
        bool isOnShow = false;
        run.storage.getMap(run.scope, "theirs", [&](bool result) { isOnShow = result; });
        run.runUntil([&] { return isOnShow; });
        run.storage.putMapInPlay();
    }

    void deleteFiles() {
        for (const char* name : {"config", "data"}) run.files.remove(Folder::Documents, name);
    }

    void expectOnDevice(int level, std::string_view mark) {
        GameRun offline(documents);
        EXPECT_EQ(offline.start().mark(), mark);
        EXPECT_EQ(offline.stats.progress.level, level);
    }

    std::string serverMap() const { return server.get("mine", "getmap.php").body; }

    test::LocalServer server;
    TempDir documents;
    GameRun run{documents, &server};
};

TEST_F(ServerCopy, BringsTheCityBackAfterBothFilesAreDeleted) {
    deleteFiles();
    GameRun next(documents, &server);
    EXPECT_EQ(next.start().mark(), "r2");
    EXPECT_THAT(next.stats.messageLog.toSavedText(),
                HasSubstr("city map could not be loaded - restored from internet"));
    expectOnDevice(10, "r2");
}

TEST_F(ServerCopy, IsNotReplacedWhenTheMapIsDamagedAndTheServerDown) {
    const std::string uploaded = serverMap();
    run.writeFile("data", "damaged");
    server.stop();
    {
        GameRun next(documents, &server);
        next.start();
        EXPECT_EQ(next.noCityWarnings, 1);
        server.start();
        next.saveAndUpload();
        EXPECT_TRUE(serverMap() == uploaded);
    }
    EXPECT_EQ(GameRun(documents, &server).start().mark(), "r2");
}

TEST_F(ServerCopy, OfAResetCityIsNotReplacedEither) {
    const TempDir elsewhere;
    {
        GameRun fresh(elsewhere, &server, "reset");
        fresh.start().resetCity();
        fresh.develop(3, "r3");
        fresh.saveAndUpload();
        fresh.writeFile("data", "damaged");
    }
    const std::string uploaded = server.get("reset", "getmap.php").body;
    server.stop();
    GameRun next(elsewhere, &server, "reset");
    next.start();
    EXPECT_EQ(next.noCityWarnings, 1);
    server.start();
    next.saveAndUpload();
    EXPECT_TRUE(server.get("reset", "getmap.php").body == uploaded);
    EXPECT_EQ(GameRun(elsewhere, &server, "reset").start().mark(), "r3");
}

TEST_F(ServerCopy, IsNotReplacedByANewGameThatCouldNotAskForIt) {
    const std::string uploaded = server.get("mine", "get.php").body;
    const std::function<void()> mishaps[] = {[&] { run.writeFile("config", "damaged"); }, [&] { deleteFiles(); }};
    for (const auto& mishap : mishaps) {
        mishap();
        // The server is down at each of two starts, and back during the second run.
        server.stop();
        for (const bool isSecondRun : {false, true}) {
            GameRun next(documents, &server);
            next.clock.setUnixSeconds(VirtualClock::defaultStart + 60);
            next.start().develop(10, "r3");
            next.stats.progress.xp = 9000;
            if (isSecondRun) server.start();
            next.saveAndUpload();
            EXPECT_EQ(next.newerSaveNotices, isSecondRun ? 1 : 0);
        }
        EXPECT_TRUE(server.get("mine", "get.php").body == uploaded);
        EXPECT_EQ(GameRun(documents, &server).start().mark(), "r2");
    }
}

TEST_F(ServerCopy, IsNotGivenUpByTheResetOfAStandIn) {
    run.writeFile("config", "");
    server.stop();
    {
        GameRun standIn(documents, &server);
        standIn.clock.setUnixSeconds(VirtualClock::defaultStart + 60);
        standIn.start().resetCity();
    }
    server.start();
    GameRun next(documents, &server);
    EXPECT_EQ(next.start().mark(), "r2");
    EXPECT_EQ(next.stats.progress.level, 10);
}

TEST_F(ServerCopy, IsNotReplacedByAStaleDeviceThatCouldNotAskForIt) {
    uploadFromElsewhere("mine", 60, "r3");
    const std::string uploaded = serverMap();
    server.stop();
    GameRun stale(documents, &server);
    stale.start();
    server.start();
    stale.saveAndUpload();
    EXPECT_EQ(stale.newerSaveNotices, 1);
    stale.resetCity();
    stale.develop(10, "r4");
    stale.saveAndUpload();
    EXPECT_TRUE(serverMap() == uploaded);
}

TEST_F(ServerCopy, ThatHasEarnedMoreByItselfKeepsItsPlaceUntilSomebodyPlays) {
    run.stats.progress.xp += 5;
    {
        const TempDir elsewhere;
        GameRun other(elsewhere, &server);
        other.start().stats.progress.xp += 9;
        other.saveAndUpload();
    }
    const auto experienceThere = [&] { return ConfigRecord::parse(server.get("mine", "get.php").body)->number("xp"); };
    run.storage.checkServerCopy();
    run.saveAndUpload();
    EXPECT_EQ(run.newerSaveNotices, 0) << "nobody has played there";
    EXPECT_EQ(experienceThere(), 10'009);

    run.develop(10, "r3");
    run.saveAndUpload();
    EXPECT_EQ(run.newerSaveNotices, 0);
    EXPECT_EQ(experienceThere(), 10'000);
}

TEST_F(ServerCopy, IsNotReplacedByAnOpenGameThatOnlyEarned) {
    {
        const TempDir elsewhere;
        GameRun other(elsewhere, &server);
        other.start().develop(10, "r3"); // which need not bring any experience
        other.saveAndUpload();
    }
    const std::string uploaded = serverMap();
    run.stats.progress.xp += 50'000;
    for (int i = 0; i < 2; ++i) run.saveAndUpload();
    EXPECT_EQ(run.newerSaveNotices, 1);

    // The next start cannot ask for the better copy, and the city earns on.
    server.stop();
    {
        GameRun offline(documents, &server);
        offline.start().stats.progress.xp += 50'000;
        server.start();
        offline.saveAndUpload();
        EXPECT_EQ(offline.newerSaveNotices, 1);
    }
    EXPECT_TRUE(serverMap() == uploaded);
    EXPECT_EQ(GameRun(documents, &server).start().mark(), "r3");
}

TEST_F(ServerCopy, StaysIfMoreWasDoneInItWhereBothWerePlayedOn) {
    for (const int deedsHere : {3, 5}) {
        const TempDir elsewhere;
        GameRun other(elsewhere, &server);
        other.start();
        GameRun here(documents, &server);
        here.start();
        for (int deed = 0; deed < 4; ++deed) other.develop(10, "r3");
        other.saveAndUpload();
        for (int deed = 0; deed < deedsHere; ++deed) here.develop(10, "r4");
        here.stats.progress.xp += 50'000;
        here.saveAndUpload();
        EXPECT_EQ(here.newerSaveNotices, deedsHere > 4 ? 0 : 1);
        EXPECT_EQ(GameRun(documents, &server).start().mark(), deedsHere > 4 ? "r4" : "r3");
    }
}

TEST_F(ServerCopy, IsWatchedByAGameThatStaysOpen) {
    uploadFromElsewhere("mine", 11, "r3");
    run.stats.progress.xp += 50'000;
    for (int i = 0; i < 2; ++i) {
        run.storage.watchServerCopy();
        run.runFrames(2);
        EXPECT_EQ(run.newerSaveNotices, 1);
    }
    EXPECT_EQ(GameRun(documents, &server).start().mark(), "r3");
}

TEST_F(ServerCopy, HasWithinAMinuteWhatWasDoneInAGameThatStaysOpen) {
    const auto put = [&](std::string_view building) {
        putBuilding(run.city, GameRun::markedTile, run.catalogue.at(building));
    };
    const std::function<void()> edits[] = {
        [&] { put("r3"), ++run.stats.counters.totalBuildingsBuilt; }, // A row of houses is saved at its end.
        [&] { put("r4"), run.storage.saveMap(); },                    // No counter tells of land that is cleared.
    };
    for (const auto& edit : edits) {
        edit();
        run.storage.watchServerCopy();
        run.runFrames(60);
        const TempDir elsewhere;
        EXPECT_EQ(GameRun(elsewhere, &server).start().mark(), run.mark());
    }
}

TEST_F(ServerCopy, IsWaitedForByAWindowThatClosesAsTheMinuteFallsDue) {
    run.line.answerDelayMs = 1000;
    putBuilding(run.city, GameRun::markedTile, run.catalogue.at("r3"));
    bool isClosed = false;
    run.storage.saveMap(saveAndUploadNow, run.scope, [&] { isClosed = true; });
    run.runFrames(30);
    run.storage.watchServerCopy();
    run.runUntil([&] { return isClosed; });
    const TempDir elsewhere;
    EXPECT_EQ(GameRun(elsewhere, &server).start().mark(), "r3");
}

TEST_F(ServerCopy, ThatASilentServerIsToTakeHoldsUpNoSave) {
    run.line.answerDelayMs = 15'000;
    run.storage.saveMap(saveAndUploadNow);
    putBuilding(run.city, GameRun::markedTile, run.catalogue.at("r3"));
    run.storage.saveMap();
    run.runFrames(60);
    EXPECT_TRUE(run.stats.gates.saving);
    expectOnDevice(10, "r3");
}

TEST_F(ServerCopy, IsNotReplacedByAGameThatEarnedMoreWhileTheServerWasAway) {
    server.stop();
    run.stats.progress.xp += 50'000;
    run.saveAndUpload();
    server.start();
    {
        const TempDir elsewhere;
        GameRun other(elsewhere, &server);
        other.start().develop(10, "r3");
        other.saveAndUpload();
    }
    EXPECT_EQ(GameRun(documents, &server).start().mark(), "r3");
}

TEST_F(ServerCopy, ThatOnlyEarnedIsReplacedByWhatWasPlayedWhileTheServerWasAway) {
    run.develop(10, "r3");
    run.saveAndUpload();
    server.stop();
    {
        GameRun offline(documents, &server);
        offline.start().develop(10, "r4");
        offline.saveAndUpload();
    }
    server.start();
    {
        const TempDir elsewhere;
        GameRun other(elsewhere, &server);
        other.start().stats.progress.xp += 50'000;
        other.saveAndUpload();
    }
    EXPECT_EQ(GameRun(documents, &server).start().mark(), "r4");
    run.storage.watchServerCopy();
    run.runFrames(60);
    EXPECT_EQ(run.newerSaveNotices, 0) << "nobody has played there";
}

TEST_F(ServerCopy, ANewCityIsUploadedOnceTheServerIsBackAndHasNone) {
    const TempDir elsewhere;
    server.stop();
    GameRun fresh(elsewhere, &server, "fresh");
    fresh.start().develop(10, "r3");
    server.start();
    fresh.saveAndUpload();
    EXPECT_TRUE(server.get("fresh", "getmap.php").body == fresh.mapText());
}

TEST_F(ServerCopy, WinsWhenFurtherOnButIsNeverPairedWithTheOldMap) {
    uploadFromElsewhere("mine", 11, "r3");
    const std::string uploaded = serverMap();
    {
        GameRun killed(documents, &server);
        killed.storage.getData();
        killed.runUntil([&] { return killed.stats.gates.gotData; });
        killed.storage.saveData();
        killed.storage.getMyMap();
        killed.storage.saveMap(saveAndUploadNow);
    }
    expectOnDevice(10, "r2");
    EXPECT_TRUE(serverMap() == uploaded);

    GameRun(documents, &server).start();
    expectOnDevice(11, "r3");
}

TEST_F(ServerCopy, DoesNotUndoAHardReset) {
    run.resetCity();
    run.storage.checkServerCopy();
    run.runFrames(2);
    EXPECT_EQ(run.newerSaveNotices, 0);
    run.saveAndUpload();

    GameRun next(documents, &server);
    EXPECT_NE(next.start().mark(), "r2");
    EXPECT_EQ(next.stats.progress.level, 1);
}

TEST_F(ServerCopy, AVisitShowsAnotherCityAndSavesOnlyWhatItEarned) {
    uploadFromElsewhere("theirs", 20, "r3");
    const std::string ownMap = run.file("data");
    run.storage.leaveHome();
    std::optional<bool> isOnShow;
    for (const char* cityId : {"nobody", "theirs"}) {
        isOnShow.reset();
        run.storage.getMap(run.scope, cityId, [&](bool result) { isOnShow = result; });
        run.runUntil([&] { return isOnShow.has_value(); });
        EXPECT_EQ(run.mark(), *isOnShow ? "r3" : "r2");
    }
    EXPECT_EQ(isOnShow, true);
    EXPECT_FALSE((run.city.map[{5, 5}].building.isPadlock()));
    run.stats.social.friends = NameList({"theirs"});
    run.saveAndUpload();
    EXPECT_TRUE(run.file("data") == ownMap);
    EXPECT_TRUE(GameRun(documents).start().stats.social.friends.contains("theirs"));

    run.storage.getMyMap();
    run.waitForMap();
    EXPECT_EQ(run.mark(), "r2");
    EXPECT_THAT(server.get("theirs", "getvisitlike.php", {{"action", "view"}}).body, HasSubstr("mine"));
}

TEST_F(ServerCopy, HasWhatAVisitEarnedOnceTheWindowIsClosedThere) {
    visitAnotherCity();
    run.stats.counters.otherCityFires += 5;
    run.saveAndUpload();
    {
        const TempDir elsewhere;
        GameRun other(elsewhere, &server);
        EXPECT_EQ(other.start().mark(), "r2");
        EXPECT_EQ(other.stats.counters.otherCityFires, 5);
        other.develop(10, "r4");
        other.saveAndUpload();
    }
    EXPECT_EQ(GameRun(documents, &server).start().mark(), "r4") << "the five fires outweigh what was built since";
}

TEST_F(ServerCopy, HasWithinAMinuteWhatWasDoneOnAVisit) {
    visitAnotherCity();
    run.stats.counters.otherCityFires += 5;
    run.storage.watchServerCopy();
    run.runFrames(60);
    const TempDir elsewhere;
    EXPECT_EQ(GameRun(elsewhere, &server).start().stats.counters.otherCityFires, 5);
}

TEST_F(ServerCopy, AnUploadFromBeforeAVisitHoldsUpNoSaveAfterIt) {
    run.storage.saveMap(saveAndUploadNow);
    run.develop(13, "r3");
    run.storage.leaveHome();
    run.develop(13, "r4");
    run.storage.saveMap(saveAndUploadNow);
    run.storage.getMyMap();
    EXPECT_EQ(run.mark(), "r3") << "saved on leaving, and not since";

    ASSERT_TRUE(run.stats.gates.saving);
    run.storage.putMapInPlay();
    EXPECT_FALSE(run.stats.gates.saving);
}

TEST_F(ServerCopy, ATakeoverFindsTheCityByEmailAndBringsItEvenWhileSavesAreBlocked) {
    const std::string email = "me@example.com";
    uploadFromElsewhere("theirs", 20, "r3");
    ASSERT_TRUE(server.verify("theirs", email));
    server.post("theirs", "setemail.php", {{"email", email}, {"id", "theirs"}});

    const auto fail = [] { ADD_FAILURE(); };
    bool isSent = false;
    bool isVerified = false;
    run.online.accounts.requestEmailCode(run.scope, email, {[&] { isSent = true; }, fail});
    run.runUntil([&] { return isSent; });
    run.online.accounts.checkEmailCode(run.scope, email, server.mailedCode(email),
                                       {[&](bool isMatch) { isVerified = isMatch; }, fail});
    run.runUntil([&] { return isVerified; });

    TestGates::set(run.stats.gates.savesBlocked, true);
    run.online.accounts.checkAndLoadASavedCity(
        run.scope, LinkChannel::Email, email, [&] { run.stats.account.email = email; },
        {[&](const std::optional<LeaderboardEntry>& found) {
             run.storage.syncToExistingMap(found.value().deviceID, LinkChannel::Email);
         },
         fail});
    run.runUntil([&] { return run.stats.progress.level == 20; });

    GameRun next(documents);
    EXPECT_EQ(next.start().mark(), "r3");
    EXPECT_EQ(next.stats.identity.deviceID, "theirs");
    EXPECT_EQ(next.stats.account.email, email);
}

TEST_F(ServerCopy, ATakeoverOutlastsALostConfigurationAndRobsNoOtherDevice) {
    uploadFromElsewhere("theirs", 20, "r3");
    const TempDir elsewhere;
    GameRun(elsewhere, &server).start();
    for (const char* city : {"mine", "theirs"}) ASSERT_TRUE(server.verify(city, "me@example.com"));
    run.takeOver("theirs");

    run.writeFile("config", "damaged");
    GameRun next(documents, &server);
    EXPECT_EQ(next.start().mark(), "r3");
    EXPECT_EQ(next.stats.identity.deviceID, "theirs");

    GameRun other(elsewhere, &server);
    EXPECT_EQ(other.start().mark(), "r2");
    EXPECT_EQ(other.stats.identity.deviceID, "mine");
}

TEST_F(ServerCopy, OfACityThatAnotherDeviceLeftAgainIsWeighedAndCanBeTakenOver) {
    uploadFromElsewhere("theirs", 20, "r3");
    for (const char* city : {"mine", "theirs", "second", "third"}) ASSERT_TRUE(server.verify(city, "me@example.com"));
    const TempDir elsewhere;
    GameRun second(elsewhere, &server, "second");
    second.start().takeOver("mine");
    second.develop(15, "r4"); // not uploaded yet
    second.takeOver("theirs");
    // As servers have left it that did not know of a second takeover.
    const auto leadAway = [&] {
        server::Database(server.folder() + "/cities.db").change("REPLACE INTO takeovers VALUES ('mine', 'theirs')");
    };
    leadAway();
    const TempDir anywhere;
    GameRun third(anywhere, &server, "third");
    third.start().takeOver("mine");
    EXPECT_EQ(third.mark(), "r4");
    EXPECT_EQ(third.stats.progress.level, 15);

    leadAway();
    GameRun stale(documents, &server);
    EXPECT_EQ(stale.start().mark(), "r4");
    EXPECT_EQ(stale.stats.progress.level, 15);
}

TEST_F(ServerCopy, OfACityThatWasGivenUpIsNotReplacedByANewGameThatBeatsTheOneTakenOver) {
    run.develop(20, "r2");
    uploadFromElsewhere("theirs", 10, "r3");
    for (const char* city : {"mine", "theirs"}) ASSERT_TRUE(server.verify(city, "me@example.com"));
    run.takeOver("theirs");
    deleteFiles();
    server.stop();
    GameRun standIn(documents, &server);
    standIn.clock.setUnixSeconds(VirtualClock::defaultStart + 60);
    standIn.start().develop(11, "r4");
    server.start();
    standIn.saveAndUpload();
    EXPECT_EQ(standIn.newerSaveNotices, 1);
    EXPECT_EQ(GameRun(documents, &server).start().mark(), "r2");
}

TEST_F(ServerCopy, ATakeoverDoesNotOverwriteAFileThatCannotBeRead) {
    uploadFromElsewhere("theirs", 20, "r3");
    GameRun next(documents, &server);
    next.files.failIf = [](FileStep step, std::string_view name) { return step == FileStep::Read && name == "data"; };
    next.start().takeOver("theirs");
    EXPECT_EQ(next.unreadableSaveNotices, 2);
    expectOnDevice(10, "r2");
}

/// The same city on the device alone, facing a server that answers as each test likes.
struct BadReplies : testing::Test {
    using Script = std::function<void(ScriptedHttp&, const std::string& script)>;

    BadReplies() {
        GameRun first(documents);
        first.start().develop(10, "r2");
        first.saveAndUpload();
        savedFiles = first.file("config") + first.file("data");
    }

    static std::vector<std::pair<std::string, Script>> badReplies() {
        const auto answer = [](std::string body, int status = 200) -> Script {
            return [=](ScriptedHttp& web, const std::string& script) { web.reply(script, body, status); };
        };
        return {{"dropped", &ScriptedHttp::fail},
                {"late", &ScriptedHttp::hold},
                {"status 500", answer(R"({"xp":99999})", 500)},
                {"cut", answer(R"([["40","4)")},
                {"empty list", answer("[]")},
                {"error object", answer(R"({"error":"no"})")},
                {"ragged", answer(R"([["40"],[]])")},
                {"bad id", answer(R"({"xp":99999,"deviceID":"a\r\nb: c"})")},
                {"huge", answer(std::string((32 << 20) + 1, '1'))},
                {"deep", answer(std::string(100'000, '[') + std::string(100'000, ']'))},
                {"empty", answer("")}};
    }

    std::unique_ptr<GameRun> onlineRun(std::string_view serverConfig = "") {
        auto run = std::make_unique<GameRun>(documents);
        run->device.online = true;
        run->web.reply("get.php", std::string(serverConfig));
        return run;
    }

    void expectFilesUntouched(const GameRun& run) { EXPECT_TRUE(run.file("config") + run.file("data") == savedFiles); }

    static constexpr std::string_view newerCity = R"({"xp":99999,"level":30,"firstLoad":0,"currentVersion":1.13})";
    TempDir documents;
    std::string savedFiles;
};

TEST_F(BadReplies, ToAnythingButARestoreChangeNothing) {
    const auto run = onlineRun();
    for (const auto& [name, script] : badReplies()) {
        SCOPED_TRACE(name);
        script(run->web, "https://");
        run->start();
        int answers = 0;
        const auto count = [&](auto&&...) { ++answers; };
        run->storage.getMap(run->scope, "theirs", count);
        run->storage.syncToExistingMap("theirs", LinkChannel::Email);
        run->online.community.getMyStats();
        run->online.community.getLeaderboard(run->scope, LeaderboardSort::Bm, {count, count});
        run->online.community.hasLikedCity(run->scope, "theirs", {count, count});
        run->online.log.getBuildingHistory(run->scope, {count, count});
        run->online.log.getSystemNotifications(run->scope, {count, count});
        run->online.accounts.lookUp(run->scope, LinkChannel::Email, "a@b.cd", {count, count});
        run->online.accounts.checkEmailCode(run->scope, "a@b.cd", "1", {[](bool) { ADD_FAILURE(); }, count});
        run->runUntil([&] { return answers == 7 && !run->messageBoxes.empty(); });
        run->messageBoxes.clear();

        EXPECT_EQ(run->mark(), "r2");
        EXPECT_EQ(run->stats.progress.level, 10);
        EXPECT_EQ(run->stats.identity.deviceID, "mine");
        expectFilesUntouched(*run);
    }
}

TEST_F(BadReplies, ToATakeoversMapLeaveTheOwnCity) {
    const auto run = onlineRun();
    run->start();
    run->web.reply("get.php", std::string(newerCity));
    for (const auto& [name, script] : badReplies()) {
        SCOPED_TRACE(name);
        script(run->web, "getmap.php");
        run->failedTakeovers = 0;
        run->storage.syncToExistingMap("theirs", LinkChannel::Email);
        run->runUntil([&] { return run->failedTakeovers == 1; });
        EXPECT_EQ(run->stats.progress.level, 10);
        EXPECT_EQ(run->stats.identity.deviceID, "mine");
        expectFilesUntouched(*run);
    }
    EXPECT_TRUE(run->web.requestsTo("linkgames").empty());

    run->web.reply("get.php", R"({"xp":5,"deviceID":"another"})");
    run->web.hold("linkgames");
    run->web.requests.clear();
    run->storage.syncToExistingMap("theirs", LinkChannel::Email);
    run->runUntil([&] { return run->failedTakeovers == 2; });
    EXPECT_EQ(run->web.requestsTo("get.php").size(), 1) << "a silent server is not waited for twice";
}

TEST_F(BadReplies, ToTheLastUploadKeepTheCityFromBeingGivenUp) {
    const auto run = onlineRun();
    run->start();
    run->web.on("get.php", [](const HttpRequest& request) {
        const bool isOwn = contains(request.url, "mine");
        return HttpResponse{.status = 200, .body = isOwn ? "" : std::string(newerCity)};
    });
    run->web.reply("getmap.php", R"([["50"]])");
    run->web.fail("set.php");
    run->storage.syncToExistingMap("theirs", LinkChannel::Email);
    run->runUntil([&] { return run->failedTakeovers == 1; });
    EXPECT_EQ(run->stats.identity.deviceID, "mine");
    EXPECT_TRUE(run->web.requestsTo("linkgames").empty());
    expectFilesUntouched(*run);
}

TEST_F(BadReplies, ToARestoresMapKeepTheOldMapFromBeingUploaded) {
    for (const auto& [name, script] : badReplies()) {
        SCOPED_TRACE(name);
        const auto run = onlineRun(newerCity);
        script(run->web, "getmap.php");
        EXPECT_EQ(run->start().mark(), "r2");
        EXPECT_EQ(run->stats.gates.savesBlocked, name != "empty");
        if (name == "empty") continue;
        run->saveAndUpload();
        EXPECT_TRUE(run->web.requestsTo("set.php").empty());
        expectFilesUntouched(*run);
    }
}

TEST_F(BadReplies, ARestoredCityWithoutAnyMapIsNotOverwrittenByANewOne) {
    const auto run = onlineRun(newerCity);
    run->files.remove(Folder::Documents, "data");
    run->start().saveAndUpload();
    EXPECT_EQ(run->noCityWarnings, 1);
    EXPECT_TRUE(run->web.requestsTo("set.php").empty());
}

TEST_F(BadReplies, ACityFromANewerBuildIsShownButNeverWritten) {
    const auto run = onlineRun();
    run->web.reply("set.php", "ok");
    run->start().saveAndUpload();
    savedFiles = run->file("config") + run->file("data");
    run->web.reply("get.php", R"({"xp":5,"level":30,"currentVersion":2})");
    run->web.reply("getmap.php", R"([["50"]])");
    run->storage.syncToExistingMap("theirs", LinkChannel::Email);
    run->runUntil([&] { return run->oldVersionNotices == 1; });
    run->waitForMap();
    run->saveAndUpload();
    expectFilesUntouched(*run);
}

} // namespace
} // namespace bm
