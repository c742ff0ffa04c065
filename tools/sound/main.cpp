/// Makes the game's sounds and music, all of them or those named, and checks what it wrote.
#include "effects.hpp"
#include "inspection.hpp"
#include "orchestra.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <cstdio>
#include <exception>
#include <filesystem>
#include <set>
#include <stdexcept>

namespace bm::sound {
namespace {

constexpr double streamLufs = -19;

struct Recipe {
    std::string name;
    Demands demands;
    std::function<Wave()> record;
};

std::vector<Recipe> recipes() {
    std::vector<Recipe> all{{"rain", {rainSeconds, streamLufs, true}, recordRain}};
    for (const Effect& effect : effects())
        all.push_back({effect.name, {effect.seconds}, [&] { return record(effect); }});
    for (const Tune& tune : tunes())
        all.push_back({tune.name, {tune.seconds, streamLufs, tune.loops}, [&] { return record(tune); }});
    return all;
}

/// Returns whether the file is free of faults.
bool bake(const Recipe& recipe, const std::string& folder) {
    const std::string path = folder + '/' + recipe.name + ".mp3";
    Wave wave = recipe.record();
    if (recipe.demands.lufs) wave.setLoudness(*recipe.demands.lufs);
    writeMp3(path, wave);
    const Findings findings = inspect(readMp3(path), recipe.demands);
    fmt::print("{:11}{}  {}\n", recipe.name, findings.figures, fmt::join(findings.faults, ", "));
    return findings.faults.empty();
}

bool bakeAll(const std::string& folder, std::set<std::string> names) {
    const bool wantsAll = names.empty();
    bool allAreSound = true;
    std::filesystem::create_directories(folder);
    for (const Recipe& recipe : recipes())
        if (wantsAll || names.erase(recipe.name)) allAreSound &= bake(recipe, folder);
    if (!names.empty()) throw std::runtime_error("no sound is called " + *names.begin());
    return allAreSound;
}

} // namespace
} // namespace bm::sound

int main(int argc, char** argv) {
    if (argc < 2) {
        fmt::print(stderr, "usage: bake-sound <folder> [name...]\n");
        return 2;
    }
    try {
        return bm::sound::bakeAll(argv[1], {argv + 2, argv + argc}) ? 0 : 1;
    } catch (const std::exception& error) {
        fmt::print(stderr, "bake-sound: {}\n", error.what());
        return 1;
    }
}
