#include "view/overlays/buildinginfo/info_pages.hpp"

#include "base/text.hpp"
#include "city/actions/building_report.hpp"
#include "city/catalogue/products.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/world/city.hpp"
#include "city/world/income.hpp"
#include "view/overlays/buildinginfo/page_turner.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

constexpr Vec2 pageSize{465, 306};
constexpr Rect pageArea = Rect::around({}, pageSize - Vec2{6, 0});
constexpr Color goodGreen = Color::hex(0x7BD05A);

// The figures.

std::string peopleText(const Ui& ui, double people) {
    return roundHalfUp(people) > 0 ? ui.comma_value(roundHalfUp(people)) : ui.translate({"none", "people"});
}

// translatable
void appendIncome(const Ui& ui, Facts& facts, const Building& building) {
    const Yield yield = getCurrentYield(ui.gameStats, building);
    if (building->yieldGold > 0) {
        const std::string gold = goldText(ui.language, yield.perPeriod);
        facts.push_back({"provides", gold});
        if (yield.secondsLeft > 0) {
            const std::string wait = ui.language.convert_minutes(static_cast<double>(yield.secondsLeft));
            facts.push_back({"", ui.translate("ready in <>", wait)});
        }
        facts.push_back({"stores (when offline)", gold});
    } else if (building->yield > 0) {
        appendMoneyIncomeFacts(ui, facts, *building.spec, yield.perPeriod);
    }
}

// translatable
void appendCapacity(const SceneContext& scene, Facts& facts, TransportKind transport) {
    facts.push_back(
        {"capacity", capacityText(scene.ui, transport, scene.gameStats.totals.transportCapacity[transport])});
    if (transport == TransportKind::Airports)
        facts.push_back({"runways", std::to_string(scene.city.map.sites.validRunways.size())});
}

// translatable
Facts factsOf(const SceneContext& scene, const Building& building, bool isWaiting) {
    const Ui& ui = scene.ui;
    const BuildingSpec& kind = *building.spec;
    Facts facts;
    if (kind.residential > 0) facts.push_back({"residents", peopleText(ui, building.rt.residential)});
    if (kind.jobs > 0) facts.push_back({"employed", peopleText(ui, building.rt.jobs)});
    if (isEarning(building) && !isWaiting) appendIncome(ui, facts, building);
    if (const auto product = firstProduct(kind)) {
        facts.push_back({"provides", resourceText(ui.language, resourceFlow(building, *product), *product)});
    }
    facts.push_back({"upgrade", upgradeText(ui, building.upgrade)});
    appendServiceFacts(ui, facts, kind, building.reach());
    facts.push_back({"value", valueText(ui, floorToInt64(building.rt.price))});
    facts.push_back({"type", typeText(ui, kind)});
    if (kind.type == BuildingType::Arcologies) {
        facts.push_back({"", "(" + ui.translate("residential") + " + " + ui.translate(toText(kind.employment)) + ")"});
    }
    if (kind.transport) appendCapacity(scene, facts, *kind.transport);
    return facts;
}

void drawFigures(const SceneContext& scene, const Group& page, const Building& building, bool isWaiting) {
    constexpr double footHeight = 40;
    const double footY = pageArea.yMax - footHeight / 2;
    addFactTable(scene.ui, page, {pageArea.xMin, pageArea.yMin, pageArea.xMax, pageArea.yMax - footHeight - 6},
                 factsOf(scene, building, isWaiting));
    addWell(page, {0, footY}, {pageArea.width(), footHeight});
    addResourceLine(scene.ui, page, {pageArea.xMax - 12, footY}, pageArea.width() - 12, building.rt,
                    ZeroHappiness::Hidden);
}

// The coverage.

void drawCoverage(const Ui& ui, const Group& page, const Building& building, const TileStats& stats) {
    constexpr double rowHeight = 74;
    constexpr double columnGap = 20;
    constexpr double halfWidth = (pageArea.width() - columnGap) / 2;
    const auto labelledBar = [&](std::string_view label, int row, int column, double width, double scale) {
        const Vec2 at{pageArea.xMin + column * (halfWidth + columnGap), pageArea.yMin + 16 + row * rowHeight};
        addText(ui, page,
                {.text = ui.translate(label),
                 .at = at,
                 .size = 17,
                 .color = uiColour2,
                 .width = width,
                 .align = Align::Left});
        return BarOptions{.at = at + Vec2{0, 29},
                          .size = {width, 28},
                          .scale = scale,
                          .text = percentText(roundToInt(scale * 100)),
                          .fontSize = 16};
    };

    // translatable
    newHappinessBar(ui, page, labelledBar("happiness", 0, 0, pageArea.width(), 1 + building.happinessFactor));

    const bool isPolluted = building.pollutionFactor < 0;
    // translatable
    BarOptions ecology =
        labelledBar("ecology", 1, 0, pageArea.width(), std::min(std::abs(building.pollutionFactor), 1.0));
    if (isPolluted) ecology.text = "-" + ecology.text;
    ecology.color = isPolluted ? Color{0.8, 0, 0} : Color{0, 0.7, 0};
    ecology.time = 0;
    newCoverageBar(ui, page, ecology);

    for (int i = 0; i < std::ssize(basicServices); ++i) {
        const CityService service = basicServices[i];
        BarOptions bar =
            labelledBar(toText(service), 2 + i / 2, i % 2, halfWidth, mclamp(stats.coverage[service], 0.0, 1.0));
        bar.color = serviceColors[service];
        bar.time = 0;
        newCoverageBar(ui, page, bar);
    }
}

