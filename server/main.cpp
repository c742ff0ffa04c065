#include "server/city_server.hpp"
#include "server/database.hpp"

#include <CLI/CLI.hpp>
#include <fmt/format.h>

#include <csignal>
#include <cstdio>
#include <exception>
#include <malloc.h>
#include <sys/stat.h>
#include <sysexits.h>

namespace {

constexpr int defaultPort = 8130;

void serveUntilSignalled(const bm::server::Options& options) {
    // Blocked before any thread starts, so that only the wait below receives them.
    sigset_t stopSignals;
    sigemptyset(&stopSignals);
    sigaddset(&stopSignals, SIGTERM);
    sigaddset(&stopSignals, SIGINT);
    pthread_sigmask(SIG_BLOCK, &stopSignals, nullptr);

    const bm::server::CityServer server(options);
    fmt::print("listening on {}\n", server.url());
    std::fflush(stdout);

    int received = 0;
    sigwait(&stopSignals, &received);
}

int run(int argc, char** argv) {
    bm::server::Options options{.port = defaultPort};
    CLI::App app("The city server of Brindlemark 3");
    app.add_option("--db", options.database, "The database; made if missing")->required()->type_name("FILE");
    app.add_option("--host", options.host, "The address to listen on")->capture_default_str();
    app.add_option("--port", options.port, "0 takes a free port")->check(CLI::Range(0, 65535))->capture_default_str();
    app.add_option("--outbox", options.outbox, "Where mail is written; by default beside the database")
        ->type_name("DIR");
    app.add_option("--notifications", options.notifications, "News for the players, as JSON")->type_name("FILE");
    CLI11_PARSE(app, argc, argv);

    // The database holds the players' addresses.
    umask(S_IRWXG | S_IRWXO);
    // Left to itself, malloc keeps a map's worth for every worker. So the workers share one pool, and large blocks go
    // back to the system at once.
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 128 << 10);
    serveUntilSignalled(options);
    return 0;
}

} // namespace

int main(int argc, char** argv) {
    try {
        return run(argc, argv);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "brindlemark-server: %s\n", error.what());
        return dynamic_cast<const bm::server::DamagedDatabase*>(&error) ? EX_DATAERR : 1;
    }
}
