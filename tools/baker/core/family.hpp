/// The table from name to model. Each file under families/ fills one Family with its rows.
#pragma once

#include "core/files.hpp"
#include "core/tracer.hpp"

#include <deque>
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace bm::baker {

using Build = std::function<void(Model&)>;
using Draw = std::function<Image(const Quality&)>;

/// The picture of one catalogue row. The row gives the footprint; the model gives the height.
struct BuildingRecipe {
    std::string code;
    Build build;
    int fixedHeight = 0;
    Build movingParts;

    /// Makes the picture exactly this many units (of two pixels) high.
    BuildingRecipe& height(int units) {
        fixedHeight = units;
        return *this;
    }
    /// Also writes "<code>full", of the same size, with these parts added.
    BuildingRecipe& full(Build parts) {
        movingParts = std::move(parts);
        return *this;
    }
};

struct FrameRecipe {
    std::string name;
    Draw draw;
};

/// A file of one picture or of many.
struct SheetRecipe {
    struct Layout {
        int columns = 0;       ///< a grid of equal frames; 0 packs the frames and writes a frame table
        bool isTrimmed = true; ///< packed frames lose their empty margins, which the table records
        double density = 1;    ///< pixels per nominal pixel
        Colours colours = Colours::Palette;
    };

    std::string path; ///< relative to resources/
    Layout layout;
    std::vector<FrameRecipe> frames;

    /// Adds the next frame.
    void add(std::string name, Draw draw) { frames.push_back({std::move(name), std::move(draw)}); }
};

/// Traces a model of one tile on the given canvas. `seed` starts the model's random source.
Draw traced(std::string seed, const Canvas& canvas, Build build);
/// Traces a model as a building's picture is traced: standing on its footprint, as high as it needs or `units` high.
Draw tracedOnFootprint(std::string seed, int tiles, Build build, int units = 0);

class Family {
public:
    explicit Family(std::string name) : name(std::move(name)) {}

    /// `family.building("r1", cottage, Cottage{.roof = slate})` calls `cottage(model, Cottage{...})` when baked.
    template <class Function, class... Arguments>
    BuildingRecipe& building(std::string code, Function function, Arguments... arguments) {
        return addBuilding(std::move(code), [=](Model& model) { function(model, arguments...); });
    }
    SheetRecipe& sheet(std::string path, const SheetRecipe::Layout& layout);
    void picture(std::string path, Draw draw, Colours colours = Colours::Palette, double density = 1);

    std::string name;
    std::deque<BuildingRecipe> buildings;
    std::deque<SheetRecipe> sheets;

private:
    BuildingRecipe& addBuilding(std::string code, Build build);
};

std::vector<Family> allFamilies();

} // namespace bm::baker
