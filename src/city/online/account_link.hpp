/// Securing a city with an e-mail address or an account, and finding the city that one already secures.
#pragma once

#include "city/online/platform_account.hpp"
#include "city/online/server_log.hpp"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

struct OutsideServices;

enum class LinkChannel { Email, Google, Apple, Count };

/// "email", "google" or "apple".
std::string_view toText(LinkChannel);

class AccountLink {
public:
    /// Given the other city that the account secures, if there is one worth taking over. Whether to is for the player
    /// to say.
    using OnSearched = OnReply<std::optional<LeaderboardEntry>>;

    AccountLink(ServerLink&, ServerLog&, OutsideServices&);

    /// Has the server mail a six-digit code to the address.
    void requestEmailCode(Owner, std::string_view address, OnReply<> onSent);
    void checkEmailCode(Owner, std::string_view address, std::string_view code, OnReply<bool> onAnswer);

    /// Binds an account to this city, calls `onBound`, and then looks for another city that is bound to it. An e-mail
    /// address must have answered its code; a platform asks the player to sign in, and needs no address.
    void checkAndLoadASavedCity(Owner, LinkChannel, const std::string& address, std::function<void()> onBound,
                                OnSearched);

    /// The two halves of that. Binding the city to no account sets it free.
    void bind(Owner, LinkChannel, const std::string& id, OnReply<> onBound);
    void lookUp(Owner, LinkChannel, const std::string& id, OnSearched);

    PlatformAccount google;
    PlatformAccount apple;

private:
    /// Logs what the look-up found.
    bool isWorthTakingOver(const std::vector<LeaderboardEntry>& found);

    ServerLink& link_;
    ServerLog& log_;
};

} // namespace bm
