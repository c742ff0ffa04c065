/*
 * Lays a bright ring over a dimmed copy of itself and reveals it through an effect, whose progress
 * value is the one record of how full it is.
 */
#include "view/render/progress_ring.hpp"

#include "view/ui/ui.hpp"

namespace bm {

ProgressRing::ProgressRing(Ui& ui, const Group& parent) : group_(parent.addGroup()) {
    const Picture ring = ui.display.textures().picture("images/xpring.png");
    group_.setScale(0.75);
    group_.addImage(ring, {.color = black, .alpha = 0.5});
    fill_ = group_.addImage(ring);
    fill_.setEffect("radialProgress");
    ui.assets.getImage(group_, "xpring");
}

double ProgressRing::progress() const {
    return fill_.effectValue("progress");
}

void ProgressRing::goTo(double value, double ms) const {
    fill_.cancelTweens();
    // Going from 0.8 to 0.2 drops to 0 and then fills.
    if (value < progress()) fill_.setEffectValue("progress", 0);
    fill_.tweenEffect("progress", value, {.time = ms});
}

} // namespace bm
