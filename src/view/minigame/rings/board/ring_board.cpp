#include "view/minigame/rings/board/ring_board.hpp"

#include <utility>

namespace bm::rings {
namespace {

constexpr double unitsPerStep = 8;
constexpr double speedUpPerFrame = 0.001;
constexpr double ballWidth = 25;
constexpr double hitSquareWidth = 20;
/// How far from a ring's centre a ball's centre is when their boxes touch.
constexpr double reach = (ballWidth + hitSquareWidth) / 2;

/// Left, right, up, down.
constexpr std::pair<int, int> firingOrder[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};

void fly(Ball& ball, double cellLength) {
    ball.speedUp += speedUpPerFrame;
    ball.travelled += ball.speed * unitsPerStep;
    ball.speed += ball.speed * ball.speedUp;
    if (ball.travelled >= ball.countedAt + cellLength) {
        ball.countedAt = ball.travelled;
        ++ball.cellsCounted;
    }
}

} // namespace

RingBoard::RingBoard(const Layout& layout, int moves, BoardListener* listener, Vec2 cellSize)
    : layout_(layout), movesLeft_(moves), cellSize_(cellSize), listener_(listener) {}

BoardState RingBoard::state() const {
    if (!balls_.empty()) return BoardState::Resolving;
    if (layout_.ringCount() == 0) return BoardState::Won;
    return movesLeft_ > 0 ? BoardState::AwaitingTap : BoardState::Lost;
}

Vec2 RingBoard::positionOf(const Ball& ball, Vec2 drawnCellSize) const {
    const Vec2 heading{ball.dx * drawnCellSize.x, ball.dy * drawnCellSize.y};
    return centreOf(ball.origin, drawnCellSize) + heading * (ball.travelled / cellLengthFor(ball));
}

bool RingBoard::tap(Cell cell) {
    if (state() != BoardState::AwaitingTap || !cell.isOnBoard() || layout_[cell] == 0) return false;
    --movesLeft_;
    lower(cell);
    fireFrom(cell, layout_[cell] + 1);
    return true;
}

void RingBoard::step() {
    // Last to first, so that the balls fired during the pass wait for the next frame.
    for (std::size_t i = balls_.size(); i-- > 0;) stepBall(i);
}

void RingBoard::settle() {
    while (!balls_.empty()) step();
}

void RingBoard::stepBall(std::size_t index) {
    Ball& ball = balls_[index];
    fly(ball, cellLengthFor(ball));
    const std::optional<Cell> hit = ringReachedBy(ball);
    if (!hit && ball.cellAfter(ball.cellsCounted).isOnBoard()) return;

    if (listener_) listener_->ballEnded(ball);
    balls_.erase(balls_.begin() + static_cast<std::ptrdiff_t>(index));
    if (!hit) return;
    lower(*hit);
    if (layout_[*hit] == 0) fireFrom(*hit, 1);
}

/// Looks along the whole flight, so that no ball is too fast to hit. Rings never come back, so none is found late.
std::optional<Cell> RingBoard::ringReachedBy(const Ball& ball) const {
    for (int cells = 1; cells * cellLengthFor(ball) <= ball.travelled + reach; ++cells) {
        const Cell cell = ball.cellAfter(cells);
        if (!cell.isOnBoard()) break;
        if (layout_[cell] > 0) return cell;
    }
    return std::nullopt;
}

void RingBoard::lower(Cell cell) {
    --layout_[cell];
    if (listener_) listener_->ringLowered(cell, layout_[cell]);
}

void RingBoard::fireFrom(Cell cell, int value) {
    for (const auto& [dx, dy] : firingOrder) {
        const Ball ball{.id = ballsFired_++, .value = value, .origin = cell, .dx = dx, .dy = dy};
        if (!ball.cellAfter(1).isOnBoard()) continue;
        balls_.push_back(ball);
        if (listener_) listener_->ballFired(ball);
    }
}

} // namespace bm::rings