// The factors.

std::vector<std::string> ecologyNotes(const Ui& ui, const PollutionMarks& air) {
    using Source = std::pair<std::string_view, int>;
    std::vector<std::string> lines;
    const auto addLine = [&](std::initializer_list<Source> sources) {
        std::vector<std::string> parts;
        for (const auto& [text, count] : sources) {
            if (count > 0) parts.push_back(ui.translate(text, count));
        }
        if (!parts.empty()) lines.push_back(join(parts, ",  "));
    };
    // translatable
    addLine({{"buildings boosting ecology: <>", air.ecologyFromBuildingsCount},
             {"other factors boosting ecology: <>", air.ecologyFromNonBuildingsCount}});
    // translatable
    addLine({{"buildings reducing ecology: <>", air.pollutionFromBuildingsCount},
             {"other factors reducing ecology: <>", air.pollutionFromNonBuildingsCount}});
    return lines;
}

std::vector<std::string> notesOn(const Ui& ui, const PeopleFactor& factor, const PollutionMarks& air) {
    if (!factor.service) return ecologyNotes(ui, air);
    if (factor.providers > 0) return {ui.translate("buildings providing coverage: <>", factor.providers)};
    if (factor.share == 0) return {};
    return {ui.translate("no coverage")};
}

void drawFactors(const Ui& ui, const Group& page, const std::vector<PeopleFactor>& factors, const PollutionMarks& air) {
    constexpr double noteHeight = 17;
    constexpr double width = pageArea.width();
    const bool hasNotes = ui.gameStats.settings.advancedMode;
    const double lineHeight = hasNotes ? 38 : 48;
    double top = pageArea.yMin + (hasNotes ? 0 : 30);
    int index = 0;

    for (const PeopleFactor& factor : factors) {
        const auto notes = hasNotes ? notesOn(ui, factor, air) : std::vector<std::string>();
        const double height = lineHeight + static_cast<double>(notes.size()) * noteHeight;
        const Group row =
            addRow(page, {.at = {pageArea.xMin, top + height / 2}, .size = {width, height}, .index = index++});
        top += height;

        double y = (lineHeight - height) / 2;
        const auto write = [&](std::string text, double x, const Color& color, Align align = Align::Left) {
            addText(ui, row,
                    {.text = std::move(text),
                     .at = {x, y},
                     .size = 18,
                     .color = color,
                     .width = 170,
                     .align = align,
                     .oneLine = true});
        };
        write(ui.translate(factor.service ? toText(*factor.service) : "ecology"), 12, uiColour2);
        if (const double people = roundHalfUp(std::abs(factor.share)); people > 0) {
            const bool isGain = factor.share > 0;
            write((isGain ? "+ " : "- ") + ui.comma_value(people), 210, isGain ? goodGreen : warningRed);
            write(percentText(factor.percent), width - 12, uiColour1, Align::Right);
        } else if (factor.service && factor.providers == 0) {
            write(ui.translate("no coverage"), 210, warningRed);
        }

        y += 4;
        for (const std::string& note : notes) {
            addText(ui, row,
                    {.text = note,
                     .at = {12, y += noteHeight},
                     .size = 13,
                     .color = Color::grey(0.7),
                     .width = width - 24,
                     .align = Align::Left,
                     .oneLine = true});
        }
    }
}

} // namespace

void addInfoPages(const SceneContext& scene, const Group& parent, TilePos anchor, const BuildingWarnings& warnings) {
    const Building& building = scene.city.map[anchor].building;
    const TileStats& stats = scene.city.map.getTileStats(anchor);
    const std::vector<PeopleFactor> factors = peopleFactorsOf(scene.city, anchor);

    const std::vector<Group> pages = addPageTurner(
        scene.ui, parent,
        {.size = pageSize, .pageCount = factors.empty() ? 2 : 3, .hasChevrons = warnings.message.empty()});
    drawFigures(scene, pages[0], building, warnings.isWaiting);
    drawCoverage(scene.ui, pages[1], building, stats);
    if (!factors.empty()) drawFactors(scene.ui, pages[2], factors, stats.air);
}

} // namespace bm
