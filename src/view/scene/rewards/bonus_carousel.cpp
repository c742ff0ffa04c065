#include "view/scene/rewards/bonus_carousel.hpp"

#include "base/numbers.hpp"
#include "city/actions/bonus_awards.hpp"
#include "city/simulation/simulation.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/rewards/reward_popup.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/fireworks.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/widget_state.hpp"

#include <numbers>
#include <tuple>

namespace bm {
namespace {

constexpr int seats = std::tuple_size_v<BonusPool>;
constexpr Vec2 radii{300, 85};
constexpr Vec2 buttonPlace{0, 225};
constexpr double idleTurnMs = 12'000;
constexpr double spinMs = 2500;
constexpr double spinDegrees = 5 * 360;

/// Before the carousel has turned; the last seat is then at the front.
constexpr double angleOf(int seat) {
    return (seat + 1) * 360.0 / seats;
}

void greyOut(const DisplayObject& object) {
    const Group group = Group::from(object);
    if (!group) return object.setEffect("grayscale");
    for (const DisplayObject& child : group.children()) greyOut(child);
}

/// Lives as long as its popup.
class BonusCarousel {
public:
    BonusCarousel(SceneContext& scene, const RewardPopup& popup, const BonusOffer& offer)
        : scene_(scene), ui_(scene.ui), popup_(popup), offer_(offer) {}

    void build() {
        popup_.addRays(60);
        addCandidates();
        addCaptions();

        if (offer_.isPending) {
            singleOutWinner();
        } else {
            turning_ = ring_.animate({.time = idleTurnMs, .iterations = forever},
                                     [this](double share) { turnTo(share * 360); });
        }

        if (!isBonusBuildingDue(scene_.gameStats)) return addCountdown();
        if (offer_.isPending) return offerBuilding();
        spinButton_ = popup_.addSpinButton(buttonPlace).onRelease([this] { spin(); });
    }

private:
    void addCaptions() const {
        popup_.addTitle(ui_.translate("BONUS BUILDING"), -215, 1.2);
        const std::string remaining = ui_.translate("<> remaining", offer_.remaining);
        ShadowedText(ui_, popup_, {.text = remaining, .at = {0, 178}, .size = 18, .color = {1, 1, 0.9}});
    }

    void addCandidates() {
        ring_ = popup_.addGroup({0, 70});
        for (int seat = 0; seat < seats; ++seat) {
            seats_[seat] = ring_.addGroup();
            if (const BuildingSpec* kind = scene_.city.catalogue.getBuilding(offer_.candidates[seat])) {
                popup_.addBuilding(seats_[seat], *kind, {kind->size == 1 ? 150.0 : 200.0, 250});
            }
        }
        turnTo(0);
    }

    void turnTo(double degrees) {
        turn_ = degrees;
        for (int seat = 0; seat < seats; ++seat) {
            const double angle = floorMod(angleOf(seat) + degrees, 360);
            const double radians = angle * std::numbers::pi / 180;
            const double depth = std::min(angle, 360 - angle) / 180;
            seats_[seat].setPosition({std::sin(radians) * radii.x, std::cos(radians) * radii.y});
            seats_[seat].setScale(1 - 0.35 * depth);
            seats_[seat].setZ(-depth);
        }
        ring_.sortByZ();
    }

    void addCountdown() const {
        popup_.addRect({.size = {ui_.screen().width * 3, 60}, .color = Color::grey(0.15, 0.75)});
        addText(ui_, popup_,
                {.text = ui_.translate("bonus building in"),
                 .at = {40, 0},
                 .size = 22,
                 .color = uiColour6,
                 .width = 480,
                 .align = Align::Right});
        const Label time = addText(ui_, popup_, {.at = {50, 0}, .size = 22, .color = uiColour6, .align = Align::Left});
        const auto showTime = [time, &stats = scene_.gameStats] {
            time.setText(countdownText(secondsUntilBonusBuilding(stats)));
        };
        showTime();
        ui_.loop.every(time, 250, showTime);

        popup_.addCloseButton(buttonPlace, [popup = popup_] { popup.close(); });
    }

    void spin() {
        if (!turning_.active()) return;
        turning_.cancel();
        spinButton_.fadeAway(150);

        const auto stop = [this] {
            singleOutWinner();
            offerBuilding();
            addFireworks(ui_, 10);
        };
        ring_.animate({.time = spinMs, .easing = easing::outCubic, .onComplete = stop},
                      [this, from = turn_](double share) {
                          turnTo(std::lerp(from, spinDegrees - angleOf(offer_.winner), share));
                      });
    }

    void singleOutWinner() const {
        for (int seat = 0; seat < seats; ++seat) {
            if (seat != offer_.winner) greyOut(seats_[seat]);
        }
    }

    void offerBuilding() const {
        const Button button = popup_.addBuildButton(buttonPlace);
        button.onRelease([&scene = scene_, popup = popup_, offer = offer_] {
            popup.close([&scene, offer] {
                takeBonusBuilding(scene.gameStats, offer);
                scene.placement->startBuildingPlacement({.spec = scene.city.catalogue.getBuilding(offer.building())});
            });
        });
        fadeInAnew(button, 250);
    }

    SceneContext& scene_;
    Ui& ui_;
    RewardPopup popup_;
    BonusOffer offer_;

    Group ring_;
    std::array<Group, seats> seats_;
    double turn_ = 0; ///< Degrees.
    Task turning_;    ///< The idle turn, before the spin.
    Button spinButton_;
};

} // namespace

void showBonusBuildingCarousel(SceneContext& scene) {
    const std::optional<BonusOffer> offer = offerBonusBuilding(scene.gameStats.bonuses, scene.city.random);
    if (!offer || !scene.isIdle()) return;
    const RewardPopup popup(scene);
    attachState(popup, BonusCarousel(scene, popup, *offer))->build();
}

} // namespace bm
