#include "view/ui/charts/graphs.hpp"

#include "engine/display/canvas.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/text.hpp"

namespace bm {
namespace {

/// What sets one kind of graph apart from the others.
struct GraphStyle {
    double bottom = 0; ///< the values at the two ends of the axis
    double top = 0;
    std::vector<std::string> labels; ///< one for each grid line, from the bottom edge to the top
    Color gridColor = Color::grey(0.75, 0.5);
    std::function<Color(double value)> colorOf;
};

double catmullRom(double before, double from, double to, double after, double share) {
    return 0.5 * (2 * from + (to - before) * share + (2 * before - 5 * from + 4 * to - after) * share * share +
                  (3 * from - before - 3 * to + after) * share * share * share);
}

double largestSize(const std::vector<double>& series) {
    double largest = 0;
    for (const double value : series) largest = std::max(largest, std::abs(value));
    return largest;
}

/// A column to each pixel, all drawn once into a single picture.
void addColumns(const Ui& ui, const Group& graph, const GraphOptions& options, const GraphStyle& style) {
    const Vec2 size = options.plot.size();
    const double pixelsPerUnit = ui.screen().pixelsPerUnit;
    const double unitsPerValue = size.y / (style.top - style.bottom);
    const double zeroY = size.y / 2 + style.bottom * unitsPerValue;
    const int columns = ceilToInt(size.x * pixelsPerUnit);
    const double columnWidth = size.x / columns;

    const auto canvas = std::make_shared<Canvas>(ui.display, size, pixelsPerUnit);
    double x = (columnWidth - size.x) / 2;
    for (const double sample : resampleColumns(options.series, columns)) {
        const double value = mclamp(sample, style.bottom, style.top);
        const double height = std::abs(value) * unitsPerValue;
        const auto outwards = value > 0 ? Gradient::Direction::Up : Gradient::Direction::Down;
        if (height > 0) {
            canvas->group().addRect({.at = {x, zeroY},
                                     .size = {columnWidth, height},
                                     .gradient = getGradientFill(style.colorOf(value), outwards, height / size.y),
                                     .anchor = value > 0 ? anchors::bottom : anchors::top});
        }
        x += columnWidth;
    }
    canvas->redraw();
    ui.loop.slept.connect(graph, [canvas] { canvas->redraw(); });
    graph.addImage(canvas->picture(), {.at = options.plot.centre(), .size = size});
}

Group addGraph(const Ui& ui, const Group& parent, const GraphOptions& options, const GraphStyle& style) {
    const Rect& plot = options.plot;
    Group graph = parent.addGroup();
    graph.addRect({.at = plot.centre(), .size = plot.size(), .color = black.withAlpha(0.18)});
    if (style.top > style.bottom) addColumns(ui, graph, options, style);

    const double step = plot.height() / static_cast<double>(style.labels.size() - 1);
    double y = plot.yMax;
    for (const std::string& label : style.labels) {
        graph.addRect(
            {.at = {plot.xMin, y}, .size = {plot.width(), 1}, .color = style.gridColor, .anchor = anchors::left});
        addText(ui, graph,
                {.text = label,
                 .at = {plot.xMin - 8, y},
                 .size = 14,
                 .width = graphLabelWidth - 10,
                 .align = Align::Right,
                 .oneLine = true});
        y -= step;
    }
    graph.addLine({{plot.xMin, plot.yMin}, {plot.xMin, plot.yMax}, {plot.xMax, plot.yMax}}, {1, white});
    return graph;
}

} // namespace

double niceAxisMax(double largest) {
    if (largest <= 0) return 0;
    const double decade = std::pow(10, std::ceil(std::log10(largest)));
    for (const double step : {0.12, 0.15, 0.2, 0.25, 0.4, 0.5, 0.6, 0.8}) {
        if (step >= largest / decade) return step * decade;
    }
    return decade;
}

std::vector<double> resampleColumns(const std::vector<double>& series, int columns) {
    if (series.empty() || columns < 2) return {};
    const int days = static_cast<int>(series.size());
    const auto valueOn = [&](int day) { return series[std::clamp(day, 1, days) - 1]; };

    std::vector<double> samples;
    for (int i = 0; i < columns; ++i) {
        const double time = 1.0 * i * days / (columns - 1);
        const int day = floorToInt(time);
        const double from = valueOn(day);
        const double to = valueOn(day + 1);
        const double sample = catmullRom(valueOn(day - 1), from, to, valueOn(day + 2), time - day);
        samples.push_back(std::clamp(sample, std::min(from, to), std::max(from, to)));
    }
    return samples;
}

Color happinessGraphColor(double happiness) {
    if (happiness >= 1.1) return {0, 0.8, 0};
    if (happiness >= 1) return {std::min((1.1 - happiness) * 10, 1.0), 0.8, 0.25};
    if (happiness >= 0.9) return {1, std::max(0.8 - (1 - happiness) * 10, 0.0), 0.25};
    return {1, 0, 0};
}

Group addBarGraph(const Ui& ui, const Group& parent, const GraphOptions& options, const Color& color,
                  std::string_view prefix) {
    GraphStyle style{.top = niceAxisMax(largestSize(options.series)), .colorOf = [color](double) { return color; }};
    for (int quarter = 0; quarter <= 4; ++quarter) {
        const std::string number = ui.comma_value(quarter * style.top / 4);
        style.labels.push_back(number.empty() ? "" : std::string(prefix) + number);
    }
    return addGraph(ui, parent, options, style);
}

Group addBalanceGraph(const Ui& ui, const Group& parent, const GraphOptions& options) {
    const double reach = niceAxisMax(largestSize(options.series));
    const auto colorOf = [reach](double value) {
        const double severity = std::min(std::abs(value) / reach * 1.15, 1.0);
        return Color{0.3 + 0.7 * severity, 1 - severity, 0};
    };
    return addGraph(ui, parent, options,
                    {.bottom = -reach,
                     .top = reach,
                     .labels = {ui.comma_value(-reach), ui.comma_value(-reach / 2), "0", ui.comma_value(reach / 2),
                                ui.comma_value(reach)},
                     .colorOf = colorOf});
}

Group addHappinessGraph(const Ui& ui, const Group& parent, const GraphOptions& options) {
    return addGraph(ui, parent, options,
                    {.top = 1.5,
                     .labels = {"0%", "50%", "100%", "150%"},
                     .gridColor = white.withAlpha(0.25),
                     .colorOf = happinessGraphColor});
}

} // namespace bm
