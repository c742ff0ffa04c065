/*
 * Sets a label's text, rasterises it into the atlas and draws that bitmap for as long as it is
 * good enough. layout() keeps the measured and possibly shrunk text, paint() keeps the raster with
 * the scale it was made for, and changed() drops both, without which an edited text would go on
 * showing its old form. needsRaster() weighs sharpness against the cost of a new raster while the
 * scale is moving.
 */
#include "engine/display/nodes/label_node.hpp"

#include "engine/display/display_core.hpp"

namespace bm {

namespace {

constexpr double smallestShrunkSize = 6;
constexpr double shrinkStep = 0.95;
/// A growing or shrinking text is stretched by up to this factor before it is rasterised anew.
constexpr double tolerableStretch = 1.3;
constexpr double largestRasterSide = 3600;

bool fits(const TextMetrics& metrics, Vec2 box) {
    constexpr double slack = 0.01;
    if (box == Vec2{}) return true;
    // A side of zero or less sets no limit, but a broken word fails as soon as either side is set.
    return (box.x <= 0 || metrics.textWidth <= box.x + slack) && (box.y <= 0 || metrics.size.y <= box.y + slack) &&
           !metrics.breaksWord;
}

bool within(Vec2 a, Vec2 b, double factor) {
    return a.x <= b.x * factor && b.x <= a.x * factor && a.y <= b.y * factor && b.y <= a.y * factor;
}

bool same(Vec2 a, Vec2 b) {
    return within(a, b, 1.0001);
}

} // namespace

const LabelNode::Layout& LabelNode::layout() {
    if (layout_) return *layout_;
    Layout set{block, core->typesetter.measure(block)};
    // Each round takes off 5 percent: 20, 19, 18.05. The size is tested before the cut, so the
    // last one may end just below the limit, and a text that still does not fit is used as it is.
    while (!fits(set.metrics, fitBox) && set.block.size > smallestShrunkSize) {
        set.block.size *= shrinkStep;
        set.metrics = core->typesetter.measure(set.block);
    }
    return layout_.emplace(std::move(set));
}

void LabelNode::changed() {
    layout_.reset();
    raster_ = {};
}

void LabelNode::release() {
    Node::release();
    changed();
}

bool LabelNode::needsRaster(Vec2 wanted) const {
    if (!raster_) return true;
    if (same(wanted, rasterScale_)) return false;
    // Animating means drawn in the frame before, at another scale. Once the scale rests for a
    // frame this turns false, and the text is rasterised sharply at its final size.
    const bool isAnimating = core->loop.frameNumber() == lastDrawnFrame_ + 1 && !same(wanted, lastScale_);
    return !isAnimating || !within(wanted, rasterScale_, tolerableStretch);
}

void LabelNode::paint(Painter& painter, const Pose& pose) {
    if (block.text.empty()) return;
    const Rect box = *localBounds();
    const Vec2 seen{pose.toPixels.xAxis.length(), pose.toPixels.yAxis.length()};
    if (!painter.reaches(pose.toPixels.box(box)) || std::min(seen.x, seen.y) * block.size < 0.5) return;

    // Caps the bitmap's sides: a box 1000 units wide seen at scale 4 is rasterised at 3.6 and
    // stretched when drawn.
    const Vec2 wanted{std::min(seen.x, largestRasterSide / std::max(box.width(), 1.0)),
                      std::min(seen.y, largestRasterSide / std::max(box.height(), 1.0))};
    if (needsRaster(wanted)) {
        const auto [bitmap, origin] = core->typesetter.rasterise(layout().block, wanted);
        raster_ = core->atlas->place(Parcel::of(bitmap, {0, 0, bitmap.width(), bitmap.height()}));
        rasterBox_ = {-origin.x, -origin.y, bitmap.width() - origin.x, bitmap.height() - origin.y};
        rasterScale_ = wanted;
    }
    lastScale_ = wanted;
    lastDrawnFrame_ = core->loop.frameNumber();

    // Dividing by the raster's scale turns its pixels back into units, so a raster made at 2 and
    // seen at 2.2 is stretched by 1.1.
    Transform toPixels = pose.toPixels * Transform::of({box.xMin, box.yMin}, {1 / rasterScale_.x, 1 / rasterScale_.y});
    // Whole pixels help only where one pixel of the raster meets one of the screen; rounding a
    // stretched or turned text would make it jerk.
    if (toPixels.isUpright() && same(seen, rasterScale_))
        toPixels.origin = {std::round(toPixels.origin.x), std::round(toPixels.origin.y)};
    painter.image({.region = &raster_.region(), .blend = blend, .effect = drawnEffect()},
                  toPixels * Transform::onto(rasterBox_), Pixel::of(color.withAlpha(color.a * pose.alpha)));
}

} // namespace bm
