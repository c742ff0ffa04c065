/// The outside parties that a phone reaches through plug-ins: ads, sign-in, attribution and the store.
/// Each class as it stands answers "not available", which is the desktop's answer; a port or a test overrides it.
#pragma once

#include "engine/system/signal.hpp"

#include <memory>
#include <string>

namespace bm {

enum class AdEvent { Initialised, Loaded, ConsentFormLoaded, Failed, Rewarded };

struct AdNetworkSetup {
    std::string appId;
    bool testMode = false;
    bool personalisedAds = false;
    std::string privacyMode;
};

struct AdConsent {
    enum class Status { Unknown, NotRequired, Required, Obtained };

    bool formAvailable = false;
    Status status = Status::Unknown;
};

/// A network of rewarded videos. Every request is answered, if at all, through `events`.
class AdNetwork {
public:
    virtual ~AdNetwork() = default;

    virtual void init(const AdNetworkSetup&) {}
    virtual void load(const std::string& /*placement*/) {}
    virtual void show(const std::string& /*placement*/, bool /*withSound*/) {}
    virtual void setVideoVolume(double) {}

    virtual void giveConsent() {}
    virtual void setUnderAge(bool) {}
    virtual void loadConsentForm() {}
    virtual void showConsentForm() {}
    virtual AdConsent consent() const { return {}; }

    Signal<void(AdEvent)> events;
};

struct SignInResult {
    bool isError = true;
    std::string userId; ///< may be empty even without an error
};

class SignIn {
public:
    virtual ~SignIn() = default;

    virtual void init(const std::string& /*iosClientId*/, const std::string& /*androidClientId*/) {}
    /// Answered through `answered`. The scope names what is asked of the account, such as "name".
    virtual void signIn(const std::string& /*scope*/) { answered.emit({}); }
    virtual void disconnect() {}
    virtual void signOut() {}

    Signal<void(const SignInResult&)> answered;
};

struct AttributionSetup {
    std::string appId;
    std::string developerKey;
    bool debugLogging = false;
    bool hasUserConsent = false;
};

/// Tells the publisher which advertisement led to an install.
class Attribution {
public:
    virtual ~Attribution() = default;

    virtual void start(const AttributionSetup&) {}

    Signal<void(const std::string& message)> reported;
};

/// The app store's own ways of asking for a rating. Each says whether anything was shown.
class ReviewPrompt {
public:
    virtual ~ReviewPrompt() = default;

    virtual bool requestInAppReview() { return false; }
    virtual bool showRatePopup(const std::string& /*storeAppId*/) { return false; }
};

/// None of these is ever null.
struct OutsideServices {
    std::unique_ptr<AdNetwork> adMob = std::make_unique<AdNetwork>();
    std::unique_ptr<AdNetwork> unityAds = std::make_unique<AdNetwork>();
    std::unique_ptr<AdNetwork> vungle = std::make_unique<AdNetwork>();
    std::unique_ptr<SignIn> googleSignIn = std::make_unique<SignIn>();
    std::unique_ptr<SignIn> appleSignIn = std::make_unique<SignIn>();
    std::unique_ptr<Attribution> attribution = std::make_unique<Attribution>();
    std::unique_ptr<ReviewPrompt> reviewPrompt = std::make_unique<ReviewPrompt>();
};

} // namespace bm
