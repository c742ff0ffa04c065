/// Signing in with a Google or an Apple account. No control of the game leads here yet.
#pragma once

#include "engine/system/scope.hpp"

#include <functional>
#include <string>
#include <utility>

namespace bm {

class SignIn;

class PlatformAccount {
public:
    struct Provider {
        /// What is asked of the account.
        std::string scope;
        std::string iosClientId;
        std::string androidClientId;
        /// Whether disconnecting also signs out of the plug-in.
        bool signsOut = false;
    };

    /// `userId` is the field of the game state that holds this account's id.
    PlatformAccount(SignIn& plugIn, std::string& userId, Provider provider)
        : plugIn_(plugIn), userId_(userId), provider_(std::move(provider)) {}

    void init();
    bool isLoggedIn() const;
    /// Answers at once when the city has an account already.
    void connect(Owner, std::function<void(bool connected)> onAnswer);
    void disconnect();

private:
    SignIn& plugIn_;
    std::string& userId_;
    Provider provider_;
    bool hasStartedSignIn_ = false;
    Scope attempt_;
};

} // namespace bm
