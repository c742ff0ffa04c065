#include "engine/display/alert.hpp"

#include "engine/display/display.hpp"

namespace bm {

namespace {

constexpr double panelWidth = 440;
constexpr double margin = 24;
constexpr double gap = 12;
constexpr double buttonHeight = 40;
constexpr Color accent = Color::hex(0x2678C4);
/// The shade covers the screen at any window size.
constexpr Vec2 shadeSize{20'000, 20'000};

using Close = std::function<void(std::optional<int>)>;

/// Adds a paragraph at `top`, and returns where the next one goes.
double addParagraph(const Group& panel, double top, const std::string& text, double size, Font font, double grey) {
    if (text.empty()) return top;
    const Label label = panel.addLabel({.text = text,
                                        .at = {0, top},
                                        .size = size,
                                        .font = font,
                                        .color = Color::grey(grey),
                                        .wrapWidth = panelWidth - 2 * margin,
                                        .align = Align::Centre,
                                        .anchor = anchors::top});
    label.shrinkToFit({0, 320});
    return top + label.height() + gap;
}

void addButtons(const Group& panel, double y, const std::vector<std::string>& labels, const Close& close) {
    const int count = static_cast<int>(labels.size());
    for (int i = 0; i < count; ++i) {
        const double pitch = (panelWidth - 2 * margin + gap) / count;
        const Group button = panel.addGroup({(i - (count - 1) / 2.0) * pitch, y});
        button.addRect(
            {.size = {pitch - gap, buttonHeight}, .cornerRadius = 8, .color = i == 0 ? accent : Color::grey(0.5)});
        button.addLabel({.text = labels[i], .size = 18}).shrinkToFit({pitch - 2 * gap, 0});
        button.onTap([close, i](const Tap&) {
            close(i);
            return true;
        });
    }
}

} // namespace

DisplayObject showAlert(Display& display, Owner owner, AlertOptions options) {
    Group alert = display.systemLayer().addGroup(display.screen().centre());
    const Close close = [alert, owner = std::move(owner), onClose = options.onClose](std::optional<int> button) {
        alert.remove();
        if (owner.alive() && onClose) onClose(button);
    };
    alert.addRect({.size = shadeSize, .color = black.withAlpha(0.5)}).swallowTouches();

    const Group panel = alert.addGroup();
    double y = addParagraph(panel, margin, options.title, 22, Font::Bold, 0.1);
    y = addParagraph(panel, y, options.message, 17, Font::Body, 0.3) + gap / 2;
    addButtons(panel, y + buttonHeight / 2, options.buttons, close);
    const double height = y + buttonHeight + margin;
    panel
        .addRect({.size = {panelWidth, height}, .cornerRadius = 14, .color = Color::grey(0.97), .anchor = anchors::top})
        .toBack();
    panel.setY(-height / 2);

    display.input().takeTouches();
    // A key acts on its release, and only if it was pressed here: the alert may itself be the answer to a key.
    const auto onKey = [close, pressed = std::make_shared<std::string>()](const Key& key) {
        if (key.down && !key.isRepeat) *pressed = key.name;
        if (key.down || key.name != *pressed) return true;
        if (key.name == "escape") close(std::nullopt);
        if (key.isEnter()) close(0);
        return true;
    };
    display.input().giveKeyboard({.owner = alert, .onKey = onKey});
    return alert;
}

} // namespace bm
