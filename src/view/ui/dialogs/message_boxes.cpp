#include "view/ui/dialogs/message_boxes.hpp"

#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double answerDelayMs = 250;

Checkbox addRememberToggle(const Ui& ui, const Popup& box) {
    return {ui,
            box,
            {.text = ui.translate("remember my choice and don't show this again"),
             .at = {-170, 60},
             .fontSize = 14,
             .textColor = uiColour3,
             .textWidth = 420}};
}

} // namespace

void msgbox(Ui& ui, std::string_view title, std::string_view message) {
    msgbox(ui, Owner(), {.title = std::string(title), .message = std::string(message)});
}

void msgbox(Ui& ui, Owner owner, const MessageOptions& options, std::function<void()> onClose) {
    const Popup box(ui, {.title = ui.translate(options.title), .titleColor = options.titleColor});
    box.addMessage(options.isTranslated ? options.message : ui.translate(options.message));

    const auto close = [box, owner, onClose] {
        box.close([owner, onClose] {
            if (onClose && owner.alive()) onClose();
        });
    };
    box.addButton(ui.translate("CLOSE")).onRelease(close);
    box.onDismiss(close);
}

void yesNoBox(Ui& ui, Owner owner, const QuestionOptions& options, std::function<void(YesNoAnswer)> onAnswer) {
    const Popup box(ui, {.title = ui.translate(options.title)});
    const std::string message = options.isTranslated ? options.message : ui.translate(options.message);
    Checkbox remember;
    if (options.showRemember) {
        box.addMessage(message, -18, 105);
        remember = addRememberToggle(ui, box);
    } else {
        box.addMessage(message, 15);
        if (options.showWarning) ui.assets.getImage(box, "warning", {.at = {-262, -92}, .scale = 0.4});
    }

    const auto answer = [&ui, box, remember, owner, onAnswer](bool yes) {
        if (!box.close() || !onAnswer) return;
        // The box has faded before the answer is given, and what it asked about must not change in between.
        const Shape shield = createScreenLock(ui, ui.display.stage(), 0);
        ui.scenes.holdInput(shield);
        shield.after(answerDelayMs, [shield, owner, onAnswer, given = YesNoAnswer{yes, remember.isChecked()}] {
            shield.remove();
            if (owner.alive()) onAnswer(given);
        });
    };
    box.addButton(ui.translate("YES"), 120).onRelease([answer] { answer(true); });
    box.addButton(ui.translate("NO"), -120).onRelease([answer] { answer(false); });
    box.onDismiss([answer] { answer(false); });
}

} // namespace bm
