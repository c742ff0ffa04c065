#include "view/overlays/cityinfo/ratings_page.hpp"

#include "base/numbers.hpp"
#include "city/online/replies.hpp"
#include "city/state/game_stats.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"

#include <algorithm>
#include <numeric>

namespace bm {
namespace {

constexpr double margin = 35;
constexpr double barsTop = 115;
constexpr Vec2 starsSize{150, 30};

void addViewsAndLikes(const Ui& ui, const Group& page, double right) {
    const auto addTotal = [&](const std::string& label, std::int64_t total, double y) {
        addText(ui, page,
                {.text = label + "  " + countText(ui.language, total),
                 .at = {right, y},
                 .size = 18,
                 .color = uiColour2,
                 .width = 300,
                 .align = Align::Right,
                 .oneLine = true});
    };
    addTotal(ui.translate("city views:"), ui.gameStats.social.myViews, 45);
    addTotal(ui.translate("city likes:"), ui.gameStats.social.myLikes, 73);
}

void addAverage(const Ui& ui, const Group& page, double mean, std::int64_t votes) {
    const double middle = margin + starsSize.x / 2;
    addText(ui, page,
            {.text = numberText(roundHalfUp(mean * 10) / 10), .at = {middle, 60}, .size = 72, .font = Font::Heading});
    const std::string count = ui.comma_value(votes);
    addText(ui, page,
            {.text = votes == 1 ? ui.translate("<> rating", count) : ui.translate("<> ratings", count),
             .at = {margin + starsSize.x + 25, 64},
             .size = 22,
             .color = uiColour2,
             .width = 300,
             .align = Align::Left,
             .oneLine = true});
}

void addHistogram(const Ui& ui, const Group& page, Vec2 size, const RatingSummary& ratings) {
    const std::string words[] = {ui.translate("good"), "", ui.translate("very good"), "", ui.translate("masterful")};
    const auto most = static_cast<double>(std::ranges::max(ratings.counts));
    const double step = (size.y - barsTop - 15) / RatingSummary::maxStars;
    const double barX = margin + starsSize.x + 25;
    for (int stars = 1; stars <= RatingSummary::maxStars; ++stars) {
        const double y = barsTop + (RatingSummary::maxStars - stars + 0.4) * step;
        const Vec2 starsAt{margin + starsSize.x / 2, y};
        const auto votes = static_cast<double>(ratings.number(stars));
        get5StarRatingImage(ui, page, {.rating = static_cast<double>(stars), .at = starsAt, .size = starsSize});
        addText(ui, page,
                {.text = words[stars - 1],
                 .at = starsAt + Vec2{0, 25},
                 .size = 14,
                 .color = uiColour2,
                 .width = starsSize.x,
                 .oneLine = true});
        newCoverageBar(ui, page,
                       {.at = {barX, y},
                        .size = {size.x - barX - margin, 26},
                        .scale = divideOr(votes, most),
                        .text = ui.comma_value(votes),
                        .fontSize = 16,
                        .time = 0,
                        .gradient = getGradientFill(uiColour5)});
    }
}

} // namespace

void buildRatingsPage(const Ui& ui, const Group& page, Vec2 size, const RatingSummary& ratings) {
    addViewsAndLikes(ui, page, size.x - margin);
    const std::int64_t votes = std::reduce(ratings.counts.begin(), ratings.counts.end());
    if (votes > 0) {
        addAverage(ui, page, ratings.mean(), votes);
        addHistogram(ui, page, size, ratings);
        return;
    }
    const Vec2 middle = size / 2;
    get5StarRatingImage(ui, page, {.at = middle - Vec2{0, 60}, .size = starsSize * 1.5});
    addText(ui, page,
            {.text = ui.translate("your city has not been rated yet"), .at = middle, .size = 24, .width = 800});
    addText(ui, page,
            {.text = ui.translate("you can rate other cities when you visit them"),
             .at = middle + Vec2{0, 36},
             .size = 18,
             .color = uiColour2,
             .width = 800});
}

} // namespace bm
