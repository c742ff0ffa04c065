#include "view/scene/no_city_warning.hpp"

#include "view/ui/dialogs/popup.hpp"
#include "view/ui/ui.hpp"

#include <fmt/core.h>

namespace bm {

void showNoCityCard(Ui& ui, bool isOnline) {
    const std::string reason =
        isOnline ? ui.translate("the game tried to repair but failed — this may be due to a mismatch or corruption.")
                 : ui.translate("the game tried to repair but failed, most likely because you're offline.");

    const Popup card(ui, {.title = ui.translate("no data"), .titleColor = {0.8, 0.2, 0.2}});
    card.addRect({.size = {600, 250}, .cornerRadius = 10, .color = transparent, .stroke = {5, {0.6, 0, 0}}});
    card.addMessage(fmt::format("{}\n\n{}\n\n{}", ui.translate("your city could not be loaded."), reason,
                                ui.translate("still seeing this? contact our support team!")));
    card.addButton(ui.translate("CLOSE")).onRelease([card] { card.close({}, 200); });
}

} // namespace bm
