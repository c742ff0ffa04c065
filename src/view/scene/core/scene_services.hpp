/// What the city scene is given to work with. All of it outlives the scene.
#pragma once

namespace bm {

class CityStorage;
class Files;
class Simulation;
struct City;
struct GameStats;
struct MapArt;
struct Online;
struct OutsideServices;
struct Settings;
struct Ui;

struct SceneServices {
    Ui& ui;
    City& city;
    GameStats& gameStats;
    Simulation& simulation;
    CityStorage& storage;
    Online& online;
    MapArt& art;
    Files& files;
    OutsideServices& outside;
    const Settings& settings;
};

} // namespace bm
