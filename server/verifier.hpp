/// Proves that a player can read an address's mail, by sending a code there.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <utility>

namespace bm::server {

/// A code is kept in memory only, and is written nowhere but in its mail.
class Verifier {
public:
    static constexpr std::int64_t codeLifeSeconds = 30 * 60;

    /// A city id and an address.
    using Claim = std::pair<std::string, std::string>;

    explicit Verifier(std::string outbox) : outbox_(std::move(outbox)) {}

    /// Mails a new code, which replaces any earlier one.
    void sendCode(const Claim& claim, std::int64_t now);

    /// A wrong try voids the code. A right one may be repeated: the game checks again at every keystroke.
    bool check(const Claim& claim, const std::string& digits, std::int64_t now);

private:
    struct Code {
        std::string digits;
        std::int64_t expiry = 0;
    };

    void post(const std::string& mail, std::int64_t now) const;

    std::string outbox_;
    std::map<Claim, Code> codes_;
};

} // namespace bm::server
