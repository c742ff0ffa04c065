#include "view/scene/tools/removal_tools.hpp"

#include "city/actions/building_removal.hpp"
#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/removal_question.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/dialogs/message_boxes.hpp"
#include "view/ui/ui.hpp"

namespace bm {

MarkingTool::MarkingTool(SceneContext& scene, Tool tool, Tint tint, TilePos first) : MapTool(scene), tint_(tint) {
    scene.city.screen.uiMode = {tool};
    scene.city.uiMoves.clear();
    openBar();
    toggleMark(first);
}

bool MarkingTool::tapBuilding(TilePos anchor) {
    toggleMark(anchor);
    return true;
}

void MarkingTool::toggleMark(TilePos anchor) {
    if (!canRemove(scene_.city, anchor)) return;
    const bool wasMarked = scene_.city.uiMoves.isInCache(anchor);
    wasMarked ? removeMoveFromCache(scene_.city, anchor) : addMoveToCache(scene_.city, anchor, {.added = true});
    scene_.map.addTint(anchor, wasMarked ? Tint::Clear : tint_);
}

std::vector<TilePos> MarkingTool::marked() const {
    std::vector<TilePos> anchors;
    for (const Move& move : scene_.city.uiMoves.entries()) anchors.push_back(move.at);
    return anchors;
}

void MarkingTool::confirm() {
    if (!scene_.city.uiMoves.empty()) return act(marked());
    scene_.floatingTexts.animateText(scene_.camera.centreTile(), scene_.ui.translate("nothing selected"));
}

void MarkingTool::cancel() {
    redrawFromCache(scene_.city);
    scene_.city.screen.uiMode = {};
    scene_.tools->close();
}

void DeleteTool::act(const std::vector<TilePos>& anchors) {
    const auto remove = [this, anchors] { deleteSelectedBuildings(scene_, anchors); };
    const int count = static_cast<int>(anchors.size());
    if (count > 1) return confirmRemovalOfSeveral(scene_.ui, yesButton_, count, remove);
    confirmRemoval(scene_.ui, yesButton_, *scene_.city.map[anchors.front()].building.spec, remove);
}

void StoreTool::act(const std::vector<TilePos>& anchors) {
    std::string names;
    std::vector<Vec2> middles;
    for (const TilePos at : anchors) {
        const Building& building = scene_.city.map[at].building;
        names += (names.empty() ? "" : ",") + building->name;
        middles.push_back(gridToScreenXY(at.x - building.size() / 2.0, at.y - building.size() / 2.0));
    }
    if (!storeBuildings(scene_.city, anchors)) {
        return msgbox(scene_.ui, "warehouse", "you do not have enough space in your warehouse");
    }

    for (const Vec2 middle : middles) {
        scene_.floatingTexts.animateTextAt(middle, scene_.ui.translate("added to your warehouse"));
    }
    scene_.online.log.logEvent("Added to warehouse (" + names + ")");
    scene_.tools->close();
    scene_.simulation.reCalculateStats();
    scene_.storage.saveMap(saveAndUploadNow);
}

void deleteSelectedBuildings(SceneContext& scene, std::span<const TilePos> anchors) {
    for (const TilePos at : anchors) scene.online.log.logBuilding("-" + scene.city.map[at].building->name, 0, 0);
    deleteBuildings(scene.city, anchors);
    scene.tools->close();
    scene.simulation.reCalculateStats();
    scene.storage.saveMap();
}

} // namespace bm
