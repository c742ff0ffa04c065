#include "view/scene/rewards/level_up_popup.hpp"

#include "base/utf8.hpp"
#include "city/actions/catalogue_list.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "engine/display/scroll_view.hpp"
#include "engine/display/texture_cache.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/rewards/reward_popup.hpp"
#include "view/ui/fireworks.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double cardPitch = 140;
/// The half card at the end shows that there are more.
constexpr Vec2 rowSize{6.5 * cardPitch, 230};

void addLine(const Ui& ui, const RewardPopup& popup, const std::string& text, double y, double size) {
    ShadowedText(ui, popup, {.text = text, .at = {0, y}, .size = size, .width = 700, .oneLine = true});
}

void addCard(const Ui& ui, const RewardPopup& popup, const Group& card, const BuildingSpec& kind) {
    popup.addBuilding(card, kind, {120, 180}).setY(80);
    const std::string name = ui.translate(kind.nameKey());
    const double size = name.size() > 25 ? 12 : name.size() >= 20 ? 13 : 14;
    ShadowedText(ui, card,
                 {.text = name, .at = {0, 100}, .size = size, .color = uiColour1, .width = 120, .height = 34});
}

void addNewBuildings(const Ui& ui, const RewardPopup& popup, const std::vector<const BuildingSpec*>& kinds) {
    const double length = static_cast<double>(kinds.size()) * cardPitch;
    Group row;
    if (length <= rowSize.x) {
        row = popup.addGroup({-length / 2, -90});
    } else {
        const ScrollView view(popup,
                              {.at = {0, 25}, .size = rowSize, .axis = Axis::Horizontal, .contentLength = length});
        view.setMask({.picture = ui.display.textures().picture("images/assets/addtransportmask.png"),
                      .scale = {rowSize.x / 800, rowSize.y / 60}});
        row = view.content();
    }

    for (int i = 0; const BuildingSpec* kind : kinds) {
        const Group card = row.addGroup({(i + 0.5) * cardPitch, 110});
        addCard(ui, popup, card, *kind);
        card.setAlpha(0);
        card.setScale(0.01);
        card.tweenTo({.alpha = 1, .scale = 1}, {.time = 400, .delay = 200.0 + ++i * 100, .easing = easing::outBack});
    }

    const std::string count = kinds.size() == 1 ? ui.translate("1 new building is available")
                                                : ui.translate("<> new buildings are available", kinds.size());
    addLine(ui, popup, count, 160, 16);
}

} // namespace

void showLevelUpReward(SceneContext& scene, const LevelReward& reward) {
    Ui& ui = scene.ui;
    const auto money = static_cast<double>(reward.money);
    const auto gold = static_cast<double>(reward.gold);
    const std::string level = ui.translate("level <>", reward.level);
    const std::string gains = ui.translate("as a reward you've gained $<>", ui.comma_value(money)) + ", " +
                              ui.translate("<> gold", reward.gold);
    scene.gameStats.messageLog.logMessage(ui.language.joinSentences(level, gains), ui.loop.clock().unixSeconds());

    const RewardPopup popup(scene);
    const auto kinds = buildingsUnlockedAt(scene.city.catalogue, reward.level);
    const double titleY = kinds.empty() ? -60 : -200;
    popup.addRays(kinds.empty() ? 0 : 60);
    popup.addTitle(utf8::upperCase(level), titleY, 1.6);
    addLine(ui, popup, gains, titleY + 58, 22);
    if (!kinds.empty()) {
        addLine(ui, popup, ui.translate("the following new buildings are now unlocked..."), titleY + 88, 16);
        addNewBuildings(ui, popup, kinds);
    }

    const auto close = [&scene, popup, money, gold] {
        popup.close([&scene, money, gold] {
            animateResourcesIcon(scene, Currency::Money, money);
            animateResourcesIcon(scene, Currency::Gold, gold);
            scene.storage.saveMap({.upload = true});
        });
    };
    popup.addCloseButton({0, 210}, close);
    popup.onTouchOutside(close);

    scene.simulation.reCalculateStats();
    popup.after(150, [&scene] { scene.storage.saveMap({.upload = true}); });
    popup.after(1500, [&ui] { addFireworks(ui, 10); });
}

} // namespace bm
