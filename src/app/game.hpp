/// One running game: owns every long-lived object, and hands each the others that it uses.
#pragma once

#include "app/platform.hpp"
#include "app/start_up.hpp"
#include "app/trouble_reports.hpp"
#include "base/coordinates.hpp"
#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "engine/system/scope.hpp"
#include "view/render/map_art.hpp"
#include "view/scene/core/scene_services.hpp"
#include "view/ui/ui.hpp"

#include <string>

namespace bm {

/// The members are made in order and destroyed in reverse, so each may keep references to those above it.
/// They are public for the driver and the tests; nothing in the game itself is given the `Game`.
class Game {
public:
    explicit Game(const Platform& host);
    ~Game();

    /// The scene name of the overlay that is up; empty when there is none.
    std::string overlayName() const;
    /// How the map lies on the screen.
    MapProjection mapProjection() const;

    const Platform platform;
    Random random;
    Language language;

    // The city's rules.
    /// Has no rows when its file is missing or broken, and then the game cannot load.
    Catalogue catalogue;
    GameStats gameStats;
    City city;
    Simulation simulation;
    Online online;
    CityStorage storage;

    // What the player sees.
    Ui ui;
    MapArt art;
    /// All that the city scene works with.
    SceneServices sceneServices;

private:
    void close();
    void saveAndQuit();

    TroubleReports troubleReports_;
    StartUp startUp_;
    bool isClosing_ = false;
    Scope scope_;
};

} // namespace bm
