#include "view/overlays/cityadvisor/kind_lists.hpp"

#include "city/world/city.hpp"

#include <algorithm>
#include <tuple>

namespace bm {
namespace {

constexpr BuildingType listOrder[] = {
    BuildingType::Residential, BuildingType::Commercial, BuildingType::Industrial,
    BuildingType::Community,   BuildingType::Sports,     BuildingType::Transport,
    BuildingType::Utilities,   BuildingType::Arcologies, BuildingType::Decorations,
};

} // namespace

std::vector<KindGroup> listKinds(const City& city, KindList list, std::optional<BuildingType> only) {
    std::vector<KindGroup> groups;
    for (const BuildingType type : listOrder) {
        if (only && type != *only) continue;

        std::vector<const BuildingSpec*> kinds;
        for (const BuildingSpec& kind : city.catalogue.buildings()) {
            if (kind.type != type || !kind.display || kind.isTree()) continue;
            const bool isInCity = city.map.buildingsPlaced[kind] > 0;
            if (isInCity == (list == KindList::InCity)) kinds.push_back(&kind);
        }
        std::ranges::sort(kinds, {}, [](const BuildingSpec* kind) { return std::tie(kind->unlock, kind->name); });
        if (!kinds.empty()) groups.push_back({type, std::move(kinds)});
    }
    return groups;
}

} // namespace bm
