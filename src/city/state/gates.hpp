/// The flags that keep loading, saving, visiting and playing out of each other's way. None of them is saved.
#pragma once

namespace bm {

/// A flag that anyone may read and only its keeper may set.
template <typename Keeper>
class Gate {
public:
    Gate() = default;
    explicit Gate(bool isSet) : isSet_(isSet) {}
    Gate(const Gate&) = default;

    operator bool() const { return isSet_; }

private:
    friend Keeper;
    friend struct Gates;
    friend struct TestGates;

    Gate& operator=(const Gate&) = default;
    void set(bool isSet) { isSet_ = isSet; }

    bool isSet_ = false;
};

struct Gates {
    // Whether the city is saved hangs on these, so their keepers are all in city/storage.
    /// The configuration is in, and the server has been asked for its copy and its time.
    Gate<class ConfigLoader> gotData;
    /// The map on show is built and playable.
    Gate<class MapBuilder> loaded;
    /// False while another city is visited; nothing is saved then.
    Gate<class MapBuilder> myMap{true};
    /// False from the clearing of a map until the next is built, when a save would store bare land.
    Gate<class MapBuilder> mapIsWhole;
    /// A map save is running.
    Gate<class CitySaver> saving;
    /// Set when saving would overwrite a better copy of the city. Nothing is written or uploaded then.
    Gate<struct StorageContext> savesBlocked;

    /// The result of the last connection test.
    Gate<class ServerLink> gameOnline;
    Gate<class GameClock> hasDoneFullCollection;

    // The view decides when the city runs.
    Gate<class PlayGate> canOnFrame;
    Gate<class PlayGate> minigameRunning;
    Gate<class PlayGate> canCollectIncome;
    Gate<class CitySwitch> canRecalculate;
    Gate<class Traffic> canAnimate;

    /// The player's own city is on show and running.
    bool isLive() const { return loaded && myMap && canOnFrame; }
};

} // namespace bm
