/// The game's on-off options, and what each does to the running city at once.
#pragma once

#include "city/state/player_settings.hpp"

#include <functional>
#include <string>
#include <vector>

namespace bm {

struct SceneContext;

struct OptionSwitch {
    std::string label; ///< translated
    bool PlayerSettings::*field = nullptr;
    std::function<void(bool isOn)> apply; ///< called once the field is set; may be empty
};

/// In the order in which they are shown.
std::vector<OptionSwitch> optionSwitches(SceneContext& scene);

} // namespace bm
