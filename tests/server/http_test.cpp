#include "server/city_server.hpp"
#include "server/connection.hpp"
#include "server/database.hpp"
#include "support/local_server.hpp"

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <httplib.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <future>
#include <list>
#include <ranges>
#include <thread>
#include <utility>
#include <vector>

namespace {

std::atomic<int> nextAcceptError = 0;

} // namespace

/// Comes before the system's own, so that a test can make it fail.
extern "C" int accept(int socket, sockaddr* address, socklen_t* length) {
    if (const int error = nextAcceptError.exchange(0)) {
        errno = error;
        return -1;
    }
    return accept4(socket, address, length, 0);
}

namespace bm::test {
namespace {

using namespace std::chrono_literals;
using testing::HasSubstr;
using testing::MatchesRegex;

const std::string scripts(server::scriptFolder);
const std::string formType = "application/x-www-form-urlencoded";
const std::string hashOfAbc = "900150983cd24fb0d6963f7d28e17f72";
const httplib::Headers asAbc = {{"Device", "abc"}, {"hash", hashOfAbc}};
const std::string smallUpload = "did=abc&name=n&res=1&xp=1&lev=10&ver=1.13&data=%7B%7D&map=%5B7%5D";

int statusOf(const httplib::Result& result) {
    return result ? result->status : 0;
}

std::string bodyOf(const httplib::Result& result) {
    return result ? result->body : "(no answer)";
}

/// A client that sends what it is told to, and then keeps its connection open.
class RawClient {
public:
    RawClient(int port, const std::string& bytes) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(static_cast<std::uint16_t>(port));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        EXPECT_EQ(connect(socket_, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    }
    ~RawClient() { close(socket_); }
    RawClient(const RawClient&) = delete;
    RawClient& operator=(const RawClient&) = delete;

    /// Waits for the reply to begin.
    bool isServed() const {
        std::string start(12, ' ');
        recv(socket_, start.data(), start.size(), MSG_WAITALL);
        return start == "HTTP/1.1 200";
    }

private:
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
};

class ServerHttp : public testing::Test {
protected:
    LocalServer server;
    httplib::Client client{"127.0.0.1", server.port()};
};

TEST_F(ServerHttp, AsksForAnIdAndItsHashExceptForTheTime) {
    EXPECT_THAT(bodyOf(client.Get(scripts + "gettime.php")), MatchesRegex("[0-9]{10}"));
    EXPECT_EQ(statusOf(client.Get(scripts + "get.php", asAbc)), 200);
    EXPECT_EQ(statusOf(client.Get(scripts + "get.php")), 400);
    EXPECT_EQ(statusOf(client.Get(scripts + "get.php", {{"device", "abd"}, {"hash", hashOfAbc}})), 403);
    for (const std::string& id : {std::string("' OR 1=1 --"), std::string("../../etc"), std::string(65, 'a')}) {
        const auto answer = server.upload(id);
        EXPECT_EQ(answer.status, 400);
        EXPECT_EQ(answer.body, "\"device\" is malformed\n");
    }
}

TEST_F(ServerHttp, TurnsAwayBodiesThatItCannotTake) {
    client.set_write_timeout(60);
    const std::string huge = smallUpload + "&pad=" + std::string(server::maxBodyBytes, 'x');
    EXPECT_EQ(statusOf(client.Post(scripts + "set.php", asAbc, huge, formType)), 413);
    EXPECT_EQ(statusOf(client.Post(scripts + "get.php", asAbc, "", formType)), 404);
    EXPECT_EQ(statusOf(client.Post(scripts + "set.php", asAbc, "", "multipart/form-data; boundary=b")), 400);
    httplib::Client compressing("127.0.0.1", server.port());
    compressing.set_compress(true);
    EXPECT_NE(statusOf(compressing.Post(scripts + "set.php", asAbc, smallUpload, formType)), 200);
    EXPECT_EQ(statusOf(client.Get("/", {{"Content-Encoding", "gzip"}})), 400);

    const auto hangUpEarly = [](std::size_t, std::size_t, httplib::DataSink& sink) {
        sink.write(smallUpload.data(), smallUpload.size());
        return false;
    };
    client.Post(scripts + "set.php", asAbc, smallUpload.size() + 10, hangUpEarly, formType);
    // Once a later request is answered the cut one has been taken up, and stopping waits for it.
    server.get("abc", "gettime.php");
    server.start();
    EXPECT_EQ(server.get("abc", "getmap.php").body, "");
}

TEST_F(ServerHttp, ServesTheWebsiteAndNothingElse) {
    for (const char* page : {"/", "/support.htm", "/privacy.htm", "/games/brindlemark3/help.htm",
                             "/games/brindlemark3/FAQ.htm", "/games/brindlemark3/whatsnew.htm"}) {
        EXPECT_THAT(bodyOf(client.Get(page)), AllOf(HasSubstr("<nav>"), HasSubstr("<h1>"))) << page;
    }
    EXPECT_THAT(bodyOf(client.Get("/games/games.json")), HasSubstr(R"("name": "Brindlemark 3")"));
    EXPECT_TRUE(bodyOf(client.Get("/banner.jpg")).ends_with("\xFF\xD9")) << "the picture is cut short";
    for (const char* path : {"/cities.db", "/../cities.db", "/frame.html", "/supportxhtm"}) {
        EXPECT_EQ(statusOf(client.Get(path)), 404) << path;
    }
}

TEST_F(ServerHttp, RepliesWholeAndPlainWhateverIsAsked) {
    std::string ranges = "bytes=0-";
    for (int i = 0; i < 50; ++i) ranges += ",0-";
    const httplib::Result reply = client.Get("/", {{"Range", ranges}, {"Accept-Encoding", "br, gzip"}});
    ASSERT_EQ(statusOf(reply), 200);
    EXPECT_FALSE(reply->has_header("Content-Encoding"));
    EXPECT_TRUE(reply->body == bodyOf(client.Get("/")));
}

TEST_F(ServerHttp, ReadsOnlySoManyHeaders) {
    const auto isServedWith = [this](int headerCount) {
        std::string request = "GET / HTTP/1.1\r\n";
        for (int i = 0; i < headerCount; ++i) request += "Padding: " + std::string(1000, 'x') + "\r\n";
        return RawClient(server.port(), request + "\r\n").isServed();
    };
    EXPECT_TRUE(isServedWith(20));
    EXPECT_FALSE(isServedWith(40));
}

TEST_F(ServerHttp, ClientsThatStallHoldNobodyUp) {
    const std::string stalls[] = {"", "GET / HTTP/1.1\r\nHo",
                                  "POST " + scripts + "set.php HTTP/1.1\r\nContent-Length: 9\r\n\r\ndid"};
    std::list<RawClient> stalled;
    for (int i = 0; i < server::workerCount + 20; ++i) stalled.emplace_back(server.port(), stalls[i % 3]);
    client.set_read_timeout(10);
    EXPECT_EQ(statusOf(client.Post(scripts + "set.php", asAbc, smallUpload, formType)), 200);
}

TEST_F(ServerHttp, ClientsThatStallLeaveRoomForLargeRequests) {
    const std::string map = "[\"" + std::string(8'000'000, 'x') + "\"]";
    ASSERT_EQ(server.upload("abc", {{"map", map}}).status, 200);
    const auto isVisitedSoon = [&] {
        const auto isVisited = [&](int) {
            if (bodyOf(client.Get(scripts + "getmap.php", asAbc)) == map) return true;
            std::this_thread::sleep_for(100ms);
            return false;
        };
        return std::ranges::any_of(std::views::iota(0, 50), isVisited);
    };
    const std::string download =
        fmt::format("GET {}getmap.php HTTP/1.1\r\ndevice: abc\r\nhash: {}\r\n\r\n", scripts, hashOfAbc);
    const std::string upload =
        fmt::format("POST {}set.php HTTP/1.1\r\nContent-Length: {}\r\n\r\n", scripts, server::maxBodyBytes) +
        std::string(server::maxBodyBytes - 100'000, 'x');

    std::list<RawClient> stalled;
    for (int i = 0; i < 10; ++i) stalled.emplace_back(server.port(), download);
    EXPECT_TRUE(isVisitedSoon());
    for (int i = 0; i < 2; ++i) stalled.emplace_back(server.port(), upload);
    EXPECT_TRUE(isVisitedSoon());
}

TEST(ServerConnection, HasRoomForASmallExchangeWhateverTheOthersHold) {
    constexpr std::size_t heldByOthers = 2 * server::maxBodyBytes;
    server::Load load{.bytes = heldByOthers};
    int ends[2];
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
    {
        server::Connection connection(ends[0], load);
        const std::string reply(300'000, 'x');
        EXPECT_EQ(connection.write(reply.data(), 1000), 1000);
        EXPECT_EQ(connection.write(reply.data(), reply.size()), -1);
    }
    EXPECT_EQ(load.bytes, heldByOthers);
    close(ends[1]);
}

TEST_F(ServerHttp, GoesOnListeningWhenAConnectionCannotBeTaken) {
    for (const int error : {ECONNABORTED, ENFILE, ENOMEM}) {
        nextAcceptError = error;
        // The first finds the server waiting already, and the failure follows it.
        for (int i = 0; i < 2; ++i) EXPECT_EQ(server.get("abc", "gettime.php").status, 200) << error;
        EXPECT_EQ(nextAcceptError, 0);
    }
}

TEST_F(ServerHttp, GoesOnWhenItCannotWriteItsLog) {
    server.publishNotifications("{");
    const int log = dup(STDERR_FILENO);
    const int fullDisk = open("/dev/full", O_WRONLY);
    dup2(fullDisk, STDERR_FILENO);
    const int status = server.get("abc", "getsystemnotifications.php", {{"lan", "en"}}).status;
    dup2(log, STDERR_FILENO);
    for (const int file : {log, fullDisk}) close(file);
    EXPECT_EQ(status, 500);
}

/// The server answers through `process_request`, which httplib keeps for itself and may change.
TEST_F(ServerHttp, TheInstalledHttplibFitsItsCaller) {
    SCOPED_TRACE("If this fails alone, adapt Listener::processRequest to httplib " CPPHTTPLIB_VERSION);
    const std::string upload = smallUpload + "&pad=" + std::string(100'000, 'x');
    httplib::Headers headers = asAbc;
    headers.emplace("Range", "bytes=0-0");
    const httplib::Result reply = client.Post(scripts + "set.php", headers, upload, formType);
    ASSERT_TRUE(reply) << "it no longer calls back between a request's head and its body";
    EXPECT_EQ(reply->status, 200) << "it looks at the headers before it calls back";
    EXPECT_EQ(reply->get_header_value("Connection"), "close") << "it takes more than one request";
}

TEST_F(ServerHttp, DoesNotShareItsPort) {
    EXPECT_THROW(server::CityServer({.database = server.folder() + "/other.db", .port = server.port()}),
                 std::runtime_error);
}

TEST_F(ServerHttp, TellsADamagedDatabaseFromOtherTrouble) {
    const std::string database = server.folder() + "/damaged.db";
    const auto start = [&] { server::CityServer({.database = database, .port = 0}); };
    for (const int offset : {0, 4096}) { // in the header, and in a table
        std::filesystem::remove(database);
        start();
        std::fstream(database).seekp(offset) << "not what was written";
        EXPECT_THROW(start(), server::DamagedDatabase) << offset;
    }
    EXPECT_THROW(server::CityServer({.database = server.folder()}), SQLite::Exception);
}

TEST_F(ServerHttp, SeveralServersCanMakeTheSameDatabaseAtOnce) {
    for (int round = 0; round < 20; ++round) {
        const std::string database = fmt::format("{}/shared{}.db", server.folder(), round);
        std::vector<std::future<server::Database>> opened;
        for (int i = 0; i < 4; ++i) {
            opened.push_back(std::async(std::launch::async, [&] { return server::Database(database); }));
        }
        for (auto& one : opened) EXPECT_EQ(one.get().first("SELECT count(*) FROM cities"), "0");
    }
}

/// The real program, on a free port.
class Program {
public:
    explicit Program(const std::string& database) {
        // The shell tells its process id, and then becomes the server.
        const std::string command = "echo $$; exec '" SERVER_PROGRAM "' --port 0 --db '" + database + "'";
        output_ = popen(command.c_str(), "r");
        if (!output_ || std::fscanf(output_, "%d listening on http://127.0.0.1:%d/", &process_, &port_) != 2) {
            throw std::runtime_error("the server did not announce itself");
        }
    }

    ~Program() {
        if (output_) end(SIGKILL);
    }

    int port() const { return port_; }
    httplib::Client client() const { return httplib::Client("127.0.0.1", port_); }

    double residentMiB() const {
        long pages = 0;
        std::ifstream(fmt::format("/proc/{}/statm", process_)) >> pages >> pages;
        return static_cast<double>(pages * sysconf(_SC_PAGESIZE)) / (1 << 20);
    }

    /// Returns the wait status.
    int end(int signal) {
        kill(process_, signal);
        return pclose(std::exchange(output_, nullptr));
    }

private:
    std::FILE* output_ = nullptr;
    pid_t process_ = 0;
    int port_ = 0;
};

TEST_F(ServerHttp, TheProgramKeepsAnAnsweredUploadThroughAKillAndStopsCleanly) {
    const std::string database = server.folder() + "/new/folder.db";
    Program killed(database);
    ASSERT_EQ(statusOf(killed.client().Post(scripts + "set.php", asAbc, smallUpload, formType)), 200);
    killed.end(SIGKILL);

    Program next(database);
    EXPECT_EQ(bodyOf(next.client().Get(scripts + "getmap.php", asAbc)), "[7]");
    EXPECT_EQ(next.end(SIGTERM), 0);
}

TEST_F(ServerHttp, TheProgramStopsAtOnceForClientsThatAskForNothing) {
    Program program(server.folder() + "/stopped.db");
    std::list<RawClient> silent;
    for (int i = 0; i < 7 * server::workerCount; ++i) silent.emplace_back(program.port(), "");
    std::this_thread::sleep_for(300ms); // until all are in its queue
    const auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(program.end(SIGTERM), 0);
    EXPECT_LT(std::chrono::steady_clock::now() - start, 2s) << "it waited for each of them";
}

TEST_F(ServerHttp, TheProgramsWorkersShareTheMemoryThatTheyParseIn) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "the sanitizer keeps what is freed";
#endif
    std::string data = "&data={\"a\":[0";
    for (int i = 0; i < 50'000; ++i) data += ",\"a text too long for its object\"";
    const Program program(server.folder() + "/parsed.db");
    const auto upload = [&] {
        EXPECT_EQ(statusOf(program.client().Post(scripts + "set.php", asAbc, smallUpload + data + "]}", formType)),
                  200);
    };
    upload();
    const double afterOne = program.residentMiB();
    for (int i = 0; i < 10; ++i) upload();
    EXPECT_LT(program.residentMiB(), afterOne + 20);
}

} // namespace
} // namespace bm::test
