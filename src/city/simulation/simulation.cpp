#include "city/simulation/simulation.hpp"

#include "city/simulation/game_clock.hpp"

namespace bm {

struct Simulation::Parts {
    Parts(City& city, EventLoop& loop)
        : gameStats(city.gameStats), recalculation(city, loop, listener), clock(city, loop, recalculation, listener) {}

    GameStats& gameStats;
    ListenerSlot<SimulationListener> listener;
    Recalculation recalculation;
    GameClock clock;
};

Simulation::Simulation(City& city, EventLoop& loop) : parts_(std::make_unique<Parts>(city, loop)) {}

Simulation::~Simulation() = default;

void Simulation::attach(Owner owner, SimulationListener& listener) {
    parts_->listener.attach(std::move(owner), listener);
}

void Simulation::startClock() {
    parts_->clock.start();
}

void Simulation::stopClock() {
    parts_->clock.stop();
}

void Simulation::reCalculateStats() {
    parts_->recalculation.startInBackground();
}

void Simulation::reCalculateStatsFull(Owner owner, std::function<void()> onDone) {
    parts_->recalculation.startFull(std::move(owner), std::move(onDone));
}

bool Simulation::isRecalculating() const {
    return parts_->recalculation.isBusy();
}

void Simulation::newDay() {
    GameStats& gameStats = parts_->gameStats;
    ++gameStats.progress.daysPlayed;
    gameStats.bonuses.timeLastDailyBonus = gameStats.gameTime;
    gameStats.counters.otherCityFiresToday = 0;
    gameStats.counters.adsShownToday = 0;
    gameStats.history.shiftDay();
    reCalculateStats();
}

void Simulation::setHintCountdown(int seconds) {
    parts_->clock.setHintCountdown(seconds);
}

} // namespace bm
