/*
 * Walks the display tree and turns its nodes into meshes for the batcher. drawChild() combines a
 * child's pose with its parent's, draw() narrows the stencil for a node with a clip or mask, and
 * the node's paint() then calls back for its images or, in a group, its children. The current
 * stencil is shared state that applies to whatever is drawn until draw() puts the outer one back.
 * A mesh starts with beginMesh(), which sets how the vertices after it find their place in the
 * texture.
 */
#include "engine/display/painter.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/gpu/texture.hpp"

namespace bm {

namespace {

/// Below this no pixel of the screen would change.
constexpr double faintestAlpha = 0.5 / 255;

std::array<float, 4> floats(double a, double b, double c, double d) {
    return {static_cast<float>(a), static_cast<float>(b), static_cast<float>(c), static_cast<float>(d)};
}

} // namespace

std::optional<Paint> Painter::paintOf(const Picture& picture) const {
    // A late texture is passed over only when drawing for the window.
    if (!picture || (isForWindow_ && picture.texture()->isLate())) return std::nullopt;
    const Region& region = picture.texture()->region(picture.index());
    if (!region.texture) return std::nullopt;
    return Paint{&region, picture.texture()->frame(picture.index()).stored()};
}

void Painter::drawChild(Node& node, const Pose& parent) {
    if (!node.visible) return;
    // Alphas multiply down the tree: a half inside a half is drawn at 0.25. A group too faint to
    // see so spares its children's drawing as well.
    const double alpha = parent.alpha * node.alpha;
    if (alpha > faintestAlpha) draw(node, {parent.toPixels * node.toParent(), alpha});
}

void Painter::draw(Node& node, const Pose& pose) {
    if (!node.style) return node.paint(*this, pose);
    const int outer = stencil_;
    if (narrowStencil(node, pose.toPixels)) node.paint(*this, pose);
    // Restored even when narrowing failed, or this node's clip and mask would cut its later
    // siblings too.
    stencil_ = outer;
}

bool Painter::narrowStencil(Node& node, const Transform& toPixels) {
    const Mask& mask = node.style->mask;
    const std::optional<Rect>& clip = node.style->clip;
    const auto maskPaint = paintOf(mask.picture);
    // A mask whose picture cannot be drawn is ignored and does not hide the node.
    if (!maskPaint && !clip) return true;

    // Starts as a copy of the outer stencil, so that clips intersect and masks add up down the
    // tree.
    Stencil stencil = batcher_.stencil(stencil_);
    // The clip becomes an upright box in pixels; that of a turned node grows to the box around it.
    if (clip) stencil.clip = stencil.clip.intersected(toPixels.box(*clip));
    if (maskPaint) {
        const Transform maskToPixels = toPixels * node.maskToLocal() * Transform::onto(maskPaint->stored);
        const auto fromPixel = maskToPixels.inverse();
        if (!fromPixel) return false;
        // Beyond the limit, the innermost mask takes the last place.
        stencil.maskCount = std::min(stencil.maskCount + 1, maxMasks);
        stencil.masks[stencil.maskCount - 1] = {*maskPaint->region, *fromPixel};
    }
    // Written as a negation so that a width or height that is not a number also counts as empty.
    if (!(stencil.clip.width() > 0 && stencil.clip.height() > 0)) return false;
    stencil_ = batcher_.addStencil(stencil);
    return true;
}

void Painter::beginMesh(const Paint& paint) {
    const Region& region = paint.region ? *paint.region : core_.atlas->whiteSpot();
    // Vertices are given in coordinates of the untrimmed picture, and these two values lead into
    // the texture. If the part from 0.25 to 0.75 is stored at 0.1 to 0.2, the extent is 0.1 / 0.5
    // = 0.2 and the origin 0.1 - 0.25 * 0.2 = 0.05, so 0.25 lands on 0.1.
    uvExtent_ = {region.uv.width() / paint.stored.width(), region.uv.height() / paint.stored.height()};
    uvOrigin_ = {region.uv.xMin - paint.stored.xMin * uvExtent_.x, region.uv.yMin - paint.stored.yMin * uvExtent_.y};

    if (!paint.effect) {
        // With premultiplied colours, adding light is drawing with no alpha, which needs no call of its own.
        addsLight_ = paint.blend == BlendMode::Add;
        const BlendMode blend = addsLight_ ? BlendMode::Normal : paint.blend;
        image_ = batcher_.beginMesh(*region.texture, {nullptr, blend, stencil_}, nullptr);
        return;
    }

    constexpr double boundless = 1e9;
    const bool bounded = paint.region && region.texture->kind != GpuTexture::Kind::Repeating;
    // A plain fill or a repeating texture has no trimmed border, so its limits are set too far out
    // to matter.
    const Rect stored = bounded ? paint.stored : Rect::around({}, {boundless, boundless});
    // The whole picture's size in texels, whose reciprocal is one texel's step: an extent of 0.25
    // in a texture 1024 wide is 256 texels, a step of 1/256.
    const Vec2 texels{uvExtent_.x * region.texture->size.width, uvExtent_.y * region.texture->size.height};
    effectInputs_ = {floats(uvOrigin_.x, uvOrigin_.y, uvExtent_.x, uvExtent_.y),
                     floats(stored.xMin, stored.yMin, stored.xMax, stored.yMax),
                     {static_cast<float>(1 / std::max(texels.x, 1.0)), static_cast<float>(1 / std::max(texels.y, 1.0))},
                     paint.effect->values};
    // The effect receives the origin and extent among its inputs, so the vertices must keep plain
    // picture coordinates, or the mapping would be applied twice.
    uvOrigin_ = {};
    uvExtent_ = {1, 1};
    addsLight_ = false;
    image_ = batcher_.beginMesh(*region.texture, {paint.effect->effect, paint.blend, stencil_}, &effectInputs_);
}

void Painter::image(const Paint& paint, const Transform& toPixels, Pixel color) {
    // An effect may move pixels into the trimmed border.
    const Rect box = paint.effect ? Rect{0, 0, 1, 1} : paint.stored;
    beginMesh(paint);
    // The corners go round the box in the order that quad() is given. Taking them from the stored
    // part puts a trimmed picture where it lay in the whole one.
    for (Vec2 uv : {Vec2{box.xMin, box.yMin}, {box.xMax, box.yMin}, {box.xMax, box.yMax}, {box.xMin, box.yMax}})
        vertex(toPixels.point(uv), uv, color);
    quad(0, 1, 2, 3);
}

} // namespace bm
