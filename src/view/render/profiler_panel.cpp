/*
 * Measures what the frames cost and shows the averages in a panel, with a bar graph that can be
 * folded away. The event loop calls beginFrame in its Poll phase and endFrame in its Cleanup
 * phase, and between them they add to running sums. Once options.frames frames are in, closePeriod
 * turns the sums into averages, writes them on the labels, adds them to the history and redraws
 * the bars. Two keys hide the panel or fold the graph.
 */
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

// The rows table is filled by position, so a new figure needs its entry at the same place there.
// The value also sets the height of its line on the panel.
enum class Figure { TextureMemory, Memory, Frame, Render, Display, Triangles, Binds, DrawCalls, Count };
using Figures = EnumArray<Figure, double>;

struct Row {
    std::string_view label;
    std::string_view unit; ///< a figure with a unit is shown with one decimal
};

constexpr EnumArray<Figure, Row> rows{{{
    {"Tex mem", " mb"},
    {"Memory", " mb"},
    {"Frame", " ms"},
    {"Render", " ms"},
    {"Display", " ms"},
    {"Triangles", ""},
    {"Textures", ""},
    {"Draw calls", ""},
}}};

constexpr Figure times[] = {Figure::Frame, Figure::Render, Figure::Display};
// One stall or one hurried frame must not swing the average.
constexpr int slowestRate = 20;
constexpr int fastestRate = 70;
// Bars stand 4 apart, so sixty of them fill the 240 units of graphArea's width: the last is at
// 154.5 + 59 * 4 = 390.5, short of the edge at 392.5.
constexpr std::size_t averagesKept = 60;
constexpr double narrowWidth = 140;
constexpr double fullWidth = 400;
constexpr Rect graphArea{152.5, -80, 392.5, 81};

// Counts are cut to whole numbers, so 12.7 reads "12". Anything up to 1 reads "0", which also
// hides a triangle count that fell below zero when the panel's own share was taken off.
std::string figureText(Figure figure, double value) {
    const std::string_view unit = rows[figure].unit;
    if (unit.empty()) return std::to_string(value <= 1 ? 0 : floorToInt(value));
    return (value == 0 ? "0" : fixedText(value, 1)) + std::string(unit);
}

/// Two for each text, line and bar on show. They are batched with the HUD's.
int trianglesOf(const DisplayObject& object) {
    if (!object.isVisible()) return 0;
    const Group group = Group::from(object);
    if (!group) return 2;
    int triangles = 0;
    for (const DisplayObject& child : group.children()) triangles += trianglesOf(child);
    return triangles;
}

} // namespace

class Profiler {
public:
    Profiler(const Group& panel, Device& device, const ProfilerOptions& options)
        : display_(*panel.display()), device_(device), options_(options), panel_(panel) {
        plate_ = panel.addRect(
            {.size = {narrowWidth, 180}, .cornerRadius = 10, .color = black, .anchor = anchors::left, .alpha = 0.6});
        panel.addLabel({.text = "FPS", .at = {10, -68}, .anchor = anchors::left});
        rate_ = panel.addLabel({.at = {80, -68}, .size = 24, .font = Font::Bold, .anchor = anchors::left});
        for (const Figure figure : enumValues<Figure>()) addRow(figure);
        addGraph();
        showGraph(!options.hideGraph);
    }

    void beginFrame() {
        const double nowMs = display_.loop().nowMs();
        // This runs from one beginFrame to the next, waiting included, while the Frame figure
        // covers just the work up to endFrame. The floor of 1 ms keeps the division below from
        // meeting zero. A frame of 16 ms counts as 62, and one of 200 ms as 20 instead of 5.
        const double elapsedMs = std::max(nowMs - std::exchange(frameStartMs_, nowMs), 1.0);
        rateSum_ += std::clamp(floorToInt(1000 / elapsedMs), slowestRate, fastestRate);
    }

    void endFrame() {
        panel_.setPosition({display_.screen().left + 10, display_.screen().centre().y});
        const DrawStats& drawn = display_.stats();
        sums_[Figure::Frame] += display_.loop().nowMs() - frameStartMs_;
        sums_[Figure::Render] += drawn.buildMs;
        sums_[Figure::Display] += drawn.submitMs;
        sums_[Figure::Triangles] += drawn.triangles;
        sums_[Figure::Binds] += drawn.textureBinds;
        sums_[Figure::DrawCalls] += drawn.drawCalls;
        if (++frames_ >= options_.frames) closePeriod();
    }

    // Acts when the key is released, so holding it down does not toggle repeatedly: "s" for the
    // whole panel, "p" for the graph.
    bool onKey(const Key& key) {
        if (key.down || (key.name != "s" && key.name != "p")) return false;
        if (key.name == "s") {
            panel_.setVisible(!panel_.isVisible());
        } else {
            showGraph(!isFullSize_);
        }
        return true;
    }

