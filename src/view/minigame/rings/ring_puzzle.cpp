#include "view/minigame/rings/ring_puzzle.hpp"

#include "base/random.hpp"
#include "city/state/game_stats.hpp"
#include "city/storage/city_storage.hpp"
#include "view/minigame/rings/level_select.hpp"
#include "view/ui/fireworks.hpp"

namespace bm::rings {
namespace {

constexpr double startDelayMs = 500;
constexpr double popupWidth = 550;
constexpr int burstCount = 20;
/// The winning ring of each of the first levels.
constexpr Cell lessonCells[] = {{4, 3}, {4, 4}, {4, 3}};
constexpr int lessonCount = std::ssize(lessonCells);

} // namespace

RingPuzzle::RingPuzzle(const SceneSetup& setup, const screens::RingPuzzle& request, CityStorage& storage,
                       const Files& files)
    : MiniGame(setup), storage_(storage), files_(files), hints_(loadHints(files)),
      level_(request.level.value_or(ui.gameStats.progress.miniGameLevel)), shade_(createScreenLock(ui, view, 0.2)),
      boardLayer_(view.addGroup()), effectsLayer_(view.addGroup()), plates_(ui, view),
      hintControls_(ui, view, [this] { showHint(); }) {
    keepLaidOut([this] {
        shade_.setSize(ui.screen().size());
        plates_.layOut();
        hintControls_.layOut();
        if (playfield_) playfield_->fitToScreen();
    });
}

void RingPuzzle::enterScene() {
    ui.loop.onFrame(scope, [this] { enterFrame(); });
    start(level_);
}

void RingPuzzle::showLevelSelect() {
    addLevelSelect(ui, view, [this](int level) { start(level); });
}

void RingPuzzle::start(int level) {
    level_ = std::clamp(level, 1, lastLevel);
    isRunning_ = false;
    levelScope_.reset();
    effectsLayer_.clear();
    const std::optional<RingLevel> record = loadLevel(files_, level_);
    if (!record) return leave();

    const Progress& progress = ui.gameStats.progress;
    playfield_.emplace(ui, boardLayer_, *record, [this](Cell cell) { onRingTapped(cell); });
    if (level_ <= lessonCount && progress.miniGameLevel <= lessonCount) playfield_->pointAt(lessonCells[level_ - 1]);
    showLevelBanner(record->moves);
    plates_.slideIn(level_, record->moves);
    hintControls_.offer(progress.miniGameHintsRemaining > 0 && hints_.contains(level_));
    ui.loop.after(levelScope_, startDelayMs, [this] { isRunning_ = true; });
}

void RingPuzzle::showLevelBanner(int moves) const {
    const Group banner = effectsLayer_.addGroup(ui.screen().centre());
    banner.addRect({.size = {ui.screen().width * 3, 100}, .color = black.withAlpha(0.5)});
    addText(ui, banner, {.text = ui.translate("level <>", level_), .at = {0, -16}, .size = 40, .font = Font::Heading});
    addText(ui, banner,
            {.text = moves == 1 ? ui.translate("complete in 1 move") : ui.translate("complete in <> moves", moves),
             .at = {0, 26}});
    banner.setAlpha(0);
    banner.fadeIn(250);
    banner.after(2000, [banner] { banner.fadeAway(500); });
}

void RingPuzzle::onRingTapped(Cell cell) {
    if (!isRunning_ || !playfield_->tap(cell)) return;
    plates_.showMoves(playfield_->board().movesLeft());
    hintControls_.offer(false);
}

void RingPuzzle::enterFrame() {
    if (!isRunning_) return;
    playfield_->step();
    const BoardState state = playfield_->board().state();
    isRunning_ = state == BoardState::AwaitingTap || state == BoardState::Resolving;
    if (state == BoardState::Won) won();
    if (state == BoardState::Lost) lost();
}

void RingPuzzle::showHint() {
    isHintUsed_ = true;
    playfield_->dimAllBut(hints_.at(level_));
}

void RingPuzzle::won() {
    recordWin();
    plates_.slideOut(250);
    ui.loop.every(
        levelScope_, 100, [this] { addBurst(); }, burstCount);
    ui.loop.after(levelScope_, 250, [this] {
        ask({.title = ui.translate("completed"),
             .message = ui.translate("level <>", level_),
             .playLabel = level_ < lastLevel ? ui.translate("PLAY") : "",
             .leaveLabel = ui.translate("CLOSE"),
             .onPlay = [this] { start(level_ + 1); }},
            popupWidth);
    });
}

void RingPuzzle::recordWin() {
    Progress& progress = ui.gameStats.progress;
    if (std::exchange(isHintUsed_, false)) --progress.miniGameHintsRemaining;
    progress.miniGameLevel = std::min(std::max(progress.miniGameLevel, level_ + 1), lastLevel);
    storage_.saveData();
}

void RingPuzzle::addBurst() {
    constexpr double margin = 50;
    const Screen& screen = ui.screen();
    const Emitter burst = effectsLayer_.addEmitter("minigame/images/firework.json");
    burst.setPosition({ui.random.real(screen.left + margin, screen.right() - margin),
                       ui.random.real(screen.top + margin, screen.bottom() - margin)});
    burst.setScale(ui.random.between(1, 2));
    burst.settings().speed = ui.random.between(50, 200);
    killEmitter(burst, 2000);
}

void RingPuzzle::lost() {
    constexpr double collapseMs = 750;
    playfield_->collapse();
    plates_.slideOut(collapseMs);
    ui.loop.after(levelScope_, collapseMs,
                  [this] { askAfterGameOver(ui.translate("retry?"), popupWidth, [this] { start(level_); }); });
}

} // namespace bm::rings
