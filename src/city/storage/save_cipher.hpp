/// The wrapping of a save file: AES-256-CBC with PKCS#7 padding, as one line of Base64.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace bm {

/// The key is the pass phrase's MD5 digest as 32 hexadecimal characters, and the initialisation vector is zero.
class SaveCipher {
public:
    explicit SaveCipher(std::string_view passPhrase);

    /// Each gives nothing when it fails.
    std::optional<std::string> encrypt(std::string_view plainText) const;
    std::optional<std::string> decrypt(std::string_view fileText) const;

private:
    enum class Direction { Decrypt = 0, Encrypt = 1 };

    std::optional<std::string> transform(std::string_view input, Direction) const;

    std::string key_;
};

} // namespace bm
