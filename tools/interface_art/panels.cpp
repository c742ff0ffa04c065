/// The larger pieces that are files of their own: bubbles, the slider, the check box, masks and the prize wheel.
#include "style.hpp"
#include "subjects.hpp"

#include <iterator>

namespace bm::art {
namespace {

/// A speech bubble whose tail points at the advisor, to its left.
Canvas speechBubble() {
    Canvas canvas({575, 280}, coarseDensity);
    const Shape bubble = curve("M -236 -128 L 250 -128 C 266 -128 276 -118 276 -102 L 276 98 C 276 114 266 124 250 124 "
                               "L -236 124 C -252 124 -262 114 -262 98 L -262 84 L -283 78 L -262 48 L -262 -102 "
                               "C -262 -118 -252 -128 -236 -128 Z");
    canvas.haze(bubble.moved(0, 5), ink.faded(0.5), 7).fillGrown(bubble, steel, 3);
    canvas.fill(bubble, down({white, paper, paper.mixed(mist, 0.3)}));
    return canvas;
}

Canvas buildingLabel() {
    Canvas canvas({230, 40}, fineDensity);
    const Shape label = box(227, 37, 9);
    canvas.fill(label, down({white.faded(0.96), paper.mixed(mist, 0.3).faded(0.96)})).stroke(label, slate, 1.2);
    return canvas;
}

Canvas sliderHandle() {
    Canvas canvas({128, 128}, 1);
    canvas.at({0, -2}, 1, [&] {
        drawPlate(canvas, circle(40), paper, 4);
        canvas.fill(circle(17), down({steel.darker(0.2), steel.lighter(0.25)}));
    });
    return canvas;
}

Sheet checkBox() {
    Sheet sheet(coarseDensity);
    Canvas& checked = sheet.add("on", {80, 70});
    drawPlate(checked, box(54, 54, 15).moved(0, -1), green, 2.5);
    drawEmblem(checked, tickSign().scaled(0.42).moved(0, -1), green, 1.5);
    const Shape well = box(52, 52, 14);
    sheet.add("off", {80, 70}).fill(well, down({mist.lighter(0.35), paper})).stroke(well, slate, 3.5);
    return sheet;
}

Canvas starMask() {
    Canvas canvas({640, 80}, 1);
    canvas.fill(box(320, 80).moved(-160, 0), white);
    return canvas;
}

Canvas stripMask() {
    constexpr int stops = 21;
    std::vector<Colour> opacity(stops, white);
    opacity.front() = opacity.back() = white.faded(0);
    Canvas canvas({800, 60}, 1);
    canvas.fill(box(800, 60), across(opacity));
    return canvas;
}

Canvas experienceRing() {
    Canvas canvas({100, 100}, fineDensity);
    canvas.fill(ring(33, 45), down({rgb(170, 236, 84), rgb(72, 200, 96)}));
    return canvas;
}

Canvas areaOfEffect() {
    Canvas canvas({512, 512}, coarseDensity);
    const Colour glow = sky.lighter(0.3);
    // It is shown at a sixth of its strength while a service is placed, so the rim has to be bold.
    canvas.fill(circle(254), outwards({glow.faded(0.2), glow.faded(0.22), glow.faded(0.26), glow.faded(0.34),
                                       glow.faded(0.5), glow}));
    canvas.stroke(circle(250.5), glow.lighter(0.9), 9);
    return canvas;
}

Canvas prizeWheel() {
    constexpr Colour tints[] = {sky, yellow, red, green, violet, orange};
    const Colour brass = yellow.mixed(orange, 0.3);
    Canvas canvas({600, 600}, coarseDensity);
    canvas.haze(circle(286), ink.faded(0.6), 12).fill(circle(287), brass.darker(0.5)).fill(circle(284), brass);
    canvas.fill(circle(278), red.darker(0.2)).fill(circle(255), brass);
    for (int i = 0; i < 12; ++i) {
        const Colour tint = tints[i % std::size(tints)];
        const Shape field = sector(249, 0, 30).turned(i * 30);
        canvas.inside(field, [&] {
            canvas.fill(circle(249), outwards({white, tint.lighter(0.78), tint.lighter(0.45)}));
        });
        canvas.stroke(field, brass.darker(0.15), 2.5);
    }
    for (int i = 0; i < 24; ++i) {
        const Point bulb = polar(266.5, i * 15);
        canvas.fill(circle(13).moved(bulb.x, bulb.y), outwards({yellow, yellow.faded(0.6), yellow.faded(0)}));
        canvas.fill(circle(6).moved(bulb.x, bulb.y), outwards({white, yellow.lighter(0.6)}));
    }
    canvas.haze(circle(38), ink.faded(0.5), 6).fill(circle(36), brass.darker(0.4));
    canvas.fill(circle(34), outwards({yellow.lighter(0.5), brass})).fillGrown(star(20, 10), red, 2);
    return canvas;
}

/// How a runway is put together: pieces in one straight line, with an end piece at either end.
Canvas runwayDiagram() {
    Canvas canvas({240, 140}, coarseDensity);
    canvas.at({0, 4}, 0.75, [&] {
        drawBlock(canvas, {0, 6}, {1.4, 4.6}, 6, green);
        canvas.fill(box(0.9, 4.3).onGround(), lit(slate.darker(0.2)));
        for (const double side : {-1, 1}) {
            canvas.fill(box(0.03, 4.2).moved(side * 0.4, 0).onGround(), paper);
            for (const double x : {-0.27, -0.09, 0.09, 0.27})
                canvas.fill(box(0.09, 0.45).moved(x, side * 1.8).onGround(), paper);
        }
        for (int i = -2; i <= 2; ++i) canvas.fill(box(0.05, 0.3).moved(0, i * 0.56).onGround(), paper);
        const Shape plane = glyph("flight", 1.3).onGround();
        canvas.haze(plane.moved(20, -10), ink.faded(0.6), 3);
        drawSticker(canvas, plane.moved(24, -42), paper);
    });
    return canvas;
}

/// Faint drawing-board squares that repeat without a seam.
Canvas drawingBoard() {
    Canvas canvas({64, 64}, coarseDensity);
    canvas.fill(box(64, 64), slate.mixed(steel, 0.25).darker(0.15));
    for (const double offset : {-24, -8, 8, 24})
        canvas.fill(box(1, 64).moved(offset, 0) + box(64, 1).moved(0, offset), white.faded(0.07));
    return canvas;
}

} // namespace

void writePanels(const Output& output) {
    const Canvas bubble = speechBubble();
    output.write("images/tutorialpopup", bubble);
    output.write("images/helppopup", bubble);
    output.write("images/buildingpopup", buildingLabel());
    output.write("widget/sliderhandle", sliderHandle());
    output.writeGrid("images/settings", checkBox(), 1);
    output.write("images/assets/5starmask", starMask());
    output.write("images/assets/addtransportmask", stripMask());
    output.write("images/xpring", experienceRing());
    output.write("images/aoe", areaOfEffect());
    output.write("images/dailybonus", prizeWheel());
    output.write("images/assets/runway", runwayDiagram());
    output.write("images/assets/addroad/bg", drawingBoard());
}

} // namespace bm::art
