#include "city/storage/copy_judge.hpp"

#include "base/numbers.hpp"
#include "city/storage/city_records.hpp"
#include "city/storage/storage_context.hpp"

#include <algorithm>
#include <utility>

namespace bm {
namespace {

/// As the game would hold it after loading the record.
GameStats statsOf(const ConfigRecord& record) {
    GameStats stats;
    record.applyTo(stats, {});
    return stats;
}

Standing standingOf(const GameStats& stats) {
    const Counters& done = stats.counters;
    const Progress& progress = stats.progress;
    return {.deeds = done.totalBuildingsBuilt + done.totalBuildingsMoved + done.totalBuildingsUpgraded +
                     done.totalBuildingsDestroyed + done.totalRoadsPlaced + done.totalRailwayPlaced +
                     done.totalSubwayPlaced + done.totalWaterPlaced + done.totalTexturesChanged +
                     progress.unlockedAreas.countBought() + progress.unlockedBuildingsCount + progress.miniGameLevel +
                     done.rewardGold,
            .xp = progress.xp};
}

} // namespace

void CopyJudge::noteLoaded() {
    asLeft_ = standingOf(context_.stats);
}

void CopyJudge::noteStanding() {
    if (countDeeds() != asLeft_.deeds) asLeft_ = standingOf(context_.stats);
}

std::int64_t CopyJudge::countDeeds() const {
    return standingOf(context_.stats).deeds;
}

bool CopyJudge::isFurtherOn(const ConfigRecord& record) const {
    const GameStats& ours = context_.stats;
    const GameStats theirs = statsOf(record);
    // A city from before a reset has more experience, but the player has given it up. The reset of a game that only
    // stood in for a lost one gives up nothing.
    const bool isSameGame = theirs.identity.firstInstall == ours.identity.firstInstall;
    if (isSameGame && theirs.identity.resetCount < ours.identity.resetCount) return false;

    const auto [deeds, xp] = standingOf(theirs);
    return xp > ours.progress.xp || ours.progress.timePlayed == 0 || deeds > asLeft_.deeds;
}

void CopyJudge::compare(const Owner& owner, Verdict then) const {
    const auto onAnswer = [this, then = std::move(then)](const ServerCopyAnswer& answer) {
        then(answer, answer.config && isFurtherOn(*answer.config));
    };
    fetchServerCopy(context_.online.cloud, owner, ownCity(context_.stats), onAnswer);
}

void CopyJudge::weigh(const Owner& owner, std::function<void(bool isConclusive)> then) {
    compare(owner, [this, then = std::move(then)](const ServerCopyAnswer& answer, bool isFurtherOn) {
        if (isFurtherOn && context_.mayUpload()) yieldTo(*answer.config);
        then(answer.isConclusive);
    });
}

void CopyJudge::watch(const Owner& owner) {
    compare(owner, [this](const ServerCopyAnswer& answer, bool isFurtherOn) {
        if (!isFurtherOn || !context_.mayUpload()) return;
        if (standingOf(statsOf(*answer.config)).deeds > asLeft_.deeds) yieldTo(*answer.config);
    });
}

void CopyJudge::yieldTo(const ConfigRecord& newerSave) {
    saveBehind(newerSave.number("xp").value_or(0));
    context_.blockSaves(SaveBlock::UntilTakeover);
    context_.listener->showNewerSaveNotice(newerSave.text("device").value_or(""),
                                           newerSave.text("currentGameTime").value_or(""),
                                           floorToInt(newerSave.number("level").value_or(1)));
}

/// Saves the city without what it has earned by itself, or that would put it ahead again at the next start.
void CopyJudge::saveBehind(double newerXp) {
    if (context_.stats.progress.xp < newerXp) return;
    GameStats behind = context_.stats;
    behind.progress.xp = std::min(asLeft_.xp, newerXp - 1);
    saveConfig(context_, behind);
}

} // namespace bm
