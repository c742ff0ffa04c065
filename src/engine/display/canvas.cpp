#include "engine/display/canvas.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/gpu/texture.hpp"
#include "engine/display/window.hpp"

namespace bm {

namespace {

const GpuTexture& textureOf(const Picture& picture) {
    return *picture.texture()->region(0).texture;
}

void renderInto(const Picture& picture, const Rect& area, Node& node, const std::optional<Color>& background) {
    const GpuTexture& texture = textureOf(picture);
    const Vec2 scale{texture.size.width / area.width(), texture.size.height / area.height()};
    const Transform toPixels = Transform::of({-area.xMin * scale.x, -area.yMin * scale.y}, scale);
    node.core->render(node, {toPixels * node.toParent(), node.alpha}, scale.x, {texture.size, &texture, background});
}

} // namespace

Canvas::Canvas(Display& display, Vec2 size, double pixelsPerUnit)
    : area_(Rect::around({}, {std::max(size.x, 1.0), std::max(size.y, 1.0)})), group_(display.offstage().addGroup()) {
    pixelsPerUnit =
        std::min(pixelsPerUnit, display.window().maxTextureSize() / std::max(area_.width(), area_.height()));
    const auto side = [&](double units) { return std::max(1, static_cast<int>(std::lround(units * pixelsPerUnit))); };
    Atlas::Lease target = display.core().atlas->makeTarget({side(area_.width()), side(area_.height())});
    picture_ = Picture(std::make_shared<Texture>(std::move(target), pixelsPerUnit));
    redraw();
}

Canvas::~Canvas() {
    group_.remove();
}

void Canvas::redraw(const Color& background) {
    if (group_) renderInto(picture_, area_, *group_.node(), background);
}

void Canvas::draw(const DisplayObject& object) {
    if (object) renderInto(picture_, area_, *object.node(), std::nullopt);
}

} // namespace bm
