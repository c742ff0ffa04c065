/// The city server: stores cities, ranks them, and serves the game's website. docs/server.md tells the protocol.
#pragma once

#include <cstddef>
#include <cstdint>
#include <ctime>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace bm::server {

/// Where the scripts lie on the host.
inline constexpr std::string_view scriptFolder = "/brindlemark3/php/";

/// Room for the fullest map several times over, even with every byte of it percent-encoded.
inline constexpr std::size_t maxBodyBytes = 32 << 20;

struct Options {
    std::string database; ///< The SQLite file; made if missing.
    std::string host = "127.0.0.1";
    int port = 0;              ///< 0 takes a free one.
    std::string outbox;        ///< The folder that mail is written to; by default "outbox" beside the database.
    std::string notifications; ///< The JSON file of news; by default there is none.
    std::function<std::int64_t()> now = [] { return std::time(nullptr); };
};

/// Answers on threads of its own for as long as it lives. Requests under way are finished before it goes.
class CityServer {
public:
    /// Throws if the database, the notifications file or the port cannot be had.
    explicit CityServer(Options options);
    ~CityServer();

    int port() const;

    /// "http://HOST:PORT/"
    std::string url() const;

private:
    class Listener;
    std::unique_ptr<Listener> listener_;
};

} // namespace bm::server
