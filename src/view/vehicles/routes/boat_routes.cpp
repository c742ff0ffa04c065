/// The speedboats' ways over the water, drawn by hand in the box around a tile.
#include "base/constants.hpp"
#include "base/numbers.hpp"
#include "view/vehicles/routes/route_tables.hpp"

namespace bm {
namespace {

constexpr double baseSpeed = 0.5;

/// From the top left corner of the box. The tables below count vertices and routes from 1.
constexpr Vec2 vertices[] = {
    {75, 12}, {25, 37}, {25, 12}, {75, 37}, {50, 22}, // the middles of the edges, and the turning point
    {69, 15}, {65, 20}, {65, 28}, {69, 33},           // the right arc
    {68, 34}, {58, 32}, {41, 32}, {31, 34},           // the lower arc
    {30, 33}, {34, 28}, {34, 20}, {30, 15},           // the left arc
    {31, 15}, {41, 17}, {58, 17}, {68, 15},           // the upper arc
};

struct Step {
    int vertex = 0;
    std::uint8_t frame = 0; ///< Shown on the way to the next vertex.
};

struct Sketch {
    Side exit;
    std::array<Step, 10> steps; ///< Up to the first without a frame.
};

using enum Side;

constexpr Sketch sketches[] = {
    {Up, {{{1, 13}, {5, 12}, {5, 11}, {5, 10}, {5, 9}, {5, 8}, {5, 7}, {5, 6}, {5, 5}, {1}}}},
    {Right, {{{4, 1}, {5, 2}, {5, 3}, {5, 4}, {5, 5}, {5, 6}, {5, 7}, {5, 8}, {5, 9}, {4}}}},
    {Down, {{{2, 5}, {5, 6}, {5, 7}, {5, 8}, {5, 9}, {5, 10}, {5, 11}, {5, 12}, {5, 13}, {2}}}},
    {Left, {{{3, 9}, {5, 8}, {5, 7}, {5, 6}, {5, 5}, {5, 4}, {5, 3}, {5, 2}, {5, 1}, {3}}}},
    {Left, {{{1, 13}, {21, 14}, {20, 15}, {19, 16}, {18, 1}, {3}}}},
    {Up, {{{4, 1}, {9, 2}, {8, 3}, {7, 4}, {6, 5}, {1}}}},
    {Right, {{{2, 5}, {13, 6}, {12, 7}, {11, 8}, {10, 9}, {4}}}},
    {Down, {{{3, 9}, {17, 10}, {16, 11}, {15, 12}, {14, 13}, {2}}}},
    {Right, {{{1, 13}, {6, 12}, {7, 11}, {8, 10}, {9, 9}, {4}}}},
    {Down, {{{4, 1}, {10, 16}, {11, 15}, {12, 14}, {13, 13}, {2}}}},
    {Left, {{{2, 5}, {14, 4}, {15, 3}, {16, 2}, {17, 1}, {3}}}},
    {Up, {{{3, 9}, {18, 8}, {19, 7}, {20, 6}, {21, 5}, {1}}}},
    {Down, {{{1, 13}, {2}}}},
    {Left, {{{4, 1}, {3}}}},
    {Up, {{{2, 5}, {1}}}},
    {Right, {{{3, 9}, {4}}}},
};

/// For each shape of water, the routes of each entry point, in `entryOrder`.
constexpr int routesByShape[][4][3] = {
    {{1}, {}, {}, {}},
    {{}, {2}, {}, {}},
    {{}, {}, {3}, {}},
    {{}, {}, {}, {4}},
    {{5}, {}, {}, {12}},
    {{9}, {6}, {}, {}},
    {{}, {10}, {7}, {}},
    {{}, {}, {11}, {8}},
    {{13, 9}, {6, 10}, {15, 7}, {}},
    {{}, {10, 14}, {7, 11}, {16, 8}},
    {{13, 5}, {}, {15, 11}, {8, 12}},
    {{5, 9}, {14, 6}, {}, {16, 12}},
    {{13}, {}, {15}, {}},
    {{}, {14}, {}, {16}},
    {{13, 5, 9}, {14, 6, 10}, {15, 7, 11}, {16, 8, 12}},
};

Route compile(const Sketch& sketch) {
    Route route{.exit = sketch.exit};
    for (std::size_t i = 0; sketch.steps[i].frame != 0; ++i) {
        const Vec2 from = vertices[sketch.steps[i].vertex - 1] - Vec2{tileW, tileH} / 2;
        const Vec2 span = vertices[sketch.steps[i + 1].vertex - 1] - vertices[sketch.steps[i].vertex - 1];
        const int Count = std::max(floorToInt(span.length() / baseSpeed), 1);
        for (int point = 1; point <= Count; ++point) {
            route.path.push_back({.offset = from + span * point / Count, .frame = sketch.steps[i].frame});
        }
    }
    return route;
}

RouteTable compileAll() {
    RouteTable table;
    Piece shape = 0;
    for (const auto& lists : routesByShape) {
        table.define(++shape, std::make_shared<TileRoutes>([&](Side entry) {
            const auto place = std::ranges::find(entryOrder, entry) - entryOrder.begin();
            RouteList routes;
            for (const int number : lists[place]) {
                if (number > 0) routes.push_back(compile(sketches[number - 1]));
            }
            return routes;
        }));
    }
    return table;
}

} // namespace

const RouteTable& boatRoutes() {
    static const RouteTable table = compileAll();
    return table;
}

} // namespace bm
