/*
 * Runs a city server inside the test and calls its scripts over HTTP on the loopback address.
 * start() builds each server on the same folder and keeps the port that the first one found, so
 * addresses and data outlast a stop(). The calls go through send(), which adds the headers of one
 * city. verify() ties it together: it asks for a code, finds it in the outbox folder and posts it
 * back.
 */
#include "support/local_server.hpp"

#include "server/city_server.hpp"
#include "server/text.hpp"

#include <fmt/format.h>
#include <httplib.h>

#include <cctype>
#include <filesystem>
#include <fstream>
#include <set>
#include <system_error>

namespace bm::test {
namespace {

namespace fs = std::filesystem;

constexpr int patienceSeconds = 60;

// Each pair is led by "&", the first too: {"name", "a b"} gives "&name=a%20b". Values are escaped
// byte by byte, but names go in as they are and must need no escaping.
std::string encode(const LocalServer::Fields& fields) {
    std::string form;
    for (const auto& [name, value] : fields) {
        form += "&" + name + "=";
        for (unsigned char byte : value) {
            form += std::isalnum(byte) ? std::string(1, static_cast<char>(byte)) : fmt::format("%{:02X}", byte);
        }
    }
    return form;
}

LocalServer::Answer send(int port, const std::string& city, httplib::Request request) {
    httplib::Client client("127.0.0.1", port);
    client.set_read_timeout(patienceSeconds);
    // encode() has already escaped the query, so the path must go out as it stands.
    client.set_url_encode(false);
    request.path.insert(0, server::scriptFolder);
    request.headers = {
        {"device", city}, {"hash", server::md5Hex(city)}, {"Content-Type", "application/x-www-form-urlencoded"}};
    const httplib::Result result = client.send(request);
    return result ? LocalServer::Answer{result->status, result->body} : LocalServer::Answer{};
}

} // namespace

LocalServer::LocalServer() {
    publishNotifications("[]");
    start();
}

// Defined here, where CityServer is a complete type. server_ is the last member and so is
// destroyed first, while its folder still exists.
LocalServer::~LocalServer() = default;

std::string LocalServer::serverBaseUrl() const {
    return fmt::format("http://127.0.0.1:{}{}", port_, server::scriptFolder);
}

std::string LocalServer::websiteBaseUrl() const {
    return fmt::format("http://127.0.0.1:{}/", port_);
}

void LocalServer::stop() {
    server_.reset();
}

void LocalServer::start() {
    // The old server has to be gone before a new one takes over its port and database.
    stop();
    server_ = std::make_unique<server::CityServer>(
        server::Options{.database = folder() + "/cities.db",
                        .port = port_,
                        .notifications = folder() + "/notifications.json",
                        .now = [this] { return std::time(nullptr) + clockOffset_; }});
    port_ = server_->port();
}

void LocalServer::publishNotifications(const std::string& json) const {
    std::ofstream(folder() + "/notifications.json") << json;
}

std::string LocalServer::mailedCode(const std::string& address) const {
    // Takes the error if there is no outbox yet, which leaves the listing empty instead of
    // throwing.
    std::error_code noOutbox;
    // A directory is listed in no fixed order. The set sorts by path, and since each match
    // overwrites `code`, the last path wins.
    const std::set<fs::path> oldestFirst(fs::directory_iterator(folder() + "/outbox", noOutbox), {});
    constexpr std::string_view lead = "Your code is ";
    std::string code;
    for (const fs::path& path : oldestFirst) {
        std::ifstream mail(path);
        std::string line;
        const bool isTheirs = std::getline(mail, line) && line == "To: " + address;
        while (isTheirs && std::getline(mail, line)) {
            if (line.starts_with(lead)) code = line.substr(lead.size());
        }
    }
    return code;
}

LocalServer::Answer LocalServer::get(const std::string& city, const std::string& script, const Fields& fields) const {
    return send(port_, city, {.method = "GET", .path = script + (fields.empty() ? "" : "?" + encode(fields))});
}

LocalServer::Answer LocalServer::post(const std::string& city, const std::string& script, const Fields& fields) const {
    return send(port_, city, {.method = "POST", .path = script, .body = encode(fields)});
}

LocalServer::Answer LocalServer::upload(const std::string& city, const Fields& changes) const {
    // The id is pasted into the JSON unescaped, so it must hold no quotes or backslashes.
    Fields fields = {{"did", city}, {"name", city},  {"res", "100"}, {"xp", "1000"},
                     {"lev", "10"}, {"ver", "1.13"}, {"map", "[]"},  {"data", R"({"deviceID":")" + city + "\"}"}};
    // Of two fields with one name, the server keeps the later.
    fields.insert(fields.end(), changes.begin(), changes.end());
    return post(city, "set.php", fields);
}

bool LocalServer::verify(const std::string& city, const std::string& address) const {
    post(city, "sendcode.php", {{"email", address}, {"code", ""}});
    const std::string code = mailedCode(address);
    return !code.empty() && post(city, "sendcode.php", {{"email", address}, {"code", code}}).body == "1";
}

} // namespace bm::test
