#include "fuzz/fuzzer.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"

#include <gtest/gtest.h>

#include <cstddef>
#include <cstdlib>
#include <ctime>

namespace bm {
namespace {

// clang-format off
constexpr std::string_view hostileNumbers[] = {
    "0", "1", "-1", "-0", "0.5", "1e-300", "11", "255", "256", "1001", "2147483647", "-2147483649", "253402300800",
    "9007199254740993", "9223372036854775807", "-9223372036854775808", "18446744073709551616", "1e308", "-1e308"};

constexpr std::string_view hostileTexts[] = {
    "", " ", "nan", "inf", "1e999", "12x", "../..", "{}", "<>", "%", "%00", "%ff%fe", "'", ",,", "|", "padlock",
    "a\\r\\nb: c", "\\u0000", "\\ud83c\\udfd9", "9999-12-31 23:59:60"};

constexpr std::string_view hostileShapes[] = {"null", "true", "false", "[]", "{}", "[[]]", "[null]", "[{}]", "[-1,1e99]"};
// clang-format on

/// What ends a value, in JSON, in a form and in a tile record.
constexpr std::string_view separators = ",:[]{}&=";

/// Of the list or object that the text begins with; 0 if it is never closed.
std::size_t bracketedLength(std::string_view text) {
    int depth = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '[' || text[i] == '{') ++depth;
        if ((text[i] == ']' || text[i] == '}') && --depth == 0) return i + 1;
    }
    return 0;
}

/// Of the value that the text begins with; 0 for a key, and for a piece of a quoted text.
std::size_t valueLength(std::string_view text) {
    if (text.starts_with('[') || text.starts_with('{')) return bracketedLength(text);
    const std::string_view value = text.substr(0, text.find_first_of(separators));
    const bool isKey = text.substr(value.size()).starts_with(':');
    return isKey || value.starts_with('"') != value.ends_with('"') ? 0 : value.size();
}

int setting(const char* name, int fallback) {
    const char* value = std::getenv(name);
    return value ? parseInt(value).value_or(fallback) : fallback;
}

} // namespace

Fuzzer::Fuzzer() : seed_(setting("FUZZ_SEED", 1)) {
    random.reseed(seed_);
}

void Fuzzer::run(int rounds, const std::function<void()>& round) {
    const int seconds = setting("FUZZ_SECONDS", 0);
    const std::time_t end = std::time(nullptr) + seconds;
    int done = 0;
    setLogEnabled(false);
    for (; !testing::Test::HasFailure() && (seconds > 0 ? std::time(nullptr) < end : done < rounds); ++done) round();
    setLogEnabled(true);
    logLine("seed {}: {} rounds", seed_, done);
}

std::string Fuzzer::mutate(std::string text, int mostChanges) {
    for (int changes = random.between(1, mostChanges); changes > 0; --changes) replaceValue(text);
    if (random.oneIn(4)) damageBytes(text);
    return text;
}

std::string Fuzzer::hostileValue() {
    return std::string(random.oneIn(3) ? random.pick(hostileTexts) : random.pick(hostileNumbers));
}

void Fuzzer::replaceValue(std::string& text) {
    const std::size_t mark = text.find_first_of(":,=", random.between(0, static_cast<int>(text.size())));
    const std::size_t start = mark == text.npos ? 0 : mark + 1;
    const std::size_t length = valueLength(std::string_view(text).substr(start));
    if (length == 0) return;

    const std::string quote = mark != text.npos && text[mark] == '=' ? "" : "\"";
    std::string replacement(random.pick(hostileNumbers));
    if (random.oneIn(3)) replacement = quote + hostileValue() + quote;
    if (random.oneIn(6)) replacement = random.pick(hostileShapes);
    text.replace(start, length, replacement);
}

void Fuzzer::damageBytes(std::string& text) {
    const std::size_t at = random.between(0, static_cast<int>(text.size()));
    const std::size_t length = random.between(1, 40);
    switch (random.between(0, 4)) {
    case 0: text.resize(at); break;
    case 1: text.erase(at, length); break;
    case 2: text.insert(at, text.substr(at, length)); break;
    case 3: text.insert(at, length * length, random.pick(separators)); break;
    default: text.replace(at, 1, 1, static_cast<char>(random.between(0, 255))); break;
    }
}

} // namespace bm
