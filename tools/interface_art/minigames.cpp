/// The chess set and the pieces of the ring puzzle.
#include "style.hpp"
#include "subjects.hpp"

namespace bm::art {
namespace {

constexpr Size chessFrame{180, 200};

/// The font's solid pieces have their details cut out, so the edge colour behind them draws those too.
void addChessmen(Sheet& sheet, const Paint& body, Colour edge) {
    constexpr std::pair<const char*, double> pieces[] = {{"♚", 218}, {"♛", 208}, {"♝", 204},
                                                         {"♞", 204}, {"♜", 194}, {"♟", 178}};
    constexpr double inkHeightShare = 0.73;
    constexpr double baseline = 82;
    for (const auto& [letter, size] : pieces) {
        const Shape piece = lettering(letter, size, Typeface::Chess).moved(0, baseline - size * inkHeightShare / 2);
        Canvas& canvas = sheet.add(letter, chessFrame);
        canvas.haze(piece.moved(3, 7), ink.faded(0.6), 9).fillGrown(piece, edge, 5.5).fill(piece, body);
    }
}

Sheet chessSet() {
    Sheet sheet(1);
    addChessmen(sheet, across({white, rgb(250, 242, 222), rgb(216, 198, 164)}), rgb(44, 36, 30));
    sheet.add("target", chessFrame).fill(circle(80), white);
    addChessmen(sheet, across({slate.darker(0.1), charcoal.darker(0.45), ink}), paper.mixed(mist, 0.35));
    sheet.add("highlight", chessFrame).fill(box(chessFrame.width - 2, chessFrame.height - 2), white);
    return sheet;
}

/// Shaded in greys, so that a tint gives a glossy ring of that colour. The game adds 0.3 to their brightness.
void drawRing(Canvas& canvas) {
    const Shape band = ring(72, 121);
    const Colour shade{0.3, 0.3, 0.3};
    canvas.fill(band, shade).inside(band, [&] {
        canvas.haze(ring(80, 113).moved(-2, -4), white.mixed(shade, 0.5), 12);
        canvas.haze(ring(92, 103).moved(-3, -6), white, 8);
    });
}

/// The finger's tip is 100 left of and 95 above the centre.
void drawPointingHand(Canvas& canvas) {
    const Shape hand = curve("M -13 14 C -13 -4 13 -4 13 14 L 13 66 C 16 54 36 56 37 72 C 42 61 59 64 60 80 "
                             "C 66 71 82 75 82 92 L 82 130 C 82 152 72 162 68 178 L 2 178 C -6 160 -30 140 -46 108 "
                             "C -54 90 -34 82 -24 96 L -13 112 Z");
    const Shape creases = line({{13, 66}, {13, 92}}) + line({{37, 72}, {37, 95}}) + line({{60, 80}, {60, 99}});
    const auto placed = [](const Shape& shape) { return shape.turned(-32).moved(-100, -95); };
    canvas.haze(placed(hand).moved(5, 9), ink.faded(0.45), 10).fillGrown(placed(hand), charcoal, 4);
    canvas.fill(placed(hand), down({white, paper.mixed(mist, 0.3)})).stroke(placed(creases), charcoal, 3.5);
    drawPlate(canvas, placed(box(84, 26, 7).moved(35, 186)), sky, 3);
}

/// White, with the sign cut out: the puzzle lays each over a grey copy of itself.
void addPuzzleButtons(Sheet& sheet) {
    sheet.add("mg_yes", 100).fill(tickSign().scaled(0.95), white);
    sheet.add("mg_no", 100).fill(crossSign().scaled(0.85), white);
    sheet.add("mg_play", 100).fill(circle(48), white).erase(glyph("play_arrow", 80));
    sheet.add("mg_button", 50).fill(box(47, 47, 11), lit(steel));
}

Sheet ringPuzzle() {
    Sheet sheet(coarseDensity);
    drawRing(sheet.add("mg_ring", 249));
    Canvas& ball = sheet.add("mg_ball", 50);
    ball.fill(circle(24.5), Colour{0.7, 0.7, 0.7}).haze(circle(15).moved(-3, -4), white, 6);
    drawPointingHand(sheet.add("mg_pointer", 300));
    addPuzzleButtons(sheet);

    const Shape corner = circle(94).moved(-50, 50);
    sheet.add("mg_corner", 100).haze(corner, ink.faded(0.5), 5).fill(corner, lit(steel)).stroke(corner, paper, 3);
    drawMedal(sheet.add("circle", 90), circle(0), steel);
    sheet.add("fade", {16, 75}).fill(box(16, 75), down({ink, ink.faded(0.6), ink.faded(0)}));
    return sheet;
}

} // namespace

void writeMinigames(const Output& output) {
    output.writeGrid("minigame/images/chessset", chessSet(), 7);
    output.writePacked("minigame/images/images", ringPuzzle());
}

} // namespace bm::art
