/// The catalogue's panel of switches: new, favourite or unlocked kinds only, and which prices and sizes to list.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <string>
#include <utility>

namespace bm {

struct CatalogueQuery;
struct Ui;

class FilterPanel {
public:
    /// It writes to `query`, and then calls `onChanged`.
    FilterPanel(const Ui& ui, Group root, CatalogueQuery& query, std::function<void()> onChanged)
        : ui_(ui), root_(std::move(root)), query_(query), onChanged_(std::move(onChanged)) {}

    void show();
    void hide() const { layer_.remove(); }
    bool hasBeenShown() const { return hasBeenShown_; }

private:
    void drawSwitches();
    /// `switchedOff` is the other of the two that cannot both be on.
    void addSwitch(std::string text, Vec2 at, bool& flag, bool* switchedOff = nullptr);

    const Ui& ui_;
    Group root_;
    CatalogueQuery& query_;
    std::function<void()> onChanged_;
    Group layer_;
    Group switches_;
    bool hasBeenShown_ = false;
};

} // namespace bm
