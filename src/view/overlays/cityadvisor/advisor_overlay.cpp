#include "view/overlays/cityadvisor/advisor_overlay.hpp"

#include "view/scene/core/scene_context.hpp"

namespace bm {
namespace {

constexpr int advisorTab = 0;
constexpr int warningsTab = 3;

} // namespace

AdvisorOverlay::AdvisorOverlay(const SceneSetup& setup)
    : Overlay(setup), context_{
                          .scene = cityScene(ui), .overlay = *this, .root = root, .pageSize = panelBounds().size()} {
    const Advice advice = adviseOn(ui.gameStats, ui.language);
    const int warnings = ui.gameStats.totals.buildingsWithWarnings;

    std::vector<OverlayTab> list{
        {ui.translate("ADVISOR"), ui.translate("city advisor"),
         [this, advice](Group page) { buildAdvisorTab(context_, page, advice); }},
        {ui.translate("HISTORY"), ui.translate("activity log"),
         [this](Group page) { buildHistoryTab(context_, page); }},
        {ui.translate("BUILDINGS"), ui.translate("buildings"),
         [this](Group page) { buildBuildingsTab(context_, page); }},
    };
    if (warnings > 0) {
        list.push_back({ui.translate("WARNINGS"), ui.translate("warnings"),
                        [this](Group page) { buildWarningsTab(context_, page); }});
    }
    addShell();
    addTabs(list);

    tabs.button(advisorTab).addBadge(ui, advice.count(AdviceTone::Red), warningRed);
    tabs.button(advisorTab).addBadge(ui, advice.count(AdviceTone::Orange), warningOrange);
    if (warnings > 0) tabs.button(warningsTab).addBadge(ui, warnings, warningRed);
}

} // namespace bm
