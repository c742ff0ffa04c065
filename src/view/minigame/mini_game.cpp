#include "view/minigame/mini_game.hpp"

namespace bm {

MiniGame::MiniGame(const SceneSetup& setup) : Overlay(setup) {
    ui.scenes.holdInput(view);
}

Popup MiniGame::openPopup(std::string title, double width) {
    Popup popup(ui, {.title = std::move(title), .size = {width, 200}, .dim = 0.1, .parent = view});
    popup.onDismiss([this, popup] { popup.close([this] { leave(); }, popupFadeMs); });
    ui.scenes.holdInput(popup);
    return popup;
}

Popup MiniGame::ask(const PlayOnQuestion& question, double width) {
    constexpr double buttonX = 120;
    Popup popup = openPopup(question.title, width);
    addText(ui, popup, {.text = question.message, .at = {0, 5}, .size = 26, .color = uiColour3, .width = width - 60});

    const auto closeAnd = [popup](const std::function<void()>& action) {
        return [popup, action] { popup.close(action, popupFadeMs); };
    };
    const bool canPlay = !question.playLabel.empty();
    if (canPlay) popup.addPurchaseButton(question.playLabel, buttonX).onRelease(closeAnd(question.onPlay));
    popup.addButton(question.leaveLabel, canPlay ? -buttonX : 0).onRelease(closeAnd([this] { leave(); }));
    return popup;
}

Popup MiniGame::askAfterGameOver(std::string message, double width, std::function<void()> onYes) {
    return ask({.title = ui.translate("GAME OVER"),
                .message = std::move(message),
                .playLabel = ui.translate("YES"),
                .leaveLabel = ui.translate("NO"),
                .onPlay = std::move(onYes)},
               width);
}

void MiniGame::keepLaidOut(std::function<void()> layOut) {
    layoutHold.reset();
    layOut();
    ui.display.resized.connect(scope, std::move(layOut));
}

} // namespace bm
