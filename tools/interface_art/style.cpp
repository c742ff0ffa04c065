#include "style.hpp"

namespace bm::art {

void drawPlate(Canvas& canvas, const Shape& shape, Colour colour, double depth) {
    const Shape lip = shape.moved(0, depth);
    canvas.haze(shape.moved(0, depth * 1.4), ink.faded(0.45), depth);
    canvas.fillGrown(lip, colour.darker(0.5), depth * 0.3).fillGrown(shape, colour.darker(0.4), depth * 0.3);
    canvas.fill(shape, lit(colour)).inside(shape, [&] {
        canvas.stroke(shape, down({white.faded(0.55), white.faded(0.1), white.faded(0.12)}), depth);
    });
}

void drawEmblem(Canvas& canvas, const Shape& sign, Colour plate, double depth) {
    canvas.haze(sign.moved(0, depth * 1.5), plate.darker(0.7).faded(0.6), depth * 1.5);
    canvas.fill(sign.moved(0, depth), plate.darker(0.4)).fill(sign, down({white, white, plate.mixed(white, 0.8)}));
}

void drawSticker(Canvas& canvas, const Shape& sign, Colour colour, double outline) {
    const Colour edge = colour.darker(0.72);
    canvas.fillGrown(sign.moved(0, outline * 0.6), edge, outline).fillGrown(sign, edge, outline);
    canvas.fill(sign, down({colour.lighter(0.4), colour, colour.darker(0.1)}));
}

void drawMedal(Canvas& canvas, const Shape& sign, Colour colour) {
    const double scale = canvas.size().width / 100;
    canvas.at({0, -1.5 * scale}, scale, [&] {
        const Shape face = circle(40);
        canvas.haze(circle(45).moved(0, 2.5), ink.faded(0.6), 3.5);
        canvas.fill(circle(46), ink.faded(0.45)).fill(circle(45), down({white, paper, mist}));
        canvas.fill(face, lit(colour)).inside(face, [&] {
            canvas.haze(circle(26).scaled(1.2, 0.6).moved(0, 40), colour.lighter(0.5).faded(0.5), 10);
            canvas.fill(circle(50).scaled(1.2, 0.8).moved(0, -42), down({white.faded(0.3), white.faded(0.07)}));
            canvas.stroke(face, colour.darker(0.55).faded(0.7), 2.5);
        });
        drawEmblem(canvas, sign, colour, 1.8);
    });
}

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

void drawSmile(Canvas& canvas) {
    const Colour features = brown.darker(0.65);
    const Shape eye = circle(5.5).scaled(1, 1.5);
    const Shape mouth = curve("M -26 8 C -10 13 10 13 26 8 C 22 39 -22 39 -26 8 Z");
    drawSticker(canvas, circle(44), yellow, 3.5);
    canvas.fill(eye.moved(-15, -12) + eye.moved(15, -12), features).fill(mouth, features);
    canvas.inside(mouth, [&] { canvas.fill(circle(14).moved(0, 36), red.lighter(0.2)); });
}

void drawSparkle(Canvas& canvas, Point centre, double radius) {
    canvas.fill(circle(radius * 0.7).moved(centre.x, centre.y), outwards({white.faded(0.8), white.faded(0)}));
    canvas.fill(star(radius, radius * 0.2, 4).moved(centre.x, centre.y), white);
}

Shape tickSign() {
    return (box(52, 22, 7).moved(-15, 0) + box(22, 92, 7).moved(0, -35)).turned(45).moved(-14, 23);
}

Shape crossSign() {
    return (box(104, 22, 8) + box(22, 104, 8)).turned(45);
}

Shape boltSign() {
    return polygon({{14, -46}, {-28, 8}, {-4, 8}, {-14, 46}, {28, -10}, {4, -10}});
}

Shape roadSign() {
    // The dashes wind the other way round, and so are holes.
    const auto dash = [](double top, double bottom, double width) {
        return polygon({{-width, top}, {-width * 1.25, bottom}, {width * 1.25, bottom}, {width, top}});
    };
    return polygon({{-17, -40}, {17, -40}, {44, 38}, {-44, 38}}) + dash(-34, -22, 2.4) + dash(-13, 3, 3.3) +
           dash(13, 33, 4.4);
}

Shape railSign() {
    const Shape rail = polygon({{10, -42}, {17, -42}, {32, 42}, {21, 42}});
    const Shape sleepers = box(52, 7, 2).moved(0, -28) + box(64, 8, 2).moved(0, -2) + box(80, 10, 2).moved(0, 26);
    return rail + polygon({{-17, -42}, {-10, -42}, {-21, 42}, {-32, 42}}) + sleepers;
}

Shape bulldozerSign() {
    const Shape body = polygon({{-42, 8}, {-42, -12}, {-36, -12}, {-36, -38}, {-8, -38}, {0, -12}, {20, -10}, {20, 8}});
    const Shape window = polygon({{-29, -31}, {-29, -13}, {-8, -13}, {-13, -31}});
    const Shape wheelHole = circle(5).scaled(-1, 1);
    const Shape track =
        box(70, 22, 11).moved(-12, 23) + wheelHole.moved(-35, 23) + wheelHole.moved(-12, 23) + wheelHole.moved(11, 23);
    const Shape blade = curve("M 29 -10 L 39 -10 C 37 10 41 24 52 34 L 29 34 Z");
    return body + window + track + blade + box(12, 7).moved(25, 2) + box(5, 18, 1).moved(10, -19);
}

} // namespace bm::art
