/// When there are cars and pedestrians, and when they move. See `TrafficControl` for the verbs.
#pragma once

#include "view/vehicles/road/car_manager.hpp"
#include "view/vehicles/road/people_manager.hpp"
#include "view/vehicles/road/road_population.hpp"

#include <optional>
#include <vector>

namespace bm {

/// Pedestrians are out only from this close by.
inline constexpr double zoomLevelForPeople = 1;

class RoadTraffic {
public:
    explicit RoadTraffic(const TrafficContext& traffic) : traffic_(traffic), signals_(traffic) {}

    void enableCars();
    void disableCars();
    void startCars();
    void stopCars();
    void updateMap();
    /// Gives new stops and services their vehicles, and takes away those of others.
    void followCity();

    void enablePeople();
    void disablePeople();
    void startPeople();
    void stopPeople();
    void followZoom();

    /// Null while there are none.
    CarManager* carManager() { return cars_ ? &*cars_ : nullptr; }

private:
    void setCarAlpha(double alpha) const;
    void assign(std::vector<Duty> duties);
    bool canShowPeople() const;
    bool isToolInTheWay() const;

    const TrafficContext& traffic_;
    RoadSignals signals_;
    std::optional<CarManager> cars_;
    std::vector<Duty> duties_; ///< Those that have their vehicles.
    int places_ = 0;           ///< Those that the other cars were planned for.
    std::optional<PeopleManager> people_;
    int walks_ = 0;          ///< Those that the pedestrians were planned for.
    bool hasPeople_ = false; ///< The zoom has brought them out, though a tool may be holding them.
};

} // namespace bm
