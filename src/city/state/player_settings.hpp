/// The player's choices in the settings and in the tools. All of them are saved, by a row each in `saved_fields.hpp`.
#pragma once

#include "base/constants.hpp"

#include <string>

namespace bm {

/// How much moves on the map. The numbers are those of the save file.
enum class Detail { Off = 0, High = 1, Medium = 2 };

struct PlayerSettings {
    static constexpr double minYScaleOffset = 0.8;
    static constexpr double maxYScaleOffset = 1;
    static constexpr int forestModes = 4;

    std::string language = "en";
    bool sound = true;
    bool music = true;
    Detail detail = Detail::High;
    bool weather = true;
    bool dayNight = true;                      ///< Kept for old saves only; it is always day.
    double yScaleOffset = defaultYScaleOffset; ///< The perspective: the map's vertical squash.

    bool cityAdvisor = true;
    bool showAoE = false;
    bool rapidBuild = false;
    bool enhancedEyeTool = false;
    bool eyeToolLegend = true;
    bool advancedMode = false;
    bool gridTool = false;

    bool manualMode = false;
    bool texturingMode = false;
    int forestMode = 1;
    bool dontShowRoadUpgradeWarning = false;
};

} // namespace bm
