/// The view of the city by kind of building, and its legend.
#pragma once

#include "city/catalogue/building_kinds.hpp"
#include "engine/display/group.hpp"
#include "engine/system/signal.hpp"

#include <optional>
#include <string>

namespace bm {

struct SceneContext;

class EyeTool {
public:
    explicit EyeTool(SceneContext& scene) : scene_(scene) {}

    /// What the HUD's button does: switches the view, or with the enhanced eye tool steps through the categories.
    void step();
    /// Harmless when it is off.
    void turnOff();
    /// Writes label and legend anew, as after a change of language.
    void refresh();

    /// The legend is put into this bar, and so fades and slides with it.
    void hangLegendOn(const Group& bottomBar) { bottomBar_ = bottomBar; }

    /// The translated text for the HUD's label; empty when that is to fade out.
    Signal<void(const std::string&)> labelChanged;

private:
    void updateEyeTool(bool view, std::optional<BuildingType> category);
    void showEyeToolLegend();

    SceneContext& scene_;
    int position_ = 0; ///< Of the enhanced button: off, all, then each category.
    Group bottomBar_;
    Group legend_;
};

} // namespace bm
