/// Takes the place of the HUD while another player's city is on show.
#pragma once

#include "city/online/replies.hpp"
#include "view/scene/controls/scene_widgets.hpp"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

struct SceneContext;

class VisitingBar {
public:
    explicit VisitingBar(SceneContext& scene);

    /// At once without a time. Does nothing at home.
    void fade(double alpha, double ms) const;

private:
    void show(const LeaderboardEntry& city);
    void fill();
    void addFigure(const std::string& label, std::int64_t value, double x) const;
    void addButton(std::string_view name, HudIcon icon, double x, std::function<void()> action) const;

    void offerLike(bool isOffered);
    void like();
    void askForStars();
    void rate(int stars);
    void addFriend();
    void showRatings();

    SceneContext& scene_;
    LeaderboardEntry city_;
    bool canLike_ = false;                 ///< Only once the server has said that this city was not liked before.
    std::optional<RatingSummary> ratings_; ///< Fetched once a visit.

    Group bar_;
    Group content_;
    Group panel_; ///< The rating or the ratings, while one is open.
    Scope visit_; ///< Owns the requests about this city.
    Scope scope_;
};

} // namespace bm
