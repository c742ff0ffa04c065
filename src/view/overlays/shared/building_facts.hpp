/// A building's figures as the cards write them: a table of facts, and a line of icons with numbers.
#pragma once

#include "city/catalogue/products.hpp"
#include "city/world/building.hpp"
#include "engine/display/group.hpp"

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

struct Ui;

inline constexpr EnumArray<Resource, std::string_view> resourceIcons{"buildinginfo2", "buildinginfo3", "buildinginfo6",
                                                                     "buildinginfo5"};
/// The building that stands for each resource.
inline constexpr EnumArray<Resource, std::string_view> suppliers{"up4", "uw1", "uf5", "ut4"};

struct Fact {
    std::string_view label; ///< an English key; empty for a further line of the fact above
    std::string value;      ///< already translated
};
using Facts = std::vector<Fact>;

/// Two columns from the top of the area down. The rows close up if there are too many for it.
void addFactTable(const Ui& ui, const Group& parent, const Rect& area, const Facts& facts, double labelShare = 0.44);

/// The kind of service, and the area that it covers at that reach. Nothing for other buildings.
void appendServiceFacts(const Ui& ui, Facts& facts, const BuildingSpec& kind, int reach);
/// What it earns in a period, and how much of that piles up.
void appendMoneyIncomeFacts(const Ui& ui, Facts& facts, const BuildingSpec& kind, std::int64_t perPeriod);

/// "1 building", "12 buildings"
std::string buildingCountText(const Ui& ui, std::size_t count);
/// "$12.5k", or "none".
std::string valueText(const Ui& ui, std::int64_t value);
/// Its type, or "mixed use".
std::string typeText(const Ui& ui, const BuildingSpec& kind);
/// "3 / 10", or "maximum".
std::string upgradeText(const Ui& ui, int level);
/// "120 people", or "800 kg" for the kinds that carry freight. Roads are of no kind.
std::string capacityText(const Ui& ui, std::optional<TransportKind> kind, double capacity);
/// "2 x 2"
std::string sizeText(int size);

enum class ZeroHappiness { Hidden, Shown };

/// Happiness, ecology and the resources, as far as they are not 0, ending at `rightEnd` and shrunk to `width`.
void addResourceLine(const Ui& ui, const Group& parent, Vec2 rightEnd, double width, const RuntimeFigures& figures,
                     ZeroHappiness zero);

} // namespace bm
