#include "view/scene/tools/removal_tools.hpp"

#include "city/actions/building_removal.hpp"
#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/scene_context.hpp"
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
    const bool wasMarked = std::erase(marked_, anchor) > 0;
    if (!wasMarked) marked_.push_back(anchor);
    scene_.map.addTint(anchor, wasMarked ? Tint::clear : tint_);
}

void MarkingTool::confirm() {
    if (!marked_.empty()) return act();
    scene_.floatingTexts.animateText(scene_.camera.centreTile(), scene_.ui.translate("nothing selected"));
}

void MarkingTool::cancel() {
    for (const TilePos at : marked_) scene_.map.addTint(at, Tint::clear);
    scene_.city.screen.uiMode = {};
    scene_.tools->close();
}

void DeleteTool::act() {
    if (!needsRemovalWarning(scene_.city, marked_)) return deleteSelectedBuildings(scene_, marked_);

    Ui& ui = scene_.ui;
    const std::string question =
        marked_.size() > 1
            ? ui.translate("are you sure you want to permanently delete the <> selected buildings?\n\n"
                           "this action cannot be undone",
                           static_cast<int>(marked_.size()))
            : ui.translate("are you sure you want to permanently delete the <>?\n\nthis action cannot be undone",
                           ui.translate(scene_.city.map[marked_.front()].building->displayName));

    // The answer comes a moment after the box has gone, and is about what was marked when it was asked.
    yesNoBox(ui, yesButton_,
             {.title = "confirm removal", .message = question, .showWarning = true, .isTranslated = true},
             [this, asked = marked_](YesNoAnswer answer) {
                 if (answer.yes && asked == marked_) deleteSelectedBuildings(scene_, asked);
             });
}

void StoreTool::act() {
    std::string names;
    std::vector<Vec2> middles;
    for (const TilePos at : marked_) {
        const Building& building = scene_.city.map[at].building;
        names += (names.empty() ? "" : ",") + building->name;
        middles.push_back(gridToScreenXY(at.x - building.size() / 2.0, at.y - building.size() / 2.0));
    }
    if (!storeBuildings(scene_.city, marked_)) {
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
