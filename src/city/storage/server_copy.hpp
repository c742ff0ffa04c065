/// Asking the server for its copy of a city.
#pragma once

#include "city/online/cloud_copy.hpp"
#include "city/state/config_record.hpp"

#include <functional>
#include <optional>
#include <string>

namespace bm {

/// What the server said when it was asked for a city's configuration.
struct ServerCopyAnswer {
    explicit ServerCopyAnswer(ServerReply);

    /// Not another city's, which the server may answer with after a takeover.
    bool isAbout(const std::string& cityId) const;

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

} // namespace bm
