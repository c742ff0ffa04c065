/// What all that moves is given to work with. All of it outlives the vehicles.
#pragma once

#include "city/actions/fares.hpp"
#include "city/world/city.hpp"
#include "view/render/map_art.hpp"
#include "view/render/map_view.hpp"
#include "view/ui/floating_texts.hpp"
#include "view/ui/ui.hpp"

#include <optional>

namespace bm {

struct TrafficContext {
    MapView& view;
    FloatingTexts& floatingTexts;
    Fares& fares;
    /// In a debug build ships and aeroplanes set out at once.
    bool skipsDelays = false;

    MapArt& art = view.art;
    const LayerStack& layers = view.layers;
    Ui& ui = art.ui;
    City& city = art.city;
    CityMap& map = city.map;
    GameStats& gameStats = city.gameStats;
    Random& random = city.random;

    double zoom() const { return view.camera.zoom(); }
    bool isAnimationOff() const { return gameStats.settings.detail == Detail::Off; }
    /// At the lower level of animation there is half as much traffic.
    bool isThinned() const { return gameStats.settings.detail == Detail::Medium; }
    int thinned(int count) const { return isThinned() ? count / 2 : count; }
    /// Pays for an arrival, and shows what it has earned over `point` (map space), or else over the tile.
    void payFare(TilePos at, Earner vehicle, std::optional<Vec2> point = {}) const {
        if (const std::optional<int> fare = fares.collect(city, at, vehicle)) floatingTexts.showFare(*fare, at, point);
    }
    const TransportMarks& marksAt(TilePos at) const { return map.getTileStats(at).transport; }
};

/// The key by which something standing on that point is sorted among the buildings.
constexpr double depthAt(Vec2 ground) {
    return ground.y + ground.x * buildingOffsetX;
}

} // namespace bm
