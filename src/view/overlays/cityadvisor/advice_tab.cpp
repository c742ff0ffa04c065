#include "city/world/city.hpp"
#include "view/overlays/cityadvisor/advisor_tabs.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/overlays/shared/list_parts.hpp"
#include "view/render/tile_looks.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

/// Of the page's height, to suit the most lines that each section can have.
constexpr EnumArray<AdviceTopic, double> sectionShares{0.22, 0.28, 0.19, 0.155, 0.155};

constexpr double pageMargin = 6;
constexpr double pictureX = 85;
constexpr double pictureWidth = 110;
constexpr double bulletX = 172;
constexpr double textX = 192;
constexpr double linePitch = 25;
constexpr Vec2 fixButtonSize{170, 42};

void addBullet(const Ui& ui, const Group& section, Vec2 at, AdviceTone tone) {
    if (tone == AdviceTone::Red) {
        ui.assets.getImage(section, "warning", {.at = at, .size = Vec2{20, 20}});
    } else {
        section.addCircle({.at = at, .radius = 3, .color = toneColors[tone], .alpha = 0.6});
    }
}

/// Centred on the section's origin. A line that is alone may break; several shrink to keep their places.
void addLines(const Ui& ui, const Group& section, const AdviceLines& lines, double right) {
    double y = -linePitch * static_cast<double>(lines.size() - 1) / 2;
    for (const auto& [text, tone] : lines) {
        addBullet(ui, section, {bulletX, y}, tone);
        addText(ui, section,
                {.text = text,
                 .at = {textX, y},
                 .size = 16,
                 .color = toneColors[tone],
                 .width = right - textX,
                 .align = Align::Left,
                 .oneLine = lines.size() > 1});
        y += linePitch;
    }
}

void addSupplier(SceneContext& scene, const Group& section, const Rect& box, std::optional<Resource> lacking) {
    const BuildingSpec& kind = scene.city.catalogue.at(suppliers[lacking.value_or(Resource::Power)]);
    const Group picture = addFittedBuilding(scene.art, section, box, kind);
    if (!lacking) return;

    setFill(picture, {.effect = "colourise"});
    scene.ui.assets.getImage(section, "popupno" + std::string(toText(*lacking)),
                             {.at = box.centre(), .size = Vec2{60, 60}});
}

void addHappinessBar(const Ui& ui, const Group& section, const Rect& box, double happiness) {
    newCityHappinessBar(ui, section,
                        {.at = {box.xMin, 0},
                         .size = {box.width(), 20},
                         .scale = happiness,
                         .text = std::to_string(roundToInt(happiness * 100)) + " %",
                         .fontSize = 13,
                         .time = 0,
                         .fillColor = Color::grey(0.15)});
}

void illustrate(const AdvisorContext& context, const Group& section, const Rect& box, AdviceTopic topic,
                const Advice& advice) {
    SceneContext& scene = context.scene;
    switch (topic) {
    case AdviceTopic::Employment: addThumbnail(context, section, box, scene.city.catalogue.at("r180")); break;
    case AdviceTopic::Resources: addSupplier(scene, section, box, advice.fixResource); break;
    case AdviceTopic::Pollution: addThumbnail(context, section, box, scene.city.catalogue.at("d38")); break;
    case AdviceTopic::Happiness: addHappinessBar(scene.ui, section, box, advice.happiness); break;
    case AdviceTopic::Income:
        scene.ui.assets.getImage(section, "money", {.at = {pictureX - 28, 0}, .size = Vec2{50, 50}});
        scene.ui.assets.getImage(section, "gold", {.at = {pictureX + 28, 0}, .size = Vec2{50, 50}});
        break;
    case AdviceTopic::Count: break;
    }
}

} // namespace

void buildAdvisorTab(AdvisorContext& context, const Group& page, const Advice& advice) {
    const Ui& ui = context.scene.ui;
    double top = pageMargin;
    for (const AdviceTopic topic : enumValues<AdviceTopic>()) {
        const double height = (context.pageSize.y - 2 * pageMargin) * sectionShares[topic];
        if (top > pageMargin) addSeparator(page, {listMargin, top}, context.pageSize.x - 2 * listMargin);
        const Group section = page.addGroup({0, top + height / 2});
        top += height;

        double right = context.pageSize.x - listMargin;
        if (topic == AdviceTopic::Resources && advice.fixResource) {
            const Vec2 at{right - fixButtonSize.x / 2, 0};
            newButton(ui, section, {.text = ui.translate("FIX IT"), .at = at, .size = fixButtonSize})
                .onRelease([&context, need = advice.fixResource] {
                    context.overlay.handOver(screens::AddBuilding{.fixit = need});
                });
            right -= fixButtonSize.x + listMargin;
        }
        addLines(ui, section, advice.sections[topic], right);
        illustrate(context, section, Rect::around({pictureX, 0}, {pictureWidth, height - 10}), topic, advice);
    }
}

} // namespace bm
