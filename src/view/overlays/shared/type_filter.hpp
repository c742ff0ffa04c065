/// The drop-down list that narrows a list of buildings to one type.
#pragma once

#include "city/catalogue/building_kinds.hpp"
#include "engine/display/group.hpp"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace bm {

struct Ui;

/// Absent for all types.
using TypeFilter = std::optional<BuildingType>;

std::string filterName(const Ui& ui, TypeFilter filter);

struct FilterMenuOptions {
    Vec2 at; ///< the middle of its top edge
    std::vector<TypeFilter> filters;
    TypeFilter chosen;
    bool isModal = false; ///< as for any choice menu
};

Group showFilterMenu(Ui& ui, const Group& parent, const FilterMenuOptions& options,
                     std::function<void(TypeFilter)> onChoice);

} // namespace bm
