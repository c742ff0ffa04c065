#include "view/minigame/rings/playfield.hpp"

#include "view/ui/ui.hpp"

namespace bm::rings {
namespace {

constexpr double ringScale = 0.3;
constexpr double ballScale = 0.5;
/// From the tip of the finger to the middle of its picture.
constexpr Vec2 handOffset{100, 95};
constexpr double nudges[] = {2.5, -5, 7.5, -10, 7.5, -5, 2.5};
constexpr double nudgeMs = 75;

/// Two presses, and again after a rest.
void pressAfter(const Image& hand, double delayMs) {
    hand.tweenTo(
        {.scale = 0.9},
        {.time = 500, .delay = delayMs, .easing = easing::continuousLoop, .iterations = 2, .onComplete = [hand] {
             pressAfter(hand, 3000);
         }});
}

} // namespace

Playfield::Playfield(Ui& ui, const Group& parent, const RingLevel& level, const std::function<void(Cell)>& onTap)
    : ui_(ui), screenSize_(ui.screen().size()), board_(level.layout, level.moves, this),
      frame_(parent.addGroup(ui.screen().centre())), layer_(frame_.addGroup(balancingShift(level.layout, cellSize_))) {
    // Rings grow with the screen's height, until in a tall window they would touch their neighbours.
    const double scale = ringScale * std::min(screenSize_.y / Screen::reference.y, 1.45);
    for (const Cell cell : allCells) {
        if (level.layout[cell] == 0) continue;
        rings_[cell.index()].emplace(ui, layer_,
                                     RingOptions{.cell = cell,
                                                 .value = level.layout[cell],
                                                 .at = centreOf(cell, cellSize_),
                                                 .scale = scale,
                                                 .onTap = [onTap, cell] { onTap(cell); }});
    }
}

bool Playfield::tap(Cell cell) {
    if (!board_.tap(cell)) return false;
    hand_.cancelTweens();
    std::exchange(hand_, {}).fadeAway(500);
    return true;
}

void Playfield::step() {
    board_.step();
    for (const Ball& ball : board_.balls()) {
        const BallGraphic& graphic = balls_.at(ball.id);
        graphic.image.setPosition(board_.positionOf(ball, cellSize_));
        graphic.trail.setPosition(graphic.image.position());
    }
}

void Playfield::pointAt(Cell cell) {
    hand_ = ui_.assets.getImage(layer_, "mg_pointer", {.at = centreOf(cell, cellSize_) + handOffset, .alpha = 0});
    hand_.setName("pointer");
    hand_.tweenTo({.alpha = 0.75}, {.time = 1500});
    pressAfter(hand_, 1000);
}

void Playfield::dimAllBut(Cell hinted) {
    for (const Cell cell : allCells) {
        if (auto& ring = rings_[cell.index()]; ring && cell != hinted) ring->dim();
    }
}

void Playfield::collapse() {
    double x = layer_.x();
    double delay = 0;
    for (const double nudge : nudges) {
        x += nudge;
        layer_.tweenTo({.x = x}, {.time = nudgeMs, .delay = delay, .easing = easing::outBack});
        delay += nudgeMs;
    }
    for (auto& ring : rings_) {
        if (ring) ring->kill();
    }
}

void Playfield::fitToScreen() const {
    frame_.setScale(std::min(ui_.screen().width / screenSize_.x, ui_.screen().height / screenSize_.y));
}

void Playfield::ringLowered(Cell cell, int value) {
    rings_[cell.index()].value().lowerTo(value);
}

void Playfield::ballFired(const Ball& ball) {
    const Vec2 at = board_.positionOf(ball, cellSize_);
    const Color color = colorOfValue(ball.value);

    const Emitter trail = layer_.addEmitter("minigame/images/trail.json");
    trail.setPosition(at);
    trail.tieParticlesTo(layer_);
    trail.removeWhenSpent();
    for (Color* tint : {&trail.settings().startColor, &trail.settings().finishColor}) *tint = color.withAlpha(tint->a);

    const Image image = ui_.assets.getImage(layer_, "mg_ball", {.at = at, .scale = 0.01, .color = color, .alpha = 0});
    image.setEffect("brightness", {{"intensity", 0.2}});
    image.tweenTo({.alpha = 1, .scale = ballScale}, {.time = 200, .easing = easing::outBack});
    balls_[ball.id] = {image, trail};
}

void Playfield::ballEnded(const Ball& ball) {
    const BallGraphic& graphic = balls_.at(ball.id);
    graphic.trail.stop();
    graphic.image.remove();
    balls_.erase(ball.id);
}

} // namespace bm::rings
