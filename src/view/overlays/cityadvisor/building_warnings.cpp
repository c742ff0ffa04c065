#include "view/overlays/cityadvisor/building_warnings.hpp"

#include "base/language.hpp"
#include "base/text.hpp"
#include "city/simulation/needs.hpp"
#include "city/world/city_map.hpp"

#include <algorithm>
#include <iterator>
#include <tuple>

namespace bm {
namespace {

struct WarningRule {
    std::string_view text;
    std::string_view icon;
    bool (*holds)(const Building&) = nullptr;
};

template <Need need>
bool isLacking(const Building& building) {
    return lacks(building, need);
}

constexpr EnumArray<WarningCode, WarningRule> rules{
    WarningRule{"must be placed on a valid road", "popupnoroad", lacksRoadBeneath},
    WarningRule{"building needs a road connection", "popupnoroad", lacksRoadAccess},
    WarningRule{"building needs a hyperloop connection", "popupnorail", isLacking<Need::Railway>},
    WarningRule{"building must be placed near water", "popupnofreshwater", lacksShore},
    WarningRule{"building must be placed on water", "popupnofreshwater", lacksWaterBeneath},
    WarningRule{"building has no power", "popupnopower", isLacking<Need::Power>},
    WarningRule{"building has no water", "popupnowater", isLacking<Need::Water>},
    WarningRule{"building has no trash", "popupnotrash", isLacking<Need::Trash>},
    WarningRule{"building has no food", "popupnofood", isLacking<Need::Food>},
};

std::vector<WarningCode> warningsOf(const Building& building) {
    constexpr auto allCodes = enumValues<WarningCode>();
    std::vector<WarningCode> codes;
    for (const WarningCode code : allCodes) {
        if (rules[code].holds(building)) codes.push_back(code);
    }
    return codes;
}

auto placeInList(const WarningEntry& entry) {
    return std::tuple(entry.kind->type != BuildingType::Utilities, -std::ssize(entry.warnings), entry.warnings.front());
}

} // namespace

AdviceTone WarningEntry::tone() const {
    if (kind->type == BuildingType::Utilities) return AdviceTone::Red;
    return warnings.front() < WarningCode::Power ? AdviceTone::Orange : AdviceTone::Plain;
}

std::string WarningEntry::text(const Language& language) const {
    std::vector<std::string> texts;
    for (const WarningCode code : warnings) texts.push_back(language.translate(rules[code].text));
    return join(texts, ", ");
}

std::string_view warningIcon(WarningCode code) {
    return rules[code].icon;
}

std::vector<WarningEntry> listWarnings(const CityMap& map) {
    std::vector<WarningEntry> entries;
    for (const TilePos at : mapTiles) {
        const Building& building = map[at].building;
        if (!building || building.activeBuilding) continue;
        std::vector<WarningCode> warnings = warningsOf(building);
        if (!warnings.empty()) entries.push_back({building.spec, at, std::move(warnings)});
    }
    std::ranges::stable_sort(entries, {}, placeInList);
    return entries;
}

} // namespace bm
