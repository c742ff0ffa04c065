/// All that moves about the city, as the rules and the tools switch it.
#pragma once

#include "view/vehicles/air/air_traffic.hpp"
#include "view/vehicles/air/balloon.hpp"
#include "view/vehicles/air/clouds.hpp"
#include "view/vehicles/rail/rail_traffic.hpp"
#include "view/vehicles/road/road_traffic.hpp"
#include "view/vehicles/water/water_traffic.hpp"

#include <cstddef>
#include <vector>

namespace bm {

/// It attaches itself to the city, and follows the zoom by itself.
class Traffic : public TrafficControl {
    Fares fares_;
    const TrafficContext context_;

public:
    Traffic(MapView& view, FloatingTexts& floatingTexts, bool skipsDelays = false);

    /// Rebuilds everything from the map, a kind at a time over the next quarter of a second without a tool in hand.
    void enableAllAnimations() override;
    /// Also calls off what `enableAllAnimations` has still to do.
    void disableAllAnimations() override;
    void suspend() override;
    void resume() override;
    void updateMap() override;
    /// After a recalculation: new stations, stops and services get their vehicles, and those that went lose theirs.
    void followCity();

    void startCars() override { roads.startCars(); }
    void stopCars() override { roads.stopCars(); }

    void startPeople() override { roads.startPeople(); }
    void stopPeople() override { roads.stopPeople(); }

    void startTrains() override { rails.startTrains(); }
    void stopTrains() override { rails.stopTrains(); }

    void enableSubway() override;
    void disableSubway() override { rails.disableSubway(); }

    void enableBoats() override { water.enableBoats(); }
    void enableSpeedboats() override { water.enableSpeedboats(); }
    void enableBoatsAt(TilePos anchor) override { water.enableBoatsAt(anchor); }
    void disableBoats() override { water.disableBoats(); }

    void checkBoats() override { water.checkBoats(); }
    void checkAeroplanes() override { air.checkAeroplanes(); }
    void checkDrones() override { air.checkDrones(); }

    void addClouds() override { clouds.addClouds(); }
    void removeClouds() override { clouds.removeClouds(); }

    RoadTraffic roads{context_};
    RailTraffic rails{context_};
    WaterTraffic water{context_};
    AirTraffic air{context_};
    Balloon balloon{context_};
    Clouds clouds{context_};

private:
    void runEnableStep(std::size_t step);

    /// The managers come and go with every edit. Held here, their pictures are decoded only once.
    std::vector<Sheet> sheets_;
    bool couldAnimate_ = false; ///< At the last suspension.
    Task nextStep_;
    Scope scope_;
};

} // namespace bm
