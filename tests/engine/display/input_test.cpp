/*
 * Sends touches, keys, wheel steps and text into the input, some directly and some as SDL events,
 * and checks who heard them and in which order. Most touch tests read one string, the trace:
 * listeners add their letter and the phase of the touch, and a listener in the fixture stands for
 * the application with an exclamation mark. What a listener returns decides whether the touch goes
 * on to the next. Time matters too, since a click soon after another may count as its double, so
 * tests run the clock on between unrelated clicks.
 */
#include "engine/display/alert.hpp"
#include "engine/display/scroll_view.hpp"
#include "engine/display/table_view.hpp"
#include "engine/display/text_field.hpp"
#include "support/test_display.hpp"

#include <SDL.h>
#include <gtest/gtest.h>

namespace bm {
namespace {

struct Touches : testing::Test, TestDisplay {
    Touches() {
        // Consumes nothing, so an exclamation mark is missing from the trace only if something
        // else kept the touch.
        input.touched.connect(scope, [this](const Touch& touch) { return note('!', touch); });
    }

    bool note(char who, const Touch& touch, bool consume = false) {
        // The phase picks a letter by its number: b for began, m for moved, e for ended and T for
        // taken. A new order of the phases in TouchPhase would have to be followed here.
        trace += {who, "bmeT"[static_cast<int>(touch.phase)], ' '};
        return consume;
    }
    void listen(const DisplayObject& object, char who, bool consume = false) {
        object.onTouch([=, this](const Touch& touch) { return note(who, touch, consume); });
    }
    // Centred on its position, so at the usual spot it covers 150 to 250 both ways.
    Shape square(const Group& parent, Vec2 at = spot) const { return parent.addRect({.at = at, .size = {100, 100}}); }
    std::string heardAt(Vec2 at) {
        trace.clear();
        input.touch(0, TouchPhase::Began, at);
        // Copied before takeTouches, which would add the T of whoever holds the touch.
        const std::string heard = trace;
        input.takeTouches();
        return heard;
    }
    void press(const char* name, bool control = false) {
        input.key({.name = name, .control = control});
        input.key({.name = name, .down = false, .control = control});
    }
    // Errors caught by the loop do not fail a test by themselves, so this looks for them at the
    // end.
    void TearDown() override { EXPECT_EQ(loop.errorCount(), 0); }

