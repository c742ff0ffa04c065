/// Weighing the server's copy of the city against the one on this device.
#pragma once

#include "city/online/cloud_copy.hpp"
#include "city/state/config_record.hpp"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace bm {

/// What the server said when it was asked for a city's configuration.
struct ServerCopyAnswer {
    explicit ServerCopyAnswer(ServerReply);

    std::optional<ConfigRecord> config; ///< Only one that describes a city.
    /// The server sent a city, or said that it has none. After any other reply nothing is known.
    bool isConclusive = false;
};

struct CopyWanted {
    std::string cityId;
    /// After a takeover the server answers for a city that was given up with the one taken over. That leads back a
    /// device that lost its files. Any other must hear of the very city that it asks for.
    bool orItsSuccessor = false;
};

/// What the city in play is to be weighed against.
CopyWanted ownCity(const GameStats&);

void fetchServerCopy(CloudCopy&, const Owner&, const CopyWanted&, std::function<void(const ServerCopyAnswer&)> then);

/// How far a player has brought a city.
struct Standing {
    std::int64_t deeds = 0; ///< What was built, changed, removed, unlocked and solved, all added up.
    double xp = 0;
};

Standing standingOf(const GameStats&);

/// The one rule of which copy counts: whether the server's should take the place of the game in play. A city earns
/// experience by itself, so a copy with less also counts if it was played on since this one was left as it is.
bool isFurtherOn(const ConfigRecord&, const GameStats&, const Standing& asLeft);
/// Whether that is the player's doing, and not only what the city has earned there.
bool isPlayedOn(const ConfigRecord&, const GameStats&, const Standing& asLeft);

} // namespace bm
