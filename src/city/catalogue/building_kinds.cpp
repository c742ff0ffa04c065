#include "city/catalogue/building_kinds.hpp"

#include "base/enum_array.hpp"

namespace bm {
namespace {

template <class Kind>
using Texts = EnumArray<Kind, std::string_view>;

template <class Kind>
constexpr Texts<Kind> texts{};

// translatable
template <>
constexpr Texts<BuildingType> texts<BuildingType>{"admin",  "residential", "commercial", "industrial",  "community",
                                                  "sports", "utilities",   "transport",  "decorations", "arcologies"};
// translatable
template <>
constexpr Texts<Resource> texts<Resource>{"power", "water", "food", "trash"};
// translatable
template <>
constexpr Texts<CityService> texts<CityService>{"police", "fire", "health", "education", "emergency"};
template <>
constexpr Texts<TransportKind> texts<TransportKind>{"buses", "train", "subway",    "balloon",       "airports",
                                                    "drone", "space", "speedboat", "passengerport", "seaports"};
template <>
constexpr Texts<SearchTag> texts<SearchTag>{"flag", "public transport", "water", "air"};
// translatable
template <>
constexpr Texts<Employment> texts<Employment>{"commercial", "industrial"};

} // namespace

std::string_view toText(BuildingType kind) {
    return texts<BuildingType>[kind];
}

std::string_view toText(Resource kind) {
    return texts<Resource>[kind];
}

std::string_view toText(CityService kind) {
    return texts<CityService>[kind];
}

std::string_view toText(TransportKind kind) {
    return texts<TransportKind>[kind];
}

std::string_view toText(SearchTag kind) {
    return texts<SearchTag>[kind];
}

std::string_view toText(Employment kind) {
    return texts<Employment>[kind];
}

template <class Kind>
std::optional<Kind> kindFromText(std::string_view text) {
    return texts<Kind>.keyOf(text);
}

template std::optional<BuildingType> kindFromText(std::string_view);
template std::optional<Resource> kindFromText(std::string_view);
template std::optional<CityService> kindFromText(std::string_view);
template std::optional<TransportKind> kindFromText(std::string_view);
template std::optional<SearchTag> kindFromText(std::string_view);
template std::optional<Employment> kindFromText(std::string_view);

} // namespace bm
