#include "view/ui/widgets/tabs.hpp"

#include "view/ui/ui.hpp"
#include "view/ui/widgets/icons.hpp"
#include "view/ui/widgets/widget_state.hpp"

#include <iterator>

namespace bm {
namespace {

constexpr Color restingAccent = lightened(uiColour1, -0.2);

/// Draws the tab, and returns what shows only while it is selected.
Group drawStripTab(const Group& tab, const TabButtonOptions& options) {
    const double right = options.size.x / 2 - 1;
    const double bottom = options.size.y / 2 - 1;
    tab.addRect({.size = options.size, .color = options.fillColor});
    for (const double x : {-right - 0.5, right + 0.5}) {
        tab.addLine({{x, bottom - 5}, {x, 5 - bottom}}, {1, Color::grey(0.28)});
    }

    // It reaches over the frame of the panel below, so that tab and panel are one.
    Group highlight = tab.addGroup();
    highlight.addRect({.size = options.size, .color = uiColour3});
    highlight.addRect({.at = {0, 4}, .size = options.size - Vec2{4, 0}, .color = uiColour3});
    highlight.addLine({{-right, bottom + 3}, {-right, -bottom}, {right, -bottom}, {right, bottom + 3}}, {2, uiColour4});
    return highlight;
}

Group drawPillTab(const Group& tab, const TabButtonOptions& options) {
    const double radius = options.size.y / 2;
    const Stroke outline{options.addStroke ? 1.0 : 0.0, lightened(options.fillColor, 0.1)};
    tab.addRect({.size = options.size, .cornerRadius = radius, .color = options.fillColor, .stroke = outline});

    Group highlight = tab.addGroup();
    highlight.addRect(
        {.size = options.size, .cornerRadius = radius, .color = uiColour2.withAlpha(0.5), .stroke = {2, uiColour2}});
    return highlight;
}

/// The width of each tab that has none of its own.
double sharedWidth(const TabStripOptions& options, double rowWidth) {
    double left = rowWidth + options.gap;
    int sharers = 0;
    for (const Tab& tab : options.tabs) {
        left -= tab.width + options.gap;
        sharers += tab.width > 0 ? 0 : 1;
    }
    return divideOr(left, sharers);
}

} // namespace

TabButton::TabButton(const Ui& ui, const Group& parent, const TabButtonOptions& options)
    : Group(parent.addGroup(options.at)), restingColor_(options.isTabStrip ? restingAccent : Color::grey(0.8)) {
    highlight_ = options.isTabStrip ? drawStripTab(*this, options) : drawPillTab(*this, options);
    label_ = ShadowedText(ui, *this,
                          {.text = options.text,
                           .size = options.fontSize + (hasShortWords(ui.language) ? 1 : -1),
                           .width = options.size.x - (options.isTabStrip ? 12 : 20),
                           .oneLine = true});
    if (!options.icon.empty()) icon_ = ui.assets.getImage(*this, options.icon, {.size = options.iconSize});
    setName(options.icon.empty() ? options.text : options.icon);
    badges_ = addGroup();
    setInactive();
}

TabButton TabButton::onRelease(std::function<void()> action) const {
    onClick(*this, std::move(action));
    return *this;
}

void TabButton::setActive(bool selected) const {
    highlight_.setVisible(selected);
    label_.setColor(selected ? uiColour1 : restingColor_);
    icon_.setColor(selected ? uiColour1 : restingAccent);
}

void TabButton::addBadge(const Ui& ui, int count, const Color& color) const {
    if (count <= 0) return;
    bm::addBadge(ui, badges_, {label_.textWidth() / 2 + 20 + 26 * badges_.childCount(), 0}, count, color);
}

struct TabStrip::State {
    std::vector<TabButton> buttons;
    int selected = 0;
    bool isLocked = false;
    bool reportsSameTab = false;
    Handler<int> onSelect;
    Handler<> onTouched;
};

TabStrip::TabStrip(const Ui& ui, const Group& parent, const TabStripOptions& options)
    : Group(parent.addGroup(options.at)) {
    const auto state = attachState(*this, State{.reportsSameTab = options.reportsSameTab});
    state_ = state;

    const double rowWidth = options.width > 0 ? options.width : ui.screen().width - 40;
    double left = -rowWidth / 2;
    for (const Tab& tab : options.tabs) {
        const double width = tab.width > 0 ? tab.width : sharedWidth(options, rowWidth);
        const TabButton button(ui, *this,
                               {.text = tab.text,
                                .at = {left + width / 2, 0},
                                .size = {width, options.height},
                                .fontSize = options.fontSize,
                                .isTabStrip = options.isTabStrip,
                                .icon = tab.icon,
                                .iconSize = tab.iconSize});
        const int index = static_cast<int>(state->buttons.size());
        if (options.reportsSameTab) button.countEveryClick();
        trackPresses(button, [strip = *this, state, index](const PressEvent& event) {
            state->onTouched();
            if (event.phase == PressPhase::Release && !state->isLocked) strip.choose(index);
        });
        state->buttons.push_back(button);
        left += width + options.gap;
    }
    select(options.selected);
}

TabStrip TabStrip::onSelect(std::function<void(int)> listener) const {
    if (const auto state = state_.lock()) state->onSelect = std::move(listener);
    return *this;
}

void TabStrip::onTouched(std::function<void()> listener) const {
    if (const auto state = state_.lock()) state->onTouched = std::move(listener);
}

void TabStrip::select(int tab) const {
    const auto state = state_.lock();
    if (!state) return;
    button(std::exchange(state->selected, tab)).setInactive();
    button(tab).setActive();
}

void TabStrip::choose(int tab) const {
    const auto state = state_.lock();
    if (!state || (tab == state->selected && !state->reportsSameTab)) return;
    select(tab);
    state->onSelect(tab);
}

int TabStrip::selected() const {
    const auto state = state_.lock();
    return state ? state->selected : 0;
}

void TabStrip::setLocked(bool locked) const {
    if (const auto state = state_.lock()) state->isLocked = locked;
}

TabButton TabStrip::button(int tab) const {
    const auto state = state_.lock();
    return state && tab >= 0 && tab < std::ssize(state->buttons) ? state->buttons[tab] : TabButton();
}

struct TabPages::State {
    struct Page {
        Group group;
        Handler<Group> builder;
        bool isBuilt = false;

