/// The round buttons of the bottom bar and the building pop-up, which the game picks by number.
#include "style.hpp"
#include "subjects.hpp"

namespace bm::art {
namespace {

struct ToolIcon {
    Shape sign;
    Colour colour;
};

std::vector<ToolIcon> toolIcons() {
    const auto sign = [](const char* name) { return glyph(name, 54); };
    return {
        {tickSign().scaled(0.55), green},                  // 1 confirm, like
        {crossSign().scaled(0.48), red},                   // 2 cancel
        {sign("domain_add"), green},                       // 3 add building, copy
        {sign("construction"), orange},                    // 4 tools
        {sign("delete"), red},                             // 5 delete
        {sign("smart_display"), violet},                   // 6 watch an advert
        {sign("layers"), violet},                          // 7 heat map
        {sign("flip"), steel},                             // 8 mirror
        {lettering("?", 68), sky},                         // 9 help
        {sign("visibility"), teal},                        // 10 eye tool
        {sign("settings"), slate},                         // 11 settings
        {glyph("support_agent", 60), sky},                 // 12 advisor, information
        {glyph("keyboard_double_arrow_up", 72), green},    // 13 upgrade
        {sign("format_paint"), brown},                     // 14 textures
        {glyph("more_horiz", 72), slate},                  // 15 more
        {bulldozerSign().scaled(0.56), orange},            // 16 bulldoze
        {sign("open_with"), steel},                        // 17 move
        {sign("waves"), sky},                              // 18 water
        {glyph("military_tech", 62), orange},              // 19 achievements
        {sign("insights"), teal},                          // 20 statistics
        {sign("emoji_events"), yellow.mixed(orange, 0.5)}, // 21 leaderboard
        {glyph("home", 62).moved(0, -2), green},           // 22 go home
        {sign("person_add"), sky},                         // 23 add friend
        {sign("how_to_reg"), green},                       // 24 is friend
        {sign("cloud_off"), slate},                        // 25 leaderboard offline
        {sign("notifications"), red},                      // 26 notifications
        {sign("thumb_up"), green},                         // 27 thumbs up
        {sign("info"), sky},                               // 28 information
        {glyph("warehouse", 52).moved(0, -2), brown},      // 29 warehouse
        {glyph("play_arrow", 72), green},                  // 30 play, animate
        {sign("my_location"), steel},                      // 31 recentre
        {glyph("fullscreen", 66), steel},                  // 32 hide the HUD
        {sign("map"), teal},                               // 33 city map
        {sign("visibility"), orange},                      // 34 enhanced eye tool
        {glyph("star", 64), yellow.mixed(orange, 0.5)},    // 35 ratings
        {sign("search"), steel},                           // 36 search
        {roadSign().scaled(0.58).moved(0, -2), steel},     // 37 add transport
        {sign("undo"), steel},                             // 38 undo
        {sign("shuffle"), violet},                         // 39 random
        {sign("lock"), slate},                             // 40 locked
        {sign("forest"), green},                           // 41 trees
        {sign("favorite"), red},                           // 42 favourite
    };
}

} // namespace

void writeToolIcons(const Output& output) {
    Sheet sheet(coarseDensity);
    for (const auto& [sign, colour] : toolIcons()) drawMedal(sheet.add("", 120), sign, colour);
    output.writeGrid("images/icons", sheet, 6);
}

} // namespace bm::art
