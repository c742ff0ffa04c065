#include "view/scene/tools/removal_question.hpp"

#include "city/catalogue/building_spec.hpp"
#include "view/ui/dialogs/message_boxes.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

void ask(Ui& ui, Owner owner, const std::string& question, std::function<void()> remove) {
    yesNoBox(ui, owner, {.title = "confirm removal", .message = question, .showWarning = true, .isTranslated = true},
             [remove = std::move(remove)](YesNoAnswer answer) {
                 if (answer.yes) remove();
             });
}

} // namespace

void confirmRemoval(Ui& ui, Owner owner, const BuildingSpec& kind, std::function<void()> remove) {
    if (!kind.isPremium && kind.gold == 0) return remove();
    const std::string question =
        ui.translate("are you sure you want to permanently delete the <>?\n\nthis action cannot be undone",
                     ui.translate(kind.nameKey()));
    ask(ui, owner, question, std::move(remove));
}

void confirmRemovalOfSeveral(Ui& ui, Owner owner, int count, std::function<void()> remove) {
    const std::string question = ui.translate(
        "are you sure you want to permanently delete the <> selected buildings?\n\nthis action cannot be undone",
        count);
    ask(ui, owner, question, std::move(remove));
}

} // namespace bm
