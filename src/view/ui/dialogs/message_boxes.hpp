/// The boxes that tell the player something, or ask yes or no. Titles and messages are English keys.
///
/// A box stays up if its owner ends, but then calls nobody back.
#pragma once

#include "engine/system/scope.hpp"
#include "view/ui/palette.hpp"

#include <functional>
#include <string>
#include <string_view>

namespace bm {

struct Ui;

struct MessageOptions {
    std::string title;
    std::string message;
    Color titleColor = uiColour3;
    bool isTranslated = false; ///< of the message, as when values had to be filled in
};

void msgbox(Ui& ui, std::string_view title, std::string_view message);
void msgbox(Ui& ui, Owner owner, const MessageOptions& options, std::function<void()> onClose = {});

struct QuestionOptions {
    std::string title;
    std::string message;
    bool showRemember = false; ///< "remember my choice and don't show this again"
    bool showWarning = false;
    bool isTranslated = false; ///< of the message
};

struct YesNoAnswer {
    bool yes = false; ///< closing the box is a no
    bool remember = false;
};

void yesNoBox(Ui& ui, Owner owner, const QuestionOptions& options, std::function<void(YesNoAnswer)> onAnswer);

} // namespace bm
