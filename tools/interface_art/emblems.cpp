/// The studio's logo and the game's desktop icon, which share one little skyline.
#include "style.hpp"
#include "subjects.hpp"

namespace bm::art {
namespace {

struct Tower {
    Point base;
    double side; ///< In tiles.
    int floors;
    Colour colour;
};

void drawTower(Canvas& canvas, const Tower& tower) {
    constexpr double floorHeight = 15;
    const double height = tower.floors * floorHeight + 6;
    const double halfWidth = tower.side * 50;
    drawBlock(canvas, tower.base, {tower.side, tower.side}, height, tower.colour);
    drawBlock(canvas, {tower.base.x, tower.base.y - height}, {tower.side / 2, tower.side / 2}, 5, paper);
    for (int floor = 0; floor < tower.floors; ++floor) {
        for (const double share : {0.16, 0.56}) {
            const double near = halfWidth * share;
            const double far = near + halfWidth * 0.28;
            const Shape window =
                polygon({{near, -near / 2}, {far, -far / 2}, {far, -far / 2 - 8}, {near, -near / 2 - 8}});
            const double sill = tower.base.y + halfWidth / 2 - 6 - floor * floorHeight;
            canvas.fill(window.moved(tower.base.x, sill), yellow.lighter(0.4));
            canvas.fill(window.scaled(-1, 1).moved(tower.base.x, sill), steel.darker(0.45));
        }
    }
}

/// About 220 wide and as high.
void drawSkyline(Canvas& canvas) {
    constexpr Tower towers[] = {
        {{0, 20}, 0.62, 7, paper}, {{-50, 45}, 0.56, 4, orange.lighter(0.1)}, {{50, 45}, 0.56, 5, teal.lighter(0.25)}};
    drawBlock(canvas, {0, 60}, {2.1, 2.1}, 10, brown);
    drawBlock(canvas, {0, 50}, {2.1, 2.1}, 5, green);
    for (const Tower& tower : towers) drawTower(canvas, tower);
    for (const Point tree : {Point{-19, 72}, {20, 73}, {0, 84}}) {
        canvas.fill(box(4, 12).moved(tree.x, tree.y - 4), brown.darker(0.3));
        canvas.fill(circle(11).moved(tree.x, tree.y - 17), lit(green.darker(0.25)));
    }
}

/// The letter Q around the skyline, for a black screen.
Canvas logo() {
    Canvas canvas({480, 480}, coarseDensity);
    const Shape tail = box(120, 34, 17).turned(45).moved(152, 152);
    canvas.haze(circle(196), sky.faded(0.4), 36).fill(circle(190), down({steel.darker(0.6), steel, sky.lighter(0.4)}));
    canvas.at({0, -2}, 1.35, [&] { drawSkyline(canvas); });
    canvas.fill(ring(176, 204) + tail, down({white, paper, mist}));
    return canvas;
}

Canvas desktopIcon() {
    Canvas canvas({256, 256}, 1);
    drawPlate(canvas, box(236, 232, 52).moved(0, -3), sky, 4);
    canvas.at({0, -2}, 0.93, [&] { drawSkyline(canvas); });
    return canvas;
}

} // namespace

void writeEmblems(const Output& output) {
    output.write("images/logo", logo());
    output.write("images/icon", desktopIcon());
}

} // namespace bm::art
