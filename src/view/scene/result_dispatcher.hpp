/// What the city does about the command that an overlay leaves behind.
#pragma once

namespace bm {

struct OverlayResult;
struct SceneContext;

/// The gold for securing the city, if it is still owed. However the settings are left, it is paid first.
void payLinkReward(SceneContext& scene);

/// It may open the next overlay.
void actOnResult(SceneContext& scene, const OverlayResult& result);

} // namespace bm
