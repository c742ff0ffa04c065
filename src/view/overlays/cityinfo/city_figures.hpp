/// The player's progress and the city's lifetime statistics, as rows of text.
#pragma once

#include "view/ui/palette.hpp"

#include <string>
#include <vector>

namespace bm {

struct City;

/// Both texts are translated.
struct FigureRow {
    enum class Action { None, Rename, ContactSupport };

    std::string label;
    std::string value;
    Color color = uiColour1;
    Action action = Action::None;
};

struct FigureSection {
    std::string heading;
    std::vector<FigureRow> rows;
};

std::vector<FigureRow> progressFigures(const City& city, bool isOnline);

std::vector<FigureSection> lifetimeFigures(const City& city);

/// What the buildings and the sale of resources would earn in a year, with gold counted as money.
double yearlyGdp(const City& city);

} // namespace bm
