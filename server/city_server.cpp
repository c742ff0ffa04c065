#include "server/city_server.hpp"

#include "server/connection.hpp"
#include "server/service.hpp"
#include "server/website.hpp"

#include <fmt/format.h>
#include <httplib.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <exception>
#include <thread>

namespace bm::server {
namespace {

constexpr const char* jsonType = "application/json; charset=utf-8";
constexpr const char* textType = "text/plain; charset=utf-8";

constexpr std::chrono::milliseconds pauseAfterFailure{10};

/// The routing pattern that matches this path and no other.
std::string exactly(std::string_view path) {
    std::string pattern;
    for (char letter : path) {
        if (letter == '.') pattern += '\\';
        pattern += letter;
    }
    return pattern;
}

std::string queryOf(const httplib::Request& request) {
    const std::size_t mark = request.target.find('?');
    return mark == std::string::npos ? "" : request.target.substr(mark + 1);
}

/// Reads the body here because httplib's own reader turns away any form over 8 KB.
std::string bodyOf(const httplib::Request& request, const httplib::ContentReader& reader) {
    if (request.is_multipart_form_data()) throw Refusal(Status::BadRequest, "the body must be a URL-encoded form");
    std::string body;
    std::size_t received = 0;
    // The excess is read and dropped: hanging up on the sender would lose the refusal too.
    const bool whole = reader([&](const char* bytes, std::size_t count) {
        received += count;
        if (received <= maxBodyBytes) body.append(bytes, count);
        return true;
    });
    if (received > maxBodyBytes) throw Refusal(Status::TooLarge, "the body is too large");
    if (!whole) throw Refusal(Status::BadRequest, "the body was cut short");
    return body;
}

void reportFailure(const httplib::Request& request, httplib::Response& response, std::exception_ptr failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const Refusal& refusal) {
        response.status = static_cast<int>(refusal.status);
        response.set_content(fmt::format("{}\n", refusal.what()), textType);
    } catch (const std::exception& error) {
        // fmt would throw if the log cannot be written, and nobody catches that here.
        std::fprintf(stderr, "%s: %s\n", request.path.c_str(), error.what());
        response.status = static_cast<int>(Status::ServerError);
        response.set_content("the server failed\n", textType);
    }
}

/// A reply goes whole and as it is. httplib would copy it for each range, and its Brotli takes seconds over a map.
void askForPlainReply(httplib::Request& request) {
    request.ranges.clear();
    request.headers.erase("Accept-Encoding");
}

} // namespace

class CityServer::Listener : httplib::Server {
public:
    explicit Listener(const server::Options& options) : service_(options), host_(options.host) {
        routeScripts();
        routeWebsite();
        set_exception_handler(reportFailure);
        set_tcp_nodelay(true);
        takePort(options.port);
        thread_ = std::thread([this] { takeConnections(); });
    }

    ~Listener() override {
        load_.isStopping = true;
        ::shutdown(svr_sock_, SHUT_RDWR); // ends the wait for a connection
        thread_.join();
        ::close(svr_sock_);
    }

    int port() const { return port_; }
    const std::string& host() const { return host_; }

private:
    /// In place of httplib's own loop, which ends for good at the first connection that it cannot take.
    void takeConnections() {
        httplib::ThreadPool workers(workerCount);
        while (!load_.isStopping) {
            const socket_t socket = ::accept(svr_sock_, nullptr, nullptr);
            if (socket != INVALID_SOCKET) {
                workers.enqueue([this, socket] { answer(socket); });
            } else {
                // The client has gone again, or the system is short of memory or descriptors.
                std::this_thread::sleep_for(pauseAfterFailure);
            }
        }
        workers.shutdown();
    }

    /// One request for each connection: kept alive, it would hold its worker.
    void answer(socket_t socket) {
        Connection connection(socket, load_);
        processRequest(*this, connection, [&connection](httplib::Request& request) {
            connection.endHead();
            askForPlainReply(request);
        });
    }

    /// A template, because later versions of httplib also take the addresses of the two ends.
    static void processRequest(auto& self, Connection& connection,
                               const std::function<void(httplib::Request&)>& onHead) {
        bool isClosed = false;
        if constexpr (requires { self.process_request(connection, true, isClosed, onHead); }) {
            self.process_request(connection, true, isClosed, onHead);
        } else {
            self.process_request(connection, "", 0, "", 0, true, isClosed, onHead);
        }
    }

    void takePort(int wanted) {
        // httplib's default, SO_REUSEPORT, would let two servers share a port and split the players between them.
        set_socket_options([](socket_t socket) {
            const int on = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
        });
        port_ = wanted == 0 ? bind_to_any_port(host_) : wanted;
        if (port_ < 0 || (wanted != 0 && !bind_to_port(host_, wanted))) {
            throw std::runtime_error(fmt::format("cannot listen on {}:{}", host_, wanted));
        }
        // httplib queues five connections, fewer than one game opens as it starts.
        ::listen(svr_sock_, SOMAXCONN);
    }

    void routeScripts() {
        for (const Script& script : scripts()) {
            const std::string pattern = exactly(fmt::format("{}{}", scriptFolder, script.name));
            if (script.method == Method::Get) {
                Get(pattern, [this, &script](const httplib::Request& request, httplib::Response& response) {
                    run(script, request, queryOf(request), response);
                });
            } else {
                Post(pattern, [this, &script](const httplib::Request& request, httplib::Response& response,
                                              const httplib::ContentReader& reader) {
                    run(script, request, bodyOf(request, reader), response);
                });
            }
        }
        // Bodies sent anywhere else are turned away unread.
        set_pre_routing_handler([](const httplib::Request& request, httplib::Response&) {
            if (request.method != "GET" && request.method != "HEAD" && !takesBody(request)) {
                throw Refusal(Status::NotFound, "no such script");
            }
            // httplib would unpack it to any size, and later versions do so even for a GET.
            if (request.has_header("Content-Encoding")) throw Refusal(Status::BadRequest, "the body is compressed");
            return HandlerResponse::Unhandled;
        });
    }

    static bool takesBody(const httplib::Request& request) {
        return request.method == "POST" && std::ranges::any_of(scripts(), [&](const Script& script) {
                   return script.method == Method::Post &&
                          request.path == fmt::format("{}{}", scriptFolder, script.name);
               });
    }

    void routeWebsite() {
        for (const Page& page : websitePages()) {
            Get(exactly(page.path), [page](const httplib::Request&, httplib::Response& response) {
                response.set_content(page.content, page.contentType);
            });
        }
    }

    void run(const Script& script, const httplib::Request& request, std::string_view form,
             httplib::Response& response) {
        const Credentials credentials{request.get_header_value("device"), request.get_header_value("hash")};
        response.set_content(service_.answer(script, credentials, Form(form)),
                             script.reply == Reply::Json ? jsonType : textType);
        response.set_header("Cache-Control", "no-store");
        response.set_header("X-Content-Type-Options", "nosniff");
    }

    Service service_;
    Load load_;
    std::string host_;
    int port_ = 0;
    std::thread thread_;
};

CityServer::CityServer(Options options) : listener_(std::make_unique<Listener>(options)) {}

CityServer::~CityServer() = default;

int CityServer::port() const {
    return listener_->port();
}

std::string CityServer::url() const {
    const std::string& host = listener_->host();
    const bool isIpv6 = host.find(':') != std::string::npos;
    return fmt::format("http://{}:{}/", isIpv6 ? "[" + host + "]" : host, port());
}

} // namespace bm::server
