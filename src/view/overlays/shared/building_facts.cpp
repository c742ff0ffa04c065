#include "view/overlays/shared/building_facts.hpp"

#include "base/text.hpp"
#include "city/world/income.hpp"
#include "city/world/surroundings.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

std::string serviceText(const Ui& ui, CityService offered) {
    std::vector<std::string> words;
    for (const CityService service : basicServices) {
        if (provides(offered, service)) words.push_back(ui.translate(toText(service)));
    }
    return join(words, ", ");
}

} // namespace

void addFactTable(const Ui& ui, const Group& parent, const Rect& area, const Facts& facts, double labelShare) {
    constexpr double tallestRow = 36;
    constexpr double padding = 10;
    const double rowHeight = std::min(divideOr(area.height(), static_cast<double>(facts.size())), tallestRow);
    const double labelWidth = area.width() * labelShare;

    int index = 0;
    for (const auto& [label, value] : facts) {
        const Vec2 at{area.xMin, area.yMin + (index + 0.5) * rowHeight};
        const Group row = addRow(parent, {.at = at, .size = {area.width(), rowHeight}, .index = index++});
        const auto addCell = [&](std::string text, double from, double to, const Color& color) {
            addText(ui, row,
                    {.text = std::move(text),
                     .at = {from + padding, 0},
                     .size = std::min(rowHeight * 0.7, 17.0),
                     .color = color,
                     .width = to - from - 1.5 * padding,
                     .align = Align::Left,
                     .oneLine = true});
        };
        addCell(ui.translate(label), 0, labelWidth, uiColour2);
        addCell(value, labelWidth, area.width(), uiColour1);
    }
}

// translatable
void appendServiceFacts(const Ui& ui, Facts& facts, const BuildingSpec& kind, int reach) {
    if (!kind.isCityService()) return;
    facts.push_back({"service", serviceText(ui, *kind.cityService)});
    facts.push_back({"area of effect", ui.translate("<> tiles", ui.comma_value(getAreaOfEffectByRadius(reach)))});
}

// translatable
void appendMoneyIncomeFacts(const Ui& ui, Facts& facts, const BuildingSpec& kind, std::int64_t perPeriod) {
    const std::string period = ui.language.convert_minutes(kind.timeToYield);
    facts.push_back({"income", moneyText(ui.language, perPeriod) + " " + ui.translate("every") + " " + period});
    facts.push_back({"stores (when offline)", moneyText(ui.language, moneyPeriodsStored * perPeriod)});
}

std::string buildingCountText(const Ui& ui, std::size_t count) {
    return count == 1 ? ui.translate("1 building") : ui.translate("<> buildings", ui.comma_value(count));
}

std::string valueText(const Ui& ui, std::int64_t value) {
    return value > 0 ? moneyText(ui.language, value) : ui.translate({"none", "amount"});
}

std::string typeText(const Ui& ui, const BuildingSpec& kind) {
    const bool isMixed = kind.residential > 0 && kind.yield > 0 && kind.type != BuildingType::Arcologies;
    return isMixed ? ui.translate("mixed use") : ui.translate(toText(kind.type));
}

std::string upgradeText(const Ui& ui, int level) {
    return level >= maxUpgrade ? ui.translate("maximum") : std::to_string(level) + " / " + std::to_string(maxUpgrade);
}

std::string capacityText(const Ui& ui, std::optional<TransportKind> kind, double capacity) {
    using enum TransportKind;
    const std::string number = countText(ui.language, capacity);
    const bool isFreight = kind == Drone || kind == Space || kind == Seaports;
    return isFreight ? ui.translate("<> kg", number) : ui.translate("<> people", number);
}

std::string sizeText(int size) {
    return std::to_string(size) + " x " + std::to_string(size);
}

void addResourceLine(const Ui& ui, const Group& parent, Vec2 rightEnd, double width, const RuntimeFigures& figures,
                     ZeroHappiness zero) {
    constexpr double iconSide = 26;
    constexpr double gap = 13;
    const Group line = parent.addGroup(rightEnd);
    Vec2 at;
    const auto addFigure = [&](std::string_view icon, double value) {
        const Label number = addText(ui, line,
                                     {.text = ui.comma_value(std::floor(value), Digits::Exact),
                                      .at = at,
                                      .size = 15,
                                      .color = uiColour1,
                                      .width = 0,
                                      .align = Align::Right});
        at.x -= number.textWidth() + 4;
        ui.assets.getImage(line, icon, {.at = at, .size = Vec2{iconSide, iconSide}, .anchor = anchors::right});
        at.x -= iconSide + gap;
    };

    for (const Resource resource : {Resource::Trash, Resource::Food, Resource::Water, Resource::Power}) {
        if (figures.resources[resource] != 0) addFigure(resourceIcons[resource], figures.resources[resource]);
    }
    if (figures.pollution != 0) addFigure("buildinginfo4", -figures.pollution);
    if (figures.happiness != 0 || zero == ZeroHappiness::Shown) addFigure("buildinginfo1", figures.happiness);
    if (-at.x > width) line.setScale(width / -at.x);
}

} // namespace bm
