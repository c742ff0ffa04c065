/// The news that whoever runs the server publishes to the players.
#pragma once

#include <cstdint>
#include <string>

namespace bm::server {

/// The rows of the file that have not expired, as JSON, in the given language or else in English.
/// No file name means no news. Throws if the file is missing or malformed.
std::string readNotifications(const std::string& path, const std::string& language, std::int64_t now);

} // namespace bm::server