    static constexpr Vec2 spot{200, 200};
    Scope scope;
    std::string trace;
};

TEST_F(Touches, ThatAreTakenEndForTheirHolderAndReachNobodyElse) {
    const Shape button = square(stage);
    listen(button, 'a', true);
    input.touch(0, TouchPhase::Began, spot);
    input.takeTouches();
    input.touch(0, TouchPhase::Moved, spot);
    input.touch(0, TouchPhase::Ended, spot);
    // The holder hears that its touch was taken; the later move and end reach neither it nor the
    // application.
    EXPECT_EQ(trace, "ab aT ");

    // A listener may do it at the end of a touch, which then does not end twice.
    runFor(1000);
    trace.clear();
    const Shape opener = square(stage);
    opener.onTouch([this](const Touch& touch) {
        // The end is being delivered at this moment, so no T may follow the e.
        if (touch.isOver()) input.takeTouches();
        return note('o', touch, true);
    });
    input.touch(0, TouchPhase::Began, spot);
    input.touch(0, TouchPhase::Ended, spot);
    EXPECT_EQ(trace, "ob oe ");
}

TEST_F(Touches, GoToTheObjectItsParentsWhatLiesBelowAndLastTheApplication) {
    const Shape below = square(stage);
    const Group group = stage.addGroup();
    const Shape top = square(group);
    listen(below, 'B');
    listen(group, 'G');
    listen(top, 'T');
    EXPECT_EQ(heardAt(spot), "Tb Gb Bb !b ");

    top.setAlpha(0);
    // A clear object is not hit, and its group, with nothing else in it, is not hit either.
    EXPECT_EQ(heardAt(spot), "Bb !b ");
    top.setHitTestable(true);
    group.swallowTouches();
    // Hit testing by hand makes up for the alpha of 0, and the group now ends the way down:
    // neither B nor the application hears of it.
    EXPECT_EQ(heardAt(spot), "Tb Gb ");
    group.setVisible(false);
    EXPECT_EQ(heardAt(spot), "Bb !b ");
}

TEST_F(Touches, PassThroughClearPixelsAndClippedParts) {
    Bitmap half({8, 8});
    // Paints the left four of eight columns: i = 5 is column 1 of row 1.
    for (int i = 0; i < 32; ++i) half.setPixel(i % 4, i / 4, white);
    const Shape shape = square(stage.addContainer(spot, {100, 40}), {});
    shape.setHitMask(display.textures().fromBitmap(half));
    listen(shape, 'S', true);
    // The container spans 150 to 250 by 180 to 220, and the mask, stretched over the square, is
    // solid up to x = 200. So (180, 200) hits, (220, 200) is clear and (180, 240) is clipped.
    EXPECT_EQ(heardAt({180, 200}), "Sb ");
    EXPECT_EQ(heardAt({220, 200}), "!b ");
    EXPECT_EQ(heardAt({180, 240}), "!b ");
}

TEST_F(Touches, FocusHoldsOneFingerAndEndsWithItsTouch) {
    const Shape button = square(stage);
    button.onTouch([&](const Touch& touch) {
        if (touch.began()) button.takeFocus(touch);
        return note('F', touch, true);
    });
    input.touch(1, TouchPhase::Began, spot);
    input.touch(2, TouchPhase::Began, {600, 200});
    input.touch(1, TouchPhase::Ended, {600, 400});
    input.touch(2, TouchPhase::Ended, spot);
    input.touch(1, TouchPhase::Began, {600, 400});
    // Finger 1 ends far from the button, which still hears it by its focus. Finger 2 ends on the
    // button and is heard there by its place. The last touch of finger 1 goes to the application,
    // as the focus ended with the one before.
    EXPECT_EQ(trace, "Fb !b Fe Fe !b ");
}

TEST_F(Touches, AScreenThatClosesUnderAFingerLetsNoTapThrough) {
    int taps = 0;
    const Shape below = square(stage);
    below.countEveryClick();
    below.onTap([&](const Tap& tap) { return (taps += tap.count) > 0; });
    const Group popup = stage.addGroup();
    // Lies under the square that closes the popup and stops whatever that one lets by.
    square(popup).swallowTouches();
    square(popup).onTouch([&](const Touch& touch) {
        if (touch.ended()) popup.remove();
        return true;
    });
    // The popup is gone when the tap ends, and the square now open below must not take it for its
    // own.
    tap(spot);
    EXPECT_EQ(taps, 0);
    runFor(1000);
    tap(spot);
    tap(spot);
    // Adds up the counts of the taps: the first brings 1 and the second, as a double click, 2.
    EXPECT_EQ(taps, 1 + 2);
}

TEST_F(Touches, OfADoubleClickReachNothingThatTheFirstClickHasBroughtUp) {
    const Shape below = square(stage);
    below.countEveryClick();
    listen(below, 'B');
    Shape button = square(stage);
    button.onTouch([&](const Touch& touch) {
        if (touch.ended()) button.remove();
        return note('X', touch, true);
    });
    tap(spot);
    runFor(450);
    // About 7 units from the first click and 450 ms after it, this still belongs to it, and B,
    // just uncovered, hears nothing. The next lies 9 units from the first and counts.
    tap(spot + Vec2{5, 5});
    EXPECT_EQ(trace, "Xb Xe ");
    tap(spot + Vec2{9, 0});
    EXPECT_EQ(trace, "Xb Xe Bb !b Be !e ") << "a click beside it is another click";

    trace.clear();
    runFor(600);
    tap(spot);
    tap(spot);
    // Nothing has come up between these two clicks, so both arrive even though they follow at
    // once.
    EXPECT_EQ(trace, "Bb !b Be !e Bb !b Be !e ");
}

TEST_F(Touches, OfASlowDoubleClickDeleteNothing) {
    // One pause on either side of the second for which a slow double click is watched for.
    for (const int pauseMs : {900, 1100}) {
        const Shape deletion = square(stage);
        deletion.ignoreSlowDoubleClick();
        listen(deletion, 'D', true);
        const Shape lid = square(stage);
        lid.onTouch([lid](const Touch& touch) {
            if (touch.ended()) lid.remove();
            return true;
        });
        tap(spot);
        runFor(pauseMs);
        tap(spot);
        // The trace is not cleared between the rounds, which works because the first must leave it
        // empty.
        EXPECT_EQ(trace, pauseMs < 1000 ? "" : "Db De ");
        runFor(2000);
    }
}

TEST_F(Touches, AfterAClickStillBeginADragOrAPinchButPressNoButton) {
    // Clicks a lid away, then presses again close by without letting go. That second press is held
    // back, so the trace is still empty, and the caller decides what becomes of it.
    const auto clickAway = [this](int finger) {
        runFor(1000);
        const Shape lid = square(stage);
        lid.onTouch([lid](const Touch& touch) {
            if (touch.ended()) lid.remove();
            return true;
        });
        input.touch(finger, TouchPhase::Began, spot);
        input.touch(finger, TouchPhase::Ended, spot);
        trace.clear();
        // A finger may land further from its first click than the mouse and still count as the
        // same place.
        input.touch(finger, TouchPhase::Began, spot + Vec2{finger == Input::mouse ? 5.0 : 15.0, 0});
        EXPECT_EQ(trace, "");
    };
    clickAway(0);
    input.touch(0, TouchPhase::Moved, spot + Vec2{10, 0});
    EXPECT_EQ(trace, "");
    input.touch(0, TouchPhase::Moved, spot + Vec2{20, 0});
    input.touch(0, TouchPhase::Ended, spot + Vec2{20, 0});
    // A small move changes nothing. The one to 20 makes it a drag, and the beginning that was held
    // back is delivered late, before the move.
    EXPECT_EQ(trace, "!b !m !e ");

    clickAway(1);
    input.touch(2, TouchPhase::Began, {600, 200});
    // A second finger makes it a pinch, so the held beginning of the first is let out along with
    // its own.
    EXPECT_EQ(trace, "!b !b ");
    input.takeTouches();

    const Shape arrow = square(stage);
    arrow.countEveryClick();
    listen(arrow, 'B', true);
    clickAway(0);
    input.touch(0, TouchPhase::Moved, spot + Vec2{20, 0});
    input.touch(0, TouchPhase::Ended, spot + Vec2{20, 0});
    // The drag arrives in full but finishes as taken, not ended, so a button would not count it as
    // a press.
    EXPECT_EQ(trace, "Bb Bm BT ");

    const ScrollView list(stage, {.at = spot, .size = {100, 100}, .contentLength = 1000});
    clickAway(0);
    input.touch(0, TouchPhase::Moved, spot - Vec2{0, 40});
    runFor(30);
    // The 30 ms between the two moves give the drag a speed, without which there would be nothing
    // to fling.
    input.touch(0, TouchPhase::Moved, spot - Vec2{0, 80});
    input.touch(0, TouchPhase::Ended, spot - Vec2{0, 80});
    const double dropped = list.offset();
    runFor(100);
    EXPECT_LT(list.offset(), dropped) << "a list is flung all the same";
    list.remove();

    clickAway(0);
    input.takeTouches();
    input.touch(0, TouchPhase::Moved, spot + Vec2{20, 0});
    EXPECT_EQ(trace, "") << "what has come up meanwhile ends it";
}

TEST_F(Touches, CountEveryTimeOnAnArrowThatIsRedrawnButOnceOnAButton) {
    // Counts the presses of a control that is removed and built anew at each of them, so that
    // every click after the first meets a new object.
    const auto pressesOf = [this](bool isArrow) {
        int presses = 0;
        // A std::function declared ahead, so that the listener inside can call it again.
        std::function<void()> draw;
        Group control;
        draw = [&] {
            control.remove();
            control = stage.addGroup(spot);
            square(control, {});
            if (isArrow) control.countEveryClick();
            control.onTouch([&](const Touch& touch) {
                if (!touch.ended()) return true;
                ++presses;
                // Removes the control while its own listener is still running.
                draw();
                return true;
            });
        };
        draw();
        for (int click = 0; click < 3; ++click) tap(spot);
        // Of the map, which lets touches through to whatever lies beneath its texts.
        const Group map = stage.addGroup();
        map.countEveryClick();
        map.onTouch([](const Touch&) { return false; });
        square(map);
        tap(spot);
        map.remove();
        control.remove();
        runFor(1000);
        return presses;
    };
    // Three clicks on the arrow and one through the map above it. The button counts just the
    // first, and the map, though it takes every click itself, does not pass that on to what lies
    // beneath.
    EXPECT_EQ(pressesOf(true), 4);
    EXPECT_EQ(pressesOf(false), 1);
}

TEST_F(Touches, ATableTakesADragFromItsButtonCoastsAndKeepsOnlyRowsInView) {
    const TableView table(stage, spot, {200, 200});
    for (int i = 0; i < 100; ++i)
        table.addRow(50, [this](Group row) { listen(row.addRect({.at = {100, 25}, .size = {200, 50}}), 'R', true); });
    // A view of 200 holds four rows of 50; a fifth appears below only while rows are partly
    // scrolled out.
    EXPECT_EQ(table.content().childCount(), 4);

    dragTo({200, 280}, {200, 130});
    // The button had the touch first and loses it once the drag is the table's.
    EXPECT_EQ(trace, "Rb RT ");
    input.touch(0, TouchPhase::Ended, {200, 130});
    runFor(4000);
    // The finger moved by 150, so the rest of the way is coasting.
    EXPECT_LT(table.offset(), -300);
    EXPECT_LE(table.content().childCount(), 5);

    input.wheel({spot, -1000});
    runFor(500);
    // The end of the list: 200 of view less 100 rows of 50. With a row deleted it moves to 200 -
    // 4950 = -4750.
    EXPECT_EQ(table.offset(), -4800);
    table.deleteRow(0);
    EXPECT_EQ(table.offset(), -4750);
    EXPECT_EQ(table.content().childCount(), 4);
}

/// Behind SDL 2 may stand SDL 3, which counts the versions from x.x.50.
bool isSdl3() {
    SDL_version version;
    SDL_GetVersion(&version);
    return version.patch >= 50;
}

TEST_F(Touches, TheWindowsWheelCountsUpAwayFromThePlayerOrToTheLeft) {
    Wheel heard;
    input.wheelTurned.connect(scope, [&](const Wheel& wheel) {
        heard = wheel;
        return true;
    });
    const struct {
        float right, away;
        double steps;
    } cases[] = {{0, 1, 1}, {0, -2, -2}, {1, 0, -1}, {1, 3, 3}, {0, 0.25, 0.25}};
    for (const auto& [right, away, steps] : cases) {
        if (steps == 0.25 && isSdl3()) GTEST_SKIP() << "SDL 3 takes only whole steps from a program";
        // The whole-number fields cut 0.25 down to 0, so only the precise ones carry it.
        SDL_Event event{.wheel = {.type = SDL_MOUSEWHEEL,
                                  .x = static_cast<int>(right),
                                  .y = static_cast<int>(away),
                                  .preciseX = right,
                                  .preciseY = away,
                                  .mouseX = 700,
                                  .mouseY = 150}};
        ASSERT_EQ(SDL_PushEvent(&event), 1);
        window.pumpEvents(display);
        EXPECT_EQ(heard.steps, steps);
        EXPECT_LT((heard.at - Vec2{700, 150}).length(), 1);
    }
}

TEST_F(Touches, TextFieldsEditWholeCharactersAndShareTheKeyboard) {
    const TextField first(stage, {.at = {300, 100}, .text = "old"});
    const TextField second(stage, {.at = {300, 200}});
    first.onSubmit([&] { second.focus(); });
    first.focus();
    first.selectAll();
    input.type({"köln"});
    press("left");
    press("left");
    // Removes ö, a character of two bytes, in one go.
    press("backspace");
    input.type({"ま", true});
    EXPECT_EQ(first.text(), "kまln");
    // The final text takes the place of the one still being composed, instead of following it.
    input.type({"街"});
    press("a", true);
    press("c", true);
    press("return");
    press("v", true);
    input.type({"!"});
    // Return has moved the focus, so the pasted text and the exclamation mark go to the second
    // field alone.
    EXPECT_EQ(first.text(), "k街ln");
    EXPECT_EQ(second.text(), "k街ln!");
}

/// As SDL reports it.
SDL_Event keyDown(SDL_Scancode place, SDL_Keycode symbol, SDL_Keymod modifiers = KMOD_NONE) {
    SDL_Event event{.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED}};
    event.key.keysym = {.scancode = place, .sym = symbol, .mod = static_cast<Uint16>(modifiers)};
    return event;
}

TEST_F(Touches, AWordThatIsStillBeingComposedCountsOnceAndAsItIsShown) {
    const TextField field(stage, {.at = {300, 100}, .text = "old "});
    std::string submitted;
    field.onSubmit([&] { submitted = field.text(); });
    field.focus();
    input.type({"집", true});
    EXPECT_EQ(field.text(), "old 집");

    if (isSdl3()) GTEST_SKIP() << "SDL 3 takes the text of a program's own event for an address";
    SDL_Event acceptance = keyDown(SDL_SCANCODE_RETURN, SDLK_RETURN);
    SDL_Event lateCommit{.text = {.type = SDL_TEXTINPUT, .text = "집"}};
    // Return arrives while the word is still being composed and its text follows after. The word
    // must be in what is submitted, and the late text must not add it again.
    SDL_PushEvent(&acceptance);
    SDL_PushEvent(&lateCommit);
    window.pumpEvents(display);
    EXPECT_EQ(submitted, "old 집");
    EXPECT_EQ(field.text(), "old 집");
}

TEST_F(Touches, ShortcutsLieInTheSamePlaceOnEveryLayout) {
    const TextField field(stage, {.at = {300, 100}});
    field.focus();
    // The key in the place of A, with the symbol and the text that Latin, Cyrillic and Greek
    // layouts give it.
    const std::pair<SDL_Keycode, const char*> letters[] = {{'a', ""}, {0x444, "ф"}, {0x3B1, "α"}};
    for (const auto& [symbol, text] : letters) {
        field.setText("old");
        SDL_Event selectAll = keyDown(SDL_SCANCODE_A, symbol, KMOD_LCTRL);
        SDL_PushEvent(&selectAll);
        window.pumpEvents(display);
        input.type({text});
        // The letter that comes along with the shortcut must not be typed. That everything was
        // selected shows when "new" replaces it.
        EXPECT_EQ(field.text(), "old");
        input.type({"new"});
        EXPECT_EQ(field.text(), "new") << text;
    }
}

TEST_F(Touches, AnInputMethodIsToldWhereItsCompositionIs) {
    const Group panel = stage.addGroup({100, 50});
    // The field lives on in the panel after this handle is gone. On the screen it spans 200 to 600
    // by 135 to 165, and the caret stands a little right of its left edge, behind the text.
    TextField(panel, {.at = {300, 100}, .size = {400, 30}, .text = "new "}).focus();
    const Rect caret = input.typingArea();
    EXPECT_GT(caret.xMin, 220);
    EXPECT_LT(caret.xMax, 260);
    EXPECT_NEAR(caret.yMax, 165, 2);

    input.type({"まち", true});
    // The area starts where the caret stood and grows to the right with the composed text.
    EXPECT_NEAR(input.typingArea().xMin, caret.xMin, 1);
    EXPECT_GT(input.typingArea().xMax, caret.xMax + 20);

    input.type({std::string(200, 'm'), true});
    EXPECT_NEAR(input.typingArea().xMin, 200, 2) << "what has scrolled out of the field does not count";
}

TEST_F(Touches, AnAlertShieldsTheGameAndIgnoresTheKeyThatOpenedIt) {
    std::vector<int> answers;
    // Opens an alert for any key that gets this far. Keys pressed while one is open must not, or a
    // second alert would be left over at the end.
    input.keyPressed.connect(scope, [&](const Key&) {
        showAlert(display, scope, {.title = "sure?", .onClose = [&](std::optional<int> button) {
                                       answers.push_back(button.value_or(-1));
                                   }});
        return true;
    });
    for (const char* key : {"escape", "return", "keypad enter"}) {
        press(key);
        EXPECT_EQ(heardAt({10, 10}), "");
        press(key);
    }
    // The first press opens an alert and, though it includes the release, does not close it; the
    // second one does. Escape gives no button, noted as -1, and both enter keys give button 0.
    EXPECT_EQ(answers, (std::vector{-1, 0, 0}));
    EXPECT_EQ(display.systemLayer().childCount(), 0);
}

} // namespace
} // namespace bm
