/// Links the city to an e-mail address, and sees to what follows from that, which may outlast the settings screen.
#pragma once

#include "engine/system/scope.hpp"

#include <string>

namespace bm {

struct LeaderboardEntry;
struct SceneContext;

class CityLink {
public:
    explicit CityLink(SceneContext& scene) : scene_(scene) {}

    /// Saves a verified address, and offers the city that it already secures, if there is one. The address that is
    /// linked already is passed over, unless the last try at its city failed.
    void linkEmail(const std::string& address);

    /// The gold for a first link is paid and saved with the address. This shows it, once, when the city is in view
    /// again.
    void announceReward();

private:
    void offerCity(const LeaderboardEntry& found);
    void takeOver(const std::string& cityId);

    SceneContext& scene_;
    bool isRewardUntold_ = false;
    Scope scope_;
};

} // namespace bm
