#include "view/ui/widgets/bars.hpp"

#include "view/ui/ui.hpp"
#include "view/ui/widgets/panels.hpp"

namespace bm {
namespace {

/// A bar grows from this share of its length, and a coverage bar shows nothing less.
constexpr double sliver = 0.01;

/// How one kind of bar draws its value.
struct BarLook {
    double scale = 0;
    double lengthAtOne = 0;
    Gradient fill;
    bool isShown = true;
    double defaultTime = 1000;
    Color labelColor = white;
};

Gradient brightening(const Color& color, double amount) {
    return {lightened(color, 0), lightened(color, amount), Gradient::Direction::Right};
}

Color happinessColor(double scale) {
    if (scale >= 1.1) return {0, 0.5, 0};
    if (scale >= 1) return {(1.1 - scale) * 10, 0.5, 0};
    if (scale >= 0.9) return {1, 0.5 - (1 - scale) * 10, 0};
    return {1, 0, 0};
}

BarLook happinessLook(const BarOptions& options, double fullAt) {
    const double scale = std::clamp(options.scale, 0.5, fullAt);
    const Color band = happinessColor(scale);
    const Gradient fill{lightened(band, -0.2), lightened(band, 0.3 * scale - 0.2), Gradient::Direction::Right};
    return {.scale = scale, .lengthAtOne = options.size.x / fullAt, .fill = fill};
}

void addBacking(const Group& group, const BarOptions& options, const Color& color) {
    group.addRect({.at = {-1, 0},
                   .size = options.size + Vec2{2, 2},
                   .color = color,
                   .stroke = {options.strokeWidth, uiColour4},
                   .anchor = anchors::left,
                   .alpha = options.transparent ? 0.4 : 1});
}

Group newBackedGroup(const Group& parent, const BarOptions& options) {
    Group group = parent.addGroup(options.at);
    addBacking(group, options, options.fillColor);
    return group;
}

ValueBar addBar(const Ui& ui, const Group& group, const BarOptions& options, const BarLook& look) {
    const Shape bar = group.addRect(
        {.size = {look.lengthAtOne, options.size.y}, .gradient = look.fill, .anchor = anchors::left, .alpha = 0});
    bar.setScale({sliver, 1});

    const double time = options.time.value_or(look.defaultTime);
    if (look.isShown && time > 0) {
        bar.tweenTo({.alpha = 1, .xScale = look.scale}, {.time = time, .easing = easing::inSine});
    } else if (look.isShown) {
        bar.setScale({look.scale, 1});
        bar.setAlpha(1);
    }

    const double shadowOffset = options.fontSize > 20 ? 2 : 1;
    const ShadowedText label(ui, group,
                             {.text = options.text == "-0%" ? "0%" : options.text,
                              .at = {options.size.x / 2, 0},
                              .size = options.fontSize,
                              .color = look.labelColor,
                              .width = options.size.x,
                              .font = options.font,
                              .oneLine = true},
                             {shadowOffset, shadowOffset});
    return {group, bar, label};
}

} // namespace

ValueBar newHappinessBar(const Ui& ui, const Group& parent, const BarOptions& options) {
    return addBar(ui, newBackedGroup(parent, options), options, happinessLook(options, 2));
}

ValueBar newCityHappinessBar(const Ui& ui, const Group& parent, const BarOptions& options) {
    return addBar(ui, newBackedGroup(parent, options), options, happinessLook(options, 1.5));
}

ValueBar newCoverageBar(const Ui& ui, const Group& parent, const BarOptions& options) {
    BarLook look{.scale = options.scale,
                 .lengthAtOne = options.size.x,
                 .fill = options.gradient.value_or(brightening(options.color, 0.4 * options.scale)),
                 .isShown = options.scale >= sliver};
    look.fill.direction = Gradient::Direction::Right;
    if (options.disabled) {
        look.fill = brightening(Color::grey(0.2), 0.2 * options.scale);
        look.labelColor = Color::grey(options.transparent ? 1 / 1.5 : 0.5);
    }
    return addBar(ui, newBackedGroup(parent, options), options, look);
}

ValueBar newStatsBar(const Ui& ui, const Group& parent, const BarOptions& options) {
    const Group group = parent.addGroup(options.at);
    if (!options.transparent) {
        addBacking(group, options, Color::grey(0.2));
        group.addRect({.size = options.size, .color = options.backgroundColor, .anchor = anchors::left});
    }
    return addBar(ui, group, options,
                  {.scale = options.scale,
                   .lengthAtOne = options.size.x,
                   .fill = brightening(options.color, 0.4 * options.scale),
                   .isShown = options.scale != 0,
                   .defaultTime = 0});
}

LoadingBar::LoadingBar(const Ui& ui, const Group& parent, const LoadingBarOptions& options)
    : Group(parent.addGroup(options.at)), max_(options.max) {
    const auto addFrame = [&](double margin, const Color& color) {
        addRect({.at = {-margin, 0},
                 .size = options.size + Vec2{margin, margin} * 2,
                 .color = color,
                 .anchor = anchors::left});
    };
    addFrame(3, Color::grey(0.75));
    addFrame(2, options.backgroundColor);
    bar_ = addRect({.size = options.size, .gradient = brightening(options.color, 0.3), .anchor = anchors::left});

    const Vec2 labelAt{options.size.x / 2, options.size.y - 40};
    addFadedBar(*this, {.at = labelAt, .size = {200, 30}, .alpha = 0.9});
    percentage_ = ShadowedText(ui, *this, {.at = labelAt, .size = 16, .width = 100});
    setValue(options.value);
}

void LoadingBar::setValue(double value) const {
    const double share = divideOr(std::min(value, max_), max_);
    bar_.setVisible(share > 0);
    if (share > 0) bar_.setScale({share, 1});
    percentage_.setText(numberText(roundHalfUp(share * 100)) + "%");
}

} // namespace bm
