#include "view/render/map_art.hpp"

#include "view/ui/ui.hpp"

namespace bm {

MapArt::MapArt(Ui& interface, City& shownCity)
    : ui(interface), city(shownCity), display(interface.display), textureBuffer(*this),
      groundBuffer(display.textures()) {
    TextureCache& textures = display.textures();
    roads = textures.sheet("images/assets/textures/roads.png");
    roadLights = textures.sheet("images/assets/textures/roadlights.png");
    trafficLights = textures.gridSheet("images/assets/animations/trafficlights.png", {200, 125});
    paths = textures.sheet("images/assets/textures/paths.png");
    railway = textures.sheet("images/assets/textures/railway.png");
    railwayTunnels = textures.sheet("images/assets/textures/railwaytunnels.png");
    subway = textures.sheet("images/assets/textures/subway.png");
    bridges = textures.sheet("images/assets/textures/bridges.png");
    foam = textures.sheet("images/assets/textures/foam.png");
    waterTile = textures.picture("images/assets/textures/watertile.png");
    standingPadlock = textures.picture("images/assets/textures/standingpadlock.png");

    turbine = textures.gridSheet("images/assets/animations/turbine.png", {130, 170});
    landingLights = textures.gridSheet("images/assets/animations/landinglights.png", {75, 50});
    cars = textures.sheet("images/assets/cars.png");
    planes = textures.sheet("images/assets/planes.png");
    boats = textures.sheet("images/assets/boats.png");
}

Picture MapArt::icon(std::string_view name) const {
    return ui.assets.getFill(name);
}

Picture MapArt::lightsOf(int piece) const {
    return roadLights.frame(std::to_string(piece) + 'a');
}

Picture MapArt::edgeMask(std::string_view edge) const {
    return display.textures().picture("images/assets/textures/" + std::string(edge) + ".png");
}

} // namespace bm
