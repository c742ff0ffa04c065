#include "core/family.hpp"

#include <fmt/core.h>

namespace bm::baker {
namespace {

/// A lot's back corner and the kerb on it may touch the top of a picture of fixed height.
constexpr int harmlessOverflow = 6;

} // namespace

Draw traced(std::string seed, const Canvas& canvas, Build build) {
    return [=](const Quality& quality) {
        Model model(seed);
        build(model);
        return render(model, canvas, quality);
    };
}

Draw tracedOnFootprint(std::string seed, int tiles, Build build, int units) {
    return [=](const Quality& quality) {
        Model model(seed, tiles);
        build(model);
        const Image tall = render(model, Canvas::footprint(tiles, heightBound(model)), quality);
        const int used = tall.height - tall.visibleRegion().y;
        const int height = units > 0 ? 2 * units : std::max(tiles * tilePixelsHigh, (used + 2) / 2 * 2);
        if (used > height + harmlessOverflow) fmt::print("{}: {} pixels are cut off the top\n", seed, used - height);
        Image picture = tall.cropped({0, tall.height - height, tall.width, height});
        // The game samples above a picture when it blows it up, so the top row stays empty.
        std::fill_n(picture.pixels.begin(), picture.width, Pixel{});
        return picture;
    };
}

BuildingRecipe& Family::addBuilding(std::string code, Build build) {
    return buildings.emplace_back(BuildingRecipe{std::move(code), std::move(build)});
}

SheetRecipe& Family::sheet(std::string path, const SheetRecipe::Layout& layout) {
    return sheets.emplace_back(SheetRecipe{std::move(path), layout});
}

void Family::picture(std::string path, Draw draw, Colours colours, double density) {
    sheet(path, {.columns = 1, .density = density, .colours = colours})
        .add(path.substr(path.rfind('/') + 1), std::move(draw));
}

} // namespace bm::baker
