/// The offer of one more level, or of all that are left: the price, and what it brings.
#pragma once

#include "city/actions/upgrade.hpp"
#include "engine/display/group.hpp"

#include <array>
#include <functional>

namespace bm {

struct SceneContext;

struct UpgradePanelOptions {
    Vec2 pointsAt;                      ///< it stands above this
    std::array<UpgradeQuote, 2> quotes; ///< one level, and the maximum
    std::function<void(const UpgradeQuote&)> onBuy;
    std::function<void()> onTooDear;
};

/// It removes itself before it calls back. The tile that buys is named "buy".
void showUpgradePanel(SceneContext& scene, const Group& parent, const UpgradePanelOptions& options);

} // namespace bm
