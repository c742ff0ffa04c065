/*
 * Puts together small controls and marks from named frames, each returned as a handle for the
 * caller to place, name or animate further. The pressable icons report through one press handler,
 * which lights the picture up and runs the action on release. The composed marks are groups whose
 * parts are laid out around the origin, so that scaling, turning or fading the group affects them
 * all.
 */
#include "view/ui/widgets/icons.hpp"

#include "base/constants.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/panels.hpp"
#include "view/ui/widgets/press.hpp"
#include "view/ui/widgets/text.hpp"

namespace bm {

Image addIconButton(const Ui& ui, const Group& parent, std::string_view frame, const ImageOptions& options,
                    std::function<void()> action) {
    Image icon = ui.assets.getImage(parent, frame, options);
    icon.setName(frame);
    trackPresses(icon, [icon, action = std::move(action)](const PressEvent& event) {
        // An effect, so that scale, tint and alpha stay the caller's.
        if (event.phase == PressPhase::Press && icon.effectName().empty()) {
            icon.setEffect("brightness", {{"intensity", 0.15}});
        } else if (icon.effectName() == "brightness") {
            icon.setEffect("");
        }
        // The action comes last, when the icon has its normal look again, and it must not be
        // empty: calling an empty std::function throws.
        if (event.phase == PressPhase::Release) action();
    });
    return icon;
}

Image addCloseControl(const Ui& ui, const Group& parent, Vec2 at, std::function<void()> action) {
    Image control = addIconButton(ui, parent, "closetop", {.at = at}, std::move(action));
    // Replaces the name "closetop", which addIconButton took from the frame.
    control.setName("close");
    return control;
}

Group addBadge(const Ui& ui, const Group& parent, Vec2 at, int count, const Color& color) {
    Group badge = parent.addGroup(at);
    ui.assets.getImage(badge, "roundall", {.size = Vec2{20, 20}, .color = color, .alpha = 0.8});
    // The width of 18 keeps longer counts inside the disc.
    addText(ui, badge, {.text = std::to_string(count), .size = 12, .width = 18, .font = Font::Bold, .oneLine = true});
    return badge;
}

Group get5StarRatingImage(const Ui& ui, const Group& parent, const StarRatingOptions& options) {
    constexpr Vec2 naturalSize{300, 60};
    // A rating of 3 gives a share of 0.6; ratings outside 0 to 5 count as the nearer end.
    const double share = mclamp(options.rating, 0.0, 5.0) / 5;

    Group stars = parent.addGroup(options.at);
    ui.assets.getImage(stars, "5star-0", {.size = naturalSize, .color = uiColour2, .alpha = 0.45});
    // The full stars cover the pale ones, and the mask decides how much of them shows.
    const Image full = ui.assets.getImage(stars, "5star-5", {.size = naturalSize, .color = uiColour6});
    if (share < 1) {
        // The offset is 0 at a rating of 2.5, 30 at 3 and -150 at 0. It is counted at the natural
        // size, as the group is scaled only afterwards.
        full.setMask({.picture = ui.display.textures().picture("images/assets/5starmask.png"),
                      .offset = {(share - 0.5) * naturalSize.x, 0}});
    }
    stars.setScale({options.size.x / naturalSize.x, options.size.y / naturalSize.y});
    return stars;
}

Group getChevron(const Ui& ui, const Group& parent, const ChevronOptions& options) {
    const Vec2 size = options.size;
    Group chevron = parent.addGroup(options.at);
    chevron.countEveryClick();
    addTouchArea(chevron, {}, options.touchSize);
    if (!options.noBackground) {
        chevron.addRect({.size = size, .cornerRadius = size.y / 2, .color = uiColour3, .alpha = 0.5});
    }
    // At the default size of 200 by 30 the scale is 0.45 by 0.3, and it follows each side of
    // `size` separately.
    ui.assets.getImage(chevron, "chevrondown").setScale({0.45 * size.x / 200, 0.3 * size.y / 30});

    // Indexed by Direction, so the order must match the enum: Down, Left, Right.
    constexpr double turns[] = {0, 90, -90};
    // The touch area turns too: 200 by 60 pointing down becomes 60 by 200 pointing left or right.
    chevron.setRotation(turns[static_cast<int>(options.direction)]);
    return chevron;
}

Group getMoveArrows(const Ui& ui, const Group& parent, int size, double alpha) {
    constexpr double spacings[] = {1.25, 0.9, 0.8, 0.7, 0.65};
    constexpr std::pair<std::string_view, Vec2> corners[] = {{"arrowtopleft", {-1, -1}},
                                                             {"arrowtopright", {1, -1}},
                                                             {"arrowbottomleft", {-1, 1}},
                                                             {"arrowbottomright", {1, 1}}};
    // Larger footprints get a smaller factor, yet the reach still grows: 0.625 tiles for size 1,
    // 1.2 for 3, 1.625 for 5. Beyond 5 the factor stays 0.65.
    const double reach = size * spacings[std::clamp(size, 1, 5) - 1] / 2;

    // Moves up half a tile's height for each tile after the first, so size 3 lies one tileH
    // higher.
    Group arrows = parent.addGroup({0, -tileH * (size - 1) / 2});
    for (const auto& [frame, corner] : corners) {
        ui.assets.getImage(arrows, frame,
                           {.at = Vec2{corner.x * tileW, corner.y * tileH} * reach, .size = Vec2{24, 12}});
    }
    arrows.setAlpha(alpha);
    arrows.setScale(0.5);
    // Both tweens last 1500, so growing and fading start over together; with different times the
    // pulse would fall out of step.
    arrows.tweenTo({.scale = 1}, {.time = 1500, .easing = easing::outSine, .iterations = forever});
    arrows.tweenTo({.alpha = 0}, {.time = 1500, .easing = easing::inExpo, .iterations = forever});
    return arrows;
}

} // namespace bm
