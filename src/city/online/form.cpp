#include "city/online/form.hpp"

#include "base/numbers.hpp"

#include <array>
#include <cstddef>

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

Form& Form::add(std::string_view name, double value) {
    return add(name, numberText(value));
}

Form& Form::addEncoded(std::string_view name, std::string_view encodedValue) {
    if (!text_.empty()) text_ += '&';
    text_.append(name).append("=").append(encodedValue);
    return *this;
}

} // namespace bm
