#include "view/overlays/settings/email_entry.hpp"

#include "base/text.hpp"
#include "base/utf8.hpp"
#include "city/online/online.hpp"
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
    EmailEntry(Ui& ui, Popup popup, Online& online, std::function<void(const std::string&)> onDone)
        : ui_(ui), popup_(std::move(popup)), online_(online), onDone_(std::move(onDone)) {}

    void showAddressPage() {
        popup_.onDismiss([this] { finish(""); });
        popup_.addButton(ui_.translate("NO"), -120).onRelease([this] { finish(""); });
        proceed_ = popup_.addPurchaseButton(ui_.translate("SECURE NOW"), 120).onRelease([this] { requestCode(); });
        proceed_.setInactive();

        page_ = popup_.addGroup();
        const TextField first = addField(ui_.translate("email"), ui_.translate("enter your email"), -65);
        const TextField second = addField(ui_.translate("confirm"), ui_.translate("confirm your email"), -17);
        status_ = addNote("", 20, darkRed);
        addNote(ui_.translate("your email protects your city. lose your phone? switch devices? no problem - your "
                              "progress is backed up and ready to restore"),
                72, uiColour3);
        for (const TextField& field : {first, second}) {
            field.onChange([this, first, second] { say(compare(lowered(first), lowered(second)), darkRed); });
        }
        first.setNext(second);
        second.setNext(first);
        first.onSubmit([second] { second.focus(); });
        second.onSubmit([this] {
            if (proceed_.isActive()) requestCode();
        });
        first.focus();
    }

private:
    /// Lets the player go on only with a valid address, typed twice alike. Returns the complaint, if there is one.
    std::string compare(const std::string& first, const std::string& second) {
        address_ = first;
        awaited_.clear();
        proceed_.setActive(isValidEmail(first) && first == second);
        if (first.empty()) return "";
        if (!isValidEmail(first)) return ui_.translate("email is incorrect");
        return second.empty() || first == second ? "" : ui_.translate("email does not match");
    }

    void requestCode() {
        proceed_.setInactive();
        await(address_);
        online_.accounts.requestEmailCode(popup_, address_,
                                          {[this, asked = address_] {
                                               if (isAwaited(asked)) showCodePage();
                                           },
                                           [this, asked = address_] {
                                               if (!isAwaited(asked)) return;
                                               say("", darkRed);
                                               proceed_.setActive();
                                               online_.link.showNoConnection();
                                           }});
    }

    void showCodePage() {
        proceed_.setText(ui_.translate("CONFIRM"));
        proceed_.setInactive();
        proceed_.onRelease([this] { finish(address_); });

        page_.clear();
        const TextField field = addField(ui_.translate("code"), ui_.translate("enter your code"), -60);
        status_ = addNote("", 5, uiColour3);
        askForCode();
        addNote(ui_.translate("warning: do not close this window until you've entered the correct code"), 70, darkRed);
        field.onChange([this, field] { takeCode(field); });
        field.onSubmit([this] {
            if (proceed_.isActive()) finish(address_);
        });
        field.focus();
    }

    void askForCode() {
        awaited_.clear();
        say(ui_.translate("a 6-digit verification code has been sent to your email. please enter it above"), uiColour3);
    }

    void takeCode(const TextField& field) {
        std::string code = field.text();
        std::erase_if(code, [](unsigned char character) { return std::isspace(character); });
        if (code == awaited_) return;
        proceed_.setInactive();
        askForCode();
        if (utf8::length(code) != codeLength) return;

        await(code);
        online_.accounts.checkEmailCode(popup_, address_, code,
                                        {[this, code](bool isMatch) {
                                             if (isAwaited(code)) isMatch ? acceptCode() : refuseCode();
                                         },
                                         [this, code, field] {
                                             if (!isAwaited(code)) return;
                                             field.setText("");
                                             askForCode();
                                             online_.link.showNoConnection();
                                         }});
    }

    void acceptCode() {
        say("", uiColour3);
        proceed_.setActive();
    }

    void refuseCode() {
        finish("");
        msgbox(ui_, "secure your city", "invalid verification code");
    }

    void await(const std::string& question) {
        awaited_ = question;
        say(ui_.translate("loading, please wait..."), uiColour3);
    }

    bool isAwaited(const std::string& question) const { return question == awaited_ && popup_.isOpen(); }

    void say(std::string text, const Color& color) const {
        status_.setText(std::move(text));
        status_.setColor(color);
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
    Online& online_;
    std::function<void(const std::string&)> onDone_;
    Group page_;
    Button proceed_;
    Label status_; ///< What is wrong, awaited or asked for.
    std::string address_;
    std::string awaited_; ///< The address or code that the server was asked about, until the player changes it.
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

void showEmailEntry(Ui& ui, const Group& parent, Online& online, std::function<void(const std::string&)> onDone) {
    const Popup popup(ui,
                      {.title = ui.translate("secure your city"), .size = {620, 290}, .dim = 0.5, .parent = parent});
    attachState(popup, EmailEntry(ui, popup, online, std::move(onDone)))->showAddressPage();
}

} // namespace bm
