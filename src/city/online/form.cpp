#include "city/online/form.hpp"

#include "base/numbers.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/evp.h>

#include <array>
#include <cstddef>
#include <stdexcept>

namespace bm {

std::string percentEncode(std::string_view text, std::string_view alsoKept) {
    // A whole map passes through here with every upload, hence the table.
    std::array<bool, 256> isKept{};
    constexpr std::string_view lettersAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    for (unsigned char byte : lettersAndDigits) isKept[byte] = true;
    for (unsigned char byte : alsoKept) isKept[byte] = true;

    constexpr std::string_view hexDigits = "0123456789ABCDEF";
    std::string encoded(text.size() * 3, '%');
    char* out = encoded.data();
    for (unsigned char byte : text) {
        if (isKept[byte]) {
            *out++ = static_cast<char>(byte);
        } else {
            out[1] = hexDigits[byte / 16];
            out[2] = hexDigits[byte % 16];
            out += 3;
        }
    }
    encoded.resize(static_cast<std::size_t>(out - encoded.data()));
    return encoded;
}

std::string md5Hex(std::string_view text) {
    std::array<unsigned char, 16> digest{};
    if (EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_md5(), nullptr) != 1) {
        throw std::runtime_error("the cipher library offers no MD5");
    }
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

Form& Form::add(std::string_view name, double value) {
    return add(name, numberText(value));
}

Form& Form::addEncoded(std::string_view name, std::string_view encodedValue) {
    if (!text_.empty()) text_ += '&';
    text_.append(name).append("=").append(encodedValue);
    return *this;
}

} // namespace bm
