/// Tabs: one alone, a row of them, and the pages that they switch between. Tabs and pages count from 0.
#pragma once

#include "engine/display/screen.hpp"
#include "view/ui/widgets/press.hpp"
#include "view/ui/widgets/text.hpp"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace bm {

struct TabButtonOptions {
    std::string text;
    Vec2 at;
    Vec2 size{140, 30};
    double fontSize = 13;
    bool isTabStrip = false; ///< a folder's tab; otherwise a pill
    Color fillColor = Color::grey(0.2);
    bool addStroke = false; ///< for a pill
    std::string icon;       ///< a frame name
    Vec2 iconSize{36, 36};
};

/// It starts unselected, and takes touches whether selected or not.
class TabButton : public Group {
public:
    TabButton() = default;
    TabButton(const Ui& ui, const Group& parent, const TabButtonOptions& options);

    TabButton onRelease(std::function<void()> action) const;
    /// Shows it as selected, or not.
    void setActive(bool selected = true) const;
    void setInactive() const { setActive(false); }
    void setText(const std::string& text) const { label_.setText(text); }
    /// Puts a count on a coloured disc after the label and any earlier badge. Nothing for a count of 0.
    void addBadge(const Ui& ui, int count, const Color& color) const;

private:
    Group highlight_;
    ShadowedText label_;
    Image icon_;
    Group badges_;
    Color restingColor_;
};

inline TabButton newTabButton(const Ui& ui, const Group& parent, const TabButtonOptions& options) {
    return {ui, parent, options};
}

struct Tab {
    std::string text;
    std::string icon;
    double width = 0; ///< at 0, an equal share of what the others leave
    Vec2 iconSize{36, 36};
};

/// The defaults put it along the top of an overlay's folder panel.
struct TabStripOptions {
    std::vector<Tab> tabs;
    Vec2 at{Screen::reference.x / 2, 65}; ///< the middle of the row
    double width = 0;                     ///< at 0, the screen's less 40
    double height = 40;
    double fontSize = 15;
    bool isTabStrip = true; ///< otherwise pills
    double gap = 0;
    int selected = 0;
    bool reportsSameTab = false; ///< choosing the selected tab again counts too
};

/// A row of tabs of which one is selected.
class TabStrip : public Group {
public:
    TabStrip() = default;
    TabStrip(const Ui& ui, const Group& parent, const TabStripOptions& options);

    /// Told when the player has chosen a tab.
    TabStrip onSelect(std::function<void(int tab)> listener) const;
    /// Told of any touch on a tab, before its choice, and even while the strip is locked.
    void onTouched(std::function<void()> listener) const;
    /// Changes the look only.
    void select(int tab) const;
    /// As if the player had chosen it.
    void choose(int tab) const;
    int selected() const;
    /// A locked strip ignores the player, as while a reply is awaited.
    void setLocked(bool locked) const;
    TabButton button(int tab) const;

private:
    struct State;
    std::weak_ptr<State> state_;
};

/// Pages that lie in one place and cross-fade. Each is built when it is first shown.
class TabPages : public Group {
public:
    using Builder = std::function<void(Group page)>;

    TabPages() = default;
    explicit TabPages(const Group& parent, Vec2 at = {});

    void add(Builder builder) const;
    /// A builder that fails is reported, and its page counts as built.
    void show(int page) const;
    /// Empties a page, to be built anew: at once if it is on show.
    void invalidate(int page) const;
    Group page(int index) const;

private:
    struct State;
    std::weak_ptr<State> state_;
};

} // namespace bm
