#include "view/ui/dialogs/rate_app_box.hpp"

#include "city/state/game_stats.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm {
namespace {

constexpr int bestRating = 5;

Vec2 starPosition(int star) {
    return {-300.0 + star * (90 + 2 * star), 20};
}

double starScale(int star) {
    return 1 - (bestRating - star) / 10.0;
}

/// Owned by its popup.
class RateAppBox {
public:
    RateAppBox(Ui& ui, Popup popup, Owner owner, RateAppActions actions)
        : ui_(ui), owner_(std::move(owner)), actions_(std::move(actions)), popup_(std::move(popup)) {}

    void build() {
        question_ = popup_.addGroup();
        question_.insert(popup_.addMessage(ui_.translate("how would you rate the game?"), -50, 40));
        for (int star = 1; star <= bestRating; ++star) {
            const Group button = addStar(question_, star, Color::grey(0.5));
            button.setName("star" + std::to_string(star));
            onClick(button, [this, star] { rate(star); });
        }
        highlights_ = question_.addGroup();

        yes_ = popup_.addButton(ui_.translate("YES"), 120).onRelease([this] { onYes(); });
        yes_.setInactive();
        popup_.addButton(ui_.translate("NO"), -120).onRelease([this] { onNo(); });
        popup_.onDismiss([this] { close(); });
    }

private:
    Group addStar(const Group& parent, int star, const Color& color) const {
        Group group = parent.addGroup(starPosition(star));
        group.setScale(starScale(star));
        ui_.assets.getImage(group, "blackstar", {.size = Vec2{80, 80}, .color = color});
        addText(ui_, group,
                {.text = std::to_string(star), .at = {0, 3}, .width = 0, .alpha = std::min(0.5 + star / 5.0, 1.0)});
        return group;
    }

    void rate(int stars) {
        if (isAskingForFeedback_) return;
        run(actions_.resetTouch);
        highlights_.clear();
        for (int star = 1; star <= stars; ++star) {
            const Group highlight = addStar(highlights_, star, uiColour5);
            highlight.setAlpha(0);
            highlight.tweenTo({.alpha = 1}, {.time = 150, .delay = star * 33.0});
        }
        rating_ = stars;
        ui_.gameStats.account.appRatedValue = stars;
        ui_.gameStats.account.appRated = true;
        yes_.setActive();
    }

    void onNo() {
        if (std::exchange(isAskingForFeedback_, true)) return close();
        yes_.setActive();
        question_.fadeAway(200);
        const Label plea = popup_.addMessage(
            ui_.translate("your opinion is important to us.\n\nwould you like to tell us what could be improved?"), 0);
        plea.setAlpha(0);
        plea.fadeIn(200);
    }

    void onYes() {
        close();
        if (isAskingForFeedback_) {
            run(actions_.showSupportPage);
        } else if (rating_ == bestRating) {
            run(actions_.showReviewPrompt);
        }
    }

    void close() {
        if (!popup_.close()) return;
        ui_.gameStats.account.appRated = true;
        run(actions_.saveData);
    }

    void run(const std::function<void()>& action) const {
        if (action && owner_.alive()) action();
    }

    Ui& ui_;
    Owner owner_;
    RateAppActions actions_;
    Popup popup_;
    Group question_;
    Group highlights_;
    Button yes_;
    int rating_ = 0;
    bool isAskingForFeedback_ = false;
};

} // namespace

void rateAppBox(Ui& ui, Owner owner, RateAppActions actions) {
    const Popup popup(ui, {.title = ui.translate("do you enjoy playing Brindlemark 3?")});
    attachState(popup, RateAppBox(ui, popup, std::move(owner), std::move(actions)))->build();
}

} // namespace bm
