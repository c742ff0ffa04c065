/// What the advisor has to say about the city's figures.
#pragma once

#include "base/enum_array.hpp"
#include "city/catalogue/building_kinds.hpp"
#include "view/overlays/shared/verdicts.hpp"

#include <optional>
#include <string>
#include <vector>

namespace bm {

struct GameStats;

enum class AdviceTopic { Employment, Resources, Pollution, Happiness, Income, Count };

using AdviceLines = std::vector<AdviceLine>;

struct Advice {
    EnumArray<AdviceTopic, AdviceLines> sections{};
    std::optional<Resource> fixResource; ///< the first that is short
    double happiness = 1;

    int count(AdviceTone tone) const;
};

/// As of the last recalculation.
Advice adviseOn(const GameStats& gameStats, const Language& language);

} // namespace bm
