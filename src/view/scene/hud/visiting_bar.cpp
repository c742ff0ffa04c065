#include "view/scene/hud/visiting_bar.hpp"

#include "base/utf8.hpp"
#include "city/online/online.hpp"
#include "city/state/game_stats.hpp"
#include "view/scene/cities/visit.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/heatmap/heat_map.hpp"
#include "view/scene/hud/rating_panels.hpp"
#include "view/scene/hud/shared_buttons.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr std::size_t maxNameLength = 30;

} // namespace

VisitingBar::VisitingBar(SceneContext& scene) : scene_(scene) {
    scene.ui.display.resized.connect(scope_, [this] {
        if (bar_) fill();
    });
    scene.visit->begun.connect(scope_, [this](const LeaderboardEntry& city) { show(city); });
    scene.visit->ended.connect(scope_, [this] {
        visit_.reset();
        bar_.cancelTweens();
        bar_.fadeAway(100);
    });
}

void VisitingBar::fade(double alpha, double ms) const {
    fadeTo(bar_, alpha, ms);
}

void VisitingBar::show(const LeaderboardEntry& city) {
    visit_.reset();
    city_ = city;
    canLike_ = false;
    ratings_.reset();

    bar_.remove();
    bar_ = scene_.layers.ui.addGroup();
    bar_.setName("visitingBar");
    content_ = bar_.addGroup();
    fill();
    bar_.setAlpha(0.6);
    bar_.tweenTo({.alpha = 1}, {.time = 250, .delay = 1000});

    scene_.online.community.hasLikedCity(visit_, city.deviceID,
                                         {[this](bool hasLiked) { offerLike(!hasLiked); }, [] {}}); // It stays grey.
}

void VisitingBar::fill() {
    Ui& ui = scene_.ui;
    const Screen& screen = ui.screen();
    bar_.setPosition({screen.centre().x, screen.bottom() - barLift});
    content_.clear();

    content_.addRect({.size = {screen.width, 2 * barLift}, .gradient = uiFill}).swallowTouches();
    const Group title = content_.addGroup({0, barLift + 30 - screen.height});
    addFadedBar(title, {.size = {500, 40}, .color = Color::grey(0.1), .alpha = 0.7});
    addText(ui, title,
            {.text = utf8::left(city_.name, maxNameLength),
             .size = 28,
             .width = 440,
             .font = Font::Heading,
             .oneLine = true});
    addFigure(ui.translate("population"), city_.residential, -100);
    addFigure(ui.translate("likes"), city_.likes, 100);

    const auto fromLeft = [&](int place) { return place * iconSize - screen.width / 2; };
    const bool isFriend = scene_.gameStats.social.friends.contains(city_.deviceID);
    using Action = std::function<void()>;
    addButton("like", HudIcon::Like, fromLeft(1), canLike_ ? [this] { like(); } : Action());
    addButton(
        "addFriend", isFriend ? HudIcon::IsFriend : HudIcon::AddFriend, fromLeft(2),
        isFriend ? Action() : [this] { addFriend(); });
    addButton("heatMap", HudIcon::HeatMap, fromLeft(3), [this] { scene_.heatMap->request(); });
    addButton("ratings", HudIcon::Ratings, fromLeft(4), [this] { showRatings(); });

    addButton("goHome", HudIcon::GoHome, -fromLeft(1), [this] { scene_.visit->goHome(); });
    const Image leaderboard = addHudIcon(ui, content_, HudIcon::Leaderboard, {-fromLeft(2), 0});
    showLeaderboardIcon(ui, leaderboard);
    makeHudButton(scene_, leaderboard, "leaderboard", [this] { openLeaderboard(scene_); });
    addButton("cityMap", HudIcon::CityMap, -fromLeft(3), [this] { openCityMap(scene_); });
}

void VisitingBar::addFigure(const std::string& label, std::int64_t value, double x) const {
    const Ui& ui = scene_.ui;
    addText(ui, content_,
            {.text = label,
             .at = {x, -14},
             .size = 22,
             .color = uiColour3,
             .width = 180,
             .font = Font::Heading,
             .oneLine = true});
    ShadowedText(ui, content_,
                 {.text = countText(ui.language, value), .at = {x, 13}, .size = 24, .font = Font::Heading});
}

/// Without an action it is grey.
void VisitingBar::addButton(std::string_view name, HudIcon icon, double x, std::function<void()> action) const {
    const Image button = addHudIcon(scene_.ui, content_, icon, {x, 0});
    if (action) return makeHudButton(scene_, button, name, std::move(action));
    setGreyed(button, true);
    button.setAlpha(0.6);
}

void VisitingBar::offerLike(bool isOffered) {
    if (std::exchange(canLike_, isOffered) != isOffered) fill();
}

void VisitingBar::like() {
    offerLike(false);
    scene_.online.community.likeMap(visit_, city_.deviceID,
                                    {[this] {
                                         ++city_.likes;
                                         fill();
                                         if (scene_.isIdle()) askForStars(); // The player may have gone on by now.
                                     },
                                     [this] {
                                         offerLike(true);
                                         scene_.online.link.showNoConnection();
                                     }});
}

void VisitingBar::askForStars() {
    panel_.remove();
    panel_ = addRatingPanel(scene_.ui, bar_, [this](int stars) { rate(stars); });
}

void VisitingBar::rate(int stars) {
    scene_.online.community.rateMap(visit_, city_.deviceID, stars,
                                    {[this, stars] {
                                         if (ratings_) ++ratings_->counts.at(stars - 1);
                                     },
                                     [this] {
                                         askForStars();
                                         scene_.online.link.showNoConnection();
                                     }});
}

void VisitingBar::addFriend() {
    scene_.gameStats.social.friends.add(city_.deviceID);
    ++scene_.gameStats.counters.otherDeeds;
    fill();
}

void VisitingBar::showRatings() {
    panel_.remove();
    panel_ = addRatingsPanel(scene_.ui, bar_, ratings_);
    if (ratings_) return;
    // The player may have closed the panel by the time that they come.
    scene_.online.community.getRatings(visit_, city_.deviceID,
                                       {[this, waiting = panel_](const RatingSummary& ratings) {
                                            ratings_ = ratings;
                                            if (waiting.alive()) showRatings();
                                        },
                                        [this, waiting = panel_] {
                                            if (!waiting.alive()) return;
                                            waiting.remove();
                                            scene_.online.link.showNoConnection();
                                        }});
}

} // namespace bm