    int getFPS() const { return fps_; }

    // The graph is hidden at once and comes back when the plate has finished widening, so it never
    // hangs over the plate's edge. Earlier tweens are cancelled first, or the callback of a
    // previous call could show the graph after it was folded. The lambda holds the graph's handle
    // and not the Profiler.
    void showGraph(bool show) {
        isFullSize_ = show;
        graph_.setVisible(false);
        plate_.cancelTweens();
        plate_.tweenTo({.width = show ? fullWidth : narrowWidth},
                       {.time = 100, .easing = easing::inOutSine, .onComplete = [graph = graph_, show] {
                            graph.setVisible(show);
                        }});
    }

private:
    Color colorOf(Figure figure) const {
        switch (figure) {
        case Figure::Frame: return options_.frameColor;
        case Figure::Render: return options_.renderColor;
        case Figure::Display: return options_.displayColor;
        default: return white;
        }
    }

    void addRow(Figure figure) {
        const double y = -40 + 16 * static_cast<int>(figure);
        panel_.addLabel({.text = std::string(rows[figure].label), .at = {10, y}, .size = 11, .anchor = anchors::left});
        values_[figure] = panel_.addLabel({.text = figureText(figure, 0),
                                           .at = {80, y},
                                           .size = 12,
                                           .font = Font::Bold,
                                           .color = colorOf(figure),
                                           .anchor = anchors::left});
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
        bars_.setAlpha(options_.alpha);
    }

    // The sums must be divided before frames_ is reset further down; endFrame has just counted a
    // frame, so it is at least 1. The two memory figures are not summed but read once here, in
    // megabytes. The rate is a whole-number division: 1859 over 30 frames gives 61.
    void closePeriod() {
        Figures average = std::exchange(sums_, {});
        for (double& sum : average) sum /= frames_;
        // The panel is drawn with everything else, so its own triangles are taken off to leave
        // those of the game.
        average[Figure::Triangles] -= trianglesOf(panel_);
        average[Figure::TextureMemory] = static_cast<double>(display_.textures().memoryUsed()) / (1 << 20);
        average[Figure::Memory] = device_.memoryInUseKb() / 1024;
        history_.push_back(average);
        if (history_.size() > averagesKept) history_.pop_front();

        fps_ = std::exchange(rateSum_, 0) / std::exchange(frames_, 0);
        rate_.setText(std::to_string(fps_));
        for (const Figure figure : enumValues<Figure>()) values_[figure].setText(figureText(figure, average[figure]));
        drawBars();
    }

    void drawBars() const {
        double longest = 0;
        for (const Figures& one : history_)
            longest = std::max(longest, one[Figure::Frame] + one[Figure::Render] + one[Figure::Display]);
        // The scale goes in steps of 5 and stays above the longest bar: 17.3 gives 15 + 5 = 20,
        // and 18.9 gives 20 + 5 = 25. It is at least 5, so the heights below never divide by zero.
        const double fullScale = roundHalfUp(std::floor(longest) / 5) * 5 + 5;
        scale_.setText(fmt::format("{} ms", fullScale));

        bars_.clear();
        double x = graphArea.xMin + 2;
        for (const Figures& one : history_) {
            double y = graphArea.yMax;
            for (const Figure time : times) {
                const double height = one[time] / fullScale * graphArea.height();
                bars_.addRect({.at = {x, y}, .size = {3, height}, .color = colorOf(time), .anchor = anchors::bottom});
                y -= height;
            }
            x += 4;
        }
    }

    Display& display_;
    Device& device_;
    ProfilerOptions options_;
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
    // Reads display_, so it must stay declared after it.
    double frameStartMs_ = display_.loop().nowMs();
    int rateSum_ = 0;
    int fps_ = 0;
    bool isFullSize_ = false;
};

// The Group base is built first, so *this can already serve as the panel. Each callback shares
// ownership of the Profiler, which therefore lives as long as one of them is kept.
ProfilerPanel::ProfilerPanel(const Group& parent, Device& device, const ProfilerOptions& options)
    : Group(parent.addGroup()), profiler_(std::make_shared<Profiler>(*this, device, options)) {
    Display& display = *parent.display();
    display.loop().on(FramePhase::Poll, *this, [profiler = profiler_] { profiler->beginFrame(); });
    display.loop().on(FramePhase::Cleanup, *this, [profiler = profiler_] { profiler->endFrame(); });
    display.input().keyPressed.connect(*this, [profiler = profiler_](const Key& key) { return profiler->onKey(key); });
}

int ProfilerPanel::getFPS() const {
    return profiler_->getFPS();
}

void ProfilerPanel::showGraph(bool show) const {
    profiler_->showGraph(show);
}

} // namespace bm
