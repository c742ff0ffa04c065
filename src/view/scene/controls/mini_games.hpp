/// Hands the screen to a building's mini-game, and takes it back.
#pragma once

#include <string_view>

namespace bm {

struct SceneContext;

bool holdsMiniGame(std::string_view building);

/// "d0" holds the ring puzzle; any other building, chess.
void enterMiniGame(SceneContext& scene, std::string_view building);
void exitMiniGame(SceneContext& scene);

} // namespace bm
