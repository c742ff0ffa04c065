#include "city/world/tile_record.hpp"
#include "game_run.hpp"
#include "support/test_gates.hpp"

#include <fmt/core.h>

#include <cstdlib>
#include <filesystem>

namespace bm {
namespace {

using testing::HasSubstr;

/// A saved level 3 city with an "r2" on the marked tile, and the run that saved it.
struct LocalSaves : testing::Test {
    LocalSaves() {
        run.start().develop(3, "r2");
        run.storage.saveMap({.immediate = true});
    }

    std::string cityAfterRestart() {
        GameRun next(documents);
        next.start();
        return fmt::format("level {} with {}", next.stats.progress.level, next.mark());
    }

    TempDir documents;
    GameRun run{documents};
};

TEST(FirstRun, OfflineGivesTheStartCityAndSavesNothingDuringTheTutorial) {
    const TempDir documents;
    GameRun run(documents);
    run.start();
    EXPECT_EQ(run.stats.wallet.getMoney(), 2'000'000);
    EXPECT_EQ(run.stats.wallet.getGold(), 50);
    EXPECT_EQ(run.stats.identity.cityName, "new city");
    EXPECT_THAT(run.stats.messageLog.toSavedText(), HasSubstr("device is offline"));

    int padlocks = 0;
    int roads = 0;
    for (TilePos at : mapTiles) padlocks += run.city.map[at].building.isPadlock();
    for (TilePos at : TileRect{{91, 91}, {110, 110}}) roads += run.city.map[at].isRoad();
    EXPECT_EQ(padlocks, 1584);
    EXPECT_EQ(roads, 24);
    EXPECT_GT(run.stats.totals.residential, 0);
    EXPECT_EQ(run.stats.totals.buildingsWithWarnings, 0);

    run.saveAndUpload();
    EXPECT_EQ(run.file("config") + run.file("data"), "");
    EXPECT_TRUE(run.web.requests.empty());
}

TEST(OldSaves, OneFromBuild113Loads) {
    const TempDir documents;
    GameRun run(documents);
    for (const char* name : {"config", "data"}) {
        std::filesystem::copy(std::string(SAVE_FIXTURES "/1.13/") + name, run.files.path(Folder::Documents, name));
    }
    run.start();
    EXPECT_EQ(run.stats.progress.level, 12);
    EXPECT_EQ(run.stats.wallet.getMoney(), 123'456'789'012);
    EXPECT_EQ(run.stats.warehouse.getCountOfBuilding("r1"), 1);
    EXPECT_EQ(run.catalogue.at("r2").displayName, "my house");
    EXPECT_EQ(run.mark(), "r2");
    EXPECT_FALSE(run.stats.gates.savesBlocked);
}

TEST_F(LocalSaves, EveryTileSurvives) {
    GameRun next(documents);
    next.start();
    for (TilePos at : mapTiles) {
        const Tile expected = readTileRecord(tileRecord(run.city.map[at]), next.catalogue, 0);
        ASSERT_EQ(tileRecord(next.city.map[at]), tileRecord(expected)) << at.x << ", " << at.y;
        ASSERT_EQ(next.city.map[at].building.name(), run.city.map[at].building.name());
    }
}

TEST_F(LocalSaves, ExperienceIsRoundedInTheSaveAndInPlay) {
    run.stats.progress.xp = 3007.5;
    run.storage.saveData();
    EXPECT_EQ(run.stats.progress.xp, 3008);

    GameRun next(documents);
    next.start();
    EXPECT_EQ(next.stats.progress.xp, 3008);
}

TEST_F(LocalSaves, OpensslReadsOurFiles) {
    const std::string command = fmt::format("key=$(printf %s '{}' | md5sum | head -c 32 | od -An -tx1 | tr -d ' \\n'); "
                                            "openssl enc -d -aes-256-cbc -a -A -K $key -iv {:032} -in '{}' -out '{}'",
                                            run.settings.passPhrase, 0, run.files.path(Folder::Documents, "data"),
                                            run.files.path(Folder::Documents, "plain"));
    ASSERT_EQ(std::system(command.c_str()), 0);
    EXPECT_TRUE(run.file("plain") == run.mapText());
}

TEST_F(LocalSaves, AFailureOrDeathAtAnyStepLeavesTheOldOrTheNewPair) {
    constexpr int stepsOfASave = 4;
    constexpr int stepsUntilItCounts = 3;
    for (const bool immediate : {true, false}) {
        for (const bool dies : {true, false}) {
            for (int failing = 0; failing <= stepsOfASave; ++failing) {
                SCOPED_TRACE(fmt::format("immediate {}, dies {}, step {}", immediate, dies, failing));
                run.develop(3, "r2");
                run.storage.saveData();

                run.develop(4, "r3");
                run.files.failIf = [=, step = -1](FileStep kind, std::string_view) mutable {
                    return FaultyFiles::isChange(kind) && (++step == failing || (dies && step > failing));
                };
                run.storage.saveMap({.immediate = immediate});
                run.runFrames(50);
                run.files.failIf = {};
                EXPECT_EQ(cityAfterRestart(), failing < stepsUntilItCounts ? "level 3 with r2" : "level 4 with r3");
            }
        }
    }
}

TEST_F(LocalSaves, AHalfRenamedPairOutlastsAnotherDeath) {
    for (int steps = 0; steps <= 3; ++steps) {
        run.develop(4 + steps, "r3");
        run.files.dieAfter(3);
        run.storage.saveData();

        run.develop(9, "r4");
        run.files.dieAfter(steps);
        run.storage.saveData();
        EXPECT_EQ(cityAfterRestart(), fmt::format("level {} with r3", 4 + steps));
    }
}

TEST_F(LocalSaves, AnEditDuringASlicedSaveIsSavedWholeOrNotAtAll) {
    run.storage.saveMap();
    run.runFrames(30); // past the marked tile's column
    run.develop(4, "r3");
    run.storage.saveMap();
    run.runFrames(50);
    EXPECT_EQ(cityAfterRestart(), "level 4 with r3");
}

TEST_F(LocalSaves, AMapThatTheDiskRefusedIsStillThereAfterAVisit) {
    run.develop(4, "r3");
    run.files.dieAfter(0);
    run.storage.saveMap(saveBeforeVisit);
    run.storage.getMyMap();
    run.waitForMap();
    EXPECT_EQ(run.mark(), "r3");

    run.files.failIf = {};
    run.develop(5, "r4");
    run.storage.saveMap(saveBeforeVisit);
    run.storage.getMyMap();
    EXPECT_EQ(run.mark(), "r4");
}

TEST_F(LocalSaves, ARefusedSaveIsToldAtOnceAndTriedAgainEveryMinute) {
    const auto runAMinute = [&] {
        run.clock.advance(60'000);
        run.runFrames(2);
    };
    run.develop(4, "r3");
    run.files.dieAfter(0);
    run.storage.saveData();
    run.storage.saveData();
    EXPECT_EQ(run.saveFailures, 1);
    runAMinute();
    EXPECT_EQ(run.saveFailures, 2);
    EXPECT_THAT(run.storage.finishSaving(), testing::Optional(HasSubstr("No space left on device")));

    run.files.failIf = {};
    runAMinute();
    EXPECT_EQ(run.saveFailures, 2);
    EXPECT_EQ(cityAfterRestart(), "level 4 with r3");
    EXPECT_EQ(run.storage.finishSaving(), std::nullopt);
}

TEST_F(LocalSaves, ASlicedSaveNeverOvertakesALaterOne) {
    for (const int headStart : {30, 44}) {
        run.develop(3, "r3");
        run.storage.saveMap();
        run.runFrames(headStart);
        run.develop(3, "r4");
        run.storage.saveMap(saveAndUploadNow);
        run.runFrames(50);
        EXPECT_EQ(cityAfterRestart(), "level 3 with r4") << headStart;
        EXPECT_FALSE(run.stats.gates.saving);
        EXPECT_EQ(run.saveIcon, SaveIcon::None);
    }
}

TEST_F(LocalSaves, RefusesWhileBusyAndSoonAfterAnUpload) {
    const auto isAccepted = [&](SaveOptions options) {
        const std::string before = run.file("config");
        ++run.stats.progress.xp;
        run.storage.saveMap(options);
        run.runFrames(50);
        return run.file("config") != before;
    };
    run.stats.lastOnlineSaveTime = 1000;
    run.stats.gameTime = 1029;
    EXPECT_FALSE(isAccepted({.upload = true}));
    EXPECT_TRUE(isAccepted({.immediate = true}));
    EXPECT_TRUE(isAccepted({}));
    run.stats.gameTime = 1030;
    EXPECT_TRUE(isAccepted({.upload = true}));

    run.storage.saveMap();
    const std::string before = run.file("config");
    ++run.stats.progress.xp;
    run.storage.saveMap({.immediate = true});
    EXPECT_EQ(run.storage.finishSaving(), std::nullopt);
    EXPECT_TRUE(run.file("config") == before) << "the save under way will do";
    EXPECT_TRUE(isAccepted({.upload = true}));

    TestGates::set(run.stats.gates.savesBlocked, true);
    EXPECT_FALSE(isAccepted(saveAndUploadNow));
}

TEST_F(LocalSaves, UnconfirmedEditsStayOutOfASave) {
    const std::string confirmed = run.mapText();
    const TilePos tile{95, 95};
    const auto savedMap = [&] {
        run.storage.saveMap({.immediate = true});
        return run.decrypted("data");
    };
    run.city.screen = {.uiMode = {Tool::Building}, .uiMoveObject = MoveObject{.start = {93, 92}}};
    const Tile before = run.city.map[{93, 92}];
    ASSERT_FALSE(before.building);
    putBuilding(run.city, {93, 92}, run.catalogue.at("r1"));
    EXPECT_TRUE(savedMap() == confirmed);
    run.city.map.edit({93, 92}) = before;

    run.city.screen = {.uiMode = {Tool::Texture}};
    recordMove(run.city, tile, {.added = true});
    run.city.map.edit(tile).groundType = 7;
    EXPECT_TRUE(savedMap() == confirmed);
    run.city.uiMoves.settle();
    EXPECT_FALSE(savedMap() == confirmed);
}

TEST_F(LocalSaves, ADamagedFileIsSetAsideNeverOverwritten) {
    const std::string map = run.file("data");
    run.writeFile("config", "not Base64!");
    {
        GameRun next(documents);
        next.start().develop(1, "r4");
        next.saveAndUpload();
        EXPECT_EQ(next.noCityWarnings, 1);
        EXPECT_EQ(next.file("config.bad"), "not Base64!");
        EXPECT_TRUE(next.file("data.bad") == map);
    }
    const SaveCipher cipher(run.settings.passPhrase);
    const std::pair<std::string, const char*> cases[] = {{map.substr(0, 4000), "data.2.bad"},
                                                         {*cipher.encrypt(R"([["40"],["40","40"]])"), "data.3.bad"}};
    for (const auto& [damaged, aside] : cases) {
        run.writeFile("data", damaged);
        GameRun next(documents);
        EXPECT_NE(next.start().mark(), "r4");
        EXPECT_EQ(next.noCityWarnings, 1);
        EXPECT_FALSE(next.stats.gates.savesBlocked);
        EXPECT_EQ(run.file(aside), damaged);
    }
}

TEST_F(LocalSaves, AnotherMishapKeepsWhatWasSetAsideBefore) {
    const std::string city = run.file("config") + run.file("data");
    run.writeFile("settings.json", R"({"passPhrase": "another"})");
    GameRun(documents).start(); // left during the tutorial
    {
        GameRun throwAway(documents);
        throwAway.start().develop(1, "r4");
        throwAway.saveAndUpload();
    }
    const std::string throwAway = run.file("config") + run.file("data");
    run.files.remove(Folder::Documents, "settings.json");
    GameRun(documents).start();
    EXPECT_TRUE(run.file("config.bad") + run.file("data.bad") == city);
    EXPECT_TRUE(run.file("config.2.bad") + run.file("data.2.bad") == throwAway);
    EXPECT_EQ(run.files.find(Folder::Documents, "data.3.bad"), FilePresence::Missing);

    for (const std::string name : {"config", "data"}) run.writeFile(name, run.file(name + ".bad"));
    EXPECT_EQ(cityAfterRestart(), "level 3 with r2");
}

TEST_F(LocalSaves, AFileThatCannotBeReadIsLeftAsItIs) {
    const std::vector<std::string> cases[] = {{"config"}, {"data"}, {"config", "data"}, {"configtmp"}};
    for (const std::vector<std::string>& unreadable : cases) {
        SCOPED_TRACE(testing::PrintToString(unreadable));
        if (unreadable[0] == "configtmp") {
            run.files.dieAfter(3);
            run.storage.saveData();
        }
        GameRun next(documents);
        next.files.failIf = [&](FileStep step, std::string_view name) {
            EXPECT_FALSE(FaultyFiles::isChange(step)) << name;
            return std::ranges::count(unreadable, name) > 0;
        };
        next.start().resetCity();
        next.develop(1, "r4");
        next.saveAndUpload();
        EXPECT_EQ(next.unreadableSaveNotices, 1);
        EXPECT_EQ(cityAfterRestart(), "level 3 with r2");
    }
}

TEST_F(LocalSaves, ADiskThatAnswersLateCostsNoCity) {
    for (const int silences : {1, 2, 5, 13, 100}) {
        GameRun next(documents);
        next.files.failIf = [left = silences](FileStep step, std::string_view) mutable {
            return !FaultyFiles::isChange(step) && left-- > 0;
        };
        if (next.start().mark() != "r2" || next.stats.progress.level != 3) next.develop(1, "r4");
        next.saveAndUpload();
        EXPECT_EQ(cityAfterRestart(), "level 3 with r2") << silences;
    }
}

TEST_F(LocalSaves, ALostCityIsGivenUpOnlyByAReset) {
    run.develop(12, "r2");
    run.stats.account.hasInternetSave = true;
    run.storage.saveData();
    run.files.remove(Folder::Documents, "data");

    GameRun next(documents);
    next.start().storage.saveMap();
    EXPECT_EQ(next.noCityWarnings, 1);
    EXPECT_EQ(next.saveIcon, SaveIcon::None);
    EXPECT_EQ(next.file("data"), "");

    next.resetCity();
    next.develop(2, "r4");
    next.saveAndUpload();
    EXPECT_EQ(cityAfterRestart(), "level 2 with r4");
}

TEST_F(LocalSaves, AMapWithoutItsConfigIsCopiedBeforeANewGamePlaysOnIt) {
    const std::string map = run.file("data");
    run.files.remove(Folder::Documents, "config");
    EXPECT_TRUE(GameRun(documents).start().file("data.bad") == map);
}

TEST_F(LocalSaves, ADamagedFileThatCannotBeSetAsideBlocksSaving) {
    run.writeFile("data", "damaged");
    GameRun next(documents);
    next.files.failIf = [](FileStep step, std::string_view name) { return step == FileStep::Rename && name == "data"; };
    next.start().saveAndUpload();
    EXPECT_EQ(next.file("data"), "damaged");
    EXPECT_EQ(next.unreadableSaveNotices, 1);
}

TEST_F(LocalSaves, AMapOfAnotherSizeIsPutInTheMiddleOfTheSea) {
    run.writeFile("data", *SaveCipher(run.settings.passPhrase).encrypt(R"([["50,,r1",7],["50","50"]])"));
    GameRun next(documents);
    next.start();
    EXPECT_EQ((next.city.map[{100, 100}].building.name()), "r1");
    EXPECT_FALSE((next.city.map[{101, 101}].isWater));
    EXPECT_TRUE((next.city.map[{102, 101}].isWater));
}

TEST_F(LocalSaves, NothingIsSavedHalfwayThroughAReset) {
    const std::string before = run.file("config") + run.file("data");
    run.storage.resetMyMap(ResetMode::Hard, {.grid = generateNewMap(Landscape::Normal, 10, run.random)});
    run.storage.saveData();
    run.saveAndUpload();
    EXPECT_TRUE(run.file("config") + run.file("data") == before);

    run.waitForMap();
    GameRun next(documents);
    EXPECT_NE(next.start().mark(), "r2");
    EXPECT_EQ(next.stats.progress.level, 1);
    EXPECT_EQ(next.stats.identity.resetCount, 1);
}

} // namespace
} // namespace bm
