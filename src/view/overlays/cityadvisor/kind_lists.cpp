#include "view/overlays/cityadvisor/kind_lists.hpp"

#include "city/world/city.hpp"

#include <algorithm>
#include <tuple>

namespace bm {
namespace {

constexpr BuildingType listOrder[] = {
    BuildingType::residential, BuildingType::commercial, BuildingType::industrial,
    BuildingType::community,   BuildingType::sports,     BuildingType::transport,
    BuildingType::utilities,   BuildingType::arcologies, BuildingType::decorations,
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
            if (isInCity == (list == KindList::inCity)) kinds.push_back(&kind);
        }
        std::ranges::sort(kinds, {}, [](const BuildingSpec* kind) { return std::tie(kind->unlock, kind->name); });
        if (!kinds.empty()) groups.push_back({type, std::move(kinds)});
    }
    return groups;
}

} // namespace bm
