/// The closed sets that describe a kind of building, and their text forms in files and on the screen.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string_view>

namespace bm {

enum class BuildingType : std::uint8_t {
    Admin, ///< The padlock only; never listed.
    Residential,
    Commercial,
    Industrial,
    Community,
    Sports,
    Utilities,
    Transport,
    Decorations,
    Arcologies,
    Count
};

enum class Resource : std::uint8_t { Power, Water, Food, Trash, Count };

inline constexpr std::array allResources{Resource::Power, Resource::Water, Resource::Food, Resource::Trash};

/// The money that one traded unit of a resource brings or costs. All four trade alike.
constexpr int sellPrice(Resource) {
    return 3;
}

/// `emergency` counts as police, fire and health together.
enum class CityService : std::uint8_t { Police, Fire, Health, Education, Emergency, Count };

/// The services that a building can be covered by.
inline constexpr std::array basicServices{CityService::Police, CityService::Fire, CityService::Health,
                                          CityService::Education};

/// Whether a building that offers `offered` gives the basic service `wanted`.
constexpr bool provides(CityService offered, CityService wanted) {
    return offered == wanted || (offered == CityService::Emergency && wanted != CityService::Education);
}

enum class TransportKind : std::uint8_t {
    Buses,
    Train,
    Subway,
    Balloon,
    Airports,
    Drone,
    Space,
    Speedboat,
    Passengerport,
    Seaports,
    Count
};

/// A sub-filter of the build catalogue.
enum class SearchTag : std::uint8_t { Flag, PublicTransport, Water, Air, Count };

/// The side of the job market that an arcology's jobs count on.
enum class Employment : std::uint8_t { Commercial, Industrial, Count };

/// The lower-case English word for a value: "residential", "power", "public transport".
std::string_view toText(BuildingType);
std::string_view toText(Resource);
std::string_view toText(CityService);
std::string_view toText(TransportKind);
std::string_view toText(SearchTag);
std::string_view toText(Employment);

/// The value that `toText` gives this text for. Defined for the enumerations above.
template <class Kind>
std::optional<Kind> kindFromText(std::string_view text);

} // namespace bm
