/// From launch to the city: the maker's splash, the saved game, the terms and the loading screen.
#pragma once

#include "engine/display/group.hpp"

#include <string>

namespace bm {

class CityStorage;
struct MapArt;
struct Settings;
struct Ui;

class StartUp {
public:
    /// Shows the splash and sets the rest going, unless the game cannot run on this device.
    StartUp(Ui& ui, MapArt& art, const Settings& settings, CityStorage& storage);
    ~StartUp();

private:
    void showSplash(std::string caption);
    void loadSavedGame();
    void endSplash();
    void announceBuild();
    void showTerms();
    void showLoadingScreen();

    Ui& ui_;
    MapArt& art_;
    const Settings& settings_;
    CityStorage& storage_;
    Group splash_;
    Image logo_;
    Picture cityPicture_; ///< held so that the terms and the loading screen find it decoded
    bool hasSilencedLog_ = false;
    Scope scope_;
};

} // namespace bm
