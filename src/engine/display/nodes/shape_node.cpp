/*
 * Draws boxes, polygons, lines, images and sprites, and answers where they lie and what they
 * cover. A node without details takes the short way in paint(): a picture becomes a single quad.
 * Anything else goes through paintOutline(), which maps the points of outline() to pixels and then
 * fills and strokes them. A sprite has its picture chosen from the clock just before it is drawn.
 */
#include "engine/display/nodes/shape_node.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/tessellation.hpp"

namespace bm {

namespace {

using Form = ShapeDetails::Form;

std::optional<Rect> boxAround(std::span<const Vec2> points) {
    if (points.empty()) return std::nullopt;
    // Starts from the first point and not from an empty box, which would draw the origin into the
    // result.
    Rect box = Rect::around(points.front(), {});
    for (const Vec2 point : points) box = box.united(Rect::around(point, {}));
    return box;
}

/// An upright box is sharpest on whole pixels, and two that touch then leave no seam.
void snapToPixels(std::vector<Vec2>& corners) {
    for (double Vec2::*axis : {&Vec2::x, &Vec2::y}) {
        // Corners 0 and 2 lie opposite each other, so they give both limits on either axis. From
        // 10.4 to 12.6 becomes 10 to 13, and from 5.1 to 5.3 becomes 5 to 6, as a thin box must
        // not vanish.
        const auto [low, high] = std::minmax(corners[0].*axis, corners[2].*axis);
        const double middle = (low + high) / 2;
        const double snappedLow = std::round(low);
        const double snappedHigh = std::max(std::round(high), snappedLow + 1);
        for (Vec2& corner : corners) corner.*axis = corner.*axis < middle ? snappedLow : snappedHigh;
    }
}

} // namespace

double SpriteState::steps(double nowMs) const {
    if (!startMs || nowMs <= *startMs || sequence.time <= 0) return firstPlace;
    // `time` is the length of one whole round: with 4 frames in 1000 ms, 600 ms make floor(2.4) =
    // 2 steps on top of the first place.
    return firstPlace + std::floor((nowMs - *startMs) / sequence.time * static_cast<double>(sequence.frames.size()));
}

bool SpriteState::hasFinished(double nowMs) const {
    // Zero iterations run for ever. The first place counts towards the end: 4 frames twice finish
    // at step 8, which a start at place 1 reaches after 7 steps.
    return sequence.iterations > 0 && steps(nowMs) >= static_cast<double>(sequence.frames.size() * sequence.iterations);
}

int SpriteState::place(double nowMs) const {
    const int count = static_cast<int>(sequence.frames.size());
    if (count == 0) return 0;
    // A finished sprite rests on its last frame. The remainder is taken before the conversion, so
    // a long run cannot overflow the int.
    return hasFinished(nowMs) ? count - 1 : static_cast<int>(std::fmod(steps(nowMs), count));
}

void ShapeNode::showCurrentFrame() {
    if (sprite->sequence.frames.empty()) return;
    const int place = sprite->place(core->loop.nowMs());
    // Stores the new place and compares the old one in one go. As that begins at -1, the first
    // call always sets the picture.
    if (std::exchange(sprite->shownPlace, place) == place) return;
    picture = sprite->sheet.frame(sprite->sequence.frames[place]);
    if (sprite->hasNaturalSize) size = picture.size();
}

ShapeDetails& ShapeNode::ensureDetails() {
    if (!details) details = std::make_unique<ShapeDetails>();
    return *details;
}

void ShapeNode::release() {
    Node::release();
    picture = {};
    details.reset();
    sprite.reset();
}

std::vector<Vec2> ShapeNode::outline(double pixelsPerUnit) const {
    if (!details) return roundedOutline(anchored(size), 0, 0);
    // The points of polygons and lines are used as they are; the anchor and the size have no part
    // in them.
    if (details->form != Form::Box) return details->points;
    if (!details->cornerOffsets) return roundedOutline(anchored(size), details->cornerRadius, pixelsPerUnit);

    std::vector<Vec2> corners = roundedOutline(anchored(size), 0, 0);
    for (std::size_t i = 0; i < corners.size(); ++i) corners[i] += (*details->cornerOffsets)[i];
    return corners;
}

std::optional<Rect> ShapeNode::localBounds() {
    if (!details || (details->form == Form::Box && !details->cornerOffsets)) return anchored(size);
    // Corners that were moved may leave the anchored box, so the extent has to come from the
    // outline. With no points there is no box, and paint() then draws nothing.
    return details->form == Form::Box ? boxAround(outline(1)) : boxAround(details->points);
}

bool ShapeNode::covers(Vec2 local) {
    if (!Node::covers(local)) return false;
    // The box has already been tested, which is enough for a plain shape. A line takes no hits at
    // all.
    return !details || (details->form != Form::Line && outlineContains(outline(1), local));
}

void ShapeNode::paint(Painter& painter, const Pose& pose) {
    const auto box = localBounds();
    if (!box) return;
    const Rect pixels = pose.toPixels.box(*box);
    // Room for what reaches beyond the box: a stroke of 4 units at scale 3 gives 2 + 12 = 14
    // pixels. Without it a shape just off the edge would lose its visible rim.
    const double rim = details ? 2 + details->stroke.width * pose.toPixels.xAxis.length() : 0;
    if (!painter.reaches({pixels.xMin - rim, pixels.yMin - rim, pixels.xMax + rim, pixels.yMax + rim})) return;

    if (sprite) showCurrentFrame();
    const auto pictured = painter.paintOf(picture);
    // An image whose picture cannot be drawn yet shows nothing, where another shape is filled with
    // its plain colour.
    if (isImage && !pictured) return;
    Paint fill = pictured.value_or(Paint{});
    fill.blend = blend;
    fill.effect = drawnEffect();

    if (pictured && !details)
        painter.image(fill, pose.toPixels * Transform::onto(anchored(size)),
                      Pixel::of(color.withAlpha(color.a * pose.alpha)));
    else
        paintOutline(painter, pose, fill, *box);
}

void ShapeNode::paintOutline(Painter& painter, const Pose& pose, const Paint& fill, const Rect& box) const {
    static const ShapeDetails plain;
    const ShapeDetails& shape = details ? *details : plain;
    // One scale for both axes, the geometric mean: stretched by 2 and 8, a shape has its stroke
    // widened by 4.
    const double pixelsPerUnit = std::sqrt(std::abs(pose.toPixels.determinant()));
    std::vector<Vec2> points = outline(pixelsPerUnit);
    for (Vec2& point : points) point = pose.toPixels.point(point);
    const Color ink = color.withAlpha(color.a * pose.alpha);

    if (shape.form == Form::Line)
        return strokeOutline(painter, {.blend = blend}, points, Ends::Open, shape.stroke.width * pixelsPerUnit, ink);

    // Three corners fix a parallelogram, and `slack` is what the corner at (1, 1) lacks. Its
    // weight uv.x * uv.y is 0 at the other three corners and 1 there. If a square of 100 has that
    // corner pulled to (120, 110), the slack is (20, 10), and a trimmed picture's corner at (0.5,
    // 0.5) moves by a quarter of it, (5, 2.5).
    if (shape.cornerOffsets && fill.region) {
        // The picture follows the corners.
        const Transform toPixels{points[1] - points[0], points[3] - points[0], points[0]};
        const Vec2 slack = points[2] - toPixels.point({1, 1});
        painter.beginMesh(fill);
        for (Vec2 uv : roundedOutline(fill.stored, 0, 0))
            painter.vertex(toPixels.point(uv) + slack * (uv.x * uv.y), uv, Pixel::of(ink));
        return painter.quad(0, 1, 2, 3);
    }

    // Takes a pixel to its place in the box, from 0 to 1. A shape flattened to nothing has no
    // inverse and is left out.
    const auto pixelToBox = (pose.toPixels * Transform::onto(box)).inverse();
    if (!pixelToBox) return;
    const bool isUprightBox =
        shape.form == Form::Box && shape.cornerRadius <= 0 && !shape.cornerOffsets && pose.toPixels.isUpright();
    // Only for a plain box, because snapping expects its four corners and would distort other
    // outlines.
    if (isUprightBox) snapToPixels(points);

    Shading shading{*pixelToBox, {}, ink, shape.gradient};
    if (const auto& period = shape.repeatPeriod) {
        // Counts periods from the node's origin. A box from -50 to 50 with a period of 25 starts
        // at -2 and spans 4 copies; an offset of 5 moves the start to -2.2.
        const Vec2 corner = Vec2{box.xMin, box.yMin} - shape.repeatOffset;
        shading.boxToImage = Transform::of({corner.x / period->x, corner.y / period->y},
                                           {box.width() / period->x, box.height() / period->y});
    }
    // Repeating fills are laid edge to edge, where a soft rim would show as a seam.
    const Edge edge = isUprightBox || shape.repeatPeriod ? Edge::Hard : Edge::Smooth;
    // A transparent fill is skipped, yet the stroke below is still drawn, for it has an alpha of
    // its own.
    if (ink.a > 0) fillOutline(painter, fill, points, shading, edge);
    if (const auto& [width, strokeColor] = shape.stroke; width > 0)
        strokeOutline(painter, {.blend = blend}, points, Ends::Joined, width * pixelsPerUnit,
                      strokeColor.withAlpha(strokeColor.a * pose.alpha));
}

} // namespace bm
