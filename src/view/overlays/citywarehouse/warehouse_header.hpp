/// The band over the warehouse: its capacity, value and usage, and the drop-down that narrows it to one type.
#pragma once

#include "view/overlays/shared/type_filter.hpp"

#include <functional>
#include <string>
#include <vector>

namespace bm {

struct SceneContext;

class WarehouseHeader {
public:
    WarehouseHeader(const SceneContext& scene, const Group& root, std::function<void()> onFilterChanged);

    TypeFilter filter() const { return filter_; }
    void refresh();

private:
    void addFigure(int column, std::string label, std::string value) const;
    void addFilterBox();
    void openFilterMenu();
    /// No filter, then each type of which something is in store.
    std::vector<TypeFilter> filtersOnOffer() const;

    const SceneContext& scene_;
    std::function<void()> onFilterChanged_;
    TypeFilter filter_;
    Group root_;
    Group band_;
    Group menu_;
};

} // namespace bm
