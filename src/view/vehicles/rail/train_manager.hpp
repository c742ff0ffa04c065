/// Runs the trains of the railway or of the subway.
#pragma once

#include "view/vehicles/rail/train.hpp"
#include "view/vehicles/traffic_manager.hpp"

#include <optional>
#include <string_view>
#include <vector>

namespace bm {

/// Subway trains have one livery and no tunnels, move only in view, and keep their four update groups.
class TrainManager : public TrafficManager {
public:
    static constexpr std::string_view sheetFile = "images/assets/trains.png";

    /// `rewards` owns the payments for stops, which outlast the trains.
    TrainManager(const TrafficContext& traffic, Railway railway, Owner rewards,
                 const std::vector<VehicleSpawn>& spawns);

    void updateMap() { respawnTiles_.reset(); }
    /// After an edit: moves the trains whose track has changed, and runs on.
    void startTrains();
    /// Those on these duties go, and the newcomers set out. The others run on.
    void changeShift(const std::vector<Duty>& gone, const std::vector<VehicleSpawn>& newcomers);

    const Fleet<Train>& trains() const { return trains_; }

private:
    bool isSubway() const { return railway_ == Railway::Subway; }
    Piece pieceAt(TilePos at) const;
    bool isStation(TilePos at) const;

    void add(const VehicleSpawn& spawn);
    Train assemble() const;
    bool pickRoute(Train& train, TilePos tile, Side entry) const;
    std::optional<TilePos> drawRespawnTile();
    bool respawn(Train& train);

    void advance() override;
    void changeGroups();
    void drive(Train& train, bool isDrawn);
    /// False if it could not go on, and is somewhere else now.
    bool leaveTile(Train& train);
    void draw(Train& train) const;
    bool isBlocked(const Train& train) const;
    /// The trail records from one carriage to the next.
    int carriageSpacing() const;

    Railway railway_;
    const RouteTable& routes_;
    Group layer_;
    Sheet sheet_;
    Owner rewards_;
    Fleet<Train> trains_;
    std::optional<std::vector<TilePos>> respawnTiles_;
    bool movesOutOfView_ = false;
};

} // namespace bm
