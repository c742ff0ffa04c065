#include "view/scene/rewards/daily_bonus_wheel.hpp"

#include "base/coordinates.hpp"
#include "base/numbers.hpp"
#include "city/actions/daily_bonus.hpp"
#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/state/game_stats.hpp"
#include "city/storage/city_storage.hpp"
#include "engine/display/texture_cache.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/rewards/reward_popup.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/fireworks.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm {
namespace {

constexpr Vec2 hub{-175, 90};
constexpr Vec2 buttonPlace{250, 60};
constexpr double spinMs = 5500;
constexpr double slotDegrees = 360.0 / PrizeWheel::slots;

/// Clockwise from the top of the wheel's face to the middle of a slot.
constexpr double angleOf(int place) {
    return (place + 0.5) * slotDegrees;
}

/// A group whose upward direction runs along a slot.
Group addSpoke(const Group& wheel, int place) {
    Group spoke = wheel.addGroup();
    spoke.setRotation(angleOf(place));
    return spoke;
}

bool isGold(const Prize& prize) {
    return prize.currency == Currency::Gold;
}

void collect(SceneContext& scene, const Prize& prize) {
    const Ui& ui = scene.ui;
    payPrize(scene.gameStats, prize);
    animateResourcesIcon(scene, prize.currency, static_cast<double>(prize.amount));
    const std::string text = currencyText(ui.language, prize.amount, prize.currency);
    scene.online.log.logEvent("daily bonus: " + (isGold(prize) ? ui.comma_value(prize.amount) + " gold" : text));
    scene.simulation.newDay();
    scene.storage.saveMap({.upload = true});
    scene.messageBar->addMessage({ui.language.labelled(ui.translate("daily bonus"), text)});
}

/// Lives as long as its popup.
class DailyBonusWheel {
public:
    DailyBonusWheel(SceneContext& scene, const RewardPopup& popup)
        : scene_(scene), ui_(scene.ui), popup_(popup),
          prizes_(drawPrizeWheel(scene.gameStats.progress.daysPlayed, ui_.random)) {}

