/// A real city server for one test: in this process, on a free loopback port, with a database of its own.
#pragma once

#include "support/temp_dir.hpp"

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace bm::server {
class CityServer;
}

namespace bm::test {

class LocalServer {
public:
    using Fields = std::vector<std::pair<std::string, std::string>>;

    struct Answer {
        int status = 0; ///< 0 when there was no answer.
        std::string body;
    };

    LocalServer();
    ~LocalServer();

    int port() const { return port_; }

    /// The game's two settings.
    std::string serverBaseUrl() const;
    std::string websiteBaseUrl() const;

    /// Takes the server down, and brings it back on the same port with the same database.
    void stop();
    void start();

    /// Puts the server's clock ahead of the real one.
    void advanceClock(std::int64_t seconds) { clockOffset_ += seconds; }

    /// Replaces the notifications file.
    void publishNotifications(const std::string& json) const;

    /// The code in the newest mail to an address; "" if there is none.
    std::string mailedCode(const std::string& address) const;

    /// The temporary folder of "cities.db" and "outbox".
    const std::string& folder() const { return folder_.path(); }

    /// Calls a script as the given city, and waits for the answer.
    Answer get(const std::string& city, const std::string& script, const Fields& fields = {}) const;
    Answer post(const std::string& city, const std::string& script, const Fields& fields) const;

    /// Uploads an empty level-10 city; `changes` replace or add to the fields of the form.
    Answer upload(const std::string& city, const Fields& changes = {}) const;

    /// Asks for a code, reads the mail and answers with it.
    bool verify(const std::string& city, const std::string& address) const;

private:
    TempDir folder_;
    int port_ = 0;
    std::atomic<std::int64_t> clockOffset_ = 0;
    std::unique_ptr<server::CityServer> server_;
};

} // namespace bm::test
