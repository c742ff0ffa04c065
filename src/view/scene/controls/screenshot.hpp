/// A picture of the city for the player to keep.
#pragma once

namespace bm {

struct SceneContext;

/// Writes the screen, without padlocks and floating texts, to a new file in the player's pictures folder.
void takeScreenshot(SceneContext& scene);

} // namespace bm
