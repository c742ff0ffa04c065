/// Draws the flat interface art into a resources folder.
#include "subjects.hpp"

#include <fmt/core.h>

#include <cstdio>
#include <exception>
#include <future>

namespace bm::art {
namespace {

void writeMainSheet(const Output& output, const Props& props) {
    Sheet sheet(fineDensity);
    addControls(sheet);
    addBadges(sheet);
    addHud(sheet, props);
    addMapMarks(sheet);
    addLanguageFlags(sheet);
    props.addFrames(sheet);
    output.writePacked("images/ui", sheet);
}

void writeEverything(const Output& output, const Props& props) {
    // The main sheet takes about as long as all the rest.
    std::future<void> mainSheet = std::async(std::launch::async, [&] { writeMainSheet(output, props); });
    for (const auto write : {writeToolIcons, writeNationalFlags, writePanels, writeEmblems, writeMinigames})
        write(output);
    mainSheet.get();
}

} // namespace
} // namespace bm::art

int main(int argc, char** argv) {
    if (argc != 3) {
        fmt::print(stderr, "usage: draw-interface-art <resources folder> <folder of baked props>\n");
        return 2;
    }
    try {
        bm::art::writeEverything(bm::art::Output(argv[1]), bm::art::Props(argv[2]));
    } catch (const std::exception& error) {
        fmt::print(stderr, "draw-interface-art: {}\n", error.what());
        return 1;
    }
}
