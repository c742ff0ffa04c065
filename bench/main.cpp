/// Runs the benchmarks; --benchmark_filter=REGEX picks some. In their place:
///   --write-city DIR   saves the metropolis in that documents folder, so that it can be played
///   --balance HOURS    prints how the scripted player's city grows, as a Markdown table
///   --aims SEED        prints when that player reaches levels 10 and 30 on the island of that seed
#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/storage/save_files.hpp"
#include "engine/system/real_clock.hpp"
#include "support/metropolis.hpp"
#include "support/scripted_player.hpp"

#include <benchmark/benchmark.h>

#include <cstdio>
#include <cstdlib>
#include <exception>

namespace bm {
namespace {

void writeCity(const std::string& documents) {
    DiskFiles files(foldersWithin(documents));
    if (files.find(Folder::Documents, mapFile) != FilePresence::Missing)
        throw std::runtime_error(documents + " holds a city already");
    saveMetropolis(files, RealClock());
}

void printBalance(int hours) {
    fmt::print(
        "| time | level | experience | residents | jobs | money | income a minute | multiplier | areas bought |\n");
    fmt::print("|---:|---:|---:|---:|---:|---:|---:|---:|---:|\n");

    ScriptedPlayer player;
    const GameStats& stats = player.gameStats();
    for (int minutes = 0; minutes < hours * 60;) {
        const int stride = minutes < 60 ? 10 : 60;
        player.playMinutes(stride);
        minutes += stride;
        fmt::print("| {}:{:02} | {} | {:.0f} | {} | {} | {} | {:.0f} | {:.2f} | {} |\n", minutes / 60, minutes % 60,
                   stats.progress.level, stats.progress.xp, stats.totals.residential, stats.totals.totalJobs(),
                   stats.wallet.getMoney(), player.incomePerMinute(), stats.totals.incomeMultiplier,
                   stats.progress.unlockedAreas.countBought());
    }

    ScriptedPlayer idler;
    idler.waitMinutes(hours * 60);
    fmt::print("\nA city left alone for as long reaches level {}.\n", idler.gameStats().progress.level);
}

void printAims(int seed) {
    ScriptedPlayer player(seed);
    double lowestIncome = player.incomePerMinute();
    int minutes = 0;
    for (const int level : {10, 30}) {
        for (; player.gameStats().progress.level < level; ++minutes) {
            player.playMinutes(1);
            lowestIncome = std::min(lowestIncome, player.incomePerMinute());
            if (lowestIncome == 0) throw std::runtime_error("the city is stuck without income");
        }
        fmt::print("level {} after {}:{:02}, ", level, minutes / 60, minutes % 60);
    }
    fmt::print("never less than {:.0f} a minute\n", lowestIncome);
}

} // namespace
} // namespace bm

int main(int argc, char** argv) try {
    bm::setLogEnabled(false);
    const std::string_view task = argc == 3 ? argv[1] : "";
    if (task == "--write-city") {
        bm::writeCity(argv[2]);
    } else if (task == "--balance") {
        bm::printBalance(bm::parseInt(argv[2]).value_or(0));
    } else if (task == "--aims") {
        bm::printAims(bm::parseInt(argv[2]).value_or(1));
    } else {
        // Mesa then accepts every call and draws nothing, so that what is measured is the game's own work.
        setenv("GALLIUM_NOOP", "1", 0);
        setenv("GALLIUM_THREAD", "0", 0); // With a thread of its own, that mode crashes when a buffer is refilled.
        benchmark::Initialize(&argc, argv);
        if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
        benchmark::RunSpecifiedBenchmarks();
        benchmark::Shutdown();
    }
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
