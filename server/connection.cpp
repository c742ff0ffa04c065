#include "server/connection.hpp"

#include "server/city_server.hpp"

#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace bm::server {
namespace {

using namespace std::chrono_literals;

constexpr std::size_t maxHeadBytes = 32 << 10;
/// For all connections together. It leaves room to read a body that is too large to its end, and to say so.
constexpr std::size_t maxHeldBytes = 2 * maxBodyBytes;
/// A request and its reply that take no more than this always have room.
constexpr std::size_t smallExchangeBytes = 256 << 10;

/// All the waits of a connection count together, so that a trickle of bytes does not keep it open. The game gives up
/// sooner.
constexpr auto fullPatience = 20s;
/// While others wait for a worker or for room, or the server waits to stop.
constexpr auto patienceUnderPressure = 500ms;
constexpr int pollMs = 100;

} // namespace

Connection::Connection(socket_t socket, Load& load) : socket_(socket), load_(load) {
    ++load_.connections;
}

Connection::~Connection() {
    shutdown(socket_, SHUT_RDWR);
    close(socket_);
    load_.bytes -= held_;
    --load_.connections;
}

ssize_t Connection::read(char* bytes, std::size_t count) {
    if ((isInHead_ && held_ >= maxHeadBytes) || !waitFor(POLLIN)) return -1;
    const ssize_t received = recv(socket_, bytes, count, MSG_DONTWAIT);
    return received > 0 && !hold(static_cast<std::size_t>(received)) ? -1 : received;
}

ssize_t Connection::write(const char* bytes, std::size_t count) {
    if (!hold(count)) return -1;
    for (std::size_t done = 0; done < count;) {
        if (!waitFor(POLLOUT)) return -1;
        const ssize_t sent = send(socket_, bytes + done, count - done, MSG_DONTWAIT | MSG_NOSIGNAL);
        if (sent < 0) return -1;
        done += static_cast<std::size_t>(sent);
    }
    return static_cast<ssize_t>(count);
}

bool Connection::waitFor(short event) {
    pollfd watched{.fd = socket_, .events = event, .revents = 0};
    while (poll(&watched, 1, 0) <= 0) {
        if (waited_ >= patience()) return false;
        const auto start = std::chrono::steady_clock::now();
        poll(&watched, 1, pollMs);
        waited_ += std::chrono::steady_clock::now() - start;
    }
    return true;
}

std::chrono::steady_clock::duration Connection::patience() const {
    // Thousands may be queued that never ask for anything.
    if (load_.isStopping && isInHead_) return {};
    const bool isUnderPressure =
        load_.isStopping || load_.connections >= workerCount || load_.bytes >= maxHeldBytes / 2;
    return isUnderPressure ? patienceUnderPressure : fullPatience;
}

bool Connection::hold(std::size_t count) {
    held_ += count;
    return (load_.bytes += count) <= maxHeldBytes || held_ <= smallExchangeBytes;
}

} // namespace bm::server
