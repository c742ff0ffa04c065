#include "view/overlays/settings/email_entry.hpp"

#include "base/text.hpp"
#include "base/utf8.hpp"
#include "city/online/account_link.hpp"
#include "engine/display/text_field.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/widget_state.hpp"

#include <algorithm>
#include <cctype>

namespace bm {
namespace {

constexpr std::size_t codeLength = 6;
constexpr Color darkRed{0.7, 0.05, 0.05};

bool isLetter(char character) {
    return (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z');
}

bool isMadeOfLettersAnd(std::string_view text, std::string_view others) {
    return !text.empty() && std::ranges::all_of(text, [others](char character) {
        return isLetter(character) || others.find(character) != std::string_view::npos;
    });
}

/// The field's text in lower case, which it then shows too.
std::string lowered(const TextField& field) {
    std::string text = lowerCase(field.text());
    if (text != field.text()) field.setText(text);
    return text;
}

/// Owned by its popup.
class EmailEntry {
public:
    EmailEntry(Ui& ui, Popup popup, AccountLink& accounts, std::function<void(const std::string&)> onDone)
        : ui_(ui), popup_(std::move(popup)), accounts_(accounts), onDone_(std::move(onDone)) {}

    void showAddressPage() {
        popup_.onDismiss([this] { finish(""); });
        popup_.addButton(ui_.translate("NO"), -120).onRelease([this] { finish(""); });
        proceed_ = popup_.addPurchaseButton(ui_.translate("SECURE NOW"), 120).onRelease([this] { showCodePage(); });
        proceed_.setInactive();

        page_ = popup_.addGroup();
        const TextField first = addField(ui_.translate("email"), ui_.translate("enter your email"), -65);
        const TextField second = addField(ui_.translate("confirm"), ui_.translate("confirm your email"), -17);
        const Label error = addNote("", 20, darkRed);
        addNote(ui_.translate("your email protects your city. lose your phone? switch devices? no problem - your "
                              "progress is backed up and ready to restore"),
                72, uiColour3);
        for (const TextField& field : {first, second}) {
            field.onChange([this, first, second, error] { error.setText(compare(lowered(first), lowered(second))); });
        }
        first.setNext(second);
        second.setNext(first);
        first.onSubmit([second] { second.focus(); });
        second.onSubmit([this] {
            if (proceed_.isActive()) showCodePage();
        });
        first.focus();
    }

private:
    /// Lets the player go on only with a valid address, typed twice alike. Returns the complaint, if there is one.
    std::string compare(const std::string& first, const std::string& second) {
        address_ = first;
        proceed_.setActive(isValidEmail(first) && first == second);
        if (first.empty()) return "";
        if (!isValidEmail(first)) return ui_.translate("email is incorrect");
        return second.empty() || first == second ? "" : ui_.translate("email does not match");
    }

    void showCodePage() {
        accounts_.requestEmailCode(address_);
        proceed_.setText(ui_.translate("confirm"));
        proceed_.setInactive();
        proceed_.onRelease([this] { finish(address_); });

        page_.clear();
        const TextField field = addField(ui_.translate("code"), ui_.translate("enter your code"), -60);
        addNote(ui_.translate("a 6-digit verification code has been sent to your email. please enter it above"), 5,
                uiColour3);
        addNote(ui_.translate("warning: do not close this window until you've entered the correct code"), 70, darkRed);
        field.onChange([this, field] { takeCode(field.text()); });
        field.onSubmit([this] {
            if (proceed_.isActive()) finish(address_);
        });
        field.focus();
    }

    void takeCode(std::string code) {
        std::erase_if(code, [](unsigned char character) { return std::isspace(character); });
        if (std::exchange(code_, code) == code) return;
        proceed_.setInactive();
        if (utf8::length(code) != codeLength) return;
        accounts_.checkEmailCode(popup_, address_, code, [this, code](bool isMatch) {
            if (code != code_ || !popup_.isOpen()) return;
            if (isMatch) return proceed_.setActive();
            finish("");
            msgbox(ui_, "secure your city", "invalid verification code");
        });
    }

    void finish(const std::string& address) {
        popup_.close([onDone = onDone_, address] { onDone(address); });
    }

    TextField addField(std::string label, std::string placeholder, double y) const {
        addText(ui_, page_,
                {.text = std::move(label),
                 .at = {-165, y},
                 .size = 18,
                 .color = uiColour3,
                 .width = 120,
                 .align = Align::Right,
                 .oneLine = true});
        return {page_, {.at = {60, y}, .size = {420, 36}, .placeholder = std::move(placeholder)}};
    }

    Label addNote(std::string text, double y, const Color& color) const {
        return addText(ui_, page_,
                       {.text = std::move(text), .at = {0, y}, .size = 17, .color = color, .width = 560, .height = 62});
    }

    Ui& ui_;
    Popup popup_;
    AccountLink& accounts_;
    std::function<void(const std::string&)> onDone_;
    Group page_;
    Button proceed_;
    std::string address_;
    std::string code_; ///< As it stands in the field now; an answer about any other is stale.
};

} // namespace

bool isValidEmail(std::string_view address) {
    const std::size_t at = address.find('@');
    const std::size_t lastDot = address.rfind('.');
    if (at == std::string_view::npos || lastDot == std::string_view::npos || lastDot < at) return false;
    const std::string_view ending = address.substr(lastDot + 1);
    return isMadeOfLettersAnd(address.substr(0, at), "0123456789._%+-") &&
           isMadeOfLettersAnd(address.substr(at + 1, lastDot - at - 1), "0123456789.-") &&
           isMadeOfLettersAnd(ending, "") && ending.size() >= 2;
}

void showEmailEntry(Ui& ui, const Group& parent, AccountLink& accounts,
                    std::function<void(const std::string&)> onDone) {
    const Popup popup(ui,
                      {.title = ui.translate("secure your city"), .size = {620, 290}, .dim = 0.5, .parent = parent});
    attachState(popup, EmailEntry(ui, popup, accounts, std::move(onDone)))->showAddressPage();
}

} // namespace bm
