#include "view/overlays/settings/tip.hpp"

#include "base/numbers.hpp"
#include "view/ui/kit.hpp"

namespace bm {

void showTip(Ui& ui, const Group& parent, const DisplayObject& subject, std::string text, const TipOptions& options) {
    constexpr double width = 440;
    const Group tip = parent.addGroup();
    const auto dismiss = [tip] {
        tip.cancelTweens();
        tip.fadeAway(150);
    };
    createScreenLock(ui, tip, options.dim, dismiss);
    ui.scenes.holdInput(tip, dismiss);

    const Group card = tip.addGroup();
    const Label words = addText(ui, card, {.text = std::move(text), .at = {-15, 0}, .size = 17, .width = width - 70});
    const Vec2 size{width, words.height() + 32};
    addPanel(card, {.size = size, .cornerRadius = 8}).setStroke({1.5, uiColour2});
    words.toFront();
    ui.assets.getImage(card, "close", {.at = {size.x / 2 - 20, 20 - size.y / 2}, .size = Vec2{26, 26}});

    const Rect box = subject.screenBounds();
    const double top = options.isBelow ? box.yMax + 8 : std::max(box.yMin - 8 - size.y, ui.screen().top);
    const double room = width / 2 + 10;
    card.setPosition(
        tip.toLocal({mclamp(box.centre().x, ui.screen().left + room, ui.screen().right() - room), top + size.y / 2}));
    tip.setAlpha(0);
    tip.tweenTo({.alpha = 1}, {.time = 150, .delay = 200});
}

} // namespace bm
