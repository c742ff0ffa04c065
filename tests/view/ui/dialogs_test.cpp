#include "support/test_ui.hpp"
#include "view/ui/dialogs/keypad.hpp"
#include "view/ui/dialogs/rate_app_box.hpp"
#include "view/ui/dialogs/text_entry.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Dialogs : testing::Test, TestUi {
    auto note(std::string what) {
        return [this, what] { heard.push_back(what); };
    }

    void openEntry(bool modal) {
        showTextEntry(
            ui, scope, {.title = "city name", .button = "RENAME", .text = "old", .modal = modal},
            [this](const std::string& text, bool accepted) { heard.push_back(accepted ? text : "cancelled"); });
    }

    Scope scope;
    std::vector<std::string> heard;
};

TEST_F(Dialogs, OnlyTheFirstAnswerCounts) {
    yesNoBox(ui, scope, {.title = "sure?", .showRemember = true}, [&](YesNoAnswer answer) {
        heard.push_back(std::string(answer.yes ? "yes" : "no") + (answer.remember ? " always" : ""));
    });
    click("remember my choice and don't show this again");
    click("close");
    tap(find("YES").value());
    runFor(500);
    EXPECT_THAT(heard, ElementsAre("no always"));
    EXPECT_FALSE(ui.scenes.isUserInput());
}

TEST_F(Dialogs, EscapeClosesTheTopmostAndReachesNobodyElse) {
    input.keyPressed.connect(scope, [&](const Key&) { return heard.push_back("below"), true; });
    msgbox(ui, scope, {.title = "first"}, note("first"));
    msgbox(ui, scope, {.title = "second"}, note("second"));
    runFor(300);
    pressKey("escape");
    runFor(300);
    EXPECT_THAT(heard, ElementsAre("second"));
}

TEST_F(Dialogs, EscapeAnswersNoQuestionThatHasOnlyJustComeUp) {
    yesNoBox(ui, scope, {.title = "city found"}, [&](YesNoAnswer) { heard.push_back("answered"); });
    runFor(100);
    pressKey("escape");
    runFor(600);
    EXPECT_THAT(heard, IsEmpty());
    pressKey("escape");
    runFor(600);
    EXPECT_THAT(heard, ElementsAre("answered"));
}

TEST_F(Dialogs, EscapeGoesToWhatIsDrawnOnTopAndNotToWhatCameLast) {
    const Group screen = ui.display.stage().addGroup();
    msgbox(ui, scope, {.title = "above"}, note("above"));
    Popup(ui, {.parent = screen}).onDismiss(note("below"));
    runFor(300);
    pressKey("escape");
    runFor(300);
    EXPECT_THAT(heard, ElementsAre("above"));
}

TEST_F(Dialogs, EscapeEndsAPressInTheDialogThatItCloses) {
    const Popup popup(ui, {});
    popup.addButton("CONFIRM").onRelease(note("confirmed"));
    runFor(300);
    const Vec2 button = find("CONFIRM").value();
    input.touch(0, TouchPhase::Began, button);
    pressKey("escape");
    input.touch(0, TouchPhase::Ended, button);
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(Dialogs, ABoxThatOutlivesItsOwnerCallsNobody) {
    msgbox(ui, scope, {.title = "late"}, note("closed"));
    scope.reset();
    click("CLOSE");
    runFor(300);
    EXPECT_FALSE(shows("late"));
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(Dialogs, TypingReplacesTheOldText) {
    openEntry(false);
    EXPECT_TRUE(ui.scenes.isUserInput());
    input.type({.text = "  My Town&  "});
    pressKey("return");
    EXPECT_THAT(heard, ElementsAre("my town"));
    EXPECT_FALSE(ui.scenes.isUserInput());
}

TEST_F(Dialogs, AModalEntryIgnoresTouchesOutside) {
    openEntry(true);
    tap({20, 20});
    click("close");
    click("RENAME");
    openEntry(false);
    tap({20, 20});
    openEntry(true);
    pressKey("escape");
    EXPECT_THAT(heard, ElementsAre("old", "cancelled", "cancelled"));
}

TEST(EnteredText, IsCutBeforeItIsCleaned) {
    EXPECT_EQ(cleanEnteredText("&&" + std::string(38, 'A')), std::string(28, 'a'));
    EXPECT_EQ(cleanEnteredText("🏠" + std::string(35, 'b')), std::string(30, 'b'));
    EXPECT_EQ(cleanEnteredText(" КÖ\nLN "), "кöln");
    EXPECT_EQ(cleanEnteredText("🏙\uFE0F"), "");
}

TEST_F(Dialogs, TheKeypadStopsAtItsMaximumAndAnswersOnce) {
    const auto onDone = [&](std::int64_t value) { heard.push_back(std::to_string(value)); };
    showKeypad(ui, scope, {.maximum = 20'000, .prefix = "$"}, onDone);
    click("1");
    for (const char* key : {"2", "keypad 0", "0"}) pressKey(key);
    EXPECT_TRUE(shows("$1,200m"));
    click("0");
    EXPECT_TRUE(shows("$12b"));
    pressKey("9");
    click("yes1");
    runFor(120);
    tap(find("yes1").value());
    runFor(300);

    showKeypad(ui, scope, {.maximum = 5}, onDone);
    runFor(300);
    pressKey("escape");
    runFor(300);
    EXPECT_THAT(heard, ElementsAre("20000"));

    // Enter is the tick, unless it was down before the keypad came up.
    for (const std::string enter : {"return", "keypad enter"}) {
        heard.clear();
        showKeypad(ui, scope, {.maximum = 5}, onDone);
        input.key({.name = enter, .isRepeat = true});
        input.key({.name = enter, .down = false});
        EXPECT_THAT(heard, ElementsAre());
        pressKey("3");
        pressKey(enter);
        pressKey(enter);
        runFor(300);
        EXPECT_THAT(heard, ElementsAre("3"));
    }
    EXPECT_FALSE(ui.scenes.isUserInput());
}

TEST_F(Dialogs, OnlyTheBestRatingLeadsToTheStore) {
    using Texts = std::vector<std::string>;
    const std::pair<Texts, Texts> cases[] = {{{"YES", "star3", "YES"}, {"save"}},
                                             {{"star2", "star5", "YES"}, {"save", "review"}},
                                             {{"NO", "YES"}, {"save", "support"}},
                                             {{"NO", "NO"}, {"save"}}};
    for (const auto& [clicks, expected] : cases) {
        heard.clear();
        gameStats.account.appRated = false;
        rateAppBox(ui, scope,
                   {.saveData = note("save"), .showSupportPage = note("support"), .showReviewPrompt = note("review")});
        for (const std::string& label : clicks) {
            click(label);
            runFor(600);
        }
        EXPECT_EQ(heard, expected);
        EXPECT_TRUE(gameStats.account.appRated);
    }
    EXPECT_EQ(gameStats.account.appRatedValue, 5);
}

} // namespace
} // namespace bm
