/// The dialog for typing a name or a search word.
#pragma once

#include "engine/system/scope.hpp"

#include <functional>
#include <string>
#include <string_view>

namespace bm {

struct Ui;

struct TextEntryOptions {
    std::string title;  ///< an English key
    std::string button; ///< likewise
    std::string text;   ///< starts out selected
    bool modal = false; ///< only the button and the keyboard end it
};

/// `onDone` is called once: with the cleaned text, which may be empty, or with "" and false after a cancel.
void showTextEntry(Ui& ui, Owner owner, const TextEntryOptions& options,
                   std::function<void(const std::string& text, bool accepted)> onDone);

/// At most 30 characters, without emoji, "&" and line breaks, trimmed and in lower case.
std::string cleanEnteredText(std::string_view typed);

} // namespace bm
