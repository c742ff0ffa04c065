#include "server/city_server.hpp"
#include "support/local_server.hpp"

#include <gmock/gmock.h>
#include <httplib.h>

#include <csignal>
#include <utility>

namespace bm::test {
namespace {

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

TEST_F(ServerHttp, DoesNotShareItsPort) {
    EXPECT_THROW(server::CityServer({.database = server.folder() + "/other.db", .port = server.port()}),
                 std::runtime_error);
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

    httplib::Client client() const { return httplib::Client("127.0.0.1", port_); }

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

} // namespace
} // namespace bm::test
