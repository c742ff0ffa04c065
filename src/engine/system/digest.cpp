#include "engine/system/digest.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/evp.h>

#include <array>
#include <stdexcept>

namespace bm {

std::string md5Hex(std::string_view text) {
    std::array<unsigned char, 16> digest{};
    if (EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_md5(), nullptr) != 1) {
        throw std::runtime_error("the cipher library offers no MD5");
    }
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

} // namespace bm
