#include "view/overlays/shared/city_row.hpp"

#include "city/catalogue/levels.hpp"
#include "city/online/cloud_copy.hpp"
#include "city/online/replies.hpp"
#include "city/state/game_stats.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double nameX = 125;

void addLevelBadge(const Ui& ui, const Group& badge, int level) {
    badge.addCircle({.radius = 20, .color = Color::grey(0.15), .stroke = {1.5, uiColour4}});
    if (level >= maxLevel) {
        ui.assets.getImage(badge, "whitestar", {.size = Vec2{30, 30}, .color = uiColour5});
    } else {
        addText(ui, badge, {.text = std::to_string(level), .size = 16, .width = 32, .oneLine = true});
    }
}

void addUpdateNotice(const Ui& ui, const Group& row, double width) {
    const Vec2 middle{width / 2, 0};
    row.addRect({.at = middle, .size = {width, cityRowHeight - 2}, .color = Color::grey(0.1, 0.92)});
    addText(ui, row,
            {.text = ui.translate("please update your game to visit this city"),
             .at = middle,
             .size = 18,
             .color = warningRed,
             .oneLine = true});
}

} // namespace

bool isOwnCity(const Ui& ui, const LeaderboardEntry& city) {
    return city.deviceID == ui.gameStats.identity.deviceID;
}

void nameTheNameless(const Ui& ui, std::vector<LeaderboardEntry>& cities) {
    for (LeaderboardEntry& city : cities) {
        if (city.name.empty()) city.name = ui.translate("New City");
    }
}

Group addCityRow(const Ui& ui, const Group& parent, const LeaderboardEntry& city, const CityRowOptions& options) {
    const bool isMine = isOwnCity(ui, city);
    Group row = addRow(parent, {.at = {0, cityRowHeight / 2},
                                .size = {options.width, cityRowHeight - 2},
                                .index = options.index,
                                .highlighted = isMine});
    const double right = options.width - options.endRoom;
    const double valueX = right - 305;
    addText(ui, row, {.text = std::to_string(options.index + 1), .at = {32, 0}, .size = 18, .color = uiColour2});
    addLevelBadge(ui, row.addGroup({87, 0}), city.level);
    addText(ui, row,
            {.text = options.name,
             .at = {nameX, 0},
             .color = isMine ? activeColour : uiColour1,
             .width = valueX - nameX - 100,
             .align = Align::Left,
             .oneLine = true,
             .height = cityRowHeight - 8});
    addText(ui, row, {.text = options.value, .at = {valueX, 0}, .width = 90, .align = Align::Right, .oneLine = true});
    get5StarRatingImage(ui, row, {.rating = city.cityRating, .at = {right - 220, 0}});
    if (isMine) return row;

    const bool canVisit = !city.needsNewerGame() && city.level >= CloudCopy::firstLevelKept;
    newButton(ui, row, {.text = ui.translate("VISIT"), .at = {right - 75, 0}, .size = {130, 38}, .disabled = !canVisit})
        .onRelease(options.onVisit);
    if (city.needsNewerGame()) addUpdateNotice(ui, row, options.width);
    return row;
}

} // namespace bm
