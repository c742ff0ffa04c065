#include "view/ui/floating_texts.hpp"

#include "base/coordinates.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/text.hpp"

namespace bm {
namespace {

constexpr double sizeOnScreen = 26;
constexpr double largestSize = 50;
constexpr double shadowShare = 0.07;
constexpr double rise = 90;
constexpr double floatMs = 2000;
constexpr std::size_t maxRewardLabels = 200;

} // namespace

void FloatingTexts::animateText(TilePos tile, std::string text, std::optional<double> delayMs) {
    if (delayMs) {
        ui_.loop.after(scope_, *delayMs, [this, tile, text] { animateText(tile, text); });
        return;
    }
    animateTextAt(tile.x != 0 && tile.y != 0 ? gridToScreenXY(tile) : Vec2{0, tileH / 2}, std::move(text));
}

void FloatingTexts::animateTextAt(Vec2 point, std::string text) {
    const Vec2 at = point - Vec2{0, tileH / 2};
    const double size = sizeForZoom(14);
    const ShadowedText label(ui_, layer_,
                             {.text = std::move(text), .at = at, .size = size, .width = 0, .font = Font::Heading},
                             Vec2{1, 1} * size * shadowShare);
    floatUp(label, [label] { label.remove(); });
}

void FloatingTexts::showFare(int fare, TilePos tile, std::optional<Vec2> point) {
    const Label label = takeRewardLabel();
    label.setText("$" + ui_.comma_value(fare));
    label.setFontSize(sizeForZoom(16));
    label.setPosition(point ? *point - Vec2{0, tileH / 2} : gridToScreenXY(tile) - Vec2{0, tileH});
    floatUp(label, [label] { label.setVisible(false); });
}

double FloatingTexts::sizeForZoom(double smallest) const {
    const double zoom = layer_.toScreen({1, 0}).x - layer_.toScreen({}).x;
    return std::clamp(divideOr(sizeOnScreen, zoom), smallest, largestSize);
}

Label FloatingTexts::takeRewardLabel() {
    std::erase_if(rewardLabels_, [](const Label& label) { return !label.alive(); });

    const auto isFree = [](const Label& label) { return !label.isVisible(); };
    const auto free = std::find_if(rewardLabels_.begin(), rewardLabels_.end(), isFree);
    if (free == rewardLabels_.end() && rewardLabels_.size() < maxRewardLabels) {
        return rewardLabels_.emplace_back(addTextNoWidth(ui_, layer_, {}));
    }
    Label label = free != rewardLabels_.end() ? *free : rewardLabels_.front();
    label.cancelTweens();
    label.setVisible(true);
    return label;
}

void FloatingTexts::floatUp(const DisplayObject& label, std::function<void()> onGone) const {
    label.setAlpha(1);
    label.tweenTo({.y = label.y() - rise, .alpha = 0},
                  {.time = floatMs, .easing = easing::inSine, .onComplete = std::move(onGone)});
}

} // namespace bm
