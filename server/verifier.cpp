#include "server/verifier.hpp"

#include <fmt/format.h>
#include <openssl/rand.h>

#include <cstddef>
#include <filesystem>
#include <fstream>
#include <stdexcept>

namespace bm::server {
namespace {

namespace fs = std::filesystem;

constexpr std::size_t codeLength = 6;

/// Six digits, all different.
std::string makeCode() {
    // Bytes from 250 up would favour the low digits.
    constexpr unsigned fairBytes = 250;
    std::string code;
    while (code.size() < codeLength) {
        unsigned char byte = 0;
        if (RAND_bytes(&byte, 1) != 1) throw std::runtime_error("no secure random numbers");
        const char digit = static_cast<char>('0' + byte % 10);
        if (byte < fairBytes && code.find(digit) == code.npos) code += digit;
    }
    return code;
}

std::string composeMail(const std::string& address, const std::string& code) {
    return fmt::format("To: {}\n"
                       "Subject: Your Brindlemark 3 verification code\n"
                       "\n"
                       "Your code is {}\n"
                       "\n"
                       "Enter it in the game within {} minutes to secure or restore your city.\n"
                       "If you did not ask for it, you need do nothing.\n",
                       address, code, Verifier::codeLifeSeconds / 60);
}

} // namespace

void Verifier::sendCode(const Claim& claim, std::int64_t now) {
    std::erase_if(codes_, [now](const auto& entry) { return entry.second.expiry <= now; });
    const Code code{makeCode(), now + codeLifeSeconds};
    post(composeMail(claim.second, code.digits), now);
    codes_[claim] = code;
}

bool Verifier::check(const Claim& claim, const std::string& digits, std::int64_t now) {
    const auto found = codes_.find(claim);
    if (found != codes_.end() && now < found->second.expiry && found->second.digits == digits) return true;
    codes_.erase(claim);
    return false;
}

/// The names sort by age, and a mail has its name only once it is whole.
void Verifier::post(const std::string& mail, std::int64_t now) const {
    fs::create_directories(outbox_);
    const fs::path draft = fs::path(outbox_) / ".draft";
    std::ofstream file(draft);
    fs::permissions(draft, fs::perms::owner_read | fs::perms::owner_write);
    file << mail;
    file.close();
    if (!file) throw std::runtime_error("cannot write to " + outbox_);

    fs::path name;
    int serial = 0;
    do {
        name = fs::path(outbox_) / fmt::format("{}-{:04}.eml", now, ++serial);
    } while (fs::exists(name));
    fs::rename(draft, name);
}

} // namespace bm::server
