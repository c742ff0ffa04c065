/// When there are trains: two for each station. See `TrafficControl` for the verbs.
#pragma once

#include "view/vehicles/rail/train_manager.hpp"

#include <optional>

namespace bm {

class RailTraffic {
public:
    explicit RailTraffic(const TrafficContext& traffic) : traffic_(traffic) {}

    void enableTrains();
    void disableTrains();
    void startTrains();
    void stopTrains();
    void updateMap();

    /// Its trains run only while the subway view is open.
    void enableSubway();
    void disableSubway();

    /// Null while there are none.
    TrainManager* trainManager() { return trains_ ? &*trains_ : nullptr; }

private:
    const TrafficContext& traffic_;
    Scope rewards_;
    std::optional<TrainManager> trains_;
    std::optional<TrainManager> subway_;
};

} // namespace bm
