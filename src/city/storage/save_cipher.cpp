#include "city/storage/save_cipher.hpp"

#include "base/text.hpp"
#include "engine/system/digest.hpp"

#include <openssl/evp.h>

#include <memory>

namespace bm {
namespace {

constexpr std::size_t blockSize = 16;
/// Far more than any save, and well within the `int` that the library counts in.
constexpr std::size_t largestInput = 256 << 20;

const unsigned char* bytesOf(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

unsigned char* writableBytesOf(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

std::string toBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(EVP_EncodeBlock(writableBytesOf(text), bytesOf(bytes), static_cast<int>(bytes.size())));
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    if (text.empty() || text.size() % 4 != 0 || text.size() > largestInput) return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    const int length = EVP_DecodeBlock(writableBytesOf(bytes), bytesOf(text), static_cast<int>(text.size()));
    // The library decodes the padding too, as zeros.
    const int padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    if (length < padding) return std::nullopt;
    bytes.resize(length - padding);
    return bytes;
}

} // namespace

SaveCipher::SaveCipher(std::string_view passPhrase) : key_(md5Hex(passPhrase)) {}

std::optional<std::string> SaveCipher::encrypt(std::string_view plainText) const {
    const std::optional<std::string> cipherText = transform(plainText, Direction::Encrypt);
    return cipherText ? std::optional(toBase64(*cipherText)) : std::nullopt;
}

std::optional<std::string> SaveCipher::decrypt(std::string_view fileText) const {
    const std::optional<std::string> cipherText = fromBase64(trimmedView(fileText));
    return cipherText ? transform(*cipherText, Direction::Decrypt) : std::nullopt;
}

std::optional<std::string> SaveCipher::transform(std::string_view input, Direction direction) const {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    if (!context || input.size() > largestInput) return std::nullopt;

    const unsigned char zeroVector[blockSize] = {};
    std::string output(input.size() + blockSize, '\0');
    unsigned char* out = writableBytesOf(output);
    int bodyLength = 0;
    int tailLength = 0;
    const bool succeeded =
        EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, bytesOf(key_), zeroVector,
                          static_cast<int>(direction)) == 1 &&
        EVP_CipherUpdate(context.get(), out, &bodyLength, bytesOf(input), static_cast<int>(input.size())) == 1 &&
        EVP_CipherFinal_ex(context.get(), out + bodyLength, &tailLength) == 1;
    if (!succeeded) return std::nullopt;
    output.resize(bodyLength + tailLength);
    return output;
}

} // namespace bm
