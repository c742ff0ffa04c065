/// When there are trains: two for each station. See `TrafficControl` for the verbs.
#pragma once

#include "view/vehicles/rail/train_manager.hpp"

#include <optional>
#include <vector>

namespace bm {

class RailTraffic {
public:
    explicit RailTraffic(const TrafficContext& traffic) : traffic_(traffic) {}

    void enableTrains();
    void disableTrains();
    void startTrains();
    void stopTrains();
    void updateMap();
    /// Gives new stations their trains, and takes away those of others.
    void followCity();

    /// Its trains run only while the subway view is open.
    void enableSubway();
    void disableSubway();

    /// Null while there are none.
    TrainManager* trainManager() { return trains_ ? &*trains_ : nullptr; }

private:
    void followStations();

    const TrafficContext& traffic_;
    Scope rewards_;
    std::optional<TrainManager> trains_;
    std::vector<Duty> stations_; ///< Those that have their trains.
    std::optional<TrainManager> subway_;
};

} // namespace bm
