// The baker's command line.
#include "core/bakery.hpp"
#include "core/rows.hpp"

#include <CLI/CLI.hpp>
#include <fmt/core.h>

#include <cstdio>
#include <exception>
#include <thread>

int main(int argc, char** argv) {
    using namespace bm::baker;
    constexpr int previewSamples = 8;
    Order order{.quality = {.threads = std::max(1u, std::thread::hardware_concurrency())},
                .resources = BAKER_RESOURCES};

    CLI::App app("Bakes the pictures of the map from code.");
    app.add_option("names", order.names, "Families, name codes, sheets or shell patterns of them (default: all)");
    auto* samples =
        app.add_option("-s,--samples", order.quality.samples, "Samples a pixel")->check(CLI::PositiveNumber);
    app.add_option("-j,--threads", order.quality.threads, "Threads")->check(CLI::PositiveNumber);
    auto* preview = app.add_option("-p,--preview", order.contactPath, "Bake quickly, into this contact sheet only");
    app.add_option("-c,--contact", order.contactPath, "Also write this contact sheet")->excludes(preview);
    app.add_option("--scale", order.contactScale, "Scale of the contact sheet")->check(CLI::PositiveNumber);
    app.add_option("--frames", order.frames, "Preview only the frames whose names match this pattern")->needs(preview);
    app.add_option("--resources", order.resources, "The game's resources folder");
    bool listsRecipes = false, copiesHeights = false;
    app.add_flag("--list", listsRecipes, "List what can be baked, and bake nothing");
    app.add_flag("--heights", copiesHeights, "Copy the pictures' heights into the catalogue, and bake nothing");
    CLI11_PARSE(app, argc, argv);
    order.isPreview = preview->count() > 0;
    if (order.isPreview && samples->count() == 0) order.quality.samples = previewSamples;

    try {
        if (listsRecipes)
            listRecipes(order.resources);
        else if (copiesHeights)
            writeHeights(order.resources);
        else
            bake(order);
    } catch (const std::exception& error) {
        fmt::print(stderr, "baker: {}\n", error.what());
        return 1;
    }
}
