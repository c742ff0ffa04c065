#include "city/storage/copy_judge.hpp"

#include "base/numbers.hpp"
#include "city/state/deeds.hpp"
#include "city/storage/storage_context.hpp"

#include <utility>

namespace bm {
namespace {

/// As the game would hold it after loading the record.
GameStats statsOf(const ConfigRecord& record) {
    GameStats stats;
    record.applyTo(stats, {});
    return stats;
}

} // namespace

CopyIs CopyJudge::judge(const ConfigRecord& record) const {
    const GameStats& ours = context_.stats;
    const GameStats theirs = statsOf(record);
    // A city from before a reset has more experience, but the player has given it up. The reset of a game that only
    // stood in for a lost one gives up nothing.
    const bool isSameGame = theirs.identity.firstInstall == ours.identity.firstInstall;
    if (isSameGame && theirs.identity.resetCount < ours.identity.resetCount) return CopyIs::Behind;

    // A city earns experience by itself, so what the player did comes first.
    const std::int64_t deedsThere = countDeeds(theirs);
    const std::int64_t deedsHere = countDeeds(ours);
    if (ours.progress.timePlayed == 0 || deedsThere > deedsHere) return CopyIs::FurtherOn;
    if (theirs.progress.xp <= ours.progress.xp) return CopyIs::Behind;
    // Between two cities experience decides as well.
    const bool isSameCity = isSameGame && theirs.identity.resetCount == ours.identity.resetCount;
    if (!isSameCity) return CopyIs::FurtherOn;
    return deedsThere == deedsHere ? CopyIs::Richer : CopyIs::Behind;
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
    context_.blockSaves(SaveBlock::UntilTakeover);
    context_.listener->showNewerSaveNotice(newerSave.text("device").value_or(""),
                                           newerSave.text("currentGameTime").value_or(""),
                                           floorToInt(newerSave.number("level").value_or(1)));
}

} // namespace bm
