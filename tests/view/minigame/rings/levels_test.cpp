#include "support/test_system.hpp"
#include "view/minigame/rings/board/level_files.hpp"
#include "view/minigame/rings/board/solver.hpp"

#include <gmock/gmock.h>

#include <iterator>

namespace bm::rings {
namespace {

TEST(RingLevels, AllDifferAndCanBeWonFromTheirHint) {
    TestSystem system;
    Hints starts = loadHints(system.files);
    EXPECT_EQ(std::ssize(starts), lastLevel - firstHintedLevel + 1);
    starts.insert({{1, {4, 3}}, {2, {4, 4}}, {3, {4, 3}}}); // where the pointer is

    std::set<Layout> seen;
    for (int number = 1; number <= lastLevel; ++number) {
        const RingLevel level = loadLevel(system.files, number).value();
        EXPECT_TRUE(seen.insert(level.layout).second) << "level " << number;
        Solver solver;
        const auto taps = starts.contains(number) ? solver.solveFrom(level.layout, level.moves, starts[number])
                                                  : solver.solve(level.layout, level.moves);
        EXPECT_TRUE(taps) << "level " << number;
    }
}

TEST(RingLevels, AreReadRowByRowAndRefusedWhenUnsound) {
    const auto withSecondRow = [](const std::string& row) {
        const std::string empty = "[0,0,0,0,0,0,0]";
        return parseLevel(R"({"moves":2,"tiles":[)" + empty + "," + row + "," + empty + "," + empty + "," + empty +
                          "]}");
    };
    const RingLevel level = withSecondRow("[0,0,0,0,0,8,0]").value();
    EXPECT_EQ(level.moves, 2);
    EXPECT_EQ((level.layout[{.column = 6, .row = 2}]), 8);

    for (const char* row : {"[0,0,0,0,0,9,0]", "[0,0,0,0,0,-1,0]", "[0,0,0,0,0,\"1\",0]", "[1]", "7", ""})
        EXPECT_FALSE(withSecondRow(row)) << row;
    EXPECT_FALSE(parseLevel("[]"));
}

TEST(RingLevels, HintsNameTheRowFirstAndTheLastSoundOneCounts) {
    const Hints hints = parseHints(R"([{"level":11,"start":"1,1"}, {"level":11,"start":"2x6"}, 4,
        {"level":"12","start":"1,1"}, {"level":10,"start":"1,1"}, {"level":13,"start":"6,1"}, {"level":14}])");
    EXPECT_EQ(hints, (Hints{{11, {.column = 6, .row = 2}}}));
    EXPECT_TRUE(parseHints("").empty());
}

} // namespace
} // namespace bm::rings
