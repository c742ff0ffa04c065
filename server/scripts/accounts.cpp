/// Binding a city to an e-mail address or a sign-in account, and finding it again from another device.
#include "server/scripts/scripts.hpp"
#include "server/text.hpp"

#include <fmt/format.h>

namespace bm::server {
namespace {

struct Channel {
    const char* field;   ///< Its name in a form, in a reply and in the database.
    const char* unbound; ///< What the game sends for "no account".
};

constexpr Channel email{"email", ""};
constexpr Channel google{"gpid", "0"};
constexpr Channel apple{"appleid", "0"};

std::string addressOf(const Call& call) {
    const std::string& address = call.form.text(email.field);
    if (!isEmailAddress(address)) throw malformed(email.field);
    return foldCase(address);
}

std::string verifiedAddressOf(const Call& call) {
    std::string address = addressOf(call);
    if (!call.database.first("SELECT 1 FROM verified_addresses WHERE city = ? AND address = ?", call.city, address)) {
        throw Refusal(Status::Forbidden, "the address has not been verified for this city");
    }
    return address;
}

/// A city has one account on each channel; an account may have many cities.
std::string bindCity(const Call& call, const Channel& channel, const std::string& account) {
    if (call.form.cityId("id") != call.city) throw Refusal(Status::Forbidden, "\"id\" is another city");
    if (account.empty() || account == channel.unbound) {
        call.database.change("DELETE FROM bindings WHERE city = ? AND channel = ?", call.city, channel.field);
    } else {
        call.database.change("REPLACE INTO bindings (city, channel, account) VALUES (?, ?, ?)", call.city,
                             channel.field, account);
    }
    return done;
}

/// The cities that can be restored from an account. The game reads only the first row, so the furthest city leads, and
/// the one asking comes last among equals.
std::string lookUp(const Call& call, const Channel& channel, const std::string& account) {
    return call.database.rows(fmt::format("SELECT id AS deviceid, name, level, residential, likes, ?2 AS {} "
                                          "FROM cities JOIN saves ON saves.city = id "
                                          "WHERE id IN (SELECT city FROM bindings WHERE channel = ?1 AND account = ?2) "
                                          "ORDER BY level DESC, cities.xp DESC, id = ?3, id LIMIT {}",
                                          channel.field, maxRows),
                              channel.field, account, call.city);
}

} // namespace

std::string sendCode(const Call& call) {
    const std::string address = addressOf(call);
    const std::string& digits = call.form.text("code");
    if (digits.empty()) {
        call.verifier.sendCode({call.city, address}, call.now);
        return "1";
    }
    if (!call.verifier.check({call.city, address}, digits, call.now)) return "0";
    call.database.change("INSERT OR IGNORE INTO verified_addresses (city, address) VALUES (?, ?)", call.city, address);
    return "1";
}

std::string setEmail(const Call& call) {
    return bindCity(call, email, call.form.text(email.field).empty() ? email.unbound : verifiedAddressOf(call));
}

std::string getEmail(const Call& call) {
    return lookUp(call, email, verifiedAddressOf(call));
}

std::string setGoogle(const Call& call) {
    return bindCity(call, google, call.form.text(google.field));
}

std::string getGoogle(const Call& call) {
    return lookUp(call, google, call.form.text(google.field));
}

std::string setApple(const Call& call) {
    return bindCity(call, apple, call.form.text(apple.field));
}

std::string getApple(const Call& call) {
    return lookUp(call, apple, call.form.text(apple.field));
}

std::string linkGames(const Call& call) {
    const std::string& takenOver = call.form.cityId("linkdid");
    if (!call.database.first("SELECT 1 FROM verified_addresses AS mine JOIN verified_addresses AS theirs "
                             "USING (address) WHERE mine.city = ? AND theirs.city = ?",
                             call.city, takenOver)) {
        throw Refusal(Status::Forbidden, "the two cities share no verified address");
    }
    // A city that had itself been taken over may be in play on another device, so its id still stands for it. The ids
    // that led to it lead on.
    if (call.database.change("UPDATE takeovers SET taken_over = ? WHERE taken_over = ?", takenOver, call.city) == 0) {
        call.database.change("REPLACE INTO takeovers (given_up, taken_over) VALUES (?, ?)", call.city, takenOver);
    }
    call.database.change("DELETE FROM takeovers WHERE given_up = ?", takenOver);
    // A city without a save was hardly begun, so nobody is to see it once it is given up. Playing it on lists it again.
    if (call.city != takenOver) {
        call.database.change("UPDATE cities SET listed = 0 WHERE id = ? AND id NOT IN (SELECT city FROM saves)",
                             call.city);
    }
    return done;
}

} // namespace bm::server
