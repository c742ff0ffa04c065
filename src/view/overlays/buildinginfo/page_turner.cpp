#include "view/overlays/buildinginfo/page_turner.hpp"

#include "view/ui/kit.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm {
namespace {

using Direction = ChevronOptions::Direction;

constexpr double swipeDistance = 40;
constexpr double turnMs = 200;

struct PageTurner {
    PageTurnerOptions options;
    Group strip;
    Group previous;
    Group next;
    int page = 0;
    double swipeFrom = 0;
    bool isTurning = false;

    void turn(int by) {
        page = mclamp(page + by, 0, options.pageCount - 1);
        showChevrons();
        isTurning = true;
        strip.cancelTweens();
        strip.tweenTo({.x = -page * options.size.x},
                      {.time = turnMs, .easing = easing::outSine, .onComplete = [this] { isTurning = false; }});
    }

    void showChevrons() const {
        previous.setVisible(options.hasChevrons && page > 0);
        next.setVisible(options.hasChevrons && page + 1 < options.pageCount);
    }

    void follow(const Touch& touch) {
        if (touch.began()) swipeFrom = touch.at.x;
        if (!touch.moved() || isTurning) return;
        const double swiped = touch.at.x - swipeFrom;
        const int by = swiped < 0 ? 1 : -1;
        if (std::abs(swiped) <= swipeDistance || page + by < 0 || page + by >= options.pageCount) return;
        swipeFrom = touch.at.x;
        turn(by);
    }
};

} // namespace

std::vector<Group> addPageTurner(const Ui& ui, const Group& parent, const PageTurnerOptions& options) {
    PageTurner& turner = *attachState(parent, PageTurner{options, parent.addContainer({}, options.size).addGroup()});

    const Shape area = addTouchArea(parent, {}, options.size);
    area.countEveryClick();
    area.onTouch([&turner, area](const Touch& touch) {
        if (touch.began()) area.takeFocus(touch);
        if (area.hasFocus(touch)) turner.follow(touch);
        if (touch.isOver()) area.releaseFocus(touch);
        return true;
    });

    const auto addChevron = [&](Direction direction, int by, std::string_view name) {
        Group chevron = getChevron(
            ui, parent, {.at = {by * (options.size.x / 2 + 20), 0}, .size = {110, 30}, .direction = direction});
        chevron.setName(name);
        onClick(chevron, [&turner, by] { turner.turn(by); });
        return chevron;
    };
    turner.previous = addChevron(Direction::Left, -1, "left");
    turner.next = addChevron(Direction::Right, 1, "right");
    turner.showChevrons();

    std::vector<Group> pages(options.pageCount);
    for (int i = 0; i < options.pageCount; ++i) pages[i] = turner.strip.addGroup({i * options.size.x, 0});
    return pages;
}

} // namespace bm
