#include "city/storage/server_copy.hpp"

#include "base/text.hpp"

namespace bm {

ServerCopyAnswer::ServerCopyAnswer(ServerReply reply) : config(ConfigRecord::parse(reply.value_or(""))) {
    if (config && !config->describesCity()) config.reset();
    isConclusive = config || (reply && trimmedView(*reply).empty());
}

bool isFurtherOn(const ConfigRecord& record, const GameStats& stats) {
    // A city from before a reset has more experience, but the player has given it up.
    if (record.number("resetCount").value_or(0) < stats.identity.resetCount) return false;
    return record.number("xp") > stats.progress.xp || stats.progress.timePlayed == 0;
}

} // namespace bm
