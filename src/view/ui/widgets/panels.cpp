/*
 * Supplies the backgrounds and invisible areas from which screens, cards and lists are built.
 * Shapes are laid around the point they are given, and what is added later is drawn above, so a
 * lock, shadow or panel has to be added before its contents. Apart from the screen lock and the
 * layout that follows the screen, the functions only add shapes or work out values, and leave
 * touches to the caller.
 */
#include "view/ui/widgets/panels.hpp"

#include "view/ui/ui.hpp"
#include "view/ui/widgets/press.hpp"

namespace bm {

Shape createScreenLock(const Ui& ui, const Group& parent, double alpha, std::function<void()> onTouched) {
    constexpr Vec2 largerThanAnyScreen{10'000, 10'000};
    ui.display.input().takeTouches();
    // The darkness is in the colour, so an alpha of 0 gives a lock that is not seen but still
    // blocks.
    Shape lock = parent.addRect(
        {.at = parent.toLocal(ui.screen().centre()), .size = largerThanAnyScreen, .color = Color::grey(0.1, alpha)});
    lock.setName("lock");
    lock.setHitTestable(true);
    // Touches stop here even without `onTouched`; the lock then simply cannot be dismissed by a
    // touch.
    lock.swallowTouches();
    if (onTouched) {
        onClick(lock, [&input = ui.display.input(), onTouched = std::move(onTouched)] {
            onTouched();
            input.noteClosing();
        });
    }
    return lock;
}

void followScreen(const Ui& ui, const DisplayObject& owner, const std::function<void()>& layOut) {
    // The first layout happens at once and the others on each resize, so `layOut` must be fit to
    // run repeatedly: move things rather than add them.
    layOut();
    ui.display.resized.connect(owner, layOut);
}

void centrePopup(const Ui& ui, const Group& group) {
    // The screen's top is used without toLocal, so the group's parent has to share the screen's
    // coordinates.
    group.setPosition({0, ui.screen().top});
}

Shape addPanel(const Group& parent, const PanelOptions& options) {
    return parent.addRect({.at = options.at,
                           .size = options.size,
                           .cornerRadius = options.cornerRadius,
                           .color = options.color,
                           .stroke = {options.strokeWidth, lightened(uiColour3, -0.1)}});
}

void addSoftShadow(const Group& parent, Vec2 at, Vec2 size, double cornerRadius) {
    // Six faint layers overlap, so the shadow is about 0.26 dark under the panel and thins to 0.05
    // at the rim. Being 4 lower, it shows 10 above the panel and 18 below. The radius grows with
    // the spread to keep the corners parallel.
    for (const double spread : {14.0, 10.5, 7.5, 5.0, 3.0, 1.5}) {
        parent.addRect({.at = at + Vec2{0, 4},
                        .size = size + Vec2{spread, spread} * 2,
                        .cornerRadius = cornerRadius + spread,
                        .color = black.withAlpha(0.05)});
    }
}

Shape addLightPanel(const Group& parent, Vec2 at, Vec2 size) {
    constexpr double cornerRadius = 10;
    addSoftShadow(parent, at, size, cornerRadius);
    return parent.addRect({.at = at,
                           .size = size,
                           .cornerRadius = cornerRadius,
                           .gradient = uiFill,
                           .stroke = {1, white.withAlpha(0.35)}});
}

void addFolderPanel(const Group& parent, Vec2 at, Vec2 size) {
    parent.addRect({.at = at, .size = size, .color = uiColour4});
    // Smaller by 4 in all, so 2 of the first rectangle show on each side as a border.
    parent.addRect({.at = at, .size = size - Vec2{4, 4}, .color = uiColour3});
}

Group addFadedBar(const Group& parent, const FadedBarOptions& options) {
    constexpr double endWidth = 40;
    const Color solid = options.color.withAlpha(options.alpha);
    // A bar 400 wide has a middle of 320 and ends centred at -180 and 180. Below 80 the middle is
    // 0 and the two ends still take up 80.
    const double middleWidth = std::max(options.size.x - 2 * endWidth, 0.0);

    Group bar = parent.addGroup(options.at);
    bar.addRect({.size = {middleWidth, options.size.y}, .color = solid});
    for (const auto direction : {Gradient::Direction::Left, Gradient::Direction::Right}) {
        const double side = direction == Gradient::Direction::Left ? -1 : 1;
        bar.addRect({.at = {side * (middleWidth + endWidth) / 2, 0},
                     .size = {endWidth, options.size.y},
                     .gradient = Gradient{solid, solid.withAlpha(0), direction}});
    }
    return bar;
}

Mask fadedEnds(const Ui& ui, Vec2 size) {
    constexpr Vec2 pictureSize{800, 60};
    return {.picture = ui.display.textures().picture("images/assets/addtransportmask.png"),
            .scale = {size.x / pictureSize.x, size.y / pictureSize.y}};
}

Group addRow(const Group& parent, const RowOptions& options) {
    // Even rows are darker than odd ones; a highlighted row loses its stripe.
    const Color stripe = Color::grey(0.15, options.index % 2 == 0 ? 0.5 : 0.25);
    Group row = parent.addGroup(options.at);
    // Anchored at its left, so the row's contents count x from the left edge, not from the middle.
    row.addRect({.size = options.size,
                 .color = options.highlighted ? uiColour2.withAlpha(0.25) : stripe,
                 .anchor = anchors::left});
    return row;
}

Shape addTouchArea(const Group& parent, Vec2 at, Vec2 size) {
    Shape area = parent.addRect({.at = at, .size = size, .alpha = 0});
    // Makes the unseen rectangle open to touches. It neither listens nor swallows by itself.
    area.setHitTestable(true);
    return area;
}

} // namespace bm
