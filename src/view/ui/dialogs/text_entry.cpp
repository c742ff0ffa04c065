#include "view/ui/dialogs/text_entry.hpp"

#include "base/text.hpp"
#include "base/utf8.hpp"
#include "engine/display/text_field.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr std::size_t maxCharacters = 30;
constexpr char32_t lastOfBasicPlane = 0xFFFF;
constexpr Vec2 panelSize{500, 200};

} // namespace

std::string cleanEnteredText(std::string_view typed) {
    std::u32string characters = utf8::decode(typed);
    std::erase_if(characters, [](char32_t character) { return character > lastOfBasicPlane; });
    characters.resize(std::min(characters.size(), maxCharacters));
    std::erase_if(characters, [](char32_t character) { return character == U'\n' || character == U'&'; });
    const std::string text = utf8::encode(characters);
    return utf8::isBlank(text) ? "" : utf8::lowerCase(trim(text));
}

void showTextEntry(Ui& ui, Owner owner, const TextEntryOptions& options,
                   std::function<void(const std::string&, bool)> onDone) {
    const Popup popup(ui, {.title = ui.translate(options.title),
                           .size = panelSize,
                           .offset = {0, -20},
                           .dim = options.modal ? 0.5 : 0.3,

                           .closesFromOutside = !options.modal});
    const auto finish = [popup, owner, onDone](const std::string& text, bool accepted) {
        if (!popup.isOpen()) return;
        popup.remove();
        if (owner.alive()) onDone(text, accepted);
    };
    const auto cancel = [finish] { finish("", false); };
    popup.onDismiss([cancel, isModal = options.modal] {
        if (!isModal) cancel();
    });
    ui.scenes.holdInput(popup, cancel);
    if (!options.modal) onClick(addTouchArea(popup, {}, panelSize), cancel);

    const TextField field(popup, {.size = {400, 36}, .text = options.text});
    field.focus();
    field.selectAll();

    const auto accept = [finish, field] { finish(cleanEnteredText(field.text()), true); };
    field.onSubmit(accept);
    newButton(ui, popup, {.text = ui.translate(options.button), .at = {0, panelSize.y / 2}, .size = {200, 42}})
        .onRelease(accept);
}

} // namespace bm
