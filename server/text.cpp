#include "server/text.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/evp.h>
#include <openssl/md5.h>
#include <utf8proc.h>

#include <algorithm>
#include <cstddef>
#include <cstdlib>
#include <ctime>
#include <memory>
#include <stdexcept>

namespace bm::server {
namespace {

constexpr std::size_t maxIdLength = 64;

bool isLetter(char letter) {
    return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
}

/// Whether the text is not empty and holds only ASCII letters, digits and the given marks.
bool isWord(std::string_view text, std::string_view marks) {
    return !text.empty() && std::ranges::all_of(text, [marks](char letter) {
        return isLetter(letter) || (letter >= '0' && letter <= '9') || marks.find(letter) != marks.npos;
    });
}

} // namespace

bool isCityId(std::string_view text) {
    return text.size() <= maxIdLength && isWord(text, "-_");
}

bool isEmailAddress(std::string_view text) {
    const std::string_view mailbox = takeUntil(text, '@');
    const std::size_t lastDot = text.rfind('.');
    if (lastDot == text.npos) return false;
    const std::string_view ending = text.substr(lastDot + 1);
    return isWord(mailbox, "._%+-") && isWord(text.substr(0, lastDot), ".-") && ending.size() >= 2 &&
           std::ranges::all_of(ending, isLetter);
}

std::string md5Hex(std::string_view text) {
    unsigned char digest[MD5_DIGEST_LENGTH];
    if (!EVP_Digest(text.data(), text.size(), digest, nullptr, EVP_md5(), nullptr)) {
        throw std::runtime_error("MD5 is not available");
    }
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

std::string foldCase(const std::string& text) {
    const std::unique_ptr<utf8proc_uint8_t, decltype(&std::free)> folded(
        utf8proc_NFKC_Casefold(reinterpret_cast<const utf8proc_uint8_t*>(text.c_str())), &std::free);
    // Text that is not UTF-8 has no case to fold.
    return folded ? reinterpret_cast<const char*>(folded.get()) : text;
}

std::string localTimeText(std::int64_t time) {
    const std::time_t seconds = time;
    std::tm fields{};
    localtime_r(&seconds, &fields);
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &fields)};
}

std::string_view takeUntil(std::string_view& text, char separator) {
    const std::string_view piece = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(piece.size() + 1, text.size()));
    return piece;
}

} // namespace bm::server
