#include "city/storage/takeover.hpp"

#include "city/storage/server_copy.hpp"

#include <fmt/core.h>

namespace bm {

void Takeover::begin(const std::string& cityId, LinkChannel channel) {
    cityId_ = cityId;
    channel_ = channel;
    fetches_.reset();
    if (!isValidCityId(cityId)) return fail();

    fetchServerCopy(context_.online.cloud, fetches_, {.cityId = cityId_},
                    [this](const ServerCopyAnswer& answer) { answer.config ? fetchMap(*answer.config) : fail(); });
}

void Takeover::fetchMap(const ConfigRecord& config) {
    context_.online.cloud.fetchMap(fetches_, cityId_, [this, config](ServerReply reply) {
        const std::optional<MapRecord> map = MapRecord::parse(reply.value_or(""));
        if (!map) return fail();
        saver_.sendOff([this, config, map, owner = Owner(fetches_)](bool isSafe) {
            if (owner.alive()) isSafe ? adopt(config, *map) : fail();
        });
    });
}

void Takeover::adopt(const ConfigRecord& config, const MapRecord& map) {
    GameStats& stats = context_.stats;
    saver_.cancelAll();
    context_.city.traffic->disableAllAnimations();
    context_.listener->takeoverBegan();

    context_.online.cloud.linkGames(cityId_);
    stats.identity.deviceID = cityId_;
    logProgress("syncing");

    // A block guarded the city that is now given up. A record from a newer build sets it again.
    context_.liftSaveBlock(SaveBlock::UntilTakeover);
    if (context_.saveBlock() == SaveBlock::UntilRestart) context_.listener->showUnreadableSaveNotice();
    const std::string linkedEmail = stats.account.email;
    config_.apply(config);
    stats.account.email = linkedEmail;
    stats.account.hasInternetSave = true;
    stats.tutorial.firstLoad = false;
    context_.endRestore();

    builder_.clearFor(Whose::Own);
    builder_.buildFrom(map);
    saver_.saveData();
    builder_.startPlay(MapArrival::TakenOver, [this] {
        saver_.saveData();
        context_.saveFiles.finishSaving();
        logProgress("synced");
    });
}

void Takeover::fail() {
    context_.listener->takeoverFailed();
    context_.online.link.showNoConnection();
}

void Takeover::logProgress(std::string_view verb) {
    context_.online.log.logEvent(fmt::format("{} with {} to {}", verb, toText(channel_), cityId_));
}

} // namespace bm
