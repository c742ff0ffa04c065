/// The coloured icons of cards, lists and dialogs.
#include "style.hpp"
#include "subjects.hpp"

namespace bm::art {
namespace {

struct Badge {
    const char* name;
    double side;
    Shape sign; ///< For a badge 100 wide.
    Colour colour;
};

void addMedals(Sheet& sheet) {
    const Badge medals[] = {
        {"info", 40, box(13, 33, 3).moved(0, 8) + circle(7.5).moved(0, -19), sky},
        {"goback", 60, glyph("reply", 60).moved(-1, -2), steel},
        {"viewurl", 40, glyph("language", 62), sky},
        {"buttonviewquestion", 60, lettering("?", 68), sky},
        {"buttonviewinformation", 60, glyph("menu_book", 52), teal},
        {"buttonviewlog", 60, glyph("article", 54), violet},
        {"buttoncontactsupport", 60, glyph("mail", 52), orange},
        {"buttonsecure", 60, glyph("verified_user", 54), green},
        {"buttontransfer", 60, glyph("sync_alt", 52), teal},
        {"buttonhelp", 60, lettering("?", 68), sky},
        {"buttonviewfacebook", 60, glyph("groups", 56), steel},
        {"buttonviewtwitter", 60, glyph("campaign", 58), sky},
        {"buttonviewinstagram", 60, glyph("photo", 52), red},
        {"buttonviewfeedback", 60, glyph("rate_review", 50), green},
        {"buttonviewdiscord", 60, glyph("forum", 50), violet},
    };
    for (const Badge& medal : medals) drawMedal(sheet.add(medal.name, medal.side), medal.sign, medal.colour);
}

void addStickers(Sheet& sheet) {
    const Badge stickers[] = {
        {"buildinginfo2", 35, boltSign().scaled(1.1, 0.92), yellow},
        {"buildinginfo3", 35, glyph("water_drop", 100), sky.lighter(0.1)},
        {"buildinginfo4", 35, glyph("eco", 112), green},
        {"buildinginfo5", 35, glyph("delete", 108), green.mixed(mist, 0.45)},
        {"buildinginfo6", 35, glyph("lunch_dining", 94), orange},
        {"favouriteon", 40, glyph("favorite", 92), red.lighter(0.08)},
        {"favouriteoff", 40, glyph("favorite_border", 92), mist.lighter(0.3)},
        {"renameon", 30, glyph("edit", 100), yellow},
        {"renameoff", 30, glyph("edit", 100), mist.lighter(0.3)},
        {"warehouse", 40, glyph("warehouse", 100), brown.lighter(0.4)},
        {"save", 30, glyph("save", 104), paper},
        {"saveinternet", 30, glyph("cloud_upload", 88), paper},
        {"calculator", 100, glyph("calculate", 108), paper},
        {"yes1", 160, tickSign().scaled(0.9), green.lighter(0.15)},
        {"freeupgrades", 40, glyph("keyboard_double_arrow_up", 125), green.lighter(0.2)},
    };
    for (const Badge& sticker : stickers) {
        Canvas& canvas = sheet.add(sticker.name, sticker.side);
        canvas.at({}, sticker.side / 100, [&] { drawSticker(canvas, sticker.sign, sticker.colour, 4); });
    }
    for (const auto& [name, side] : {std::pair{"buildinginfo1", 35.0}, {"happiness", 60.0}}) {
        Canvas& canvas = sheet.add(name, side);
        canvas.at({}, side / 104, [&] { drawSmile(canvas); });
    }
}

void addWarning(Sheet& sheet) {
    Canvas& canvas = sheet.add("warning", 128);
    const Shape triangle = curve("M -9 -50 C -5 -57 5 -57 9 -50 L 57 36 C 61 44 56 51 48 51 L -48 51 "
                                 "C -56 51 -61 44 -57 36 Z");
    drawPlate(canvas, triangle, yellow, 4);
    canvas.fillGrown(polygon({{-4, -20}, {4, -20}, {2, 13}, {-2, 13}}) + circle(4).moved(0, 33), charcoal.darker(0.3),
                     4);
}

/// The body is dark and blank, for the white level number that is written on it.
void addPadlock(Sheet& sheet) {
    Canvas& canvas = sheet.add("padlock", 60);
    const Shape shackle = curve("M -12 -4 L -12 -13 C -12 -29 12 -29 12 -13 L 12 -4");
    canvas.stroke(shackle, charcoal.darker(0.4), 8).stroke(shackle, across({mist, white, mist.darker(0.1)}), 5.5);
    drawPlate(canvas, box(44, 31, 6).moved(0, 9), orange.mixed(brown, 0.45));
}

void addCounters(Sheet& sheet) {
    sheet.add("roundall", 22).fill(circle(10.8), ink.faded(0.5)).fill(circle(10), down({white, white.darker(0.1)}));
    Canvas& alert = sheet.add("roundallredwarning", 22);
    alert.fill(circle(10.8), ink.faded(0.5)).fill(circle(10.2), white).fill(circle(8.8), lit(red));
    alert.fill(lettering("!", 15), white);
    drawPlate(sheet.add("newbuilding", 50), star(22, 18.5, 14).moved(0, -1), red, 1.4);
}

} // namespace

void addBadges(Sheet& sheet) {
    addMedals(sheet);
    addStickers(sheet);
    addWarning(sheet);
    addPadlock(sheet);
    addCounters(sheet);
}

} // namespace bm::art
