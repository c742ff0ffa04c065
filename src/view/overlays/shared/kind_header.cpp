#include "view/overlays/shared/kind_header.hpp"

#include "city/actions/building_rename.hpp"
#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "engine/system/device.hpp"
#include "engine/system/settings.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/dialogs/text_entry.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

/// A kind's name and the switch beside it, which redraw themselves.
struct NameSwitch {
    SceneContext& scene;
    Group group;
    Vec2 cardSize;
    const BuildingSpec& kind;
    std::function<void()> onRenamed;

    void draw() const {
        group.clear();
        const Label title = addCardTitle(scene.ui, group, cardSize, scene.ui.translate(kind.nameKey()));
        if (!canRenameBuilding(kind.name)) return;

        const auto toggleName = [self = *this] { self.toggle(); };
        const Vec2 titleSize{scaledWidth(title), cardTitleHeight};
        onClick(addTouchArea(group, title.position() + Vec2{titleSize.x / 2, 0}, titleSize), toggleName);
        addIconButton(scene.ui, group, isRenamed(kind) ? "renameon" : "renameoff",
                      {.at = title.position() + Vec2{titleSize.x + 24, 0}, .scale = 0.85}, toggleName);
    }

    void toggle() const {
        if (isRenamed(kind)) {
            restoreBuildingName(scene.city, kind);
            return announce();
        }
        const std::string current = scene.ui.translate(kind.nameKey());
        showTextEntry(scene.ui, group, {.title = "building name", .button = "RENAME", .text = current},
                      [self = *this, current](const std::string& name, bool) {
                          if (name.empty() || name == current) return;
                          renameBuilding(self.scene.city, self.kind, name);
                          self.announce();
                      });
    }

    void announce() const {
        scene.online.log.logEvent(kind.name + " was renamed to " + kind.displayName);
        scene.storage.saveData();
        if (onRenamed) onRenamed();
        draw();
    }
};

void showFavouriteToast(const Ui& ui, const Group& parent) {
    const Group toast = parent.addGroup({-118, 0});
    addPanel(toast, {.size = {190, 30}, .cornerRadius = 15});
    addText(ui, toast, {.text = ui.translate("added to favourites"), .size = 15, .width = 170, .oneLine = true});
    toast.setAlpha(0);
    toast.fadeIn(100);
    toast.after(1000, [toast] { toast.fadeAway(500); });
}

void drawFavouriteSwitch(const Ui& ui, const Group& place, const BuildingSpec& kind) {
    NameList& favourites = ui.gameStats.progress.favouriteBuildings;
    const bool isOn = favourites.contains(kind.name);
    place.clear();
    addIconButton(ui, place, isOn ? "favouriteon" : "favouriteoff", {.scale = 0.8},
                  [&ui, &kind, &favourites, place, isOn] {
                      isOn ? favourites.remove(kind.name) : favourites.add(kind.name);
                      ++ui.gameStats.counters.otherDeeds;
                      drawFavouriteSwitch(ui, place, kind);
                      place.toFront();
                      if (!isOn) showFavouriteToast(ui, place);
                  })
        .countEveryClick();
}

} // namespace

void addKindHeader(SceneContext& scene, const Group& card, Vec2 cardSize, const BuildingSpec& kind,
                   std::function<void()> onRenamed) {
    NameSwitch{scene, card.addGroup(), cardSize, kind, std::move(onRenamed)}.draw();
    drawFavouriteSwitch(scene.ui, card.addGroup(cardIconPosition(cardSize, 1)), kind);
    if (kind.isFlag() && scene.gameStats.gates.gameOnline) {
        addIconButton(scene.ui, card, "viewurl", {.at = cardIconPosition(cardSize, 2), .scale = 0.8},
                      [&scene] { scene.ui.device.openUrl(scene.settings.flagGalleryUrl); });
    }
}

} // namespace bm
