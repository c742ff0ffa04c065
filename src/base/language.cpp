#include "base/language.hpp"

#include "base/constants.hpp"
#include "base/log.hpp"
#include "base/text.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

constexpr std::string_view placeholder = "<>";
constexpr int hoursPerDay = 24;

struct ShortForm {
    double from;
    double unit;
    char suffix;
};
constexpr ShortForm shortForms[] = {{1e12, 1e12, 't'}, {1e9, 1e9, 'b'}, {1e6, 1e6, 'm'}, {1e4, 1e3, 'k'}};

bool isSupported(std::string_view code) {
    return std::find(supportedLanguages.begin(), supportedLanguages.end(), code) != supportedLanguages.end();
}

char thousandsSeparator(std::string_view code) {
    if (code == "fr" || code == "ru") return ' ';
    if (code == "de" || code == "es" || code == "nl" || code == "pt" || code == "it" || code == "id") return '.';
    return ',';
}

std::string shortText(double number, const ShortForm& form) {
    std::string text = fixedText(number / form.unit, 2);
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    return text + form.suffix;
}

std::string grouped(std::string digits, char separator) {
    const std::size_t firstDigit = digits.starts_with('-') ? 1 : 0;
    for (std::size_t end = digits.size(); end > firstDigit + 3; end -= 3) digits.insert(end - 3, 1, separator);
    return digits;
}

} // namespace

std::string languageForPreference(std::string_view preference) {
    const std::string code = lowerCase(preference.substr(0, 2));
    if (code == "in") return "id"; // Indonesian's former code
    return isSupported(code) ? code : "en";
}

const std::string& Language::setLanguage(std::string_view code) {
    if (std::string wanted = lowerCase(code); wanted != code_) {
        code_ = std::move(wanted);
        // The code may come from a saved game, so only a known one is let near a file name.
        const bool hasFile = poSource_ && code_ != "en" && isSupported(code_);
        translationTable_ = hasFile ? parsePoFile(poSource_(code_)) : TranslationTable{};
    }
    logLine("language set to {}", code_);
    return code_;
}

bool Language::usesSystemFont() const {
    return code_ == "ru" || code_ == "ja" || code_ == "ko";
}

std::string_view Language::lookUp(const TextKey& key) const {
    if (code_ == "en" || key.text.empty()) return key.text;
    auto row = translationTable_.find(tableKey(key));
    // A meaning needs no entry of its own where the word has no other.
    if (row == translationTable_.end()) row = translationTable_.find(tableKey(key.text));
    if (row == translationTable_.end()) {
        logLine("missing {}", key.text);
        return key.text;
    }
    return row->second.empty() ? key.text : row->second;
}

std::string Language::translateWith(const TextKey& key, std::initializer_list<std::string> values) const {
    std::string text(lookUp(key));
    for (const std::string& value : values) {
        const std::size_t at = text.find(placeholder);
        if (at != std::string::npos) text.replace(at, placeholder.size(), value);
    }
    if (key.text == upperCase(key.text)) return upperCase(text);
    return replaceAll(lowerCase(text), "brindlemark", "Brindlemark");
}

std::string Language::joinSentences(std::string_view first, std::string_view next, std::string_view gap) const {
    constexpr std::string_view ends[] = {".", "!", "?", "。", "！", "？"};
    const bool isEnded = std::ranges::any_of(ends, [first](std::string_view end) { return first.ends_with(end); });
    const bool isJapanese = code_ == "ja";
    return fmt::format("{}{}{}{}", first, isEnded ? "" : isJapanese ? "。" : ".", isJapanese ? "" : gap, next);
}

std::string Language::labelled(std::string_view label, std::string_view value) const {
    const std::string_view colon = code_ == "ja" ? "：" : code_ == "fr" ? " : " : ": ";
    return fmt::format("{}{}{}", label, colon, value);
}

std::string Language::comma_value(double number, Digits digits) const {
    if (!std::isfinite(number)) number = 0;
    if (digits == Digits::Short) {
        for (const ShortForm& form : shortForms) {
            if (std::abs(number) >= form.from) return shortText(number, form);
        }
        if (std::floor(number) == 0) return "";
    }
    const std::string whole = numberText(std::floor(number));
    return std::abs(number) > 1000 ? grouped(whole, thousandsSeparator(code_)) : whole;
}

std::string Language::rank_value(std::int64_t rank) const {
    std::string number = comma_value(static_cast<double>(rank));
    if (rank >= 100) return number;
    if (rank >= 4 && rank <= 20) return number + "th";
    switch (rank % 10) {
    case 1: return number + "st";
    case 2: return number + "nd";
    case 3: return number + "rd";
    default: return number + "th";
    }
}

std::string Language::hoursText(double hours) const {
    return hours == 1 ? translate("1 hr") : translate("<> hrs", hours);
}

std::string Language::minutesText(double minutes) const {
    return minutes == 1 ? translate("1 min") : translate("<> mins", minutes);
}

std::string Language::convert_minutes(double seconds) const {
    if (seconds <= 0) return translate("immediate");
    const double hours = std::floor(seconds / secondsPerHour);
    const double minutes = std::floor(floorMod(seconds, secondsPerHour) / secondsPerMinute);
    if (hours == 0 && minutes == 0) return translate("under 1 min");
    if (hours >= hoursPerDay) return translate("<> days", comma_value(std::floor(hours / hoursPerDay))) + " ";

    std::string text;
    if (hours > 0) text += hoursText(hours) + " ";
    if (minutes > 0) text += minutesText(minutes);
    return text;
}

std::string Language::getTimePlayed(double seconds) const {
    const char* gap = code_ == "ja" || code_ == "ko" ? " " : ",  ";
    const double days = std::floor(seconds / secondsPerDay);
    const double hours = std::floor(floorMod(seconds, secondsPerDay) / secondsPerHour);
    const double minutes = floorMod(seconds, secondsPerHour) / secondsPerMinute;

    std::string text;
    if (days > 0) text += (days == 1 ? translate("1 day") : translate("<> days", comma_value(days))) + gap;
    if (hours > 0) text += hoursText(hours) + gap;
    if (minutes > 0) text += minutesText(std::floor(minutes));
    return text;
}

void Language::dumpStrings() const {
    for (const auto& [key, translation] : translationTable_) logLine("{} = {}", key, translation);
}

} // namespace bm
