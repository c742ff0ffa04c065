#include "view/ui/dialogs/keypad.hpp"

#include "base/text.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr Color keyColor = Color::grey(0.35);
constexpr int zeroPlace = 9;
constexpr int tickPlace = 11;

/// The digit of a key of the top row or the number pad.
std::optional<int> digitOf(std::string_view keyName) {
    constexpr std::string_view padPrefix = "keypad ";
    if (keyName.starts_with(padPrefix)) keyName.remove_prefix(padPrefix.size());
    return keyName.size() == 1 ? parseInt(keyName) : std::nullopt;
}

/// The number typed so far, and its display.
struct Entry {
    const Language& language;
    KeypadOptions options;
    Label display;
    std::int64_t value = 0;
    bool isEnterDown = false;

    void type(int digit) {
        value = value > options.maximum / 10 ? options.maximum : std::min(value * 10 + digit, options.maximum);
        const std::string suffix = options.prefix == "$" && value != 0 ? "m" : "";
        const std::string number = language.comma_value(static_cast<double>(value)) + suffix;
        display.setText(options.prefix + replaceAll(number, "km", "b"));
    }
};

/// Places count from 0, three to a row.
Group addKey(const Group& keypad, int place, std::function<void()> action) {
    const int row = place / 3;
    Group key = keypad.addGroup({place % 3 * 80 - 80.0, row * 80 - 60.0});
    const Shape face = addPanel(key, {.size = {60, 60}, .color = keyColor});
    key.setName("key");
    // Quick fingers type the same digit twice, so a key has no debounce either.
    key.countEveryClick();
    key.onTouch([face, action = std::move(action)](const Touch& touch) {
        if (!touch.ended()) return true;
        face.setColor(Color::grey(0.4));
        face.tweenTo({.color = keyColor}, {.time = 150});
        action();
        return true;
    });
    return key;
}

} // namespace

Group showKeypad(Ui& ui, Owner owner, const KeypadOptions& options, std::function<void(std::int64_t)> onDone) {
    Popup keypad(ui, {.size = {260, 450}, .closesFromOutside = true});
    addPanel(keypad,
             {.at = {0, -140}, .size = {260, 60}, .strokeWidth = 0, .cornerRadius = 0, .color = Color::grey(0.2)});
    const Label display = addText(
        ui, keypad,
        {.text = options.prefix, .at = {0, -140}, .size = 32, .color = uiColour2, .width = 240, .oneLine = true});
    const auto entry = std::make_shared<Entry>(Entry{ui.language, options, display});

    for (int digit = 0; digit <= 9; ++digit) {
        const Group key = addKey(keypad, digit == 0 ? zeroPlace : digit - 1, [entry, digit] { entry->type(digit); });
        addText(ui, key, {.text = std::to_string(digit), .size = 24, .color = uiColour1, .width = 0});
    }
    const auto accept = [keypad, entry, owner, onDone] {
        if (keypad.close({}, 250) && owner.alive()) onDone(entry->value);
    };
    const Group tick = addKey(keypad, tickPlace, accept);
    tick.setName("yes1");
    ui.assets.getImage(tick, "yes1", {.scale = 0.2});

    ui.display.input().keyPressed.connect(keypad, [keypad, entry, accept](const Key& key) {
        if (key.isEnter()) {
            // Not if it is only let go here: its press may have brought the keypad up.
            if (!key.isRepeat && std::exchange(entry->isEnterDown, key.down) && !key.down) accept();
            return true;
        }
        const std::optional<int> digit = digitOf(key.name);
        if (digit && !key.down && keypad.isOpen()) entry->type(*digit);
        return digit.has_value();
    });
    return keypad;
}

} // namespace bm
