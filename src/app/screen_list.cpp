#include "app/screen_list.hpp"

#include "app/game.hpp"

namespace bm {

/// One line a screen, such as `scenes.add<screens::CityInfo, CityInfoOverlay>(game.city, game.online)`.
void addScreens(Game& game) {
    [[maybe_unused]] SceneManager& scenes = game.ui.scenes;
}

} // namespace bm
