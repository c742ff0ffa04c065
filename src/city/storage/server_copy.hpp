/// Weighing the server's copy of the city against the one on this device.
#pragma once

#include "city/online/server_link.hpp"
#include "city/state/config_record.hpp"

#include <optional>

namespace bm {

/// What the server said when it was asked for a city's configuration.
struct ServerCopyAnswer {
    explicit ServerCopyAnswer(ServerReply);

    std::optional<ConfigRecord> config; ///< Only one that describes a city.
    /// The server sent a city, or said that it has none. After any other reply nothing is known.
    bool isConclusive = false;
};

/// The one rule of which copy counts: whether the server's should take the place of the game in play.
bool isFurtherOn(const ConfigRecord&, const GameStats&);

} // namespace bm
