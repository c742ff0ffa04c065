/// Securing a city with an e-mail address or an account, and finding the city that one already secures.
#pragma once

#include "city/online/platform_account.hpp"
#include "city/online/server_log.hpp"

#include <functional>
#include <optional>
#include <string_view>

namespace bm {

struct OutsideServices;

enum class LinkChannel { Email, Google, Apple, Count };

/// "email", "google" or "apple".
std::string_view toText(LinkChannel);

class AccountLink {
public:
    AccountLink(ServerLink&, ServerLog&, OutsideServices&);

    /// Has the server mail a six-digit code to the address.
    void requestEmailCode(std::string_view address);
    /// Also false when the request fails, and at once while offline.
    void checkEmailCode(Owner, std::string_view address, std::string_view code, std::function<void(bool)> onMatch);

    /// Binds the channel's address or id, as the game state holds it, to this city, and looks for other cities bound to
    /// it. `onOtherCity` is called only for one that is worth taking over: it is for the player to say whether to.
    void checkAndLoadASavedCity(Owner, LinkChannel, std::function<void(const LeaderboardEntry&)> onOtherCity,
                                std::function<void(bool)> onConnected = {});

    /// The two halves of that, neither of which does anything while offline.
    void bind(LinkChannel);
    void lookUp(Owner, LinkChannel, std::function<void(std::optional<LeaderboardEntry>)> onAnswer);

    /// The last look-up was never answered, or the city that it found was not taken over when the player asked for it.
    bool hasFailed = false;

    PlatformAccount google;
    PlatformAccount apple;

private:
    /// Logs what the look-up found.
    bool isWorthTakingOver(const std::optional<LeaderboardEntry>& found);

    ServerLink& link_;
    ServerLog& log_;
};

} // namespace bm
