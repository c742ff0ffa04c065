/// A client's socket as httplib reads and writes it, with the bounds on time and memory that httplib does not set.
#pragma once

#include <httplib.h>

#include <atomic>
#include <chrono>
#include <cstddef>
#include <ctime>
#include <string>

namespace bm::server {

/// Each connection takes one for as long as it is open.
inline constexpr int workerCount = 128;

/// What all the connections of a server have between them.
struct Load {
    std::atomic<int> connections = 0;
    std::atomic<std::size_t> bytes = 0;
    std::atomic<bool> isStopping = false;
};

/// What httplib asks beside reading and writing. As that depends on its version, nothing here says `override`.
class AnyStream : public httplib::Stream {
public:
    // It is `read` and `write` that wait, and no script asks for an address.
    bool is_readable() const { return true; }
    bool is_writable() const { return true; }
    bool wait_readable() const { return true; }
    bool wait_writable() const { return true; }
    time_t duration() const { return 0; }
    void get_remote_ip_and_port(std::string&, int&) const {}
    void get_local_ip_and_port(std::string&, int&) const {}
};

/// Reads and writes fail once the client has kept it waiting too long, or when the server holds too many bytes.
class Connection : public AnyStream {
public:
    /// Closes the socket when it goes.
    Connection(socket_t socket, Load& load);
    ~Connection() override;
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

    /// Until this is called, no more is read than a request's line and headers may take.
    void endHead() { isInHead_ = false; }

    ssize_t read(char* bytes, std::size_t count) override;
    ssize_t write(const char* bytes, std::size_t count) override;
    socket_t socket() const override { return socket_; }

private:
    /// False if the patience runs out first.
    bool waitFor(short event);
    /// How long all its waits together may take, as things are now.
    std::chrono::steady_clock::duration patience() const;
    /// Counts bytes of the request or the reply as held. False if there is no room for them.
    bool hold(std::size_t count);

    socket_t socket_;
    Load& load_;
    bool isInHead_ = true;
    std::size_t held_ = 0;
    std::chrono::steady_clock::duration waited_{};
};

} // namespace bm::server
