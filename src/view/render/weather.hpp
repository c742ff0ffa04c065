/// A minute of rain, storm or snow over the city.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct City;
struct Ui;

class Weather {
public:
    enum class Kind { Rain, Storm, Snow };

    /// Draws in `layer`, which is the layer stack's `weather`.
    Weather(Ui& ui, City& city, Group layer);

    /// One rain in five is a storm.
    void startRain();
    /// Sets `gameStats.view.raining`, and stops by itself.
    void start(Kind kind);
    void stop();
    /// For the settings' switch: gone at once, with its sound.
    void switchOff();

private:
    void addDrops(Kind kind);
    void coverScreen();
    void lightningCycle();
    void strike();
    void flash(double ms);

    Ui& ui_;
    City& city_;
    Group layer_;
    Shape darkVeil_;
    Shape flashVeil_;
    Image lightning_;
    Emitter drops_;
    Scope episode_; ///< Owns what is still to come of the present one.
    Scope scope_;
};

} // namespace bm
