/// The plates of the top bar, the level ring and the reward buttons.
#include "style.hpp"
#include "subjects.hpp"

namespace bm::art {
namespace {

/// Adds a plate that is shown at half size, and runs the drawing of its contents in screen units.
void addBarPlate(Sheet& sheet, const char* name, double width, double divider,
                 const std::function<void(Canvas&)>& draw) {
    Canvas& canvas = sheet.add(name, {width * 2, 84});
    canvas.at({}, 2, [&] {
        const Shape plate = box(width - 4, 36, 11);
        canvas.haze(plate.moved(0, 1), ink.faded(0.4), 2);
        canvas.fill(plate, down({slate.darker(0.1).faded(0.9), charcoal.darker(0.25).faded(0.9)}));
        canvas.stroke(plate, down({paper.faded(0.85), mist.faded(0.6)}), 1.2);
        canvas.stroke(line({{divider, -11}, {divider, 11}}), mist.faded(0.4), 1);
        draw(canvas);
    });
}

void addTopBar(Sheet& sheet, const Props& props) {
    addBarPlate(sheet, "topbarleft", 336, 40, [](Canvas& canvas) {
        for (const double y : {-9, 0, 9}) canvas.fill(box(92, 7.5, 2).moved(-112, y), ink.faded(0.55));
        drawSticker(canvas, glyph("people", 22).moved(-51, 0), sky.lighter(0.5), 0.8);
        canvas.at({70, 0}, 0.26, [&] { drawSmile(canvas); });
    });
    addBarPlate(sheet, "topbarright", 314, -10, [&](Canvas& canvas) {
        props.draw(canvas, "gold", {-136, 0}, {28, 28});
        props.draw(canvas, "money", {10, 0}, {32, 32});
    });
}

/// The frame over "images/xpring.png", which shows through the channel between its hub and its rim.
void addLevelRing(Sheet& sheet) {
    Canvas& canvas = sheet.add("xpring", 100);
    canvas.fill(ring(44, 49), ink.faded(0.45)).fill(ring(44, 48), down({white, paper, mist}));
    canvas.fill(circle(34), down({white, mist})).fill(circle(31.5), down({slate, charcoal.darker(0.35)}));
}

void addSunburst(Canvas& canvas, int rays, Colour colour) {
    const double radius = canvas.size().width / 2;
    const Paint fading = outwards({white, colour.faded(0.85), colour.faded(0.45), colour.faded(0)});
    Shape fan = circle(0);
    for (int i = 0; i < rays; ++i) fan = fan + sector(radius, -90.0 / rays, 90.0 / rays).turned(360.0 * i / rays);
    canvas.fill(circle(radius), outwards({colour.faded(0.9), colour.faded(0.3), colour.faded(0)}));
    canvas.inside(fan, [&] { canvas.fill(circle(radius), fading); });
}

void drawPrizeBuilding(Canvas& canvas) {
    drawMedal(canvas, glyph("apartment", 58).moved(0, -2), violet);
    drawSticker(canvas, star(12, 6).moved(-20, 19), yellow);
    drawSparkle(canvas, {19, -21}, 8);
}

void drawSmallWheel(Canvas& canvas) {
    constexpr Colour colours[] = {red, yellow, green, sky, violet, orange};
    canvas.haze(circle(31), ink.faded(0.6), 3).fill(circle(31), orange.darker(0.5)).fill(circle(30), yellow);
    for (int i = 0; i < 12; ++i) {
        const Colour colour = i % 2 ? paper : colours[i / 2];
        canvas.fill(sector(25, 0, 30).turned(i * 30), colour).fill(circle(1.3).moved(0, -27.6).turned(i * 30), white);
    }
    canvas.stroke(circle(25), orange.darker(0.4), 1).fill(circle(7), orange.darker(0.5));
    canvas.fill(circle(6), outwards({white, yellow}));
}

void addRewards(Sheet& sheet, const Props& props) {
    addSunburst(sheet.add("sunburst", 220), 12, yellow.lighter(0.6));
    addSunburst(sheet.add("sunburstiap", 220), 16, yellow.lighter(0.35));
    drawPrizeBuilding(sheet.add("freebuilding", 70));
    drawSmallWheel(sheet.add("dailybonus", 70));

    Canvas& freeGold = sheet.add("freegold", 70);
    props.draw(freeGold, "goldpile", {0, -2}, {66, 66});
    drawPlate(freeGold, box(26, 19, 6).moved(18, 20), green, 1.4);
    freeGold.fillGrown(polygon({{15, 16}, {22.5, 20}, {15, 24}}), white, 1);

    Canvas& pointer = sheet.add("dailybonusticker", {80, 120});
    drawPlate(pointer, curve("M 0 38 L -29 -14 C -46 -70 46 -70 29 -14 Z"), red, 4);
    drawPlate(pointer, circle(12).moved(0, -28), yellow, 3);
}

} // namespace

void addHud(Sheet& sheet, const Props& props) {
    addTopBar(sheet, props);
    addLevelRing(sheet);
    addRewards(sheet, props);
}

} // namespace bm::art
