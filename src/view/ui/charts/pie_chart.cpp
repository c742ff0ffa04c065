#include "view/ui/charts/pie_chart.hpp"

#include "view/ui/figure_texts.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/text.hpp"

#include <numbers>

namespace bm {
namespace {

constexpr double labelSpacing = 25;

Vec2 pointAt(double degrees, double radius) {
    const double angle = degrees * std::numbers::pi / 180;
    return {radius * std::sin(angle), -radius * std::cos(angle)};
}

double totalOf(const std::vector<PieSlice>& slices) {
    double total = 0;
    for (const PieSlice& slice : slices) total += slice.value;
    return total;
}

void gatherAndSort(std::vector<PieSlice>& slices, const std::string& othersLabel) {
    for (PieSlice& slice : slices) slice.value = std::abs(slice.value);
    const double smallest = totalOf(slices) / 100;
    const auto isSmall = [smallest](const PieSlice& slice) { return slice.value <= smallest; };
    double others = 0;
    for (const PieSlice& slice : slices) others += isSmall(slice) ? slice.value : 0;
    std::erase_if(slices, isSmall);

    std::ranges::stable_sort(slices, {}, [](const PieSlice& slice) {
        return std::pair{slice.isRemainder, -slice.value};
    });
    if (others <= 0) return;
    slices.insert(std::ranges::find_if(slices, &PieSlice::isRemainder),
                  {.label = othersLabel, .value = std::max(others, totalOf(slices) / 100), .color = Color::grey(0.75)});
}

void anchorLabel(PieSector& sector, double radius) {
    const Vec2 rim = pointAt((sector.angleStart + sector.angleEnd) / 2, radius);
    sector.isOnRight = rim.x > 0;
    sector.leaderStart = rim * 0.75;
    sector.leaderEnd = rim + Vec2{sector.isOnRight ? 5.0 : -5.0, rim.y > 0 ? 20.0 : -20.0};
}

/// Neighbours on one side push each other apart. None ends up beyond `reach`.
void spreadLabels(std::vector<PieSector>& sectors, bool onRight, double reach) {
    constexpr int passes = 10;
    constexpr double tightestSpacing = 20;
    std::vector<Vec2*> ends;
    for (PieSector& sector : sectors) {
        if (sector.isOnRight == onRight) ends.push_back(&sector.leaderEnd);
    }
    std::ranges::sort(ends, {}, &Vec2::y);
    for (int pass = 0; pass < passes; ++pass) {
        for (std::size_t i = 1; i < ends.size(); ++i) {
            const double shortfall = std::max(labelSpacing - (ends[i]->y - ends[i - 1]->y), 0.0);
            ends[i - 1]->y -= shortfall / 2;
            ends[i]->y += shortfall / 2;
        }
    }

    double highest = -reach;
    double lowest = reach - tightestSpacing * (static_cast<double>(ends.size()) - 1);
    for (Vec2* end : ends) {
        end->y = mclamp(end->y, highest, lowest);
        highest = end->y + tightestSpacing;
        lowest += tightestSpacing;
    }
}

/// A label that was pushed towards the pie's middle moves outwards, off it.
void clearOfPie(PieSector& sector, double radius) {
    const double clearance = radius + 10;
    Vec2& end = sector.leaderEnd;
    const double distance = std::sqrt(std::max(clearance * clearance - end.y * end.y, 0.0));
    if (std::abs(end.x) < distance) end.x = sector.isOnRight ? distance : -distance;
}

void addSector(const Group& pie, const PieSector& sector, double radius) {
    constexpr double degreesPerStep = 3;
    const double sweep = sector.angleEnd - sector.angleStart;
    const int steps = ceilToInt(sweep / degreesPerStep);
    std::vector<Vec2> outline{{}};
    for (int i = 0; i <= steps; ++i) outline.push_back(pointAt(sector.angleStart + sweep * i / steps, radius));
    pie.addPolygon({.points = outline, .color = sector.slice.color});
}

void addLabel(const Ui& ui, const Group& pie, const PieSector& sector, double labelWidth) {
    const double outwards = sector.isOnRight ? 1 : -1;
    const Vec2 end = sector.leaderEnd + Vec2{10 * outwards, 0};
    pie.addLine({sector.leaderStart, sector.leaderEnd, end}, {1, white.withAlpha(0.8)});

    const Label name = addText(
        ui, pie, {.text = sector.slice.label, .size = 14, .width = labelWidth, .align = Align::Left, .oneLine = true});
    const Label percent = addText(ui, pie,
                                  {.text = percentText(*sector.slice.percent),
                                   .size = 14,
                                   .color = uiColour6,
                                   .width = 0,
                                   .align = Align::Left,
                                   .font = Font::Bold});
    constexpr double gap = 5;
    const double width = name.textWidth() + gap + percent.textWidth();
    name.setPosition(end + Vec2{sector.isOnRight ? gap : -gap - width, 0});
    percent.setPosition(name.position() + Vec2{name.textWidth() + gap, 0});
}

/// Slices that share a colour take turns at four shades of it, so that each stands apart from its neighbours.
std::vector<PieSector> shaded(std::vector<PieSector> sectors) {
    constexpr std::array shades{0.0, 0.16, -0.12, 0.28};
    std::vector<Color> used;
    for (PieSector& sector : sectors) {
        Color& color = sector.slice.color;
        const auto earlier = static_cast<std::size_t>(std::ranges::count(used, color));
        used.push_back(color);
        color = lightened(color, shades[earlier % shades.size()]);
    }
    return sectors;
}

} // namespace

std::vector<PieSector> layOutPie(std::vector<PieSlice> slices, double radius, const std::string& othersLabel) {
    gatherAndSort(slices, othersLabel);
    const double total = totalOf(slices);

    std::vector<PieSector> sectors;
    double angle = 0;
    for (PieSlice& slice : slices) {
        if (!slice.percent) slice.percent = std::max(roundToInt(slice.value / total * 100), 1);
        const double start = std::exchange(angle, angle + slice.value / total * 360);
        anchorLabel(sectors.emplace_back(PieSector{slice, start, std::min(angle, 360.0)}), radius);
    }
    for (const bool onRight : {false, true}) spreadLabels(sectors, onRight, radius + 2 * labelSpacing);
    for (PieSector& sector : sectors) clearOfPie(sector, radius);
    return sectors;
}

Group addPieChart(const Ui& ui, const Group& parent, const PieOptions& options) {
    const double radius = options.diameter / 2;
    const std::vector<PieSector> sectors = shaded(layOutPie(options.slices, radius, ui.translate("others")));
    Group pie = parent.addGroup(options.at);
    if (sectors.empty()) return pie;

    if (sectors.size() == 1) {
        pie.addCircle({.radius = radius, .color = sectors.front().slice.color});
    } else {
        for (const PieSector& sector : sectors) addSector(pie, sector, radius);
        for (const PieSector& sector : sectors) pie.addLine({{}, pointAt(sector.angleStart, radius)}, {1.5, uiColour3});
    }
    pie.addCircle({.radius = radius, .color = transparent, .stroke = {2, Color::grey(0.25)}});
    for (const PieSector& sector : sectors) addLabel(ui, pie, sector, options.labelWidth);
    return pie;
}

} // namespace bm
