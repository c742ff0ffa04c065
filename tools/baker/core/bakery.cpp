/*
 * Turns an order into files: the constructor reads the footprints and gathers the recipes that
 * were asked for, run() traces them, and save() writes the results under the resources folder.
 * Buildings go through inParallel as whole pictures, while sheets are taken one by one with their
 * frames shared out instead. Each group of pictures ends in finished(), which keeps it just for a
 * contact sheet. A preview takes the same path with save() doing nothing.
 */
#include "core/bakery.hpp"

#include "core/packing.hpp"
#include "core/rows.hpp"

#include <fmt/core.h>
#include <fnmatch.h>

#include <atomic>
#include <cstdio>
#include <stdexcept>

namespace bm::baker {
namespace {

// fnmatch returns 0 for a match; FNM_EXTMATCH adds alternatives such as "@(r1|r2)" to the usual
// wildcards.
bool matches(const std::string& pattern, const std::string& name) {
    return fnmatch(pattern.c_str(), name.c_str(), FNM_EXTMATCH) == 0;
}

std::string withoutExtension(const std::string& path) {
    return path.substr(0, path.rfind('.'));
}

// The name by which a sheet is ordered: "images/roads.png" gives "roads". Without a slash, npos +
// 1 wraps to 0 and the whole path is used.
std::string shortName(const SheetRecipe& sheet) {
    return withoutExtension(sheet.path.substr(sheet.path.rfind('/') + 1));
}

class Bakery {
public:
    explicit Bakery(const Order& order) : order_(order), footprints_(readFootprints(order.resources)) {
        for (const Family& family : families_) {
            for (const BuildingRecipe& building : family.buildings)
                if (isOrdered(family, building.code)) buildings_.push_back(&building);
            for (const SheetRecipe& sheet : family.sheets)
                if (isOrdered(family, shortName(sheet))) sheets_.push_back(&sheet);
        }
        if (buildings_.empty() && sheets_.empty()) throw std::runtime_error("nothing has such a name; try --list");
    }

    void run() {
        std::vector<std::vector<NamedImage>> pictures(buildings_.size());
        // The slots exist beforehand and each call fills its own, so the contact sheet keeps the
        // order of the recipes whichever building is done first.
        inParallel(buildings_.size(), order_.quality,
                   [&](int i, const Quality& quality) { pictures[i] = bakeBuilding(*buildings_[i], quality); });
        for (const SheetRecipe* sheet : sheets_) pictures.push_back(bakeSheet(*sheet));
        if (order_.contactPath.empty()) return;

        std::vector<NamedImage> shown;
        for (const auto& group : pictures) shown.insert(shown.end(), group.begin(), group.end());
        writeImage(order_.contactPath, contactSheet(shown, order_.contactScale), Colours::Full);
    }

private:
    bool isOrdered(const Family& family, const std::string& name) const {
        // A family is matched by its exact name and brings in everything it holds; wildcards are
        // tried on building codes and short sheet names alone.
        return order_.names.empty() || std::any_of(order_.names.begin(), order_.names.end(), [&](const auto& pattern) {
                   return pattern == family.name || matches(pattern, name);
               });
    }

    std::vector<NamedImage> bakeBuilding(const BuildingRecipe& recipe, const Quality& quality) {
        const auto row = footprints_.find(recipe.code);
        if (row == footprints_.end()) throw std::runtime_error(recipe.code + " is not in the catalogue");
        const int tiles = row->second;
        std::vector<NamedImage> pictures;
        int units = recipe.fixedHeight;
        if (recipe.movingParts) {
            const auto buildAll = [&](Model& model) {
                // The fixed parts come first and from the same seed as in the plain picture, so
                // the moving parts cannot disturb their random choices.
                recipe.build(model);
                recipe.movingParts(model);
            };
            pictures.push_back({recipe.code + "full", tracedOnFootprint(recipe.code, tiles, buildAll, units)(quality)});
            // The plain picture takes its height from the full one to come out equally large: 132
            // pixels give 66 units, which tracedOnFootprint doubles to 132 again.
            units = pictures.back().image.height / 2;
        }
        pictures.push_back({recipe.code, tracedOnFootprint(recipe.code, tiles, recipe.build, units)(quality)});
        for (const auto& [name, image] : pictures) save(picturePath(name), image, Colours::Palette);
        return finished(recipe.code, std::move(pictures));
    }

    std::vector<NamedImage> bakeSheet(const SheetRecipe& recipe) {
        std::vector<const FrameRecipe*> chosen;
        // The frame pattern narrows previews alone; a sheet that is written needs all its frames.
        for (const FrameRecipe& frame : recipe.frames)
            if (!order_.isPreview || matches(order_.frames, frame.name)) chosen.push_back(&frame);
        std::vector<NamedImage> frames(chosen.size());
        inParallel(chosen.size(), order_.quality, [&](int i, const Quality& quality) {
            frames[i] = {chosen[i]->name, chosen[i]->draw(quality)};
        });
        if (!order_.isPreview) {
            const PackedSheet sheet = pack(frames, recipe.layout);
            save(recipe.path, sheet.image, recipe.layout.colours);
            if (!sheet.table.empty())
                writeFile(order_.resources + "/" + withoutExtension(recipe.path) + ".json", sheet.table);
        }
        return finished(recipe.path, std::move(frames));
    }

    void save(const std::string& path, const Image& image, Colours colours) const {
        if (!order_.isPreview) writeImage(order_.resources + "/" + path, image, colours);
    }

    /// Reports progress, and hands the pictures back if the contact sheet needs them.
    std::vector<NamedImage> finished(const std::string& name, std::vector<NamedImage> pictures) {
        if (!order_.isPreview) fmt::print("[{}/{}] {}\n", ++done_, buildings_.size() + sheets_.size(), name);
        std::fflush(stdout);
        // Dropping the pixels here keeps a large run from holding its pictures in memory until the
        // end.
        if (order_.contactPath.empty()) pictures.clear();
        return pictures;
    }

    const Order& order_;
    const std::map<std::string, int> footprints_;
    // buildings_ and sheets_ point into these deques, so the families must stay unchanged while
    // the object lives.
    const std::vector<Family> families_ = allFamilies();
    std::vector<const BuildingRecipe*> buildings_;
    std::vector<const SheetRecipe*> sheets_;
    std::atomic<int> done_ = 0;
};

} // namespace

void bake(const Order& order) {
    Bakery(order).run();
}

void listRecipes(const std::string& resources) {
    auto unbaked = readFootprints(resources);
    for (const Family& family : allFamilies()) {
        fmt::print("{}:", family.name);
        for (const BuildingRecipe& building : family.buildings) {
            fmt::print(" {}", building.code);
            unbaked.erase(building.code);
        }
        for (const SheetRecipe& sheet : family.sheets) {
            fmt::print(" {}", shortName(sheet));
            // A row may be drawn as a frame of a sheet instead of a building, so frame names are
            // struck off too; erasing an unknown name does nothing.
            for (const FrameRecipe& frame : sheet.frames) unbaked.erase(frame.name);
        }
        fmt::print("\n");
    }
    fmt::print("rows without a picture of their own:");
    for (const auto& [code, tiles] : unbaked) fmt::print(" {}", code);
    fmt::print("\n");
}

} // namespace bm::baker
