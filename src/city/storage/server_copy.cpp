#include "city/storage/server_copy.hpp"

#include "base/text.hpp"

namespace bm {
namespace {

/// As the game would hold it after loading the record.
GameStats statsOf(const ConfigRecord& record) {
    GameStats stats;
    record.applyTo(stats, {});
    return stats;
}

} // namespace

ServerCopyAnswer::ServerCopyAnswer(ServerReply reply) : config(ConfigRecord::parse(reply.value_or(""))) {
    if (config && !config->describesCity()) config.reset();
    isConclusive = config || (reply && trimmedView(*reply).empty());
}

CopyWanted ownCity(const GameStats& stats) {
    return {.cityId = stats.identity.deviceID, .orItsSuccessor = !stats.account.hasInternetSave};
}

void fetchServerCopy(CloudCopy& cloud, const Owner& owner, const CopyWanted& wanted,
                     std::function<void(const ServerCopyAnswer&)> then) {
    const auto isWanted = [wanted](const ServerCopyAnswer& answer) {
        return wanted.orItsSuccessor || !answer.config ||
               answer.config->text("deviceID").value_or(wanted.cityId) == wanted.cityId;
    };
    const auto askAgain = [=, &cloud](ServerReply takenUp) {
        if (!isOk(takenUp)) return then(ServerCopyAnswer(std::nullopt));
        cloud.fetchConfig(owner, wanted.cityId, [=](ServerReply reply) {
            const ServerCopyAnswer answer(reply);
            then(isWanted(answer) ? answer : ServerCopyAnswer(std::nullopt));
        });
    };
    cloud.fetchConfig(owner, wanted.cityId, [=, &cloud](ServerReply reply) {
        const ServerCopyAnswer answer(reply);
        isWanted(answer) ? then(answer) : cloud.takeUp(owner, wanted.cityId, askAgain);
    });
}

Standing standingOf(const GameStats& stats) {
    const Counters& done = stats.counters;
    const Progress& progress = stats.progress;
    return {.deeds = done.totalBuildingsBuilt + done.totalBuildingsMoved + done.totalBuildingsUpgraded +
                     done.totalBuildingsDestroyed + done.totalRoadsPlaced + done.totalRailwayPlaced +
                     done.totalSubwayPlaced + done.totalWaterPlaced + done.totalTexturesChanged + progress.citySize +
                     progress.unlockedBuildingsCount + progress.miniGameLevel,
            .xp = progress.xp};
}

bool isFurtherOn(const ConfigRecord& record, const GameStats& stats, const Standing& asLeft) {
    const GameStats theirs = statsOf(record);
    // A city from before a reset has more experience, but the player has given it up. The reset of a game that only
    // stood in for a lost one gives up nothing.
    const bool isSameGame = theirs.identity.firstInstall == stats.identity.firstInstall;
    if (isSameGame && theirs.identity.resetCount < stats.identity.resetCount) return false;

    const auto [deeds, xp] = standingOf(theirs);
    return xp > stats.progress.xp || stats.progress.timePlayed == 0 || deeds > asLeft.deeds;
}

bool isPlayedOn(const ConfigRecord& record, const GameStats& stats, const Standing& asLeft) {
    return isFurtherOn(record, stats, asLeft) && standingOf(statsOf(record)).deeds > asLeft.deeds;
}

} // namespace bm
