#include "city/storage/copy_judge.hpp"

#include "base/numbers.hpp"
#include "city/state/deeds.hpp"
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
    return {.deeds = countDeeds(stats), .otherDeeds = stats.counters.otherDeeds, .xp = stats.progress.xp};
}

} // namespace

void CopyJudge::noteLoaded() {
    asLeft_ = standingOf(context_.stats);
}

void CopyJudge::noteStanding() {
    if (countDeeds(context_.stats) != asLeft_.deeds) asLeft_ = standingOf(context_.stats);
}

CopyIs CopyJudge::judge(const ConfigRecord& record) const {
    const GameStats& ours = context_.stats;
    GameStats theirs = statsOf(record);
    if (!record.number("otherDeeds")) theirs.counters.otherDeeds = asLeft_.otherDeeds;
    // A city from before a reset has more experience, but the player has given it up. The reset of a game that only
    // stood in for a lost one gives up nothing.
    const bool isSameGame = theirs.identity.firstInstall == ours.identity.firstInstall;
    if (isSameGame && theirs.identity.resetCount < ours.identity.resetCount) return CopyIs::Behind;

    const std::int64_t deedsThere = countDeeds(theirs);
    if (ours.progress.timePlayed == 0 || deedsThere > asLeft_.deeds) return CopyIs::FurtherOn;
    if (theirs.progress.xp <= ours.progress.xp) return CopyIs::Behind;
    // Experience decides between two cities, and where both copies of one were played on.
    const bool isSameCity = isSameGame && theirs.identity.resetCount == ours.identity.resetCount;
    const bool wereBothPlayedOn = deedsThere < asLeft_.deeds && deedsThere > ours.counters.deedsOnServer;
    if (!isSameCity || wereBothPlayedOn) return CopyIs::FurtherOn;
    return countDeeds(ours) == deedsThere ? CopyIs::Richer : CopyIs::Behind;
}

void CopyJudge::compare(const Owner& owner, Verdict then) const {
    const auto onAnswer = [this, then = std::move(then)](const ServerCopyAnswer& answer) {
        then(answer, answer.config ? judge(*answer.config) : CopyIs::Behind);
    };
    fetchServerCopy(context_.online.cloud, owner, ownCity(context_.stats), onAnswer);
}

void CopyJudge::weigh(const Owner& owner, Verdict then) {
    compare(owner, [this, then = std::move(then)](const ServerCopyAnswer& answer, CopyIs copy) {
        if (copy == CopyIs::FurtherOn && context_.mayUpload()) yieldTo(*answer.config);
        if (then) then(answer, copy);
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
