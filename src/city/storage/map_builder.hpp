/// The steps that every change of map goes through: clear, fill, rebuild what is derived, recalculate, play.
#pragma once

#include "city/storage/map_record.hpp"
#include "city/storage/storage_context.hpp"
#include "city/world/terrain/new_map.hpp"

#include <functional>

namespace bm {

class Simulation;

enum class Whose { Own, Visited };

class MapBuilder {
public:
    MapBuilder(StorageContext& context, Simulation& simulation) : context_(context), simulation_(simulation) {}

    /// The map on show no longer counts as the player's own, so nothing is saved until the way home.
    void leaveHome();
    /// The map stays in the grid, but is not played while its successor is awaited.
    void takeOutOfPlay();
    void putInPlay();

    /// Stops play and drops the map. That ends `mapScope`, and with it any change of map that was under way.
    void clearFor(Whose next);
    Owner mapScope() const { return context_.city.map.scope(); }

    /// Each fills a cleared map and rebuilds it.
    void buildFrom(const MapRecord&);
    void buildFirstMap();
    void buildResetMap(const LandscapeChoice&);

    /// Runs the full recalculation, then `beforePlay` if there is one, and hands over to the scene.
    void startPlay(MapArrival, std::function<void()> beforePlay = {});

private:
    void placeStartCity();
    void rebuild();

    StorageContext& context_;
    Simulation& simulation_;
};

} // namespace bm
