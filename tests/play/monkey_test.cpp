// For a long hunt: MONKEY_SEED=7 MONKEY_INPUTS=20000 build/dev/bin/test-play --gtest_filter='*Monkey*'
// The same seed plays the same game again, so a failure comes back after the same number of inputs.
#include "play/play_test.hpp"
#include "support/driver/monkey.hpp"
#include "support/local_server.hpp"

#include <optional>
#include <ostream>

namespace bm {
namespace {

struct Start {
    const char* name;
    bool inMetropolis;
    bool online;
};

std::ostream& operator<<(std::ostream& out, const Start& start) {
    return out << start.name;
}

class MonkeyTest : public PlayTest, public testing::WithParamInterface<Start> {
protected:
    MonkeyTest() {
        options.seed = dice_.next();
        if (GetParam().online)
            options.settings = {.server = server_.serverBaseUrl(), .website = server_.websiteBaseUrl()};
    }

    /// A game that the monkey has quit is started again, as a player would.
    void letLoose(int inputs) {
        if (!monkey_) monkey_.emplace(drive(), dice_.next());
        for (const std::string& report : monkey_->play(inputs))
            ADD_FAILURE() << "MONKEY_SEED=" << seed_ << ": " << report;
        if (drive().loop.hasQuit()) startAgain();
    }

    void startAgain() {
        relaunch(60);
        drive().until([&] { return game().gameStats.gates.gotData; }, "the saved game");
    }

    /// Presses whatever leads out. Where that does not help, as at a wheel that must be spun first, chance will.
    void findTheWayHome() {
        for (int attempt = 0; attempt < 600; ++attempt) {
            try {
                drive().wait(1500);
                if (isHome()) return;
                if (!pressAWayOut() || attempt % 4 == 3) letLoose(3);
            } catch (const GameHasQuit&) {
                // The game takes a moment to save after the last input has confirmed quitting.
                startAgain();
            }
        }
        drive().until([&] { return isHome(); }, "a way back to the city", 0);
    }

    std::vector<std::string> buildings() {
        std::vector<std::string> names;
        for (const TilePos at : mapTiles) {
            const BuildingSpec* kind = game().city.map[at].building.spec;
            if (kind && !kind->isPadlock()) names.push_back(fmt::format("{} at {},{}", kind->name, at.x, at.y));
        }
        return names;
    }

private:
    bool isHome() {
        const GameStats& stats = game().gameStats;
        return stats.gates.isLive() && !stats.tutorial.firstLoad && scene().isIdle();
    }

    /// The way out of the tutorial leads through it.
    bool pressAWayOut() {
        const bool inTutorial = game().gameStats.tutorial.firstLoad;
        const std::vector<Vec2> exits = inTutorial ? controls({"addBuilding", "addTransport", "road", "confirm"},
                                                              {"ACCEPT", "BUILD", "RENAME", "skip the tutorial"})
                                                   : controls({"close", "cancel", "goHome"}, {"NO", "CLOSE"});
        const SceneManager& scenes = game().ui.scenes;
        if (!exits.empty() && !dice_.oneIn(4))
            drive().tap(dice_.pick(exits));
        else if (!inTutorial && scenes.isCovered())
            drive().key("escape");
        else
            return false;
        return true;
    }

    /// Where the controls with these names, and the buttons with these texts, are on the screen.
    std::vector<Vec2> controls(std::initializer_list<const char*> names, std::initializer_list<const char*> texts) {
        const ScreenContents seen = drive().screen();
        std::vector<Vec2> places;
        for (const SeenObject& target : seen.targets)
            for (const char* name : names)
                if (target.text == name) places.push_back(target.bounds.centre());
        for (const SeenObject& label : seen.texts)
            for (const char* text : texts)
                if (label.text == game().language.translate(text)) places.push_back(label.bounds.centre());
        return places;
    }

    const int seed_ = numberFromEnvironment("MONKEY_SEED", 1);
    Random dice_{static_cast<std::uint64_t>(seed_)};
    std::optional<Monkey> monkey_; ///< It plays on through a relaunch, which leaves the driver where it is.
    test::LocalServer server_;
};

TEST_P(MonkeyTest, BreaksNothingAndTheCityCanAlwaysBeSavedAndLoaded) {
    if (GetParam().inMetropolis) enterMetropolis();
    constexpr int stint = 100;
    constexpr int stintsBetweenHomecomings = 20;
    for (int i = 1; i * stint <= numberFromEnvironment("MONKEY_INPUTS", 400); ++i) {
        letLoose(stint);
        if (i % stintsBetweenHomecomings == 0) findTheWayHome();
    }

    findTheWayHome();
    const auto city = buildings();
    drive().close();
    relaunch();
    enterCity();
    EXPECT_TRUE(buildings() == city) << "the city did not come back as it was left";
}

INSTANTIATE_TEST_SUITE_P(Starts, MonkeyTest,
                         testing::Values(Start{"TutorialOffline", false, false}, Start{"TutorialOnline", false, true},
                                         Start{"MetropolisOffline", true, false},
                                         Start{"MetropolisOnline", true, true}),
                         testing::PrintToStringParamName());

} // namespace
} // namespace bm
