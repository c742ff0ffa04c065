#include "app/screen_list.hpp"

#include "app/game.hpp"
#include "view/scene/city_scene.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {

/// One line a screen, such as `scenes.add<screens::CityInfo, CityInfoOverlay>(game.city, game.online)`.
void addScreens(Game& game) {
    SceneManager& scenes = game.ui.scenes;
    scenes.add<screens::Level, CityScene>(game.sceneServices);
}

} // namespace bm
