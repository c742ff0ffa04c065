#include "engine/display/scroll_view.hpp"
#include "support/test_ui.hpp"
#include "view/ui/widgets/choice_menu.hpp"

#include <gmock/gmock.h>

#include <tuple>

namespace bm {
namespace {

using testing::ElementsAre;
using enum PressPhase;

struct Widgets : testing::Test, TestUi {
    Button addButton(const Group& parent) {
        return newButton(ui, parent, {.text = "go", .at = {200, 100}}).onEvent([this](const PressEvent& event) {
            phases.push_back(event.phase);
        });
    }

    void swipe(Vec2 from, Vec2 to) {
        dragTo(from, to);
        input.touch(0, TouchPhase::Ended, to);
    }

    std::vector<PressPhase> phases;
};

TEST_F(Widgets, AButtonIsReleasedOnlyByATouchThatBeganAndEndedOnIt) {
    addButton(stage).countEveryClick();
    click("GO");
    tap({200, 100}); // too soon
    runFor(200);
    swipe({200, 100}, {600, 400});
    swipe({600, 400}, {200, 100});
    EXPECT_THAT(phases, ElementsAre(Press, Release, Press, Cancelled, Press, Cancelled));
}

TEST_F(Widgets, AClickOnTheEdgeOfAButtonThatShrinksUnderItCounts) {
    const Shape button = addTouchArea(stage, {200, 100}, {60, 60});
    trackPresses(button, [&](const PressEvent& event) {
        phases.push_back(event.phase);
        button.setScale(event.phase == Press ? 0.93 : 1);
    });
    tap({200, 71});
    EXPECT_THAT(phases, ElementsAre(Press, Release));
}

TEST_F(Widgets, AnInactiveButtonIsDeafButShields) {
    bool reachedBelow = false;
    createScreenLock(ui, stage, 0, [&] { reachedBelow = true; });
    const Button button = addButton(stage);

    input.touch(0, TouchPhase::Began, {200, 100});
    runFor(150);
    button.setInactive();
    input.touch(0, TouchPhase::Ended, {200, 100});
    click("GO");
    EXPECT_THAT(phases, ElementsAre(Press));
    EXPECT_FALSE(reachedBelow);
    EXPECT_EQ(button.scale(), (Vec2{1, 1}));

    button.setActive();
    button.setGrayscale();
    click("GO");
    EXPECT_THAT(phases, ElementsAre(Press, Press, Release));
}

TEST_F(Widgets, ADragOnAButtonInAListScrollsInstead) {
    const ScrollView list(stage, {.at = {480, 270}, .size = {960, 540}, .contentLength = 2000});
    addButton(list.content());
    swipe({200, 110}, {200, 40});
    EXPECT_THAT(phases, ElementsAre(Press, Cancelled));
    EXPECT_LT(list.offset(), 0);
}

TEST_F(Widgets, AHandlerThatHoldsItsOwnButtonGoesWithIt) {
    const auto token = std::make_shared<int>();
    const Button button = addButton(stage);
    button.onRelease([button, token] { button.remove(); });
    click("GO");
    runFrames(2);
    EXPECT_EQ(token.use_count(), 1);
    button.setText("harmless");
}

TEST_F(Widgets, LongLabelsShrinkToTheirBox) {
    const std::string text = "Stadtverkehrsbetriebe jetzt dauerhaft freischalten";
    EXPECT_LE(newButton(ui, stage, {.text = text, .size = {180, 42}}).width(), 180);
    EXPECT_LE(newTabButton(ui, stage, {.text = text, .size = {150, 30}}).width(), 153);
}

TEST_F(Widgets, TextsAreAlignedByTheirEdge) {
    const auto boxOf = [&](Align align) {
        return addText(ui, stage, {.text = "a", .width = 200, .align = align, .anchor = TextAnchor::Top})
            .boundsInParent();
    };
    EXPECT_NEAR(boxOf(Align::Left).xMin, 0, 0.01);
    EXPECT_NEAR(boxOf(Align::Right).xMax, 0, 0.01);
    EXPECT_NEAR(boxOf(Align::Centre).yMin, 0, 0.01);
    EXPECT_THAT(wrapTextToWidth(ui, {.text = "first second\r\n\nc", .width = 70}),
                ElementsAre("first", "second", "", "c"));
}

TEST_F(Widgets, AHeadingIsStretchedButKeepsToItsWidth) {
    const auto heading = [&](double width) {
        return addText(ui, stage, {.text = "city advisor", .width = width, .font = Font::Heading, .oneLine = true});
    };
    const double inEnglish = scaledWidth(heading(600));
    EXPECT_LE(scaledWidth(heading(100)), 100);
    language.setLanguage("de");
    EXPECT_NEAR(scaledWidth(heading(600)), inEnglish / 1.4 * 1.2, 0.01);
}

TEST_F(Widgets, ANumberIsShortenedAboveItsLimit) {
    const NumberText number(ui, stage, {.value = 12'345, .at = {100, 100}, .max = 999'999, .suffix = "!"});
    EXPECT_TRUE(shows("12,345!"));
    number.setNumber(1'234'567);
    EXPECT_TRUE(shows("1.23m!"));
    language.setLanguage("de");
    number.setNumber(2500);
    EXPECT_TRUE(shows("2.500!"));
}

TEST_F(Widgets, BarsHoldTheirValueToTheirRange) {
    using Maker = ValueBar (*)(const Ui&, const Group&, const BarOptions&);
    const std::tuple<Maker, double, double> cases[] = {{newHappinessBar, 3, 100},     {newHappinessBar, 0.2, 25},
                                                       {newCityHappinessBar, 2, 100}, {newCoverageBar, 0.4, 40},
                                                       {newCoverageBar, 0.005, 0},    {newStatsBar, 0, 0},
                                                       {newStatsBar, -0.5, -50}};
    for (const auto& [make, scale, length] : cases) {
        const Shape bar = make(ui, stage, {.scale = scale}).bar;
        runFor(1100);
        EXPECT_NEAR(bar.width() * bar.scale().x * bar.alpha(), length, 0.01) << scale;
    }
    LoadingBar(ui, stage, {.at = {100, 100}, .max = 10}).setValue(12);
    EXPECT_TRUE(shows("100%"));
}

TEST_F(Widgets, ASliderFollowsTheFingerOnlyWhenEnabled) {
    const Slider slider = newSlider(ui, stage, {.at = {395, 100}, .width = 590, .enabled = true});
    double heard = -1;
    slider.onChange([&](const SliderEvent& event) { heard = event.value; });
    for (const auto& [x, value] : {std::pair{116.0, 0}, {674.0, 100}, {395.0, 50}, {700.0, 100}}) {
        tap({x, 100});
        EXPECT_NEAR(heard, value, 0.001);
    }
    swipe({395, 100}, {0, 500});
    EXPECT_EQ(slider.getValue(), 0);
    slider.setValue(150);
    EXPECT_EQ(slider.getValue(), 100);

    const Slider disabled = newSlider(ui, stage, {.at = {395, 300}});
    tap({450, 300});
    EXPECT_EQ(disabled.getValue(), 50);
}

TEST_F(Widgets, ARadioGroupKeepsOneBoxTicked) {
    const Checkbox first(ui, stage, {.text = "first", .at = {100, 100}});
    const Checkbox second(ui, stage, {.text = "second", .at = {100, 200}});
    std::vector<int> choices;
    makeRadioGroup({first, second}, 0, [&](int choice) { choices.push_back(choice); });
    click("second");
    click("second");
    EXPECT_THAT(choices, ElementsAre(1, 1));
    EXPECT_FALSE(first.isChecked());
    EXPECT_TRUE(second.isChecked());
}

TEST_F(Widgets, ADropDownNamesItsChoiceAndOpensBelowItself) {
    std::vector<int> choices;
    const Group page = stage.addGroup({-500, 0});
    addDropDown(ui, page, Rect::around({1200, 50}, {150, 34}), {.choices = {{"low"}, {"high"}}},
                [&](int choice) { choices.push_back(choice); });
    for (int twice = 0; twice < 2; ++twice) {
        click("filter");
        runFor(200);
        tap({700, 125});
        runFor(300);
    }
    EXPECT_THAT(choices, ElementsAre(1, 1));
    EXPECT_TRUE(shows("high"));
    EXPECT_FALSE(shows("low"));
}

TEST_F(Widgets, AnUnknownPictureGivesThePlaceholderAtItsOwnSize) {
    EXPECT_EQ(ui.assets.getImage(stage, "close", {.size = Vec2{30, 20}}).size(), (Vec2{30, 20}));
    EXPECT_EQ(ui.assets.getImage(stage, "no such", {.size = Vec2{30, 20}}).size(), ui.assets.getFill("tmp").size());
    EXPECT_FALSE(ui.assets.getFill("no such"));
}

} // namespace
} // namespace bm
