#include "view/ui/dialogs/popup.hpp"

#include "view/ui/kit.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm {

struct Popup::State {
    const Ui& ui;
    Vec2 size;
    bool isOpen = true;
    std::function<void()> onDismiss;
};

Popup::Popup(Ui& ui, const PopupOptions& options)
    : Group((options.parent ? options.parent : ui.display.stage()).addGroup()),
      state_(attachState(*this, State{ui, options.size, true, {}})) {
    setPosition(parent().toLocal(ui.screen().centre() + options.offset));
    const auto dismissIt = [popup = *this] { popup.dismiss(); };

    createScreenLock(ui, *this, options.dim, options.closesFromOutside ? dismissIt : std::function<void()>());
    const Shape panel =
        options.isDark
            ? addRect({.size = options.size, .cornerRadius = 10, .color = uiColour3, .stroke = {2, uiColour4}})
            : addLightPanel(*this, {}, options.size);
    panel.swallowTouches();

    const double titleY = 27 - options.size.y / 2;
    if (!options.title.empty()) {
        addText(ui, *this,
                {.text = options.title,
                 .at = {0, titleY},
                 .size = 28,
                 .color = options.isDark ? uiColour2 : options.titleColor,
                 .width = options.size.x - 130,
                 .font = Font::Heading,
                 .oneLine = true});
    }
    if (options.hasCloseIcon) {
        const Vec2 corner{options.size.x / 2 - 30, titleY};
        const Color tint = options.isDark ? white : Color::grey(0.3);
        addIconButton(ui, *this, "close", {.at = corner, .size = Vec2{40, 40}, .color = tint}, dismissIt);
    }
    // While it fades in, the key was meant for whatever it has come over.
    const auto leave = [popup = *this] {
        if (popup.alpha() == 1) popup.dismiss();
    };
    ui.scenes.holdInput(*this, options.hasCloseIcon ? leave : std::function<void()>());

    setAlpha(0);
    tweenTo({.alpha = 1}, {.time = 200, .easing = easing::inQuad});
    setHitTestable(true); // It shields the screen from its first, unseen frame.
}

Button Popup::addButton(const std::string& text, double x) const {
    return addEdgeButton({.text = text, .at = {x, 0}});
}

Button Popup::addPurchaseButton(const std::string& text, double x) const {
    return addEdgeButton({.text = text, .at = {x, 0}, .isPurchase = true});
}

Button Popup::addEdgeButton(ButtonOptions options) const {
    const auto state = state_.lock();
    if (!state) return {};
    options.at.y = state->size.y / 2;
    return newButton(state->ui, *this, options);
}

Label Popup::addMessage(std::string text, double y, double height) const {
    const auto state = state_.lock();
    if (!state) return {};
    return addText(state->ui, *this,
                   {.text = std::move(text),
                    .at = {0, y},
                    .size = 18,
                    .color = uiColour3,
                    .width = state->size.x - 60,
                    .height = height});
}

void Popup::onDismiss(std::function<void()> action) const {
    if (const auto state = state_.lock()) state->onDismiss = std::move(action);
}

void Popup::dismiss() const {
    if (!isOpen()) return;
    if (const auto action = state_.lock()->onDismiss) return action();
    close();
}

bool Popup::close(std::function<void()> afterwards, double fadeMs) const {
    if (!isOpen()) return false;
    const auto state = state_.lock();
    state->isOpen = false;
    createScreenLock(state->ui, *this, 0);
    cancelTweens();
    fadeAway(fadeMs, std::move(afterwards));
    return true;
}

bool Popup::isOpen() const {
    const auto state = state_.lock();
    return alive() && state && state->isOpen;
}

} // namespace bm
