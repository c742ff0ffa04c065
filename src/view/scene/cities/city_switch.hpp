/// Changes the city on show: covers the one that goes, and starts play on the one that has come.
#pragma once

#include "city/online/account_link.hpp"
#include "city/storage/storage_listener.hpp"
#include "engine/display/group.hpp"
#include "view/scene/core/holds.hpp"

#include <functional>
#include <optional>
#include <string>

namespace bm {

struct SceneContext;

/// What the loading card tells of the city that is coming.
struct CityCard {
    std::string name;
    double population = 0;
    int level = 0;
    double likes = 0;
    std::optional<double> rating;
};

class CitySwitch {
public:
    explicit CitySwitch(SceneContext& scene);

    /// Freezes the city behind a loading card, before a visit or the way home. `playGameNow` ends that. `onLeave` is
    /// for the player who does not want to wait.
    void hideCity(const CityCard& coming, std::function<void()> onLeave = {});
    /// Hands the player the map that is in the grid, own or visited, with a short zoom into its middle.
    void playGameNow(MapArrival arrival = MapArrival::Loaded);
    bool isCardUp() const { return card_.alive(); }
    /// The next city did not come: the visited one that is still in the grid plays on.
    void resumeVisit();

    /// Gives up this city for the one that is linked to the player's account.
    void startAccountSync(LinkChannel channel, const std::string& cityId);
    /// The sync failed: the own city plays on.
    void abandonAccountSync();
    /// Covers the city while it is started over.
    void coverForReset();
    /// Lets the map fade while its successor is built.
    void fadeMapOut();

    /// The player's own city comes out from behind the loading screen.
    Signal<void(MapArrival arrival)> arrived;
    /// He gives it up for another.
    Signal<void()> givenUp;

private:
    void stopPlay();
    void leaveLoadingScreen(MapArrival arrival);
    void leaveLoadingCard(double barsMs);
    void callOffChange();
    void startPlay(double barsMs);
    void showCity();
    void zoomIn();
    void handOver();

    SceneContext& scene_;
    Group card_;
    Hold behindCard_;
    Hold play_;    ///< What the player is handed bit by bit once the city has come.
    Scope change_; ///< Owns the timers and fades of the change under way, which the next change calls off.
};

} // namespace bm
