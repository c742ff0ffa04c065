#include "city/storage/server_copy.hpp"

#include "base/text.hpp"

namespace bm {

ServerCopyAnswer::ServerCopyAnswer(ServerReply reply) : config(ConfigRecord::parse(reply.value_or(""))) {
    if (config && !config->describesCity()) config.reset();
    isConclusive = config || (reply && trimmedView(*reply).empty());
}

bool ServerCopyAnswer::isAbout(const std::string& cityId) const {
    return !config || config->text("deviceID").value_or(cityId) == cityId;
}

CopyWanted ownCity(const GameStats& stats) {
    return {.cityId = stats.identity.deviceID, .orItsSuccessor = !stats.account.hasInternetSave};
}

void fetchServerCopy(CloudCopy& cloud, const Owner& owner, const CopyWanted& wanted,
                     std::function<void(const ServerCopyAnswer&)> then) {
    const auto isWanted = [wanted](const ServerCopyAnswer& answer) {
        return wanted.orItsSuccessor || answer.isAbout(wanted.cityId);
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

} // namespace bm
