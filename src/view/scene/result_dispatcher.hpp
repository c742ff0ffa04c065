/// What the city does about the command that an overlay leaves behind.
#pragma once

namespace bm {

struct OverlayResult;
struct SceneContext;

/// It may open the next overlay.
void actOnResult(SceneContext& scene, const OverlayResult& result);

} // namespace bm
