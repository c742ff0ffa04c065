/// Marks that are laid over the map: needs, levels, footprints, arrows and tunnels.
#include "style.hpp"
#include "subjects.hpp"

namespace bm::art {
namespace {

constexpr Size tile{100, 50};
constexpr int topLevel = 10;

void addNeeds(Sheet& sheet) {
    const struct {
        const char* name;
        Shape sign;
        Colour colour;
    } needs[] = {
        {"popupnopower", boltSign().scaled(0.42, 0.35), yellow},
        {"popupnowater", glyph("water_drop", 35), sky},
        {"popupnofood", glyph("lunch_dining", 31), orange},
        {"popupnotrash", glyph("delete", 36), green.mixed(slate, 0.3)},
        {"popupnoroad", roadSign().scaled(0.33), slate},
        {"popupnorail", railSign().scaled(0.35), brown},
        {"popupnofreshwater", glyph("waves", 29), teal},
    };
    for (const auto& [name, sign, colour] : needs) {
        Canvas& canvas = sheet.add(name, 60);
        drawPlate(canvas,
                  curve("M 0 27 L -8 18 C -19 14 -24 6 -24 -4 C -24 -18 -13 -28 0 -28 C 13 -28 24 -18 24 -4 "
                        "C 24 6 19 14 8 18 Z"),
                  red, 1.4);
        canvas.fill(circle(19.5).moved(0, -4.2), down({white, paper.darker(0.08)}));
        drawSticker(canvas, sign.moved(0, -4.6), colour, 0.9);
    }
}

void addLevels(Sheet& sheet) {
    for (int level = 0; level <= topLevel; ++level) {
        Canvas& bar = sheet.add("gridviewbar" + std::to_string(level), {18, 90});
        const Shape frame = box(16.5, 88.5, 4);
        bar.fill(frame, ink.faded(0.75)).stroke(frame, paper, 1.2);
        for (int i = 0; i < topLevel; ++i)
            // Neither green nor red: a full bar is bad news for some figures.
            bar.fill(box(11, 6.8, 1.5).moved(0, 37.35 - i * 8.3),
                     i < level ? lit(sky.lighter(0.3)) : white.faded(0.12));
    }
    for (int level = 1; level <= topLevel; ++level) {
        const Colour colour = level == topLevel ? orange : steel.mixed(green, (level - 1.0) / (topLevel - 2));
        drawMedal(sheet.add(std::to_string(level), 64), lettering(std::to_string(level), level < 10 ? 66 : 52), colour);
    }
}

/// Square, because the map pulls their corners out to a building's footprint.
void addFootprints(Sheet& sheet) {
    constexpr double cell = 32;
    for (int tiles = 1; tiles <= 3; ++tiles) {
        const double side = cell * tiles;
        const Shape footprint = box(side - 4, side - 4, 2);
        Canvas& canvas = sheet.add("eyetoolgrid" + std::to_string(tiles), side);
        canvas.fill(footprint, white.faded(0.78)).stroke(footprint, white, 2);
    }
    sheet.add("heatmap", tile).fill(box(1, 1).onGround(), white);
}

void addArrows(Sheet& sheet) {
    const Shape towardsTopRight =
        polygon({{0, -0.6}, {0.52, 0.02}, {0.2, 0.02}, {0.2, 0.55}, {-0.2, 0.55}, {-0.2, 0.02}, {-0.52, 0.02}});
    double degrees = 0;
    for (const char* name : {"arrowtopright", "arrowbottomright", "arrowbottomleft", "arrowtopleft"}) {
        sheet.add(name, {24, 12}).fill(towardsTopRight.turned(degrees).onGround().scaled(0.3), white);
        degrees += 90;
    }
}

struct Tunnel {
    const char* prefix;
    double width; ///< In tiles.
    Colour colour;
};

constexpr Tunnel roadTunnel{"hs", 0.42, sky};
constexpr Tunnel highwayTunnel{"hd", 0.68, orange};

/// Draws a tunnel towards smaller y, turned; it crosses the whole tile unless it starts at an exit in the middle.
void drawTunnel(Canvas& canvas, const Tunnel& tunnel, double degrees, bool isExit) {
    const auto laid = [&](const Shape& shape) { return shape.turned(degrees).onGround(); };
    const double length = isExit ? 0.6 : 1;
    const double middle = (length - 1) / 2;
    const Shape wall = box(0.05, length);
    const Colour bright = tunnel.colour.lighter(0.55);
    canvas.fill(laid(box(tunnel.width, length).moved(0, middle)), tunnel.colour.faded(0.6));
    canvas.fill(laid(wall.moved(-tunnel.width / 2, middle) + wall.moved(tunnel.width / 2, middle)), bright);
    canvas.fill(laid(box(0.04, 0.25).moved(0, -0.25)), bright);
    canvas.fill(laid(isExit ? box(tunnel.width + 0.16, 0.14).moved(0, 0.14) : box(0.04, 0.25).moved(0, 0.25)), bright);
}

void addTunnels(Sheet& sheet) {
    const auto addCrossing = [&](const std::string& name, const Tunnel& alongY, const Tunnel& alongX) {
        Canvas& canvas = sheet.add(name, tile);
        drawTunnel(canvas, alongY, 0, false);
        drawTunnel(canvas, alongX, 90, false);
    };
    for (const Tunnel& tunnel : {roadTunnel, highwayTunnel}) {
        const std::string prefix = tunnel.prefix;
        for (int piece = 1; piece <= 6; ++piece)
            drawTunnel(sheet.add(prefix + std::to_string(piece), tile), tunnel, (piece - 1) * 90, piece <= 4);
        addCrossing(prefix + "7", tunnel, tunnel);
    }
    addCrossing("hd6s5", roadTunnel, highwayTunnel);
    addCrossing("hd5s6", highwayTunnel, roadTunnel);
}

} // namespace

void addMapMarks(Sheet& sheet) {
    addNeeds(sheet);
    addLevels(sheet);
    addFootprints(sheet);
    addArrows(sheet);
    addTunnels(sheet);
}

} // namespace bm::art
