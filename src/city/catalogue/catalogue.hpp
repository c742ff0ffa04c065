/// Every kind of building that can stand in a city, looked up by name code.
#pragma once

#include "city/catalogue/building_spec.hpp"

#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace bm {

class Files;

/// The catalogue is missing or broken. The message names the row and the key.
struct CatalogueError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// The picture's size in units and the footprint in tiles.
struct PngInfo {
    int width = 100;
    int height = 50;
    int size = 1;
};

/// A row's address never changes, not even when the catalogue is moved, so a `const BuildingSpec*` may be kept.
class Catalogue {
public:
    static constexpr std::string_view resourceName = "data/buildings.json";

    /// Reads and normalises a JSON array of sparse rows. Throws `CatalogueError`.
    static Catalogue parse(std::string_view json);

    /// Takes finished rows and numbers them. Throws `CatalogueError` when two share a name.
    explicit Catalogue(std::vector<BuildingSpec> rows);

    Catalogue(Catalogue&&) = default;
    Catalogue& operator=(Catalogue&&) = default;

    /// All rows in catalogue order; the padlock is first.
    std::span<const BuildingSpec> buildings() const { return rows_; }

    /// Null for "" and for names that are not in the catalogue.
    const BuildingSpec* getBuilding(std::string_view name) const;

    /// For a code that the game relies on. Throws `CatalogueError` when it is missing.
    const BuildingSpec& at(std::string_view name) const;

    /// That of a flat single tile for an unknown name.
    PngInfo getPngInfo(std::string_view name) const;

    /// Gives a kind the player's own name. An unknown code is ignored.
    void rename(std::string_view name, std::string displayName);
    /// Undoes every rename.
    void restoreNames();

    /// Three lines for the log: texture memory, money rows and gold rows.
    std::string summary() const;

private:
    std::vector<BuildingSpec> rows_;
    std::unordered_map<std::string_view, BuildingSpec*> byName_;
};

/// Reads the packaged catalogue. Throws `CatalogueError` when it is missing or broken.
Catalogue loadCatalogue(const Files& files);

} // namespace bm
