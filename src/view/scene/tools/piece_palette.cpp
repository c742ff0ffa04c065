#include "view/scene/tools/piece_palette.hpp"

#include "view/render/card_pictures.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/tool_banner.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/kit.hpp"

#include <iterator>

namespace bm {
namespace {

constexpr double pitch = 96;
constexpr double stripHeight = 100;
constexpr double chevronWidth = 26;
constexpr double stripMargin = 20; ///< Keeps the first and last icons clear of the strip's faded ends.
constexpr double iconScale = 0.88;
constexpr Vec2 markerOffset{0, 34};
constexpr double longPressMs = 250;

/// In the strip's content.
Vec2 slot(std::ptrdiff_t index) {
    return {stripMargin + (static_cast<double>(index) + 0.5) * pitch, stripHeight / 2};
}

} // namespace

PiecePalette::PiecePalette(SceneContext& scene, const ToolBanner& banner, TransportKit kit,
                           std::function<void(Piece)> onChosen)
    : scene_(scene), kit_(kit), onChosen_(std::move(onChosen)), selected_(kit.firstChoice),
      bar_(banner.bottom().addGroup({0, -stripHeight / 2})), preview_(banner.left().addGroup({125, 105})) {
    banner.shadeBottom();
    build();
    showPiecePreview();
    scene.ui.display.resized.connect(bar_, [this] { build(); });
}

void PiecePalette::select(Piece piece) {
    selected_ = piece;
    placeMarker();
    showPiecePreview();
}

void PiecePalette::build() {
    const double offset = strip_ ? strip_.offset() : 0;
    const double halfWidth = scene_.ui.screen().width / 2;
    bar_.clear();
    addTouchArea(bar_, {}, {2 * halfWidth, stripHeight}).swallowTouches();
    eraser_ = addIcon(bar_, 0, {chevronWidth + pitch / 2 - halfWidth, 0});

    stripWidth_ = 2 * (halfWidth - chevronWidth) - pitch;
    strip_ = ScrollView(bar_, {.at = {pitch / 2, 0},
                               .size = {stripWidth_, stripHeight},
                               .axis = Axis::Horizontal,
                               .contentLength = static_cast<double>(kit_.pieces.size()) * pitch + 2 * stripMargin});
    if (const Picture fade = scene_.ui.display.textures().picture("images/assets/addtransportmask.png")) {
        strip_.setMask({.picture = fade, .scale = {stripWidth_ / fade.size().x, stripHeight / fade.size().y}});
    }
    for (std::ptrdiff_t i = 0; i < std::ssize(kit_.pieces); ++i) addIcon(strip_.content(), kit_.pieces[i], slot(i));
    strip_.scrollTo(offset);

    marker_ = addChoiceMarker(bar_);
    placeMarker();
    addChevron(-1, chevronWidth / 2 + 2 - halfWidth);
    addChevron(1, halfWidth - chevronWidth / 2 - 2);
}

Group PiecePalette::addIcon(const Group& parent, Piece piece, Vec2 at) {
    Group icon = parent.addGroup(at);
    icon.setName("piece" + std::to_string(piece));
    addTouchArea(icon, {}, {pitch, stripHeight});
    const Group picture = getTransportImage(scene_.art, icon, kit_.network, piece).group;
    picture.setScale(picture.scale() * iconScale);
    onClick(icon, [this, piece] {
        select(piece);
        onChosen_(piece);
    });
    return icon;
}

void PiecePalette::addChevron(int direction, double x) {
    using Direction = ChevronOptions::Direction;
    const Group chevron =
        getChevron(scene_.ui, bar_,
                   {.at = {x, 0}, .size = {70, 22}, .direction = direction < 0 ? Direction::Left : Direction::Right});
    chevron.setName(direction < 0 ? "earlierPieces" : "laterPieces");
    // Its touch area is wider than it looks, and must not cover the icon beside it.
    bar_.insertAt(1, chevron);

    trackPresses(chevron, [this, direction, pressedAt = 0.0](const PressEvent& press) mutable {
        const double now = scene_.ui.loop.nowMs();
        if (press.phase == PressPhase::Press) pressedAt = now;
        if (press.phase == PressPhase::Release) scrollPage(direction, now - pressedAt > longPressMs);
    });

    const auto showIfMore = [this, chevron, direction] {
        chevron.setVisible(direction < 0 ? strip_.offset() < -1 : strip_.offset() > strip_.endOffset() + 1);
    };
    showIfMore();
    chevron.onFrame(showIfMore);
}

void PiecePalette::scrollPage(int direction, bool toTheEnd) const {
    const double page = toTheEnd ? -strip_.endOffset() : std::floor(stripWidth_ / pitch) * pitch;
    const double target = std::clamp(strip_.offset() - direction * page, strip_.endOffset(), 0.0);
    const double screens = std::abs(target - strip_.offset()) / scene_.ui.screen().width;
    strip_.scrollTo(target, std::clamp(screens * 250, 150.0, 1000.0));
}

void PiecePalette::placeMarker() const {
    const auto found = std::ranges::find(kit_.pieces, selected_);
    const bool isInStrip = found != kit_.pieces.end();
    (isInStrip ? strip_.content() : bar_).insert(marker_);
    marker_.setPosition((isInStrip ? slot(found - kit_.pieces.begin()) : eraser_.position()) + markerOffset);
}

void PiecePalette::showPiecePreview() {
    preview_.clear();
    snapAlpha(preview_, 1);
    preview_.addRect({.size = {230, 140}, .cornerRadius = 8, .color = Color::grey(0.05), .alpha = 0.6});
    const Group picture = getTransportImage(scene_.art, preview_, kit_.network, selected_).group;
    picture.setScale(picture.scale() * 2);
    picture.setY(10);
    preview_.tweenTo({.alpha = 0}, {.time = 500, .delay = 5000});
}

} // namespace bm
