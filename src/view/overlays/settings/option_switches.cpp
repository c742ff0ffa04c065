#include "view/overlays/settings/option_switches.hpp"

#include "city/world/city.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/ui/ui.hpp"

namespace bm {

std::vector<OptionSwitch> optionSwitches(SceneContext& scene) {
    Ui& ui = scene.ui;
    const auto switchSound = [&ui](bool isOn) {
        if (!isOn) ui.sfx.stopSounds();
    };
    const auto switchMusic = [&ui](bool isOn) { isOn ? ui.sfx.startMusic() : ui.sfx.stopMusic(); };
    const auto switchGrid = [&scene](bool isOn) { scene.layers.grid.setAlpha(isOn ? LayerStack::gridToolAlpha : 0); };
    const auto switchEyeTool = [&scene](bool) {
        scene.eyeTool->turnOff();
        scene.hud->followCity();
    };
    const auto switchWeather = [&scene](bool isOn) {
        if (isOn) return scene.city.traffic->addClouds();
        scene.weather.switchOff();
        scene.city.traffic->removeClouds();
    };
    return {
        {ui.translate("sound effects"), &PlayerSettings::sound, switchSound},
        {ui.translate("music"), &PlayerSettings::music, switchMusic},
        {ui.translate("city advisor"), &PlayerSettings::cityAdvisor},
        {ui.translate("design grid on"), &PlayerSettings::gridTool, switchGrid},
        {ui.translate("enhanced eye tool"), &PlayerSettings::enhancedEyeTool, switchEyeTool},
        {ui.translate("eye tool legend"), &PlayerSettings::eyeToolLegend},
        {ui.translate("show area of effect"), &PlayerSettings::showAoE},
        {ui.translate("advanced mode"), &PlayerSettings::advancedMode},
        {ui.translate("rapid build"), &PlayerSettings::rapidBuild},
        {ui.translate("weather"), &PlayerSettings::weather, switchWeather},
    };
}

} // namespace bm
