/// The figures behind the heat map: how every tile stands in each of sixteen respects.
#pragma once

#include "base/enum_array.hpp"
#include "base/grid.hpp"
#include "city/catalogue/building_kinds.hpp"

#include <optional>

namespace bm {

class CityMap;

enum class HeatTopic {
    Ecology,
    Pollution,
    Happiness,
    LandValue,
    Police,
    Fire,
    Health,
    Education,
    Income,
    Residents,
    Employment,
    Upgrades,
    Power,
    Water,
    Food,
    Trash,
    Count
};

/// The service whose coverage the topic shows, if it is one of those four.
std::optional<CityService> serviceOf(HeatTopic topic);

struct HeatReading {
    double value = 0;    ///< -1 to 1
    bool isBad = false;  ///< Not the same as negative: a building that consumes a resource is bad by a positive share.
    bool addBar = false; ///< The building anchored here has something to show on a level bar.
};

/// Takes its figures when it is made, from the last recalculation. The map must outlive it.
class HeatSurvey {
public:
    explicit HeatSurvey(const CityMap& map);

    Grid<HeatReading> read(HeatTopic topic) const;

private:
    /// Ecology and pollution are the two sides of one figure, which is kept under `pollution`.
    using Figures = EnumArray<HeatTopic, double>;

    void takeOwnFigures(TilePos at);
    void spreadFigures(TilePos at);
    void spread(HeatTopic topic, double amount, TilePos anchor, int size);
    void levelFootprint(TilePos anchor);
    void findScales();

    HeatReading readTile(HeatTopic topic, TilePos at) const;

    const CityMap& map_;
    Grid<Figures> figures_;
    // The figures that read as full strength, above and below 0.
    Figures highest_{};
    Figures lowest_{};
};

} // namespace bm
