/// Hands the screen to a building's mini-game, and takes it back.
#pragma once

#include <string_view>

namespace bm {

struct SceneControls;

bool holdsMiniGame(std::string_view building);

/// "d0" holds the ring puzzle; any other building, chess.
void enterMiniGame(SceneControls& scene, std::string_view building);
void exitMiniGame(SceneControls& scene);

} // namespace bm
