/// A level is grown around its solution: draw a symmetrical figure of rings worth 1, pick the taps, and then raise
/// one ring after another for as long as those taps still clear the board. Little slack is left for other taps.
#include "level_maker.hpp"

#include "base/random.hpp"
#include "view/minigame/rings/board/solver.hpp"

namespace bm::rings {
namespace {

/// A solution must not hang on a close race between two balls, so it is tried on boards of all these sizes.
constexpr Vec2 boardSizes[] = {{960, 540}, {960, 720}, {1260, 540}, {1280, 540}, {1290, 540},
                               {960, 600}, {960, 640}, {960, 768},  {1920, 540}};

struct Lesson {
    Layout layout;
    Cell start; ///< where the game's pointer is
};

// clang-format off
constexpr Lesson lessons[] = {
    // A tap sends balls out.
    {{{0, 0, 0, 0, 0, 0, 0,
       0, 0, 0, 1, 0, 0, 0,
       0, 0, 1, 1, 1, 0, 0,
       0, 0, 0, 1, 0, 0, 0,
       0, 0, 0, 0, 0, 0, 0}}, {4, 3}},
    // So does every ring that pops; an orange one takes two hits.
    {{{0, 0, 0, 0, 0, 0, 0,
       0, 1, 0, 2, 0, 1, 0,
       0, 0, 0, 0, 0, 0, 0,
       0, 1, 0, 1, 0, 1, 0,
       0, 0, 0, 0, 0, 0, 0}}, {4, 4}},
    // A tapped ring fires even if it survives.
    {{{0, 0, 0, 1, 0, 0, 0,
       0, 0, 0, 0, 0, 0, 0,
       0, 1, 0, 3, 0, 1, 0,
       0, 0, 0, 0, 0, 0, 0,
       0, 0, 0, 1, 0, 0, 0}}, {4, 3}},
};
// clang-format on

/// What a level should be like.
struct Recipe {
    int moves;
    int rings;
    int highestValue;
    int candidates; ///< the one with the fewest winning starts is taken
};

Recipe recipeFor(int number) {
    constexpr int lastLevelWithMoves[] = {7, 30, 70};
    const int moves =
        1 + static_cast<int>(std::ranges::count_if(lastLevelWithMoves, [&](int last) { return number > last; }));
    const bool isBreather = number % 5 == 1 && moves > 2;
    return {.moves = isBreather ? moves - 1 : moves,
            .rings = 6 + number / 6 + number % 3,
            .highestValue = std::min(3 + number / 10, highestValue),
            .candidates = number < firstHintedLevel ? 2 : 8};
}

/// Mirrored left to right, turned about the centre, or both.
Layout drawFigure(Random& random, int rings) {
    const int symmetry = random.between(0, 2);
    const int margin = rings < 11 ? 1 : 0;
    Layout figure;
    while (figure.ringCount() < rings) {
        const Cell cell{random.between(1 + margin, columnCount - margin), random.between(1, rowCount)};
        const Cell opposite{columnCount + 1 - cell.column, rowCount + 1 - cell.row};
        figure[cell] = 1;
        if (symmetry != 0) figure[opposite] = 1;
        if (symmetry != 1) figure[{opposite.column, cell.row}] = 1;
        if (symmetry == 2) figure[{cell.column, opposite.row}] = 1;
    }
    return figure;
}

std::vector<Cell> ringsOf(const Layout& layout) {
    std::vector<Cell> cells;
    std::ranges::copy_if(allCells, std::back_inserter(cells), [&](Cell cell) { return layout[cell] > 0; });
    return cells;
}

bool clearsOnEveryBoard(const Layout& layout, const Taps& taps) {
    return std::ranges::all_of(boardSizes, [&](Vec2 size) {
        Layout left = layout;
        for (const Cell cell : taps) left = afterTap(left, cell, cellSizeOn(size));
        return left.ringCount() == 0;
    });
}

void toughen(Layout& layout, const Taps& taps, int limit, Random& random) {
    std::vector<Cell> cells = ringsOf(layout);
    for (bool hasRisen = true; hasRisen;) {
        hasRisen = false;
        random.shuffle(cells);
        for (const Cell cell : cells) {
            Layout raised = layout;
            raised[cell] += random.oneIn(4) ? 2 : 1;
            if (raised[cell] > limit || !clearsOnEveryBoard(raised, taps)) continue;
            layout = raised;
            hasRisen = true;
        }
    }
}

std::optional<MadeLevel> tryRecipe(const Recipe& recipe, Random& random) {
    Layout layout = drawFigure(random, recipe.rings);
    const std::vector<Cell> cells = ringsOf(layout);
    Taps taps(recipe.moves);
    for (Cell& cell : taps) cell = random.pick(cells);
    if (std::ssize(cells) > recipe.rings + 1 || !clearsOnEveryBoard(layout, {taps.front()})) return std::nullopt;
    toughen(layout, taps, recipe.highestValue, random);

    Solver solver;
    if (solver.solve(layout, recipe.moves - 1)) return std::nullopt;
    const auto wins = [&](Cell cell) { return solver.solveFrom(layout, recipe.moves, cell).has_value(); };
    return MadeLevel{{recipe.moves, layout}, taps.front(), static_cast<int>(std::ranges::count_if(cells, wins))};
}

} // namespace

MadeLevel makeLevel(int number) {
    if (number <= std::ssize(lessons)) return {{1, lessons[number - 1].layout}, lessons[number - 1].start};

    Random random(number);
    const Recipe recipe = recipeFor(number);
    std::vector<MadeLevel> candidates;
    while (std::ssize(candidates) < recipe.candidates) {
        if (const auto level = tryRecipe(recipe, random)) candidates.push_back(*level);
    }
    return std::ranges::min(candidates, {}, &MadeLevel::winningStarts);
}

} // namespace bm::rings
