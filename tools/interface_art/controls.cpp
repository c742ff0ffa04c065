/// Buttons, arrows, stars and the plain white signs that screens tint for themselves.
#include "style.hpp"
#include "subjects.hpp"

namespace bm::art {
namespace {

void addButtons(Sheet& sheet) {
    const Shape button = box(176, 36, 8).moved(0, -1.5);
    drawPlate(sheet.add("button", {180, 42}), button, steel, 1.8);
    drawPlate(sheet.add("buttongreen", {180, 42}), button, green.darker(0.06), 1.8);

    const struct {
        const char* name;
        Shape sign;
        Colour colour;
    } barButtons[] = {
        {"closetop", crossSign().scaled(0.24), red}, {"yes", tickSign().scaled(0.31), green},
        {"refresh", glyph("autorenew", 32), steel},  {"recentre", glyph("my_location", 30), steel},
        {"filter", glyph("filter_alt", 30), steel},  {"searchsmall", glyph("search", 32), steel},
    };
    for (const auto& [name, sign, colour] : barButtons) {
        Canvas& canvas = sheet.add(name, {100, 50});
        drawPlate(canvas, box(78, 37, 11).moved(0, -1.5), colour);
        drawEmblem(canvas, sign.moved(0, -2), colour);
    }
}

void addArrows(Sheet& sheet) {
    const Shape arrow = polygon({{-17, -3.5}, {3, -3.5}, {3, -10}, {17, 0}, {3, 10}, {3, 3.5}, {-17, 3.5}});
    for (const auto& [name, direction] : {std::pair{"next", 1}, {"previous", -1}}) {
        const Shape pointed = arrow.scaled(direction, 1);
        sheet.add(name, {50, 30}).fillGrown(pointed.moved(0, 1), ink.faded(0.5), 2).fillGrown(pointed, white, 2);
    }
    sheet.add("uparrow", 30).fillGrown(arrow.scaled(0.72, 1).turned(-90), white, 1.2);
    sheet.add("chevrondown", {128, 64}).stroke(line({{-50, -19}, {0, 19}, {50, -19}}), white, 20);
    sheet.add("dropdownarrow", {40, 20}).fillGrown(polygon({{-8, -4}, {8, -4}, {0, 5}}), paper, 1.5);
}

void drawStar(Canvas& canvas, Point centre, double width, bool isFull) {
    const Shape shape = star(width * 0.44, width * 0.22).moved(centre.x, centre.y + width * 0.04);
    if (isFull)
        canvas.fillGrown(shape, white, width * 0.04);
    else
        canvas.fill(shape, white.faded(0.3)).stroke(shape, white, width * 0.06);
}

void addStars(Sheet& sheet) {
    drawStar(sheet.add("blackstar", 100), {}, 100, true);
    drawStar(sheet.add("whitestar", 36), {}, 36, true);
    for (const bool isFull : {false, true}) {
        Canvas& canvas = sheet.add(isFull ? "5star-5" : "5star-0", {300, 60});
        for (int i = -2; i <= 2; ++i) drawStar(canvas, {i * 60.0, 0}, 60, isFull);
    }
}

void addSortIcons(Sheet& sheet) {
    constexpr struct {
        const char* name;
        const char* sign;
        bool isPercentage;
    } icons[] = {
        {"tabstrippeople", "people"},
        {"tabstripjobs", "work"},
        {"tabstripincome", "paid"},
        {"tabstriphappiness", "emoji_emotions"},
        {"tabstriphappinesspercent", "emoji_emotions", true},
        {"tabstrippollution", "eco"},
        {"tabstrippollutionpercent", "eco", true},
    };
    for (const auto& [name, sign, isPercentage] : icons) {
        const Shape shape =
            isPercentage ? glyph(sign, 29).moved(-10, 0) + lettering("%", 25).moved(14, 0) : glyph(sign, 32);
        sheet.add(name, {48, 32}).fill(shape, white);
    }
}

void addWhiteSigns(Sheet& sheet) {
    constexpr std::pair<const char*, const char*> signs[] = {
        {"rankbm", "emoji_events"}, {"rating", "star"},        {"random", "shuffle"},
        {"search", "search"},       {"eyetool", "visibility"},
    };
    for (const auto& [name, sign] : signs) sheet.add(name, 36).fill(glyph(sign, 35), white);
    // Each shows the most copies of one building that its ranking admits.
    constexpr std::pair<const char*, const char*> rankings[] = {{"rankbm250", "200"}, {"rankbm500", "500"}};
    for (const auto& [name, copies] : rankings)
        sheet.add(name, 36).fill(glyph("emoji_events", 23).moved(0, -8) + lettering(copies, 18).moved(0, 10), white);

    sheet.add("close", 40).fill(crossSign().scaled(0.26), white);
    sheet.add("pieslice", {3, 100}).fill(polygon({{-1.5, -50}, {1.5, -50}, {0, 50}}), white);
    Canvas& footprint = sheet.add("size", {36, 24});
    for (const Point tile : {Point{-0.5, -0.5}, {0.5, -0.5}, {-0.5, 0.5}, {0.5, 0.5}})
        footprint.fill(box(0.82, 0.82).moved(tile.x, tile.y).onGround().scaled(0.18, 0.22), paper);
}

void addSpinner(Sheet& sheet) {
    constexpr int dots = 12;
    Canvas& canvas = sheet.add("loading", 100);
    for (int i = 1; i <= dots; ++i) {
        const double share = 1.0 * i / dots;
        canvas.fill(circle(3.5 + 4.5 * share).moved(0, -39).turned(360 * share), paper.faded(0.15 + 0.85 * share));
    }
}

} // namespace

void addControls(Sheet& sheet) {
    sheet.add("tmp", 4);
    addButtons(sheet);
    addArrows(sheet);
    addStars(sheet);
    addSortIcons(sheet);
    addWhiteSigns(sheet);
    addSpinner(sheet);
}

} // namespace bm::art
