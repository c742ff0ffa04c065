/// Everything that the game's rules work on. The rules are free functions that take a `City&`.
#pragma once

#include "base/language.hpp"
#include "base/random.hpp"
#include "city/catalogue/catalogue.hpp"
#include "city/state/game_stats.hpp"
#include "city/world/city_map.hpp"
#include "city/world/feedback.hpp"
#include "city/world/map_listener.hpp"
#include "city/world/move_cache.hpp"
#include "city/world/screen_state.hpp"
#include "city/world/traffic_control.hpp"
#include "engine/system/listener_slot.hpp"

namespace bm {

struct City {
    /// All four must outlive the city.
    City(Catalogue& buildings, GameStats& stats, const Language& texts, Random& dice)
        : catalogue(buildings), gameStats(stats), language(texts), random(dice) {}

    Catalogue& catalogue;
    GameStats& gameStats;
    const Language& language;
    Random& random;

    CityMap map;
    MoveCache uiMoves;
    ScreenState screen;

    // A view attaches itself to these. Without one they do nothing, so a city runs as well with no window.
    ListenerSlot<MapListener> listener;
    ListenerSlot<Feedback> feedback;
    ListenerSlot<TrafficControl> traffic;
};

} // namespace bm
