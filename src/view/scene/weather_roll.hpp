/// Decides, every three minutes, whether it will rain or snow.
#pragma once

#include "engine/system/scope.hpp"

namespace bm {

struct SceneContext;

class WeatherRoll {
public:
    explicit WeatherRoll(SceneContext& scene) : scene_(scene) {}

    /// Rolls now, and from then on. Calling it again changes nothing.
    void start();

private:
    void rollWeather() const;
    bool isWeatherAllowed() const;

    SceneContext& scene_;
    Task rolling_;
    Scope scope_;
};

} // namespace bm
