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
    /// Plans the trains anew if the stations and their track call for others.
    void followCity();

    /// Its trains run only while the subway view is open.
    void enableSubway();
    void disableSubway();

    /// Null while there are none.
    TrainManager* trainManager() { return trains_ ? &*trains_ : nullptr; }

private:
    bool isAsPlanned() const;

    const TrafficContext& traffic_;
    Scope rewards_;
    std::optional<TrainManager> trains_;
    std::vector<VehicleSpawn> planned_;
    std::optional<TrainManager> subway_;
};

} // namespace bm
