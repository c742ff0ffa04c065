/// Writes the ring puzzle's hundred levels and their hints into the folder that it is given.
#include "level_maker.hpp"

#include <fmt/format.h>
#include <fmt/os.h>
#include <fmt/ranges.h>

#include <cstdio>
#include <future>
#include <map>
#include <span>
#include <string>
#include <vector>

namespace {

using namespace bm::rings;

std::string levelText(const RingLevel& level) {
    std::vector<std::string> rows;
    for (int row = 0; row < rowCount; ++row) {
        const auto values = std::span(level.layout.values).subspan(row * columnCount, columnCount);
        rows.push_back(fmt::format("    [{}]", fmt::join(values, ", ")));
    }
    return fmt::format("{{\"moves\": {}, \"tiles\": [\n{}\n]}}\n", level.moves, fmt::join(rows, ",\n"));
}

} // namespace

int main(int count, char** arguments) {
    if (count != 2) {
        fmt::print(stderr, "usage: make-ring-levels FOLDER\n");
        return 2;
    }
    const std::string_view folder = arguments[1];

    std::map<int, std::future<MadeLevel>> levels;
    for (int number = 1; number <= lastLevel; ++number) levels[number] = std::async(makeLevel, number);

    std::vector<std::string> hints;
    for (auto& [number, pending] : levels) {
        const MadeLevel level = pending.get();
        fmt::output_file(fmt::format("{}/{}.json", folder, number)).print("{}", levelText(level));
        fmt::print("level {:3}: {} moves, {:2} rings, {} winning starts\n", number, level.moves,
                   level.layout.ringCount(), level.winningStarts);
        if (number < firstHintedLevel) continue;
        hints.push_back(
            fmt::format(R"(    {{"level": {}, "start": "{},{}"}})", number, level.start.row, level.start.column));
    }
    fmt::output_file(fmt::format("{}/hints.json", folder)).print("[\n{}\n]\n", fmt::join(hints, ",\n"));
}