    void build() {
        const Image rays = ui_.assets.getImage(popup_, "sunburst", {.at = hub, .scale = 3.5, .alpha = 0});
        rays.tweenTo({.alpha = 0.5}, {.time = 600});
        keepTurning(rays, 60'000, -360);
        addDaysPlayed();
        addWheel();
        ui_.assets.getImage(popup_, "dailybonusticker", {.at = {-174, -120}, .scale = 0.5});
        addHeading();

        spinButton_ = popup_.addSpinButton(buttonPlace).onEvent([this](const PressEvent& event) {
            if (event.phase != PressPhase::Press) spin(5);
        });
    }

private:
    void addHeading() const {
        const bool isEnglish = scene_.gameStats.settings.language == "en";
        const double lift = ui_.screen().height > 600 ? (ui_.screen().height - 560) / 4 : 0;
        popup_.addTitle(ui_.translate("DAILY BONUS"), -230 - lift, isEnglish ? 1.4 : 1);
        ShadowedText(ui_, popup_,
                     {.text = ui_.translate("your daily bonus is ready — spin the wheel!"),
                      .at = {0, -180 - lift},
                      .size = 30,
                      .width = 900,
                      .font = Font::Heading,
                      .oneLine = true});
    }

    void addDaysPlayed() const {
        const Group footer = popup_.addGroup();
        const Shape shade = footer.addRect({.gradient = Gradient{transparent, black}, .anchor = {1, 1}});
        const auto followScreen = [&screen = ui_.display.screen(), footer, shade] {
            footer.setPosition(screen.size() / 2);
            shade.setSize({screen.width, 160});
        };
        followScreen();
        ui_.display.resized.connect(footer, followScreen);

        const int days = scene_.gameStats.progress.daysPlayed;
        if (days <= 0) return;
        const auto addLine = [&](const std::string& text, double y) {
            addText(ui_, footer,
                    {.text = text,
                     .at = {-30, y},
                     .size = 28,
                     .width = 380,
                     .align = Align::Right,
                     .font = Font::Heading,
                     .oneLine = true});
        };
        addLine(ui_.translate("days played") + " " + ui_.comma_value(days), -58);
        addLine(ui_.translate("play daily for bigger bonuses"), -25);
    }

    void addWheel() {
        wheel_ = popup_.addGroup(hub);
        wheel_.setScale(0.85);
        wheel_.setRotation(slotDegrees / 2);
        sparkles_ = addWheelSparkles(wheel_, "effects/dailybonus.json", 250);
        const Image face = wheel_.addImage(ui_.display.textures().picture("images/dailybonus.png"));
        face.setName("wheel");
        face.onTouch([this, face](const Touch& touch) { return onSwipe(face, touch); });
        for (int place = 0; place < PrizeWheel::slots; ++place) addPrize(place);
    }

    void addPrize(int place) {
        const Prize& prize = prizes_.prizes[place];
        const Group label = labels_[place] = addSpoke(wheel_, place).addGroup();
        label.setRotation(-90);
        ui_.assets.getImage(label, currencyIcon(prize.currency), {.at = {200, 0}, .size = Vec2{50, 50}});
        addText(ui_, label,
                {.text = (isGold(prize) ? "" : "$") + ui_.comma_value(prize.amount),
                 .at = {168, 0},
                 .size = isGold(prize) ? 36.0 : 30.0,
                 .color = Color::grey(0.2),
                 .width = 105,
                 .align = Align::Right,
                 .font = Font::Heading,
                 .oneLine = true});
    }

    bool onSwipe(const Image& face, const Touch& touch) {
        if (touch.began()) {
            face.takeFocus(touch);
        } else if (touch.isOver() && face.hasFocus(touch)) {
            face.releaseFocus(touch);
            spin(mclamp(ceilToInt(getRadius(touch.start, touch.at) / 15), 4, 10));
        }
        return true;
    }

    void spin(int turns) {
        if (std::exchange(hasSpun_, true)) return;
        spinButton_.fadeAway(150);
        for (const Emitter& sparkle : sparkles_) {
            sparkle.start();
            killEmitter(sparkle, 10'000);
        }
        for (int place = 0; place < PrizeWheel::slots; ++place) {
            if (place != prizes_.winner) labels_[place].tweenTo({.alpha = 0.1}, {.time = 1500, .delay = 3500});
        }
        wheel_.tweenTo({.rotation = turns * 360 - angleOf(prizes_.winner)},
                       {.time = spinMs, .easing = easing::outCubic, .onComplete = [this] { offerPrize(); }});
    }

    void offerPrize() const {
        const auto close = [&scene = scene_, popup = popup_, prize = prizes_.prize()] {
            popup.close([&scene, prize] { collect(scene, prize); });
        };
        fadeInAnew(popup_.addCloseButton(buttonPlace, close), 250);
        addFireworks(ui_, 10);
    }

    SceneContext& scene_;
    Ui& ui_;
    RewardPopup popup_;
    PrizeWheel prizes_;
    bool hasSpun_ = false;

    Group wheel_;
    std::array<Group, PrizeWheel::slots> labels_;
    std::vector<Emitter> sparkles_;
    Button spinButton_;
};

} // namespace

void showDailyBonusWheel(SceneContext& scene) {
    constexpr double fadeInMs = 250;
    const RewardPopup popup(scene, fadeInMs);
    attachState(popup, DailyBonusWheel(scene, popup))->build();
}

std::vector<Emitter> addWheelSparkles(const Group& wheel, std::string_view effect, double radius) {
    std::vector<Emitter> sparkles;
    for (int place = 0; place < PrizeWheel::slots; ++place) {
        sparkles.push_back(addSpoke(wheel, place).addEmitter(effect, Emitter::State::Stopped));
        sparkles.back().setPosition({0, -radius});
    }
    return sparkles;
}

} // namespace bm
