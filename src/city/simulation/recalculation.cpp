#include "city/simulation/recalculation.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/simulation/simulation.hpp"

#include <utility>

namespace bm {
namespace {

constexpr int columnsPerSlice = 5;
constexpr int restartDelayMs = 100;
/// One more, and the run goes back to its first step.
constexpr int failuresAllowed = 3;

enum class Pace {
    OneFrame,
    Sliced,   ///< A few columns in each frame.
    WithNext, ///< So small that the next step shares its frame.
};

struct Step {
    void (*run)(Survey&);
    Pace pace = Pace::OneFrame;
};

/// The achievements follow as a twelfth step, which not every run takes.
constexpr Step steps[] = {
    {findAccessAndProduction},
    {surveyBuildings},
    {supplyConsumers},
    {clearAir},
    {spreadPollution, Pace::Sliced},
    {showWarnings, Pace::Sliced},
    {measureAir, Pace::Sliced},
    {putBuildingsToWork},
    {addUpTotals},
    {setIncomeMultiplier, Pace::WithNext},
    {rankCity},
};
/// The place of `showWarnings`, the one step that may have something drawn.
constexpr std::size_t drawingStep = 5;
constexpr std::size_t achievementStep = std::size(steps);

constexpr int framesOfWork = [] {
    int frames = 1;
    for (const Step& step : steps) {
        if (step.pace != Pace::WithNext) frames += step.pace == Pace::Sliced ? maxTilesX / columnsPerSlice : 1;
    }
    return frames;
}();

/// Tools work on the live map, which until they are put down shows what the player may never pay for.
bool holdsUnconfirmedWork(const City& city) {
    return !city.uiMoves.empty() || city.screen.uiMoveObject;
}

} // namespace

void recalculateAtOnce(City& city) {
    Survey survey{city};
    for (const Step& step : steps) step.run(survey);
}

Recalculation::Recalculation(City& city, EventLoop& loop, ListenerSlot<SimulationListener>& listener)
    : city_(city), loop_(loop), listener_(listener) {
    loop_.onFrame(scope_, [this] { onFrame(); });
}

void Recalculation::startInBackground() {
    dropWorkOnOldMap();
    if (!isBusy_) {
        beginBackgroundRun();
        return;
    }
    // Edits come in bursts, so the next run waits a moment.
    background_.reset();
    loop_.after(restarts_, restartDelayMs, [this] { beginBackgroundRun(); });
}

void Recalculation::startFull(Owner owner, std::function<void()> onDone) {
    dropWorkOnOldMap();
    isBusy_ = true;
    waiters_.push_back({std::move(owner), std::move(onDone)});
    if (full_) return;

    logLine("Start recalculation full");
    full_ = Run{.stepBeganMs = loop_.nowMs()};
    listener_->fullRecalculationBegan();
}

void Recalculation::onFrame() {
    dropWorkOnOldMap();
    if (background_ && !holdsUnconfirmedWork(city_)) continueBackgroundRun();
    if (full_) continueFullRun();
}

void Recalculation::beginBackgroundRun() {
    rewind();
    isBusy_ = true;
    background_ = Run{};
}

void Recalculation::continueBackgroundRun() {
    if (!advance(*background_, city_.gameStats.gates.canRecalculate)) background_.reset();
}

void Recalculation::continueFullRun() {
    const std::size_t step = step_;
    if (advance(*full_, true)) {
        if (step_ > step) logStepEnded(step_ - 1);
        listener_->fullRecalculationProgressed(std::min(1.0, static_cast<double>(full_->frames) / framesOfWork));
        return;
    }
    logLine("Done recalculation full");
    full_.reset();
    listener_->fullRecalculationEnded();
    // Whoever waits may start another run.
    for (const Waiter& waiter : std::exchange(waiters_, {})) {
        if (waiter.owner.alive() && waiter.onDone) waiter.onDone();
    }
}

void Recalculation::logStepEnded(std::size_t step) {
    const double nowMs = loop_.nowMs();
    logLine("step {} = {} ms", step + 1, floorToInt(nowMs - std::exchange(full_->stepBeganMs, nowMs)));
    if (step + 1 != drawingStep && step != drawingStep) return;
    const double megabytes = city_.gameStats.view.textureMemoryBytes / (1 << 20);
    logLine("texture memory {}: {}mb", step == drawingStep ? "end" : "start", floorToInt(megabytes));
}

/// The later steps would take a new map's buildings for unsupplied, as the first ones never saw them.
void Recalculation::dropWorkOnOldMap() {
    if (mapGeneration_ == city_.map.generation()) return;

    mapGeneration_ = city_.map.generation();
    rewind();
    isBusy_ = false;
    restarts_.reset();
    background_.reset();
    waiters_.clear();
    if (std::exchange(full_, std::nullopt)) listener_->fullRecalculationEnded();
}

bool Recalculation::advance(Run& run, bool evaluatesAchievements) {
    ++run.frames;
    if (step_ > achievementStep) {
        rewind();
        isBusy_ = false;
        loop_.protect([this] { listener_->cityRecalculated(); });
        return false;
    }

    if (step_ == achievementStep) {
        if (evaluatesAchievements) loop_.protect([this] { recalculateAchievements(city_); });
        ++step_;
    } else if (steps[step_].pace == Pace::Sliced) {
        runSlice();
    } else {
        runWholeStep(run);
    }
    return true;
}

/// A slice that fails is passed over.
void Recalculation::runSlice() {
    survey_.area = {{nextColumn_, 1}, {nextColumn_ + columnsPerSlice - 1, maxTilesY}};
    loop_.protect([this] { steps[step_].run(survey_); });

    nextColumn_ += columnsPerSlice;
    if (nextColumn_ > maxTilesX) {
        nextColumn_ = 1;
        ++step_;
    }
}

/// A step that fails is tried again in the next frame.
void Recalculation::runWholeStep(Run& run) {
    survey_.area = mapTiles;
    const bool succeeded = loop_.protect([this] {
        if (steps[step_].pace == Pace::WithNext) steps[step_++].run(survey_);
        steps[step_].run(survey_);
        if (step_ + 1 == achievementStep) listener_->advisorWarningChanged(survey_.advisorWarning);
        ++step_;
    });
    if (succeeded) return;

    logLine("fail on step {}", step_ + 1);
    if (++run.failures > failuresAllowed) {
        run.failures = 0;
        rewind();
    }
}

void Recalculation::rewind() {
    step_ = 0;
    nextColumn_ = 1;
}

} // namespace bm
