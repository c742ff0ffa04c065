/// The city's roads and each kind of transport: their air, their vehicles, their capacity and their share of the trips.
#pragma once

#include "view/overlays/citystats/figures/ecology.hpp"

#include <array>

namespace bm::stats {

struct TransportRow : AirRow {
    int vehicles = 0;
    double capacity = 0;
    int percentOfTrips = 0;
    bool hasBuildings = false; ///< and not just track
};

struct Transport {
    TransportRow roads;
    EnumArray<TransportKind, TransportRow> kinds{}; ///< balloons are on no row
    AirRow total;
    double publicCapacity = 0;
    int carsReplaced = 0;
};

/// The kinds that take cars off the road.
inline constexpr std::array publicTransport{TransportKind::Buses, TransportKind::Train, TransportKind::Subway};

Transport transportOf(const City& city);

} // namespace bm::stats
