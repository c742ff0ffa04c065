#include "city/online/platform_account.hpp"

#include "city/state/identity.hpp"
#include "engine/system/services.hpp"

namespace bm {

void PlatformAccount::init() {
    plugIn_.init(provider_.iosClientId, provider_.androidClientId);
}

bool PlatformAccount::isLoggedIn() const {
    return userId_ != Account::noId;
}

void PlatformAccount::connect(Owner owner, std::function<void(bool)> onAnswer) {
    if (isLoggedIn()) return onAnswer(true);

    attempt_.reset();
    plugIn_.answered.connect(attempt_, [this, owner, onAnswer](const SignInResult& result) {
        attempt_.reset();
        if (!result.isError && !result.userId.empty()) userId_ = result.userId;
        // A sign-in that went well but brought no id is not answered.
        if (owner.alive() && (result.isError || isLoggedIn())) onAnswer(!result.isError);
    });
    hasStartedSignIn_ = true;
    plugIn_.signIn(provider_.scope);
}

void PlatformAccount::disconnect() {
    if (provider_.signsOut && hasStartedSignIn_ && isLoggedIn()) {
        plugIn_.disconnect();
        plugIn_.signOut();
    }
    userId_ = std::string(Account::noId);
}

} // namespace bm
