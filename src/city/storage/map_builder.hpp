/// The steps that every change of map goes through: clear, fill, rebuild what is derived, recalculate, play.
#pragma once

#include "city/storage/map_record.hpp"
#include "city/storage/storage_context.hpp"
#include "city/world/terrain/new_map.hpp"

#include <functional>

namespace bm {

class Simulation;

class MapBuilder {
public:
    MapBuilder(StorageContext& context, Simulation& simulation) : context_(context), simulation_(simulation) {}

    /// Stops play and drops the map. That ends `mapScope`, and with it any change of map that was under way.
    void clear();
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
