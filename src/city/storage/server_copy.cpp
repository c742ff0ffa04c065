#include "city/storage/server_copy.hpp"

#include "base/text.hpp"

namespace bm {
namespace {

/// As the game would hold it after loading the record, which may have it as a number.
std::string firstInstallOf(const ConfigRecord& record) {
    GameStats stats;
    record.applyTo(stats, {});
    return stats.identity.firstInstall;
}

} // namespace

ServerCopyAnswer::ServerCopyAnswer(ServerReply reply) : config(ConfigRecord::parse(reply.value_or(""))) {
    if (config && !config->describesCity()) config.reset();
    isConclusive = config || (reply && trimmedView(*reply).empty());
}

bool isFurtherOn(const ConfigRecord& record, const GameStats& stats) {
    // After a takeover the server answers for a city that was given up with the one taken over. That leads back a
    // device that lost its files, but another device may still play the city, and has it on the server.
    const bool isSameCity = record.text("deviceID").value_or(stats.identity.deviceID) == stats.identity.deviceID;
    if (!isSameCity && stats.account.hasInternetSave) return false;
    // A city from before a reset has more experience, but the player has given it up. The reset of a game that only
    // stood in for a lost one gives up nothing.
    const bool isSameGame = firstInstallOf(record) == stats.identity.firstInstall;
    if (isSameGame && record.number("resetCount").value_or(0) < stats.identity.resetCount) return false;
    return record.number("xp") > stats.progress.xp || stats.progress.timePlayed == 0;
}

} // namespace bm
