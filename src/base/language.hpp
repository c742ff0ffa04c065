/// The player's language: translates the game's English texts, and writes numbers and durations to suit.
#pragma once

#include "base/numbers.hpp"
#include "base/po_file.hpp"
#include "base/text_key.hpp"

#include <array>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace bm {

constexpr std::array<std::string_view, 11> supportedLanguages{"en", "fr", "de", "es", "pt", "nl",
                                                              "it", "ru", "ja", "ko", "id"};

/// The supported language for a system preference such as "pt_BR.UTF-8"; English when there is none.
std::string languageForPreference(std::string_view preference);

/// How `comma_value` writes a number.
enum class Digits {
    Short, ///< "12.35k" from 10,000 up, and nothing at all for 0
    Exact, ///< "12,345" and "0"
};

class Language {
public:
    /// Gives the text of a language's ".po" file; empty when there is none.
    using PoSource = std::function<std::string(const std::string& code)>;

    /// Starts in English.
    explicit Language(PoSource poSource = {}) : poSource_(std::move(poSource)) {}

    /// Takes the code as it is, lower-cased, and returns it. Texts already on the screen do not change.
    const std::string& setLanguage(std::string_view code);
    const std::string& getLanguage() const { return code_; }

    /// Whether body text is set in the system's bold face, as Russian, Japanese and Korean are.
    bool usesSystemFont() const;

    /// The text to show for an English key. Each value, a text or a number, fills the first "<>" that is left.
    /// The whole result is in capitals when the key is, and otherwise in lower case.
    template <typename... Values>
    std::string translate(TextKey key, const Values&... values) const {
        return translateWith(key, {valueText(values)...});
    }

    /// Two sentences in a row, as "happiness is low. build a park". The first gets a full stop if it has no end yet.
    std::string joinSentences(std::string_view first, std::string_view next, std::string_view gap = " ") const;

    /// A value with its label: "reward: $500".
    std::string labelled(std::string_view label, std::string_view value) const;

    std::string comma_value(double number, Digits digits = Digits::Short) const;

    /// "1st", "22nd"; from 100 up the number alone.
    std::string rank_value(std::int64_t rank) const;

    /// A waiting time, given in seconds: "immediate", "under 1 min", "2 hrs 5 mins", "3 days ".
    std::string convert_minutes(double seconds) const;

    /// A play time in days, hours and minutes.
    std::string getTimePlayed(double seconds) const;

    /// Logs every key with its translation.
    void dumpStrings() const;

private:
    template <typename Value>
    static std::string valueText(const Value& value) {
        if constexpr (std::is_arithmetic_v<Value>) {
            return numberText(static_cast<double>(value));
        } else {
            return std::string(value);
        }
    }

    std::string translateWith(const TextKey& key, std::initializer_list<std::string> values) const;
    std::string_view lookUp(const TextKey& key) const;
    std::string hoursText(double hours) const;
    std::string minutesText(double minutes) const;

    PoSource poSource_;
    std::string code_ = "en";
    TranslationTable translationTable_;
};

} // namespace bm
