#include "view/overlays/shared/type_filter.hpp"

#include "view/ui/ui.hpp"
#include "view/ui/widgets/choice_menu.hpp"

namespace bm {

std::string filterName(const Ui& ui, TypeFilter filter) {
    return filter ? ui.translate(toText(*filter)) : ui.translate("all");
}

Group showFilterMenu(Ui& ui, const Group& parent, const FilterMenuOptions& options,
                     std::function<void(TypeFilter)> onChoice) {
    ChoiceMenuOptions menu{.isModal = options.isModal};
    for (const TypeFilter& filter : options.filters) {
        if (filter == options.chosen) menu.chosen = static_cast<int>(menu.choices.size());
        menu.choices.push_back({filterName(ui, filter)});
    }
    return showChoiceMenu(
        ui, parent, options.at, menu,
        [filters = options.filters, onChoice = std::move(onChoice)](int chosen) { onChoice(filters[chosen]); });
}

} // namespace bm
