#include "view/overlays/citystats/figures/building_lists.hpp"

#include "city/world/building.hpp"

#include <algorithm>

namespace bm::stats {
namespace {

/// A ranking has two bands at most: those below the threshold, and the rest.
struct Ranking {
    std::string_view below;
    std::string_view rest;
    double threshold = 0;
    bool isPercentage = false;
};

// translatable
constexpr EnumArray<SortKey, Ranking> rankings{{{
    {.rest = "residents"},
    {.rest = "employment"},
    {.rest = "income / hr"},
    {.below = "in an unhappy zone", .rest = "in a happy zone", .threshold = 1, .isPercentage = true},
    {.below = "in a pollution zone", .rest = "in an ecology zone", .isPercentage = true},
    {.below = "unhappy", .rest = "happy"},
    {.below = "polluting", .rest = "non-polluting"},
}}};

/// Drops the zeros, and scales the rest to between -1 and 1, each side by its own extreme.
void scaleToExtremes(BuildingList& list) {
    std::erase_if(list, [](const ListedBuilding& entry) { return entry.measure == 0; });
    double top = 0;
    double bottom = 0;
    for (const ListedBuilding& entry : list) {
        top = std::max(top, entry.measure);
        bottom = std::min(bottom, entry.measure);
    }
    for (ListedBuilding& entry : list) entry.measure /= entry.measure > 0 ? top : -bottom;
}

int unlockLevel(const BuildingSpec& kind) {
    return kind.unlock;
}

int codeNumber(const BuildingSpec& kind) {
    return numberInName(kind.name);
}

std::vector<Band> sortIntoBands(const BuildingList& list, const std::vector<std::string>& labels,
                                int (*tieBreak)(const BuildingSpec&) = unlockLevel) {
    std::vector<Band> bands;
    bands.reserve(labels.size());
    for (const std::string& label : labels) bands.push_back({label, {}});
    for (const ListedBuilding& entry : list) bands.at(entry.band).buildings.push_back(entry);
    std::erase_if(bands, [](const Band& band) { return band.buildings.empty(); });

    const auto comesFirst = [tieBreak](const ListedBuilding& one, const ListedBuilding& other) {
        if (one.measure != other.measure) return one.measure < other.measure;
        return one.kind != other.kind && tieBreak(*one.kind) < tieBreak(*other.kind);
    };
    for (Band& band : bands) std::stable_sort(band.buildings.begin(), band.buildings.end(), comesFirst);
    return bands;
}

} // namespace

std::vector<Band> upgradeBands(const Language& language, const BuildingList& list) {
    std::vector<std::string> labels(maxUpgrade);
    for (int level = 0; level < maxUpgrade; ++level) labels[level] = language.translate("level <>", level);
    return sortIntoBands(list, labels);
}

std::vector<Band> coverageBands(const Language& language, const BuildingList& list) {
    return sortIntoBands(list, {language.translate("no coverage"), language.translate("low coverage"),
                                language.translate("medium coverage"), language.translate("high coverage"),
                                language.translate("max coverage")});
}

std::vector<Band> pollutionBands(const Language& language, BuildingList list) {
    scaleToExtremes(list);
    for (ListedBuilding& entry : list) {
        entry.measure = -entry.measure;
        entry.band = entry.measure < 0 ? 0 : 1;
    }
    return sortIntoBands(list, {language.translate("polluting"), language.translate("ecology")});
}

std::vector<SortKey> sortKeysFor(const std::vector<RankedBuilding>& list, bool advancedMode) {
    std::vector<SortKey> keys;
    for (const SortKey key : {SortKey::People, SortKey::Jobs, SortKey::Income}) {
        const auto hasAny = [key](const RankedBuilding& entry) { return entry.measures[key] > 0; };
        if (std::ranges::any_of(list, hasAny)) keys.push_back(key);
    }
    keys.insert(keys.end(), {SortKey::HappinessPercent, SortKey::PollutionPercent});
    if (advancedMode) keys.insert(keys.end(), {SortKey::Happiness, SortKey::Pollution});
    return keys;
}

SortKey firstSortKey(const std::vector<SortKey>& keys) {
    return keys.front() == SortKey::Income ? SortKey::HappinessPercent : keys.front();
}

std::vector<Band> rankedBands(const Language& language, const std::vector<RankedBuilding>& list, SortKey key,
                              bool descending) {
    const Ranking& ranking = rankings[key];
    BuildingList measured;
    for (const RankedBuilding& entry : list) {
        const double measure = entry.measures[key];
        const bool isBelow = !ranking.below.empty() && measure < ranking.threshold;
        measured.push_back({entry.tile, entry.kind, measure, isBelow ? 0 : 1});
    }
    if (!ranking.isPercentage) scaleToExtremes(measured);

    std::vector<Band> bands =
        sortIntoBands(measured, {language.translate(ranking.below), language.translate(ranking.rest)}, codeNumber);
    if (descending) {
        std::ranges::reverse(bands);
        for (Band& band : bands) std::ranges::reverse(band.buildings);
    }
    return bands;
}

} // namespace bm::stats
