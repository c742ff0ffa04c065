/// The packaged levels of the ring puzzle and their hints, in "minigame/data/".
#pragma once

#include "view/minigame/rings/board/layout.hpp"

#include <map>
#include <optional>
#include <string_view>

namespace bm {
class Files;
}

namespace bm::rings {

constexpr int lastLevel = 100;
constexpr int firstHintedLevel = 11;

struct RingLevel {
    int moves = 1;
    Layout layout;
};

/// By level, the ring to tap first.
using Hints = std::map<int, Cell>;

/// `{"moves": 2, "tiles": [five rows of seven values, the top one first]}`; nothing for any other text.
std::optional<RingLevel> parseLevel(std::string_view text);
/// `[{"level": 11, "start": "row,column"}]`. Unsound entries are passed over; of two for one level the later counts.
Hints parseHints(std::string_view text);

std::optional<RingLevel> loadLevel(const Files& files, int level);
Hints loadHints(const Files& files);

} // namespace bm::rings
