// Reads the catalogue's file. It is edited by hand, so every key is checked and a fault is reported by row and key.
#include "base/log.hpp"
#include "city/catalogue/catalogue.hpp"
#include "city/catalogue/normalisation.hpp"
#include "engine/system/files.hpp"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>
#include <type_traits>

namespace bm {
namespace {

using Json = nlohmann::json;

/// No figure may exceed this, so that everything derived from it fits its type.
constexpr double largestFigure = 2e9;
constexpr int largestGold = 1'000'000;

/// Hands out a row's values by key, and knows afterwards which keys nobody asked for.
class RowReader {
public:
    RowReader(const Json& row, std::size_t number) : row_(row), label_(fmt::format("row {}", number)) {
        if (!row.is_object()) throw CatalogueError(label_ + " is not an object");
        if (const auto name = row.find("name"); name != row.end()) label_ += fmt::format(" ({})", name->dump());
    }

    void check(bool holds, std::string_view key, std::string_view fault) const {
        if (!holds) throw CatalogueError(fmt::format("{}: \"{}\" {}", label_, key, fault));
    }

    /// Leaves `value` alone when the row lacks the key.
    template <class Value>
    void read(std::string_view key, Value& value) {
        const auto found = row_.find(key);
        if (found == row_.end()) return;
        keysRead_.push_back(key);
        convert(key, *found, value);
    }

    template <class Value>
    void require(std::string_view key, Value& value) {
        check(row_.contains(key), key, "is missing");
        read(key, value);
    }

    /// For a figure that cannot be negative.
    template <class Number>
    void readAmount(std::string_view key, Number& value) {
        read(key, value);
        check(value >= 0, key, "must not be negative");
    }

    void refuseUnknownKeys() const {
        for (const auto& item : row_.items()) {
            check(std::ranges::find(keysRead_, item.key()) != keysRead_.end(), item.key(), "is not a known key");
        }
    }

private:
    template <class Value>
    void convert(std::string_view key, const Json& json, std::optional<Value>& value) const {
        convert(key, json, value.emplace());
    }

    template <class Value>
    void convert(std::string_view key, const Json& json, Value& value) const {
        if constexpr (std::is_same_v<Value, bool>) {
            check(json.is_boolean(), key, "must be true or false");
            value = json.get<bool>();
        } else if constexpr (std::is_arithmetic_v<Value>) {
            check(json.is_number(), key, "must be a number");
            const double number = json.get<double>();
            check(std::abs(number) <= largestFigure, key, "is too large");
            check(std::is_floating_point_v<Value> || number == std::floor(number), key, "must be a whole number");
            value = static_cast<Value>(number);
        } else if constexpr (std::is_enum_v<Value>) {
            const auto kind = json.is_string() ? kindFromText<Value>(json.get<std::string>()) : std::nullopt;
            check(kind.has_value(), key, "cannot be " + json.dump());
            value = *kind;
        } else {
            check(json.is_string(), key, "must be a text");
            value = json.get<std::string>();
        }
    }

    const Json& row_;
    std::string label_;
    std::vector<std::string_view> keysRead_;
};

void readIdentity(RowReader& reader, BuildingSpec& spec) {
    reader.require("name", spec.name);
    // Saved maps, the list of unlocked buildings and the activity log all use these as separators.
    reader.check(!spec.name.empty() && spec.name.find_first_of(",|-") == std::string::npos, "name",
                 "must not be empty or hold any of , | -");
    reader.require("displayName", spec.displayName);
    reader.require("type", spec.type);
    reader.require("width", spec.width);
    reader.check(spec.width > 0, "width", "must be above 0");
    reader.require("height", spec.height);
    reader.check(spec.height > 0, "height", "must be above 0");
}

void readEconomy(RowReader& reader, PackagedRow& row) {
    BuildingSpec& spec = row.spec;
    reader.readAmount("price", spec.price);
    reader.readAmount("gold", spec.gold);
    reader.check(spec.gold <= largestGold, "gold", "is too large");
    reader.readAmount("unlock", spec.unlock);
    reader.readAmount("residential", spec.residential);
    reader.readAmount("jobs", spec.jobs);
    reader.readAmount("radius", spec.radius);
    reader.readAmount("yield", spec.yield);
    reader.readAmount("yieldGold", spec.yieldGold);
    reader.readAmount("timeToYield", spec.timeToYield);
    reader.check(spec.timeToYield > 0 || (spec.yield == 0 && spec.yieldGold == 0), "timeToYield",
                 "must be above 0 on a row with a yield");
    reader.readAmount("transportModifier", spec.transportModifier);
    reader.read("xp", row.xp);
    reader.read("pollution", row.pollution);
    reader.read("happiness", row.happiness);
    for (Resource resource : allResources) reader.read(toText(resource), row.resources[resource]);
}

void readTraits(RowReader& reader, BuildingSpec& spec) {
    constexpr std::pair<std::string_view, bool BuildingSpec::*> flags[] = {
        {"display", &BuildingSpec::display},
        {"new", &BuildingSpec::isNew},
        {"isSpecial", &BuildingSpec::isSpecial},
        {"needsRoad", &BuildingSpec::needsRoad},
        {"needsRailway", &BuildingSpec::needsRailway},
        {"nextToWater", &BuildingSpec::nextToWater},
        {"onRoad", &BuildingSpec::onRoad},
        {"onWater", &BuildingSpec::onWater},
        {"isRunway", &BuildingSpec::isRunway},
        {"isTaxiway", &BuildingSpec::isTaxiway},
        {"hasSubway", &BuildingSpec::hasSubway},
        {"needsBase", &BuildingSpec::needsBase},
    };
    for (const auto& [key, flag] : flags) reader.read(key, spec.*flag);

    reader.read("cityService", spec.cityService);
    reader.read("transport", spec.transport);
    reader.read("search", spec.search);
    std::string employment;
    reader.read("employment", employment);
    spec.employment = kindFromText<Employment>(employment).value_or(Employment::Industrial);

    reader.read("emitter", spec.emitter);
    reader.read("emitterX", spec.emitterX);
    reader.read("emitterY", spec.emitterY);
    reader.readAmount("roadPiece", spec.roadPiece);
    reader.read("shader", spec.shader);
}

BuildingSpec readRow(const Json& json, std::size_t number) {
    RowReader reader(json, number);
    PackagedRow row;
    readIdentity(reader, row.spec);
    readEconomy(reader, row);
    readTraits(reader, row.spec);
    reader.refuseUnknownKeys();

    if (row.spec.price == 0 && row.spec.name != padlockName && !isBuildingPremium(row.spec.name)) {
        logLine("error: {} has no price", row.spec.name);
    }
    return normalise(std::move(row));
}

} // namespace

Catalogue Catalogue::parse(std::string_view json) {
    Json packaged;
    try {
        packaged = Json::parse(json);
    } catch (const Json::exception& error) {
        throw CatalogueError(fmt::format("the catalogue is not JSON: {}", error.what()));
    }
    if (!packaged.is_array() || packaged.empty()) throw CatalogueError("the catalogue must be a list of rows");

    std::vector<BuildingSpec> rows;
    rows.reserve(packaged.size());
    for (const Json& row : packaged) rows.push_back(readRow(row, rows.size() + 1));
    return Catalogue(std::move(rows));
}

Catalogue loadCatalogue(const Files& files) {
    const auto text = files.read(Folder::Resources, Catalogue::resourceName);
    if (!text) throw CatalogueError(fmt::format("{} cannot be read", Catalogue::resourceName));
    return Catalogue::parse(*text);
}

} // namespace bm
