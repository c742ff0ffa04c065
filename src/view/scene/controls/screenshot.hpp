/// A picture of the city for the player to keep.
#pragma once

namespace bm {

struct SceneCore;

/// Writes the screen, without padlocks and floating texts, to a new file in the player's pictures folder.
void takeScreenshot(SceneCore& scene);

} // namespace bm
