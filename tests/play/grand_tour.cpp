#include "play/grand_tour.hpp"

#include "city/simulation/building_search.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/map_rebuild.hpp"
#include "city/world/placement.hpp"
#include "view/scene/hud/hud.hpp"

#include <ctime>

namespace bm {

void GrandTour::goOnline() {
    server.emplace();
    options.settings = {.server = server->serverBaseUrl(), .website = server->websiteBaseUrl()};
    options.now = std::time(nullptr);
}

void GrandTour::startInTown(int level) {
    enterCity();
    stats().progress.level = level;
    scene().hud->followCity();
    awaitCity();
}

void GrandTour::startInMetropolis() {
    enterMetropolis();
    awaitCity();
}

void GrandTour::leave(std::string_view control) {
    press({control});
    awaitCity();
}

void GrandTour::escapeToCity() {
    escape();
    awaitCity();
}

void GrandTour::visitTabs(Controls tabs) {
    for (const std::string_view tab : tabs) {
        press({tab});
        pictureAfter(600, lowerCase(tab.substr(tab.starts_with('#') ? 1 : 0)));
    }
}

void GrandTour::pictureAfter(double ms, std::string_view name) {
    drive().wait(ms);
    picture(name);
}

TilePos GrandTour::stand(std::string_view kind, TilePos near) {
    const BuildingSpec& spec = game().catalogue.at(kind);
    const TilePos tile = getFreeTile(game().city, near, {spec}).value();
    putBuilding(game().city, tile, spec);
    rebuildBuildings(game().city);
    return tile;
}

TilePos GrandTour::findBuilding(std::string_view kind) {
    for (const TilePos at : mapTiles) {
        const Building& building = game().city.map[at].building;
        if (building && building.name() == kind) return at;
    }
    throw std::runtime_error("the city has no such building");
}

void GrandTour::select(TilePos tile) {
    scene().camera.centreOn(tile);
    drive().wait(500);
    tapTile(tile);
}

} // namespace bm
