#include "city/online/ad_manager.hpp"

#include "city/online/ad_sources.hpp"
#include "city/state/game_stats.hpp"
#include "engine/system/device.hpp"

namespace bm {
namespace {

constexpr double msBetweenAds = 90'000;

} // namespace

AdManager::AdManager(ServerLink& link, OutsideServices& services) : link_(link), services_(services) {}

AdManager::~AdManager() = default;

void AdManager::init() {
    const OnlineContext& context = link_.context;
    if (context.device.facts().isSim || !sources_.empty()) return;

    startRetry_.reset();
    if (!link_.isOnline()) {
        context.loop.after(startRetry_, AdSource::retryMs, [this] { init(); });
        return;
    }
    sources_ = makeAdSources(context.device.facts(), context.settings, services_, context.loop);
    for (const auto& source : sources_) source->start([this] { completed(); });
}

bool AdManager::isAdAvailable() const {
    const bool hasAd = link_.context.device.facts().isSim || firstLoaded();
    return hasAd && link_.isOnline() && !isCoolingDown() && link_.context.stats.counters.adsShownToday < maxAdsPerDay;
}

void AdManager::play() {
    if (link_.context.device.facts().isSim) {
        completed();
    } else if (AdSource* source = firstLoaded(); source && link_.isOnline()) {
        source->show(link_.context.stats.settings.sound);
    } else {
        link_.listener->msgbox("free gold", "sorry an ad is not available at this time");
    }
}

void AdManager::setCallback(Owner owner, std::function<void()> onRewarded) {
    rewardOwner_ = std::move(owner);
    onRewarded_ = std::move(onRewarded);
}

bool AdManager::noFill() const {
    return std::none_of(sources_.begin(), sources_.end(), [](const auto& source) { return source->hasEverLoaded(); });
}

void AdManager::completed() {
    if (isCoolingDown()) return;
    lastAdMs_ = link_.context.loop.nowMs();
    Counters& counters = link_.context.stats.counters;
    ++counters.adsShown;
    ++counters.adsShownToday;
    if (rewardOwner_.alive()) onRewarded_();
}

bool AdManager::isCoolingDown() const {
    return lastAdMs_ && link_.context.loop.nowMs() - *lastAdMs_ < msBetweenAds;
}

AdSource* AdManager::firstLoaded() const {
    for (const auto& source : sources_) {
        if (source->isLoaded()) return source.get();
    }
    return nullptr;
}

} // namespace bm
