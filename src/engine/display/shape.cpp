/*
 * Changes shape nodes through their handles, and controls where a sprite is in its sequence. A
 * handle without a fitting node makes setters do nothing and getters return an empty value. A
 * sprite keeps a first place and an optional start time; play, pause and setFrame change these
 * two, and the place on show is worked out from them and the loop's clock when it is needed.
 */
#include "engine/display/shape.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/nodes/shape_node.hpp"

#include <numeric>

namespace bm {

namespace {

SpriteState* spriteOf(const Sprite& sprite) {
    const ShapeNode* shape = nodeAs<ShapeNode>(sprite);
    return shape ? shape->sprite.get() : nullptr;
}

// Call it only once spriteOf has found a sprite, since it uses the node unchecked.
double nowMs(const Sprite& sprite) {
    return sprite.node()->core->loop.nowMs();
}

} // namespace

void Shape::setPicture(const Picture& picture) const {
    if (auto* shape = nodeAs<ShapeNode>(*this)) shape->picture = picture;
}

Picture Shape::picture() const {
    auto* shape = nodeAs<ShapeNode>(*this);
    if (!shape) return {};
    // The stored picture may lag behind the clock, so it is brought up to date first.
    if (shape->sprite) shape->showCurrentFrame();
    return shape->picture;
}

void Shape::setRepeatingPicture(const Picture& picture, Vec2 period, Vec2 offset) const {
    auto* shape = nodeAs<ShapeNode>(*this);
    // A period of zero on either axis leaves the shape as it was, its picture included.
    if (!shape || period.x == 0 || period.y == 0) return;
    shape->picture = picture;
    shape->ensureDetails().repeatPeriod = period;
    shape->details->repeatOffset = offset;
}

void Shape::setStroke(const Stroke& stroke) const {
    if (auto* shape = nodeAs<ShapeNode>(*this)) shape->ensureDetails().stroke = stroke;
}

void Shape::setCornerOffsets(const std::array<Vec2, 4>& offsets) const {
    if (auto* shape = nodeAs<ShapeNode>(*this)) shape->ensureDetails().cornerOffsets = offsets;
}

// `run(5, 3, ...)` lists the frames 5, 6 and 7. `count` must not be negative, as it becomes an
// unsigned size.
SpriteSequence SpriteSequence::run(int first, int count, double time, int iterations) {
    std::vector<int> frames(static_cast<std::size_t>(count));
    std::iota(frames.begin(), frames.end(), first);
    return {std::move(frames), time, iterations};
}

void Sprite::setSequence(SpriteSequence sequence) const {
    SpriteState* sprite = spriteOf(*this);
    if (!sprite) return;
    sprite->sequence = std::move(sequence);
    // Cleared before setFrame, which would otherwise restart the clock and leave the sprite
    // playing.
    sprite->startMs.reset();
    sprite->shownPlace = -1;
    setFrame(1);
}

void Sprite::play(double delayMs) const {
    SpriteState* sprite = spriteOf(*this);
    // A sprite that waits for its delay counts as playing too, so a second call does not change
    // the delay.
    if (!sprite || isPlaying()) return;
    // A finished sequence starts over; otherwise it goes on from where pause or setFrame left it.
    if (sprite->hasFinished(nowMs(*this))) sprite->firstPlace = 0;
    sprite->startMs = nowMs(*this) + delayMs;
}

void Sprite::pause() const {
    SpriteState* sprite = spriteOf(*this);
    if (!sprite) return;
    // The place depends on the start time, so it must be read before that is cleared.
    sprite->firstPlace = sprite->place(nowMs(*this));
    sprite->startMs.reset();
}

bool Sprite::isPlaying() const {
    const SpriteState* sprite = spriteOf(*this);
    return sprite && sprite->startMs && !sprite->hasFinished(nowMs(*this));
}

int Sprite::frame() const {
    const SpriteState* sprite = spriteOf(*this);
    return sprite ? sprite->place(nowMs(*this)) + 1 : 0;
}

void Sprite::setFrame(int place) const {
    SpriteState* sprite = spriteOf(*this);
    if (!sprite || place < 1 || place > std::ssize(sprite->sequence.frames)) return;
    sprite->firstPlace = place - 1;
    // A playing sprite goes on from the new place, with its time counted from now.
    if (sprite->startMs) sprite->startMs = nowMs(*this);
    nodeAs<ShapeNode>(*this)->showCurrentFrame();
}

} // namespace bm
