#include "view/minigame/rings/board/level_files.hpp"

#include "engine/system/files.hpp"
#include "engine/system/json.hpp"

#include <fmt/core.h>

namespace bm::rings {
namespace {

Json memberOf(const Json& object, const char* key) {
    return object.contains(key) ? object[key] : Json();
}

std::optional<int> numberBetween(const Json& value, int lowest, int highest) {
    if (!value.is_number() || value < lowest || value > highest) return std::nullopt;
    return value.get<int>();
}

bool isListOf(const Json& value, std::size_t length) {
    return value.is_array() && value.size() == length;
}

std::string readData(const Files& files, std::string_view name) {
    return files.read(Folder::Resources, fmt::format("minigame/data/{}.json", name)).value_or("");
}

} // namespace

std::optional<RingLevel> parseLevel(std::string_view text) {
    const Json record = parseJson(text).value_or(Json());
    const Json tiles = memberOf(record, "tiles");
    const auto moves = numberBetween(memberOf(record, "moves"), 1, cellCount * highestValue);
    if (!moves || !isListOf(tiles, rowCount)) return std::nullopt;

    RingLevel level{.moves = *moves};
    for (const Cell cell : allCells) {
        const Json& row = tiles[cell.row - 1];
        if (!isListOf(row, columnCount)) return std::nullopt;
        const auto value = numberBetween(row[cell.column - 1], 0, highestValue);
        if (!value) return std::nullopt;
        level.layout[cell] = static_cast<std::uint8_t>(*value);
    }
    return level;
}

Hints parseHints(std::string_view text) {
    Hints hints;
    const Json entries = parseJson(text).value_or(Json());
    for (const Json& entry : entries) {
        const auto level = numberBetween(memberOf(entry, "level"), firstHintedLevel, lastLevel);
        const Json start = memberOf(entry, "start");
        const std::string digits = start.is_string() ? start.get<std::string>() : "";
        if (!level || digits.size() != 3) continue;
        const Cell cell{.column = digits[2] - '0', .row = digits[0] - '0'};
        if (cell.isOnBoard()) hints[*level] = cell;
    }
    return hints;
}

std::optional<RingLevel> loadLevel(const Files& files, int level) {
    return parseLevel(readData(files, std::to_string(level)));
}

Hints loadHints(const Files& files) {
    return parseHints(readData(files, "hints"));
}

} // namespace bm::rings
