#include "online_fixture.hpp"

namespace bm {
namespace {

using testing::ElementsAre;

struct ScriptedAdNetwork : AdNetwork {
    std::vector<std::string> calls;
    AdConsent consentNow;

    void init(const AdNetworkSetup&) override { events.emit(AdEvent::Initialised); }
    void load(const std::string& placement) override { calls.push_back("load " + placement); }
    void show(const std::string& placement, bool) override { calls.push_back("show " + placement); }
    void loadConsentForm() override { events.emit(AdEvent::ConsentFormLoaded); }
    void showConsentForm() override { calls.push_back("form"); }
    AdConsent consent() const override { return consentNow; }

    std::vector<std::string> takeCalls() { return std::exchange(calls, {}); }
};

ScriptedAdNetwork& script(std::unique_ptr<AdNetwork>& network) {
    network = std::make_unique<ScriptedAdNetwork>();
    return static_cast<ScriptedAdNetwork&>(*network);
}

struct Ads : OnlineTest {
    Ads() {
        device.info.isSim = false;
        device.info.isGoogle = true;
        settings.services = {
            .adMobUnitGoogle = "unit", .unityPlacements = {"1", "2", "3", "4", "5"}, .vunglePlacement = "v"};
        ads.setCallback(scope, [this] { ++rewards; });
    }

    AdManager& ads = online.ads;
    ScriptedAdNetwork& adMob = script(services.adMob);
    ScriptedAdNetwork& unity = script(services.unityAds);
    ScriptedAdNetwork& vungle = script(services.vungle);
    int rewards = 0;
};

TEST_F(Ads, TheWaterfallRunsDownAndStartsOverAfterAPause) {
    ads.init();
    for (int i = 0; i < 5; ++i) unity.events.emit(AdEvent::Failed);
    EXPECT_THAT(unity.takeCalls(), ElementsAre("load 1", "load 2", "load 3", "load 4", "load 5"));
    ads.play();
    EXPECT_THAT(messageBoxes, ElementsAre("free gold"));
    EXPECT_TRUE(ads.noFill());

    runFor(30'100);
    unity.events.emit(AdEvent::Failed);
    unity.events.emit(AdEvent::Loaded);
    EXPECT_TRUE(ads.isAdAvailable());
    ads.play();
    unity.events.emit(AdEvent::Rewarded);
    EXPECT_THAT(unity.takeCalls(), ElementsAre("load 1", "load 2", "show 2", "load 1"));
    EXPECT_EQ(rewards, 1);
}

TEST_F(Ads, TheVideoWaitsForConsent) {
    adMob.consentNow = {.formAvailable = true, .status = AdConsent::Status::Required};
    ads.init();
    adMob.events.emit(AdEvent::Loaded);
    runFor(1100);
    ads.play();
    runFrames(5);
    EXPECT_THAT(adMob.takeCalls(), ElementsAre("load unit", "form"));

    adMob.consentNow.status = AdConsent::Status::Obtained;
    runFrames(5);
    EXPECT_THAT(adMob.takeCalls(), ElementsAre("show unit"));
    EXPECT_TRUE(messageBoxes.empty());
}

TEST_F(Ads, StartingAndLoadingAreRetried) {
    device.info.isAmazon = true;
    goOffline();
    ads.init();
    runFor(31'000);
    EXPECT_TRUE(vungle.calls.empty());

    device.online = true;
    online.link.testConnection();
    runFor(30'000);
    vungle.events.emit(AdEvent::Failed);
    runFor(30'100);
    EXPECT_THAT(vungle.calls, ElementsAre("load v", "load v"));
}

TEST_F(Ads, TheDesktopRewardsAtOnceWithinTheLimits) {
    device.info.isSim = true;
    stats.counters.adsShownToday = maxAdsPerDay - 2;
    ads.play();
    runFor(89'000);
    EXPECT_FALSE(ads.isAdAvailable());
    ads.play();
    EXPECT_EQ(rewards, 1);

    runFor(1100);
    EXPECT_TRUE(ads.isAdAvailable());
    ads.play();
    runFor(91'000);
    EXPECT_EQ(rewards, 2);
    EXPECT_FALSE(ads.isAdAvailable());
}

} // namespace
} // namespace bm
