#include "engine/display/display.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/window.hpp"

namespace bm {

namespace {

Bitmap renderToBitmap(DisplayCore& core, Node& node, const Rect& area, double pixelsPerUnit, const Color& background) {
    const auto side = [&](double units) {
        return static_cast<int>(std::clamp(std::round(units * pixelsPerUnit), 1.0, 1.0 * core.window.maxTextureSize()));
    };
    const PixelSize size{side(area.width()), side(area.height())};
    const auto toUnitSquare = Transform::onto(area).inverse();
    if (!toUnitSquare) return {};
    const Transform toPixels = Transform::of({}, {1.0 * size.width, 1.0 * size.height}) * *toUnitSquare;

    // A large picture is drawn piece by piece, so that it never asks the driver for more than a page does.
    const PixelSize piece{std::min(size.width, Atlas::pageSide), std::min(size.height, Atlas::pageSide)};
    Bitmap bitmap(size);
    const Atlas::Lease lease = core.atlas->makeTarget(piece);
    const GpuTexture& target = *lease.region().texture;
    for (int y = 0; y < size.height; y += piece.height) {
        for (int x = 0; x < size.width; x += piece.width) {
            const PixelSize part{std::min(piece.width, size.width - x), std::min(piece.height, size.height - y)};
            const Transform toPiece = Transform{.origin = {-1.0 * x, -1.0 * y}} * toPixels;
            core.stats = core.render(node, {toPiece}, pixelsPerUnit, {part, &target, background});
            target.read({0, 0, part.width, part.height}, bitmap, x, y);
        }
    }
    return bitmap;
}

} // namespace

Display::Display(Window& window, EventLoop& loop, const Files& files) {
    window.makeCurrent();
    core_ = std::make_unique<DisplayCore>(*this, window, loop, files);
    loop.on(FramePhase::Cleanup, core_->scope, [this] {
        const bool hasEnded = std::erase_if(core_->layoutHolders, std::not_fn(&Owner::alive)) > 0;
        if (hasEnded && layout().size() != Screen::of(screen().pixels).size()) fitTo(screen().pixels);
    });
}

Display::~Display() = default;

// clang-format off
Group Display::stage() const             { return core_->stage; }
Group Display::offstage() const          { return core_->offstage; }
Group Display::systemLayer() const       { return core_->systemLayer; }
const Screen& Display::screen() const    { return core_->screen; }
const Screen& Display::layout() const    { return core_->layout; }
Window& Display::window() const          { return core_->window; }
EventLoop& Display::loop() const         { return core_->loop; }
TextureCache& Display::textures() const  { return core_->textures; }
Tweens& Display::tweens() const          { return core_->tweens; }
Input& Display::input() const            { return core_->input; }
const DrawStats& Display::stats() const  { return core_->stats; }
// clang-format on

void Display::resize(PixelSize pixels) {
    if (pixels.width <= 0 || pixels.height <= 0 || pixels == screen().pixels) return;
    fitTo(pixels);
}

void Display::holdLayout(Owner holder) {
    core_->layoutHolders.push_back(std::move(holder));
}

void Display::fitTo(PixelSize pixels) {
    if (std::ranges::any_of(core_->layoutHolders, &Owner::alive)) {
        core_->screen = Screen::of(pixels, layout().size());
        core_->layout.pixels = pixels;
        core_->layout.pixelsPerUnit = screen().pixelsPerUnit;
    } else {
        core_->screen = core_->layout = Screen::of(pixels);
    }
    loop().protect([this] { resized.emit(); });
}

void Display::setBackground(const Color& color) {
    core_->background = color;
}

void Display::draw() {
    core_->atlas->withRoom([this] { core_->atlas->preloader.advance(); });
    const double scale = screen().pixelsPerUnit;
    const Transform toPixels = Transform::of(-screen().topLeft() * scale, {scale, scale});
    core_->stats = core_->render(*core_->root.node(), {toPixels}, scale, {screen().pixels, nullptr, core_->background});
}

Bitmap Display::captureScreen(double resolution) {
    return renderToBitmap(*core_, *core_->root.node(), screen().bounds(), screen().pixelsPerUnit * resolution,
                          core_->background);
}

Bitmap Display::capture(const DisplayObject& object, const Rect& area, double pixelsPerUnit) {
    return object ? renderToBitmap(*core_, *object.node(), area, pixelsPerUnit, transparent) : Bitmap();
}

Picture Display::snapshot(const DisplayObject& object, const Rect& area, double pixelsPerUnit) {
    return textures().fromBitmap(capture(object, area, pixelsPerUnit), pixelsPerUnit);
}

} // namespace bm
