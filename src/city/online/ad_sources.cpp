#include "city/online/ad_sources.hpp"

#include "engine/system/device.hpp"
#include "engine/system/settings.hpp"

namespace bm {
namespace {

/// A network that asks for the player's consent on a form of its own, where the law requires it.
class ConsentingAdSource final : public AdSource {
public:
    using AdSource::AdSource;

    void show(bool withSound) override {
        if (!consent_.formAvailable || consent_.status != AdConsent::Status::Required) return AdSource::show(withSound);

        network_.loadConsentForm();
        waitForConsent_.cancel();
        waitForConsent_ = loop_.onFrame(scope_, [this, withSound] {
            if (network_.consent().status != AdConsent::Status::Obtained) return;
            waitForConsent_.cancel();
            consent_ = network_.consent();
            AdSource::show(withSound);
        });
    }

private:
    void prepare() override {
        constexpr double videoVolume = 0.25;
        constexpr double consentKnownAfterMs = 1000;
        network_.setVideoVolume(videoVolume);
        network_.setUnderAge(false);
        loop_.after(scope_, consentKnownAfterMs, [this] { consent_ = network_.consent(); });
    }

    AdConsent consent_;
    Task waitForConsent_;
};

} // namespace

AdSource::AdSource(AdNetwork& network, EventLoop& loop, AdNetworkSetup setup, std::vector<std::string> placements)
    : network_(network), loop_(loop), setup_(std::move(setup)), placements_(std::move(placements)) {}

void AdSource::start(std::function<void()> onWatched) {
    if (placements_.empty()) return;
    onWatched_ = std::move(onWatched);
    network_.events.connect(scope_, [this](AdEvent event) { hear(event); });
    network_.init(setup_);
}

void AdSource::show(bool withSound) {
    network_.show(placements_[tier_], withSound);
}

void AdSource::prepare() {
    network_.giveConsent();
}

void AdSource::hear(AdEvent event) {
    switch (event) {
    case AdEvent::Initialised:
        prepare();
        load(0);
        break;
    case AdEvent::Loaded: isLoaded_ = hasEverLoaded_ = true; break;
    case AdEvent::ConsentFormLoaded: network_.showConsentForm(); break;
    case AdEvent::Failed:
        isLoaded_ = false;
        if (tier_ + 1 < placements_.size()) {
            load(tier_ + 1);
        } else if (!retry_.active()) {
            retry_ = loop_.after(scope_, retryMs, [this] { load(0); });
        }
        break;
    case AdEvent::Rewarded:
        onWatched_();
        load(0);
        break;
    }
}

void AdSource::load(std::size_t tier) {
    retry_.cancel();
    tier_ = tier;
    isLoaded_ = false;
    network_.load(placements_[tier]);
}

std::vector<std::unique_ptr<AdSource>> makeAdSources(const DeviceFacts& facts, const Settings& settings,
                                                     OutsideServices& services, EventLoop& loop) {
    const ServiceIds& ids = settings.services;
    std::vector<std::unique_ptr<AdSource>> sources;
    if (facts.isAmazon) {
        sources.push_back(std::make_unique<AdSource>(*services.vungle, loop, AdNetworkSetup{.appId = ids.vungleApp},
                                                     std::vector{ids.vunglePlacement}));
    } else if (facts.isGoogle || facts.isIOS) {
        const std::string& adMobUnit = facts.isIOS ? ids.adMobUnitIos : ids.adMobUnitGoogle;
        const AdNetworkSetup unity{.appId = facts.isIOS ? ids.unityGameIos : ids.unityGameGoogle,
                                   .personalisedAds = true,
                                   .privacyMode = "none"};
        sources.push_back(
            std::make_unique<ConsentingAdSource>(*services.adMob, loop, AdNetworkSetup{}, std::vector{adMobUnit}));
        sources.push_back(std::make_unique<AdSource>(*services.unityAds, loop, unity, ids.unityPlacements));
    }
    return sources;
}

} // namespace bm
