#include "server/service.hpp"

#include "server/notifications.hpp"
#include "server/text.hpp"

#include <filesystem>

namespace bm::server {
namespace {

namespace fs = std::filesystem;
using enum Method;
using enum Reply;

std::string getTime(const Call& call) {
    return std::to_string(call.now);
}

std::string getSystemNotifications(const Call& call) {
    return readNotifications(call.notificationsFile, call.form.text("lan"), call.now);
}

constexpr Script scriptTable[] = {
    {.name = "gettime.php", .method = Get, .reply = Text, .run = getTime, .isAnonymous = true},
    {"getsystemnotifications.php", Get, Json, getSystemNotifications},

    {"set.php", Post, Text, setCity},
    {"get.php", Get, Json, getConfig},
    {"getmap.php", Get, Json, getMap},
    {"setscore.php", Get, Text, setScore},
    {"getlastupdated.php", Get, Text, getLastUpdated},

    {"logvisitlike.php", Get, Text, logVisitOrLike},
    {"haslikedcity.php", Get, Json, hasLikedCity},
    {"getmyrank.php", Get, Json, getMyRank},
    {"lograting.php", Get, Text, logRating},
    {"getrating.php", Get, Json, getRating},

    {"getleaderboard.php", Get, Json, getLeaderboard},
    {"searchleaderboard.php", Get, Json, searchLeaderboard},
    {"getfriends.php", Post, Json, getFriends},
    {"getvisitlike.php", Get, Json, getVisitsOrLikes},

    {"sendcode.php", Post, Text, sendCode},
    {"setemail.php", Post, Text, setEmail},
    {"getemail.php", Get, Json, getEmail},
    {"setgp.php", Post, Text, setGoogle},
    {"getgp.php", Get, Json, getGoogle},
    {"setapple.php", Post, Text, setApple},
    {"getapple.php", Get, Json, getApple},
    {"linkgames.php", Get, Text, linkGames},

    {"logbuilding.php", Get, Text, logBuilding},
    {"getbuildinghistory.php", Get, Json, getBuildingHistory},
    {"logevent.php", Post, Text, logEvent},
    {"logerror.php", Post, Text, logError},
};

void check(const Credentials& credentials) {
    if (!isCityId(credentials.device)) throw malformed("device");
    if (credentials.hash != md5Hex(credentials.device)) {
        throw Refusal(Status::Forbidden, "\"hash\" does not match \"device\"");
    }
}

/// Makes the database's folder, and settles the outbox.
Options prepare(Options options) {
    const fs::path folder = fs::absolute(options.database).parent_path();
    fs::create_directories(folder);
    if (options.outbox.empty()) options.outbox = folder / "outbox";
    return options;
}

} // namespace

std::span<const Script> scripts() {
    return scriptTable;
}

Service::Service(const Options& options)
    : options_(prepare(options)), database_(options_.database), verifier_(options_.outbox) {
    // A mistake in the file is better told now than at the first player's request.
    readNotifications(options_.notifications, "en", options_.now());
}

std::string Service::answer(const Script& script, const Credentials& credentials, const Form& form) {
    if (!script.isAnonymous) check(credentials);
    const std::scoped_lock lock(mutex_);
    SQLite::Transaction transaction = database_.transaction();
    std::string reply = script.run({.city = credentials.device,
                                    .form = form,
                                    .now = options_.now(),
                                    .database = database_,
                                    .verifier = verifier_,
                                    .notificationsFile = options_.notifications});
    transaction.commit();
    return reply;
}

} // namespace bm::server
