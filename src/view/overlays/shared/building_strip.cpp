#include "view/overlays/shared/building_strip.hpp"

#include "engine/system/event_loop.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

using Direction = ChevronOptions::Direction;

constexpr double endMargin = 30;
/// From the baseline to the bottom of the screen: the room for the labels.
constexpr double footHeight = 66;
/// Items are drawn this far beyond either edge of the screen.
constexpr double drawnMargin = 1000;
constexpr double sidewaysToScroll = 20;
constexpr double slideDistance = 100;
constexpr double longPressMs = 250;
constexpr double glideMsPerScreen = 250;

constexpr Color shade = Color::hex(0x0E1417).withAlpha(0.9);

void addShade(const Ui& ui, const Group& root) {
    const Screen& screen = ui.screen();
    const Vec2 foot{screen.centre().x, screen.height};
    root.addRect({.at = foot, .size = {screen.width, footHeight}, .color = shade, .anchor = anchors::bottom});
    root.addRect({.at = foot - Vec2{0, footHeight},
                  .size = {screen.width, 200},
                  .gradient = Gradient{shade, shade.withAlpha(0), Gradient::Direction::Up},
                  .anchor = anchors::bottom});
}

/// Darkens what a window that changes its shape comes to show around the strip's screen.
void addSurround(const Ui& ui, const Group& root) {
    const Screen& screen = ui.screen();
    constexpr double reach = 5000;
    for (const double side : {-1.0, 1.0}) {
        const Vec2 middle = root.toLocal(screen.centre());
        const Vec2 beyond = (screen.size() + Vec2{reach, reach}) * (side / 2);
        root.addRect({.at = middle + Vec2{beyond.x, 0}, .size = {reach, screen.height}, .color = shade});
        root.addRect({.at = middle + Vec2{0, beyond.y}, .size = {screen.width, reach}, .color = shade});
    }
}

} // namespace

BuildingStrip::BuildingStrip(const Ui& ui, const Group& root, const StripOptions& options)
    : ui_(ui), options_(options) {
    const Screen& screen = ui.screen();
    createScreenLock(ui, root, 0.2);
    addShade(ui, root);
    addSurround(ui, root);

    slider_ = root.addGroup();
    scroll_ = ScrollView(slider_, {.at = root.toLocal(screen.centre()),
                                   .size = screen.size(),
                                   .axis = Axis::Horizontal,
                                   .contentLength = 0,
                                   .takeOverDistance = sidewaysToScroll});
    scroll_.setMask(fadedEnds(ui, screen.size()));

    chevrons_ = root.addGroup();
    leftChevron_ = addPageChevron(Direction::Left);
    rightChevron_ = addPageChevron(Direction::Right);
    slider_.onFrame([this] { update(); });
}

void BuildingStrip::show(std::vector<StripItem> items, double offset) {
    scroll_.content().clear();
    places_.clear();
    double end = endMargin;
    for (StripItem& item : items) {
        const double width = item.width;
        places_.push_back({.item = std::move(item), .x = end + width / 2});
        end += width;
    }
    scroll_.setContentLength(end + endMargin);
    scroll_.scrollTo(offset);
}

void BuildingStrip::slide(std::function<void()> refill) const {
    const auto slideIn = [this, refill = std::move(refill)] {
        refill();
        slider_.setAlpha(1);
        slider_.tweenTo({.y = 0}, {.time = 100, .easing = easing::outSine});
    };
    slider_.cancelTweens();
    slider_.tweenTo({.y = slideDistance, .alpha = 0}, {.time = options_.slideOutMs, .onComplete = slideIn});
}

void BuildingStrip::redraw() {
    scroll_.content().clear();
    update();
}

void BuildingStrip::glideToEnd() const {
    scroll_.scrollTo(scroll_.endOffset(), glideMsPerScreen);
}

void BuildingStrip::scrollToItem(std::size_t item, double inset) const {
    scroll_.scrollTo(inset - places_.at(item).x);
}

Vec2 BuildingStrip::reveal(std::size_t item) const {
    constexpr double inset = 120;
    const Screen& screen = ui_.screen();
    const double x = places_.at(item).x;
    scrollToItem(item, mclamp(x + offset(), inset, screen.width - inset));
    return {screen.left + x + offset(), screen.height - footHeight};
}

Group BuildingStrip::addPageChevron(Direction direction) {
    Group chevron = addEdgeChevron(ui_, chevrons_, direction);
    chevron.setVisible(false);
    trackPresses(chevron, [this, direction](const PressEvent& event) {
        const double now = ui_.loop.nowMs();
        if (event.phase == PressPhase::Press) chevronPressedMs_ = now;
        if (event.phase == PressPhase::Release) {
            glide(direction == Direction::Left ? 1 : -1, now - chevronPressedMs_ > longPressMs);
        }
    });
    return chevron;
}

void BuildingStrip::glide(double direction, bool allTheWay) const {
    const double page = ui_.screen().width;
    const double step = allTheWay ? -scroll_.endOffset() : page;
    const double target = mclamp(offset() + direction * step, scroll_.endOffset(), 0.0);
    const double ms = std::abs(target - offset()) / page * glideMsPerScreen;
    scroll_.scrollTo(target, mclamp(ms, options_.shortestGlideMs, options_.longestGlideMs));
}

void BuildingStrip::update() {
    const Screen& screen = ui_.screen();
    const double scrolled = std::max(-offset(), 0.0);
    for (Place& place : places_) {
        const bool isNear = place.x > scrolled - drawnMargin && place.x < scrolled + screen.width + drawnMargin;
        if (!isNear) {
            place.drawn.remove();
        } else if (!place.drawn) {
            place.drawn = scroll_.content().addGroup({place.x, screen.height - footHeight});
            place.item.draw(place.drawn);
        }
    }
    const double scrollable = -scroll_.endOffset();
    leftChevron_.setVisible(scrollable > 0 && scrolled > 0);
    rightChevron_.setVisible(scrolled < scrollable - 1);
}

Group addEdgeChevron(const Ui& ui, const Group& root, Direction direction) {
    constexpr double inset = 24;
    const Screen& screen = ui.screen();
    const bool isLeft = direction == Direction::Left;
    const Vec2 at{isLeft ? screen.left + inset : screen.right() - inset, screen.height / 2};
    Group chevron = getChevron(ui, root, {.at = at, .size = {110, 30}, .direction = direction});
    chevron.setName(isLeft ? "left" : "right");
    return chevron;
}

void addStripTopBar(const Ui& ui, const Group& root) {
    const Screen& screen = ui.screen();
    root.addRect({.at = {screen.centre().x, 0},
                  .size = {screen.width, stripTopBarHeight},
                  .color = Color::hex(0x161D21),
                  .anchor = anchors::top})
        .swallowTouches();
}

} // namespace bm
