#include "support/test_display.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

struct DisplayList : testing::Test, TestDisplay {
    static std::string namesIn(const Group& group) {
        std::string names;
        for (const DisplayObject& child : group.children()) names += child.name();
        return names;
    }
    Group named(const char* name, double z = 0) const {
        Group group = stage.addGroup();
        group.setName(name);
        group.setZ(z);
        return group;
    }
    void TearDown() override { EXPECT_EQ(loop.errorCount(), 0); }
};

TEST_F(DisplayList, KeepsChildrenInOrder) {
    const Group a = named("a", 3), b = named("b", 1), c = named("c", 3), d = named("d", 2);
    a.toFront();
    d.toBack();
    EXPECT_EQ(namesIn(stage), "dbca");
    stage.insertAt(2, a);
    EXPECT_EQ(namesIn(stage), "dbac");
    stage.sortByZ();
    EXPECT_EQ(namesIn(stage), "bdac");
    stage.insertByZ(named("e", 2));
    EXPECT_EQ(namesIn(stage), "bdeac");

    b.insert(c);
    c.insert(b); // would make b hold itself
    EXPECT_EQ(namesIn(stage), "bdea");
    EXPECT_EQ(c.parent(), b);
}

TEST_F(DisplayList, RemovalEndsAllThatAnObjectOwnsAndLeavesHarmlessHandles) {
    const Group screen = stage.addGroup();
    const Label label = screen.addGroup().addLabel({.text = "hello"});
    int lateCalls = 0;
    int removals = 0;
    Scope scope;
    label.after(10, [&] { ++lateCalls; });
    label.onFrame([&] { ++lateCalls; });
    label.tweenTo({.x = 5}, {.time = 10, .onComplete = [&] { ++lateCalls; }});
    label.onRemoved(scope, [&] { ++removals; });

    screen.remove();
    screen.remove();
    runFor(100);
    EXPECT_EQ(lateCalls, 0);
    EXPECT_EQ(removals, 1);
    label.setText("late");
    stage.insert(label);
    EXPECT_EQ(label.text(), "");
    EXPECT_FALSE(screen.addRect({}));
    EXPECT_EQ(stage.childCount(), 0);
}

TEST_F(DisplayList, AListenerThatHoldsItsOwnObjectIsStillFreed) {
    const auto witness = std::make_shared<int>();
    const Shape button = stage.addRect({.at = {50, 50}, .size = {40, 40}});
    button.onTouch([button, witness](const Touch&) {
        button.remove();
        return *witness == 0;
    });
    tap({50, 50});
    runFrames();
    EXPECT_EQ(witness.use_count(), 1);
}

TEST_F(DisplayList, BoundsAndConversionsFollowAnchorsAndMirroredParents) {
    const Group group = stage.addGroup({100, 200});
    group.setScale({-2, 1});
    const Shape box = group.addRect({.at = {10, 0}, .size = {20, 10}, .anchor = anchors::topLeft});
    box.setVisible(false);
    EXPECT_EQ(box.screenBounds(), (Rect{40, 200, 80, 210}));
    EXPECT_EQ(group.toLocal({80, 205}), (Vec2{10, 5}));
    EXPECT_EQ(group.size(), (Vec2{20, 10}));
}

TEST_F(DisplayList, TweensSetOutAfterTheirDelayAndCanBeCancelled) {
    const Group object = stage.addGroup();
    object.tweenTo({.x = 100, .relative = true}, {.time = 1000, .delay = 500});
    object.setX(50);
    runFrames(60);
    EXPECT_NEAR(object.x(), 100, 0.01);
    runFrames(30);
    EXPECT_EQ(object.x(), 150);

    const Task bob = object.tweenTo({.y = 80}, {.time = 1000, .easing = easing::continuousLoop, .iterations = forever});
    runFrames(150);
    EXPECT_NEAR(object.y(), 80, 0.01);
    bob.cancel();
    object.tweenTo({.alpha = 0}, {.time = 0}).cancel();
    runFrames(10);
    object.tweenTo({.rotation = 90}, {.time = 0});
    object.cancelTweens();
    runFrames(10);
    EXPECT_NEAR(object.y(), 80, 0.01);
    EXPECT_EQ(object.alpha(), 1);
    EXPECT_EQ(object.rotation(), 0);
}

TEST_F(DisplayList, SpritesFollowTheClock) {
    const Sprite sprite = stage.addSprite({}, SpriteSequence::run(1, 4, 400, 1));
    sprite.play(100);
    runFor(320);
    EXPECT_EQ(sprite.frame(), 3);
    sprite.pause();
    runFor(1000);
    EXPECT_EQ(sprite.frame(), 3);
    sprite.play();
    runFor(1000);
    EXPECT_EQ(sprite.frame(), 4);
    EXPECT_FALSE(sprite.isPlaying());
}

TEST_F(DisplayList, LabelsWrapShrinkAndSurviveBadBytes) {
    const Label japanese = stage.addLabel({.text = "あなたの街にはもっと電力が必要です", .size = 20, .wrapWidth = 120});
    EXPECT_GT(japanese.height(), 60);
    EXPECT_LE(japanese.textWidth(), 120);

    const Label phrases = stage.addLabel({.text = "電力が必要です", .size = 20, .wrapWidth = 130});
    EXPECT_GT(phrases.height(), 40);
    EXPECT_LT(phrases.textWidth(), 90) << "a line ends between two phrases, though another letter would fit";
    const Label name = stage.addLabel({.text = "クリスマスツリー", .size = 20, .wrapWidth = 120});
    EXPECT_GT(name.height(), 40);
    name.shrinkToFit({120, 50});
    EXPECT_LT(name.height(), 20) << "a name shrinks rather than break inside a word";

    const Label korean = stage.addLabel({.text = "행복도를 높이세요", .size = 20, .wrapWidth = 110});
    EXPECT_GT(korean.height(), 40);
    EXPECT_LT(korean.textWidth(), 90) << "a line ends between two words, though another syllable would fit";
    EXPECT_LE(stage.addLabel({.text = "행복도를", .size = 20, .wrapWidth = 50}).textWidth(), 50);

    const Label label = stage.addLabel({.text = "Müllverbrennungsanlage", .size = 30});
    label.shrinkToFit({150, 0});
    EXPECT_LE(label.width(), 150);
    EXPECT_GT(label.width(), 135);
    label.setText("a  b");
    EXPECT_GT(label.width(), stage.addLabel({.text = "a b", .size = 30}).width());
    label.setText("\xff\xfe\xc3");
    EXPECT_GT(label.width(), 0);
}

} // namespace
} // namespace bm
