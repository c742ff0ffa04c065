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

CopyIs CopyJudge::judge(const ServerCopyAnswer& answer) const {
    if (!answer.config) return CopyIs::Behind;
    const GameStats& ours = context_.stats;
    const GameStats theirs = statsOf(*answer.config);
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
    const CopyWanted own = ownCity(context_.stats);
    fetchServerCopy(context_.online.cloud, owner, own, [=, this](const ServerCopyAnswer& answer) {
        const CopyIs copy = judge(answer);
        if (copy != CopyIs::Behind || answer.isAbout(own.cityId)) return then(answer, copy);
        // It is the city taken over last that is behind. What an upload would replace is another copy.
        fetchServerCopy(context_.online.cloud, owner, {.cityId = own.cityId},
                        [=, this](const ServerCopyAnswer& ownCopy) { then(ownCopy, judge(ownCopy)); });
    });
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
