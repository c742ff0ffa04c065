/// When there are cars and pedestrians, and when they move. See `TrafficControl` for the verbs.
#pragma once

#include "view/vehicles/road/car_manager.hpp"
#include "view/vehicles/road/people_manager.hpp"

#include <optional>

namespace bm {

class RoadTraffic {
public:
    explicit RoadTraffic(const TrafficContext& traffic) : traffic_(traffic), signals_(traffic) {}

    void enableCars();
    void disableCars();
    void startCars();
    void stopCars();
    void updateMap();

    void enablePeople();
    void disablePeople();
    void startPeople();
    void stopPeople();
    /// Pedestrians are out only from close by.
    void followZoom();

    /// Null while there are none.
    CarManager* carManager() { return cars_ ? &*cars_ : nullptr; }

private:
    void setCarAlpha(double alpha) const;
    bool canShowPeople() const;
    bool isToolInTheWay() const;

    const TrafficContext& traffic_;
    RoadSignals signals_;
    std::optional<CarManager> cars_;
    std::optional<PeopleManager> people_;
    bool hasPeople_ = false; ///< The zoom has brought them out, though a tool may be holding them.
};

} // namespace bm
