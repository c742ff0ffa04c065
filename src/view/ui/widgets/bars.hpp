/// Horizontal bars that show a value.
#pragma once

#include "view/ui/widgets/text.hpp"

#include <optional>
#include <string>
#include <utility>

namespace bm {

struct BarOptions {
    Vec2 at; ///< the middle of the left edge
    Vec2 size{100, 20};
    double scale = 0; ///< the value
    std::string text;
    double fontSize = 14;
    Font font = Font::Body;
    std::optional<double> time; ///< ms to grow; if absent 1000, but 0 for a stats bar
    Color color = uiColour2;    ///< of a coverage or stats bar
    double strokeWidth = 1;
    Color fillColor = Color::grey(0.2);        ///< of the backing
    bool transparent = false;                  ///< a faint backing; none for a stats bar
    std::optional<Gradient> gradient;          ///< coverage bar: its two ends, in place of `color`
    bool disabled = false;                     ///< coverage bar: grey
    Color backgroundColor = Color::grey(0.15); ///< stats bar: of the empty part
};

/// Holds backing, bar and label. Its origin is the middle of the left edge.
class ValueBar : public Group {
public:
    ValueBar() = default;
    ValueBar(const Group& group, Shape fill, ShadowedText label)
        : Group(group), bar(std::move(fill)), label_(std::move(label)) {}

    void setText(const std::string& text) const { label_.setText(text); }
    const std::string& getText() const { return label_.text(); }

    /// Anchored at its left end; its horizontal scale is the value.
    Shape bar;

private:
    ShadowedText label_;
};

/// From 0.5 to 2, where it is full; red, orange at 1, then green.
ValueBar newHappinessBar(const Ui& ui, const Group& parent, const BarOptions& options);
/// Likewise from 0.5 to 1.5.
ValueBar newCityHappinessBar(const Ui& ui, const Group& parent, const BarOptions& options);
/// Full at 1, and empty below 0.01.
ValueBar newCoverageBar(const Ui& ui, const Group& parent, const BarOptions& options);
/// Full at 1. A negative value runs to the left.
ValueBar newStatsBar(const Ui& ui, const Group& parent, const BarOptions& options);

struct LoadingBarOptions {
    Vec2 at; ///< the middle of the left edge
    Vec2 size{300, 10};
    Color backgroundColor = uiColour3;
    Color color = uiColour5;
    double value = 0;
    double max = 100;
};

/// A progress bar under its percentage.
class LoadingBar : public Group {
public:
    LoadingBar() = default;
    LoadingBar(const Ui& ui, const Group& parent, const LoadingBarOptions& options);

    void setValue(double value) const;

private:
    Shape bar_;
    ShadowedText percentage_;
    double max_ = 1;
};

} // namespace bm