        void build() {
            if (std::exchange(isBuilt, true) || !group) return;
            group.display()->loop().protect([builder = builder, group = group] { builder(group); });
        }
    };

    std::vector<Page> pages;
    std::optional<int> shown;
};

TabPages::TabPages(const Group& parent, Vec2 at) : Group(parent.addGroup(at)), state_(attachState(*this, State{})) {}

void TabPages::add(Builder builder) const {
    const auto state = state_.lock();
    if (!state) return;
    const Group group = addGroup();
    group.setAlpha(0);
    state->pages.push_back({group, std::move(builder)});
}

void TabPages::show(int index) const {
    const auto state = state_.lock();
    if (!state || state->shown == index) return;
    const std::optional<int> former = std::exchange(state->shown, index);
    state->pages.at(index).build();
    if (!former) return page(index).setAlpha(1);

    page(*former).cancelTweens();
    page(*former).fadeOut(100);
    page(index).cancelTweens();
    page(index).tweenTo({.alpha = 1}, {.time = 100, .delay = 50});
}

void TabPages::invalidate(int index) const {
    const auto state = state_.lock();
    if (!state) return;
    State::Page& stale = state->pages.at(index);
    stale.group.clear();
    stale.isBuilt = false;
    if (state->shown == index) stale.build();
}

Group TabPages::page(int index) const {
    const auto state = state_.lock();
    return state ? state->pages.at(index).group : Group();
}

} // namespace bm
