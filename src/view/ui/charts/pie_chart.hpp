/// A pie of named values, the largest first, each with a leader line to its label and percentage.
#pragma once

#include "engine/display/group.hpp"

#include <optional>
#include <string>
#include <vector>

namespace bm {

struct Ui;

struct PieSlice {
    std::string label; ///< already translated
    double value = 0;  ///< the slice is as large whatever its sign
    Color color;
    std::optional<int> percent; ///< shown in place of its share of the pie
    bool isRemainder = false;   ///< comes last, however large
};

struct PieOptions {
    Vec2 at;
    double diameter = 200;
    double labelWidth = 110; ///< a longer name shrinks
    std::vector<PieSlice> slices;
};

Group addPieChart(const Ui& ui, const Group& parent, const PieOptions& options);

/// A slice in its place. Angles are degrees clockwise from straight up; points count from the pie's centre.
struct PieSector {
    PieSlice slice; ///< always with its percentage
    double angleStart = 0;
    double angleEnd = 0;
    Vec2 leaderStart;
    Vec2 leaderEnd;
    bool isOnRight = false;
};

/// Gathers the slices of 1% or less into one with that label, and keeps the labels clear of each other and the pie.
std::vector<PieSector> layOutPie(std::vector<PieSlice> slices, double radius, const std::string& othersLabel);

} // namespace bm
