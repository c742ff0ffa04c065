#include "props.hpp"

#include "style.hpp"

#include <algorithm>
#include <filesystem>

namespace bm::art {
namespace {

// Every prop is drawn 100 wide.

void drawNote(Canvas& canvas, Point centre, double degrees, Colour colour) {
    const auto placed = [&](const Shape& shape) { return shape.turned(degrees).moved(centre.x, centre.y); };
    drawPlate(canvas, placed(box(80, 46, 4)), colour, 2.5);
    canvas.stroke(placed(box(69, 35, 5)), colour.lighter(0.6), 2);
    canvas.fill(placed(circle(3.5).moved(-25, 0) + circle(3.5).moved(25, 0)), colour.lighter(0.65));
    canvas.fill(placed(circle(16)), down({colour.lighter(0.9), colour.lighter(0.6)}));
    canvas.fill(placed(lettering("$", 27)), colour.darker(0.45));
}

void drawMoney(Canvas& canvas) {
    drawNote(canvas, {-1, -11}, -26, green.darker(0.25));
    drawNote(canvas, {0, 0}, -14, green.darker(0.1));
    drawNote(canvas, {2, 12}, -2, green);
}

void drawGold(Canvas& canvas) {
    const Colour deep = rgb(205, 124, 12);
    const Colour bright = rgb(255, 240, 150);
    const Shape emblem = star(23, 11).moved(0, -1);
    canvas.haze(circle(43).moved(0, 4), ink.faded(0.5), 3);
    canvas.fillGrown(circle(42).moved(0, 3) + circle(42).moved(0, -3), deep.darker(0.5), 2);
    canvas.fill(circle(42).moved(0, 3), across({deep.darker(0.2), yellow, deep, deep.darker(0.3)}));
    canvas.fill(circle(42).moved(0, -3), down({bright, yellow, yellow.mixed(deep, 0.5)}));
    canvas.fill(circle(34).moved(0, -3), down({deep, bright}));
    canvas.fill(circle(31.5).moved(0, -3), down({yellow.mixed(deep, 0.45), yellow}));
    canvas.fillGrown(emblem.moved(0, 2), deep.darker(0.1), 2).fillGrown(emblem, down({white, bright, yellow}), 1.5);
    drawSparkle(canvas, {-25, -30}, 15);
}

void drawBulldozer(Canvas& canvas) {
    const Colour paint = yellow.mixed(orange, 0.25);
    const Shape glass = polygon({{-29, -27}, {-12, -27}, {-7, -9}, {-29, -9}});
    canvas.haze(box(88, 6, 3).moved(0, 33), ink.faded(0.5), 3);
    drawPlate(canvas, box(4, 20, 1.5).moved(10, -15), slate, 1.2);
    drawPlate(canvas, polygon({{-34, -31}, {-8, -31}, {-1, -4}, {-34, -4}}), paint, 1.5);
    drawPlate(canvas, box(33, 4, 2).moved(-21, -33), charcoal, 1.2);
    canvas.fill(glass, down({sky.lighter(0.75), sky.darker(0.2)})).inside(glass, [&] {
        canvas.stroke(line({{-16, -30}, {-27, -6}}), white.faded(0.5), 3);
    });
    drawPlate(canvas, box(62, 21, 4).moved(-10, 4), paint, 1.5);
    for (const double x : {4, 9, 14}) canvas.stroke(line({{x, -1}, {x, 6}}), paint.darker(0.6), 1.8);
    drawPlate(canvas, box(68, 20, 10).moved(-11, 21), charcoal.darker(0.3), 1.5);
    for (const double x : {-35, -19, -3, 13})
        canvas.fill(circle(6.2).moved(x, 21), lit(mist)).fill(circle(2.2).moved(x, 21), charcoal);
    drawPlate(canvas, box(34, 5, 2.5).turned(14).moved(17, 13), orange, 1.2);
    drawPlate(canvas, curve("M 29 -6 L 38 -8 C 35 10 38 22 47 31 L 31 31 C 28 20 27 6 29 -6 Z"), mist.lighter(0.2),
              1.5);
}

void drawPresent(Canvas& canvas) {
    const Shape loop = curve("M 0 0 C -8 -24 -32 -20 -24 -6 C -20 0 -8 1 0 0 Z").moved(0, -22);
    canvas.haze(box(0.8, 0.8).onGround().moved(0, 23), ink.faded(0.5), 3);
    drawBlock(canvas, {0, 23}, {0.72, 0.72}, 32, red);
    drawBlock(canvas, {0, -5}, {0.8, 0.8}, 11, red.lighter(0.08));
    canvas.fill((box(0.8, 0.16) + box(0.16, 0.8)).onGround().moved(0, -16), yellow.lighter(0.3));
    const Shape hanging = polygon({{-24, -8}, {-16, -4}, {-16, 7}, {-14, 8}, {-14, 34}, {-22, 30}, {-22, 4}, {-24, 3}});
    canvas.fill(hanging, lit(yellow)).fill(hanging.scaled(-1, 1), lit(yellow.darker(0.2)));
    for (const Shape& part : {loop.moved(0, 4), loop.scaled(-1, 1).moved(0, 4), circle(5.5).moved(0, -19)})
        drawPlate(canvas, part, yellow, 1.8);
}

struct PropRow {
    Prop prop;
    const char* name;
    Size size;
    void (*draw)(Canvas&);
};

/// In the order of the enumeration.
constexpr PropRow propRows[] = {
    {Prop::Money, "money", {50, 50}, drawMoney},
    {Prop::Gold, "gold", {50, 50}, drawGold},
    {Prop::Bulldozer, "bulldozer", {180, 144}, drawBulldozer},
    {Prop::Present, "present", {50, 46}, drawPresent},
};

} // namespace

void drawBlock(Canvas& canvas, Point base, Size footprint, double height, Colour colour) {
    const double x = footprint.width / 2;
    const double y = footprint.height / 2;
    const auto corner = [&](double alongX, double alongY, double lift) {
        return Point{base.x + (alongX - alongY) * 50, base.y + (alongX + alongY) * 25 - lift};
    };
    const Shape left = polygon({corner(-x, y, 0), corner(x, y, 0), corner(x, y, height), corner(-x, y, height)});
    const Shape right = polygon({corner(x, y, 0), corner(x, -y, 0), corner(x, -y, height), corner(x, y, height)});
    const Shape top = box(footprint.width, footprint.height).onGround().moved(base.x, base.y - height);
    canvas.fillGrown(left, down({colour, colour.darker(0.14)}), 0.2);
    canvas.fillGrown(right, down({colour.darker(0.28), colour.darker(0.42)}), 0.2);
    canvas.fillGrown(top, down({colour.lighter(0.15), colour.lighter(0.35)}), 0.2);
}

void Props::draw(Canvas& canvas, Prop prop, Point centre, double width) const {
    const PropRow& row = propRows[static_cast<int>(prop)];
    const std::string bakedPath = bakedFolder_ + '/' + row.name + ".png";
    if (!std::filesystem::exists(bakedPath)) {
        canvas.at(centre, width / 100, [&] { row.draw(canvas); });
        return;
    }
    const Canvas baked = Canvas::load(bakedPath);
    const Size size = baked.size();
    const double fit = std::min(row.size.width / size.width, row.size.height / size.height) * width / row.size.width;
    canvas.place(baked, centre, {size.width * fit, size.height * fit});
}

void Props::addFrames(Sheet& sheet) const {
    for (const PropRow& row : propRows) draw(sheet.add(row.name, row.size), row.prop, {}, row.size.width);
}

} // namespace bm::art
