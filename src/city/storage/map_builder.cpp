#include "city/storage/map_builder.hpp"

#include "base/log.hpp"
#include "city/simulation/simulation.hpp"
#include "city/world/map_rebuild.hpp"
#include "engine/system/files.hpp"

namespace bm {

void MapBuilder::leaveHome() {
    context_.stats.gates.myMap.set(false);
}

void MapBuilder::takeOutOfPlay() {
    context_.stats.gates.loaded.set(false);
}

void MapBuilder::putInPlay() {
    context_.stats.gates.loaded.set(true);
}

void MapBuilder::clearFor(Whose next) {
    takeOutOfPlay();
    context_.stats.gates.mapIsWhole.set(false);
    context_.stats.gates.myMap.set(next == Whose::Own);
    clearMap(context_.city);
}

void MapBuilder::buildFrom(const MapRecord& record) {
    record.fill(context_.city);
    placePadlocks(context_.city);
    rebuild();
}

void MapBuilder::buildFirstMap() {
    fillFirstMap(context_.city, [this] { placeStartCity(); });
    rebuild();
}

void MapBuilder::buildResetMap(const LandscapeChoice& landscape) {
    fillResetMap(context_.city, landscape);
    rebuild();
}

void MapBuilder::startPlay(MapArrival arrival, std::function<void()> beforePlay) {
    simulation_.reCalculateStatsFull(mapScope(), [this, arrival, beforePlay] {
        if (beforePlay) beforePlay();
        context_.listener->mapReady(arrival);
    });
}

void MapBuilder::placeStartCity() {
    constexpr std::string_view name = "data/startcity.json";
    if (const auto startCity = MapRecord::parse(context_.files.read(Folder::Resources, name).value_or(""))) {
        startCity->placeInMiddle(context_.city);
    } else {
        logLine("warning: {} is missing or damaged", name);
    }
}

void MapBuilder::rebuild() {
    City& city = context_.city;
    rebuildWholeMap(city);
    context_.stats.gates.mapIsWhole.set(true);
    city.listener->mapBuilt();
}

} // namespace bm
