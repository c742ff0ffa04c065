/// Graphs of a daily history, the oldest day first. A graph never changes: remove it and add another.
#pragma once

#include "engine/display/group.hpp"

#include <string_view>
#include <vector>

namespace bm {

struct Ui;

struct GraphOptions {
    Rect plot; ///< the labels stand to the left of it, within `graphLabelWidth`
    std::vector<double> series;
};

inline constexpr double graphLabelWidth = 62;

/// From 0 up, in one colour. The prefix goes before each label, as "$" does.
Group addBarGraph(const Ui& ui, const Group& parent, const GraphOptions& options, const Color& color,
                  std::string_view prefix = "");
/// Around a zero line, green near it and red far from it.
Group addBalanceGraph(const Ui& ui, const Group& parent, const GraphOptions& options);
/// Fractions from 0 to 1.5, shown as percentages.
Group addHappinessGraph(const Ui& ui, const Group& parent, const GraphOptions& options);

/// The next round number that an axis can end on; 0 for 0.
double niceAxisMax(double largest);
/// A smooth curve through the days that never overshoots them. The first day's stretch is flat.
std::vector<double> resampleColumns(const std::vector<double>& series, int columns);
Color happinessGraphColor(double happiness);

} // namespace bm
