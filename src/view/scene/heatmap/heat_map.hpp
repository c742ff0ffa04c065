/// The data view of the city: sixteen layers of colour over the live map, and a minimap.
#pragma once

#include "city/simulation/heat_survey.hpp"
#include "view/scene/core/holds.hpp"
#include "view/scene/heatmap/minimap.hpp"

#include <optional>

namespace bm {

struct SceneContext;

class HeatMap {
public:
    explicit HeatMap(SceneContext& scene);

    /// Asks for patience, and opens the view a moment later. Ignored in the tutorial and while it is open.
    void request();
    /// Harmless when it is not open.
    void close();
    /// Whether the layer on show reads as a percentage: the four services and the upgrades.
    bool showsPercentages() const;

private:
    void open();
    void addControls();
    void addTabs();
    void followScreen();
    void showHeatLayer(HeatTopic topic);
    void toggleBuildings() const;
    void clearMarks() const;
    void showScenery(bool isShown) const;

    SceneContext& scene_;
    std::optional<HeatSurvey> survey_; ///< There while the view is open.
    HeatTopic topic_ = HeatTopic::Ecology;

    Group view_;
    Group tabs_;
    Group corner_;
    Minimap minimap_;
    Task opening_;
    Hold hold_;
    Scope scope_;
};

} // namespace bm
