/// Links the city to an e-mail address, and sees to what follows from that, which may outlast the settings screen.
#pragma once

#include "engine/system/signal.hpp"

#include <string>

namespace bm {

struct LeaderboardEntry;
struct SceneContext;

class CityLink {
public:
    enum class Aim { Secure, Restore };

    explicit CityLink(SceneContext& scene) : scene_(scene) {}

    /// Binds a verified address to the city, and offers the other city that it secures, if there is one. The player who
    /// came to restore a city is told if there is none.
    void linkEmail(const std::string& address, Aim aim);
    /// From then until the server has answered.
    bool isLinking() const { return isLinking_; }
    /// That has begun or ended.
    Signal<void()> changed;

    /// The gold for a first link is paid and saved with the address. This shows it, once, when the city is in view
    /// again.
    void announceReward();

private:
    void setLinking(bool isLinking);
    /// As soon as it can be taken over.
    void offerCity(const LeaderboardEntry& found);
    bool canTakeOver() const;
    void takeOver(const LeaderboardEntry& found);

    SceneContext& scene_;
    bool isLinking_ = false;
    bool isRewardUntold_ = false;
    Task offer_; ///< That waits for its time.
    Scope scope_;
};

} // namespace bm
