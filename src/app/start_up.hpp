/// From launch to the city: the maker's splash, the saved game, the terms and the loading screen.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

class Catalogue;
class CityStorage;
struct Settings;
struct Ui;

class StartUp {
public:
    /// Shows the splash and sets the rest going, unless the game cannot run on this device.
    StartUp(Ui& ui, const Settings& settings, const Catalogue& catalogue, CityStorage& storage);
    ~StartUp();

private:
    void showSplash(std::string caption);
    void loadSavedGame();
    void endSplash();
    void announceBuild();
    void showTerms();
    void showLoadingScreen();

    Ui& ui_;
    const Settings& settings_;
    CityStorage& storage_;
    Group splash_;
    Image logo_;
    bool hasSilencedLog_ = false;
    Scope scope_;
};

} // namespace bm
