#include "base/enum_array.hpp"
#include "base/numbers.hpp"
#include "engine/display/display.hpp"
#include "engine/system/device.hpp"
#include "engine/system/event_loop.hpp"
#include "view/render/debug_panels.hpp"

#include <fmt/core.h>

#include <deque>

namespace bm {

namespace {

enum class Figure { TextureMemory, Memory, Frame, Render, Display, Triangles, Binds, DrawCalls, Count };
using Figures = EnumArray<Figure, double>;

struct Row {
    std::string_view label;
    std::string_view unit; ///< a figure with a unit is shown with one decimal
    Color colour = white;
};

constexpr EnumArray<Figure, Row> rows{{{
    {"Tex mem", " mb"},
    {"Memory", " mb"},
    {"Frame", " ms", {1, 0.6, 0.2}},
    {"Render", " ms", {1, 0.2, 0.2}},
    {"Display", " ms", {0.1, 0.8, 1}},
    {"Triangles", ""},
    {"Textures", ""},
    {"Draw calls", ""},
}}};

constexpr Figure times[] = {Figure::Frame, Figure::Render, Figure::Display};
constexpr int framesPerAverage = 30;
constexpr std::size_t averagesKept = 60;
constexpr double narrowWidth = 140;
constexpr double fullWidth = 400;
constexpr Rect graphArea{152.5, -80, 392.5, 81};

class Profiler {
public:
    Profiler(const Group& panel, Device& device) : display_(*panel.display()), device_(device), panel_(panel) {
        plate_ = panel.addRect(
            {.size = {narrowWidth, 180}, .cornerRadius = 10, .color = black, .anchor = anchors::left, .alpha = 0.6});
        panel.addLabel({.text = "FPS", .at = {10, -68}, .anchor = anchors::left});
        rate_ = panel.addLabel({.at = {80, -68}, .size = 24, .font = Font::Bold, .anchor = anchors::left});
        for (const Figure figure : enumValues<Figure>()) addRow(figure);
        addGraph();
    }

    void beginFrame() { frameStartMs_ = display_.loop().nowMs(); }

    void endFrame() {
        panel_.setPosition({display_.screen().left + 10, display_.screen().centre().y});
        const DrawStats& drawn = display_.stats();
        sums_[Figure::Frame] += display_.loop().nowMs() - frameStartMs_;
        sums_[Figure::Render] += drawn.buildMs;
        sums_[Figure::Display] += drawn.submitMs;
        sums_[Figure::Triangles] += drawn.triangles;
        sums_[Figure::Binds] += drawn.textureBinds;
        sums_[Figure::DrawCalls] += drawn.drawCalls;
        if (++frames_ == framesPerAverage) closePeriod();
    }

    bool onKey(const Key& key) {
        if (key.down || (key.name != "s" && key.name != "p")) return false;
        if (key.name == "s") {
            panel_.setVisible(!panel_.isVisible());
        } else {
            showGraph(!isFullSize_);
        }
        return true;
    }

private:
    void addRow(Figure figure) {
        const double y = -40 + 16 * static_cast<int>(figure);
        panel_.addLabel({.text = std::string(rows[figure].label), .at = {10, y}, .size = 11, .anchor = anchors::left});
        values_[figure] = panel_.addLabel(
            {.at = {80, y}, .size = 12, .font = Font::Bold, .color = rows[figure].colour, .anchor = anchors::left});
    }

    void addGraph() {
        graph_ = panel_.addGroup();
        graph_.setVisible(false);
        scale_ =
            graph_.addLabel({.at = {148, graphArea.yMin}, .size = 8, .font = Font::Bold, .anchor = anchors::right});
        for (int i = 0; i <= 4; ++i) {
            const double y = graphArea.yMin + graphArea.height() * i / 4;
            graph_.addLine({{graphArea.xMin, y}, {graphArea.xMax, y}}, {1, Color::grey(i % 2 == 0 ? 0.5 : 0.35)});
        }
        bars_ = graph_.addGroup();
        bars_.setAlpha(0.8);
    }

    void showGraph(bool show) {
        isFullSize_ = show;
        graph_.setVisible(false);
        plate_.cancelTweens();
        plate_.tweenTo({.width = show ? fullWidth : narrowWidth},
                       {.time = 100, .easing = easing::inOutSine, .onComplete = [graph = graph_, show] {
                            graph.setVisible(show);
                        }});
    }

    void closePeriod() {
        Figures average = std::exchange(sums_, {});
        for (double& sum : average) sum /= framesPerAverage;
        average[Figure::TextureMemory] = static_cast<double>(display_.textures().memoryUsed()) / (1 << 20);
        average[Figure::Memory] = device_.memoryInUseKb() / 1024;
        history_.push_back(average);
        if (history_.size() > averagesKept) history_.pop_front();

        const double elapsed = frameStartMs_ - std::exchange(periodStartMs_, frameStartMs_);
        rate_.setText(std::to_string(roundToInt(divideOr(1000.0 * std::exchange(frames_, 0), elapsed))));
        for (const Figure figure : enumValues<Figure>()) {
            const std::string_view unit = rows[figure].unit;
            values_[figure].setText(fixedText(average[figure], unit.empty() ? 0 : 1) + std::string(unit));
        }
        drawBars();
    }

    void drawBars() const {
        double longest = 0;
        for (const Figures& one : history_)
            longest = std::max(longest, one[Figure::Frame] + one[Figure::Render] + one[Figure::Display]);
        const double fullScale = roundHalfUp(longest / 5) * 5 + 5;
        scale_.setText(fmt::format("{} ms", fullScale));

        bars_.clear();
        double x = graphArea.xMin + 2;
        for (const Figures& one : history_) {
            double y = graphArea.yMax;
            for (const Figure time : times) {
                const double height = one[time] / fullScale * graphArea.height();
                bars_.addRect(
                    {.at = {x, y}, .size = {3, height}, .color = rows[time].colour, .anchor = anchors::bottom});
                y -= height;
            }
            x += 4;
        }
    }

    Display& display_;
    Device& device_;
    Group panel_;
    Shape plate_;
    Label rate_;
    EnumArray<Figure, Label> values_;
    Group graph_;
    Group bars_;
    Label scale_;

    Figures sums_;
    std::deque<Figures> history_;
    int frames_ = 0;
    double frameStartMs_ = 0;
    double periodStartMs_ = 0;
    bool isFullSize_ = false;
};

} // namespace

Group addProfilerPanel(const Group& parent, Device& device) {
    Group panel = parent.addGroup();
    panel.setVisible(false);
    const auto profiler = std::make_shared<Profiler>(panel, device);
    Display& display = *parent.display();
    display.loop().on(FramePhase::Poll, panel, [profiler] { profiler->beginFrame(); });
    display.loop().on(FramePhase::Cleanup, panel, [profiler] { profiler->endFrame(); });
    display.input().keyPressed.connect(panel, [profiler](const Key& key) { return profiler->onKey(key); });
    return panel;
}

} // namespace bm
