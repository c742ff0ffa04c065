#include "support/test_ui.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

#include <gmock/gmock.h>

#include <stdexcept>

namespace bm {
namespace {

using testing::ElementsAre;
using Events = std::vector<std::string>;

struct Town : Scene {
    Town(const SceneSetup& setup, Events& log) : Scene(setup), events(log) {
        createScreenLock(ui, view, 1, [this] { events.push_back("city touched"); });
    }
    void willEnterScene() override { events.push_back("will enter"); }
    void enterScene() override { events.push_back("enter"); }
    void exitScene() override { events.push_back("exit"); }
    void didExitScene() override { events.push_back("did exit"); }
    void overlayBegan(std::string_view name) override { events.push_back("began " + std::string(name)); }
    void overlayEnded(std::string_view, const OverlayResult& result) override {
        const auto* preview = std::get_if<results::Preview>(&result);
        events.push_back(preview ? "preview " + preview->building : "ended");
    }

    Events& events;
};

struct Shop : Overlay {
    Shop(const SceneSetup& setup, const screens::AddBuilding& request, Events& log)
        : Overlay(setup), events(log), building(request.building.value_or("")) {
        if (building == "broken") throw std::runtime_error("broken");
        newButton(ui, root, {.text = "pick", .at = {200, 200}}).onRelease([this] {
            close(results::Preview{building});
            events.push_back("still have " + building);
        });
        ui.loop.after(scope, 900, [this] { events.push_back("late"); });
    }
    void enterScene() override { events.push_back("overlay up"); }
    void destroyScene() override { events.push_back("overlay gone"); }

    Events& events;
    std::string building;
};

struct Advisor : Overlay {
    Advisor(const SceneSetup& setup, Events& events) : Overlay(setup) {
        addShell();
        addTabs({{"ONE", "first", [&](Group) { events.push_back("built one"); }},
                 {"TWO", "second", [&](Group) { events.push_back("built two"); }}});
    }
    using Overlay::beginWait;
    using Overlay::endWait;
};

struct Scenes : testing::Test, TestUi {
    Scenes() {
        scenes.add<screens::Level, Town>(events);
        scenes.add<screens::RingLevels, Town>(events);
        scenes.add<screens::AddBuilding, Shop>(events);
        scenes.add<screens::CityAdvisor, Advisor>(events);
        scenes.gotoScene("level");
        runFrames(2);
        EXPECT_THAT(take(), ElementsAre("will enter", "enter"));
    }
    Events take() { return std::exchange(events, {}); }

    Events events;
    SceneManager& scenes = ui.scenes;
};

TEST_F(Scenes, AnOverlayShieldsTheCityRemovesItselfAndComesBackFresh) {
    for (const std::string building : {"r1", "c2"}) {
        scenes.showOverlay(screens::AddBuilding{.building = building});
        scenes.showOverlay(screens::CityAdvisor{});
        EXPECT_TRUE(scenes.isCovered());
        tap({800, 400});
        runFor(200);
        tap({800, 400});
        click("PICK");
        EXPECT_FALSE(scenes.isCovered());
        runFor(1000);
        EXPECT_THAT(take(), ElementsAre("began addbuilding", "overlay up", "overlay gone", "preview " + building,
                                        "still have " + building));
    }
    tap({800, 400});
    EXPECT_THAT(take(), ElementsAre("city touched"));
}

TEST_F(Scenes, AHideBeforeTheBuildIsLostAndOneDuringTheFadeSkipsEntering) {
    scenes.showOverlay("addbuilding");
    scenes.hideOverlay();
    runFor(90);
    EXPECT_EQ(scenes.activeScene(), "addbuilding");
    scenes.hideOverlay();
    runFor(200);
    tap({800, 400});
    EXPECT_THAT(take(), ElementsAre("began addbuilding", "overlay gone", "ended", "city touched"));
}

TEST_F(Scenes, ADelayedRemovalGivesTheCityBackAtOnce) {
    scenes.showOverlay("addbuilding");
    runFor(200);
    take();
    scenes.hideOverlay({}, OverlayRemoval::Delayed);
    runFor(950);
    EXPECT_THAT(take(), ElementsAre("ended"));
    EXPECT_FALSE(scenes.isCovered() || shows("PICK"));
    runFor(100);
    EXPECT_THAT(take(), ElementsAre("overlay gone"));
}

TEST_F(Scenes, AnOverlayThatCannotBeBuiltGivesTheCityBack) {
    EXPECT_THROW(scenes.showOverlay("unknown"), std::invalid_argument);
    scenes.showOverlay(screens::AddBuilding{.building = "broken"});
    runFor(200);
    tap({800, 400});
    EXPECT_THAT(take(), ElementsAre("began addbuilding", "ended", "city touched"));
    EXPECT_FALSE(scenes.isCovered());
    EXPECT_EQ(loop.errorCount(), 1);
}

TEST_F(Scenes, TabsAreBuiltOnceAndLockedWhileWaiting) {
    scenes.showOverlay(screens::CityAdvisor{});
    for (const char* tab : {"TWO", "ONE", "TWO"}) click(tab);
    auto& advisor = dynamic_cast<Advisor&>(*scenes.getScene("cityadvisor"));
    advisor.beginWait();
    runFor(200);
    click("ONE");
    EXPECT_TRUE(shows("second"));
    EXPECT_TRUE(shows("loading, please wait..."));
    advisor.endWait(WaitEnd::NothingFound);
    runFor(500);
    EXPECT_TRUE(shows("nothing found"));
    EXPECT_FALSE(shows("no connection"));

    advisor.beginWait();
    advisor.endWait(WaitEnd::NoConnection);
    runFor(500);
    EXPECT_TRUE(shows("nothing found") && shows("no connection"));
    click("ONE");
    EXPECT_FALSE(shows("no connection")) << "a touch on a tab puts it away";
    click("close");
    EXPECT_THAT(take(), ElementsAre("began cityadvisor", "built one", "built two", "ended"));
}

TEST_F(Scenes, AChangeOfSceneEndsWithTheNewViewAtRest) {
    for (const char* effect : {"slideLeft", "zoomOutInFadeRotate", "flip", "crossFade"}) {
        const std::string target(scenes.getCurrentSceneName() == "level" ? screens::RingLevels::name : "level");
        scenes.gotoScene(target, {.effect = effect});
        tap({480, 270});
        runFor(1100);
        EXPECT_THAT(take(), ElementsAre("exit", "did exit", "will enter", "enter")) << effect;
        const Group view = scenes.getScene(target)->view;
        EXPECT_EQ(view.toScreen({10, 20}), (Vec2{10, 20})) << effect;
        EXPECT_FALSE(scenes.getScene(scenes.getPrevious())->view.isVisible());
    }
    scenes.gotoScene("level");
    runFor(100);
    EXPECT_THAT(take(), ElementsAre("exit", "did exit", "will enter", "enter"));
    scenes.purgeAll();
    EXPECT_EQ(scenes.getScene(screens::RingLevels::name), nullptr);
}

} // namespace
} // namespace bm
