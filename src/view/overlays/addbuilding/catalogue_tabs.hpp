/// The catalogue's row of ten tabs, each pictured by one of its buildings.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <optional>

namespace bm {

struct SceneContext;

/// A handle, like the widgets. Tabs count from 1, and are named "tab1" to "tab10".
class CatalogueTabs {
public:
    CatalogueTabs() = default;
    CatalogueTabs(SceneContext& scene, const Group& parent, const std::function<void(int tab)>& onChosen);

    /// Marks the current tab, or none.
    void underline(std::optional<int> tab) const;
    /// Where a menu hangs from the tab.
    Vec2 below(int tab) const;

private:
    double xOf(int tab) const;

    Group bar_;
    Group underline_;
    Vec2 tabSize_;
};

} // namespace bm
