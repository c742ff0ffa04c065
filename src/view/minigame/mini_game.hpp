/// What the mini-games share: they keep the Escape key to themselves, ask in popups, and end by telling the city.
#pragma once

#include "view/ui/scenes/overlay.hpp"

#include <functional>
#include <string>

namespace bm {

/// A popup with two ways on. Its texts are already translated.
struct PlayOnQuestion {
    std::string title;
    std::string message;
    std::string playLabel; ///< empty when there is nothing more to play
    std::string leaveLabel;
    std::function<void()> onPlay;
};

class MiniGame : public Overlay {
protected:
    explicit MiniGame(const SceneSetup& setup);

    void leave() { close(results::EndMiniGame{}); }

    /// Its close icon leaves the mini-game.
    Popup openPopup(std::string title, double width);
    /// Only the first answer counts.
    Popup ask(const PlayOnQuestion& question, double width);
    /// "GAME OVER", with YES and NO.
    Popup askAfterGameOver(std::string message, double width, std::function<void()> onYes);

    /// Runs `layOut` now, and whenever the screen changes size.
    void keepLaidOut(std::function<void()> layOut);

    static constexpr double popupFadeMs = 150;
};

} // namespace bm
