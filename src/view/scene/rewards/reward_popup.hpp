/// The full-screen stage on which a reward is presented, over the frozen city.
#pragma once

#include "view/scene/core/holds.hpp"
#include "view/ui/widgets/button.hpp"

#include <functional>
#include <string>

namespace bm {

struct BuildingSpec;
struct SceneContext;

/// Its origin is the middle of the screen. The city stands still and no overlay opens until it is closed.
class RewardPopup : public Group {
public:
    explicit RewardPopup(SceneContext& scene, double fadeInMs = 150);

    /// Pale rays behind the show.
    void addRays(double y) const;
    void addTitle(const std::string& title, double y, double stretch) const;
    Button addSpinButton(Vec2 at) const;
    Button addBuildButton(Vec2 at) const;
    /// Escape does the same from now on.
    Button addCloseButton(Vec2 at, const std::function<void()>& action) const;
    /// A building that stands on the origin of the returned group, no wider or higher than `room`.
    Group addBuilding(const Group& parent, const BuildingSpec& kind, Vec2 room) const;

    /// What a touch beside the controls does; at first, nothing.
    void onTouchOutside(std::function<void()> action) const;

    /// Brings the city back, fades out, and calls `afterwards`. Only the first call counts.
    void close(std::function<void()> afterwards = {}) const;

private:
    SceneContext& scene_;
    Shape lock_; ///< Removed by the first `close`, which every copy of this handle then sees.
    Hold hold_;
};

} // namespace bm
