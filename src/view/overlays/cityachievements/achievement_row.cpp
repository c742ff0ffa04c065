#include "view/overlays/cityachievements/achievement_row.hpp"

#include "city/state/game_stats.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

struct StarPlace {
    Vec2 at;
    double rotation = 0;
    double scale = 1;
};

/// A rising arc, from the middle of the meter.
constexpr StarPlace starPlaces[starsPerAchievement] = {
    {{-130, 11}, -40, 0.15}, {{-105, -12}, -30, 0.25}, {{-60, -25}, -20, 0.4},
    {{15, -23}, -10, 0.6},   {{100, 21}, 0, 0.85},
};

constexpr double rowGap = 10;
constexpr double contentWidth = 820; ///< in the middle of a row of any width
constexpr double meterWidth = 300;
constexpr double textWidth = contentWidth - meterWidth - 20;
constexpr double labelWidth = 100;
constexpr Vec2 barSize{300, 20};
constexpr double growMs = 500;
/// Of stars and progress that are still to be earned.
constexpr Color emptyColor = uiColour4;

Image addStar(const Ui& ui, const Group& meter, const StarPlace& place, const Color& color) {
    Image star = ui.assets.getImage(meter, "blackstar", {.at = place.at, .scale = place.scale, .color = color});
    star.setRotation(place.rotation);
    return star;
}

void addStarMeter(const Ui& ui, const Group& meter, int stars, double fraction) {
    for (int i = 0; i < starsPerAchievement; ++i) {
        addStar(ui, meter, starPlaces[i], emptyColor);
        if (i < stars) {
            addStar(ui, meter, starPlaces[i], uiColour6);
        } else if (i == stars && fraction > 0) {
            const Image next = addStar(ui, meter, starPlaces[i], uiColour6);
            next.setEffect("linearWipe", {{"progress", 0}});
            next.tweenEffect("progress", fraction, {.time = growMs});
        }
    }
}

void addLineOfText(const Ui& ui, const Group& parent, std::string text, Vec2 at, double width, const Color& color) {
    addText(ui, parent,
            {.text = std::move(text),
             .at = at,
             .size = 16,
             .color = color,
             .width = width,
             .align = Align::Left,
             .oneLine = true});
}

std::string rewardText(const Ui& ui, const AchievementStar& star) {
    if (star.money > 0) return moneyText(ui.language, star.money);
    return star.gold > 0 ? goldText(ui.language, star.gold) : "";
}

/// `at` is the middle of its left edge.
void addProgressBar(const Ui& ui, const Group& parent, Vec2 at, double fraction, const std::string& text) {
    parent.addRect({.at = at, .size = barSize, .color = emptyColor, .anchor = anchors::left});
    if (fraction > 0) {
        const Shape fill = parent.addRect({.at = at,
                                           .size = barSize,
                                           .gradient = getGradientFill(uiColour5, Gradient::Direction::Right, fraction),
                                           .anchor = anchors::left,
                                           .alpha = 0});
        fill.setScale({0, 1});
        fill.tweenTo({.alpha = 1, .xScale = fraction}, {.time = growMs, .easing = easing::inSine});
    }
    addText(ui, parent, {.text = " " + text, .at = at + Vec2{barSize.x / 2, 0}, .size = 14, .color = uiColour1});
}

} // namespace

void buildAchievementRow(const Ui& ui, const Group& row, AchievementId id, double width) {
    const AchievementState& state = ui.gameStats.achievements[id];
    const bool isComplete = state.star >= starsPerAchievement;
    const double fraction = mclamp(state.percent / 100.0, 0, 1);
    const Vec2 size{width, achievementRowHeight - rowGap};

    const Group whole = row.addGroup();
    whole.setAlpha(isComplete ? 0.5 : 1);
    addFadedBar(whole, {.at = size / 2, .size = size, .alpha = 0.85});

    const Group content = whole.addGroup({(width - contentWidth) / 2, 0});
    addText(ui, content,
            {.text = ui.translate(achievement(id).title),
             .at = {0, 25},
             .size = 30,
             .color = accentInk,
             .width = textWidth,
             .align = Align::Left,
             .font = Font::Heading,
             .oneLine = true});
    addText(ui, content,
            {.text = ui.translate(achievement(id).message, ui.comma_value(state.next.target, Digits::Exact)),
             .at = {0, 60},
             .size = 17,
             .color = uiColour1,
             .width = textWidth,
             .align = Align::Left,
             .height = 38});
    addStarMeter(ui, content.addGroup({contentWidth - meterWidth / 2, size.y / 2}), state.star, fraction);
    if (isComplete) return;

    constexpr double rewardY = 91;
    constexpr double progressY = 117;
    addLineOfText(ui, content, ui.translate("reward"), {0, rewardY}, labelWidth - 10, uiColour2);
    addLineOfText(ui, content, rewardText(ui, state.next), {labelWidth, rewardY}, barSize.x, uiColour6);
    addLineOfText(ui, content, ui.translate("progress"), {0, progressY}, labelWidth - 10, uiColour2);
    addProgressBar(ui, content, {labelWidth, progressY}, fraction, std::to_string(state.percent) + "%");
}

} // namespace bm
