/// The closed sets that describe a kind of building, and their text forms in files and on the screen.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string_view>

namespace bm {

enum class BuildingType : std::uint8_t {
    admin, ///< The padlock only; never listed.
    residential,
    commercial,
    industrial,
    community,
    sports,
    utilities,
    transport,
    decorations,
    arcologies,
    count
};

enum class Resource : std::uint8_t { power, water, food, trash, count };

inline constexpr std::array allResources{Resource::power, Resource::water, Resource::food, Resource::trash};

/// The money that one traded unit of a resource brings or costs. All four trade alike.
constexpr int sellPrice(Resource) {
    return 3;
}

/// `emergency` counts as police, fire and health together.
enum class CityService : std::uint8_t { police, fire, health, education, emergency, count };

/// The services that a building can be covered by.
inline constexpr std::array basicServices{CityService::police, CityService::fire, CityService::health,
                                          CityService::education};

/// Whether a building that offers `offered` gives the basic service `wanted`.
constexpr bool provides(CityService offered, CityService wanted) {
    return offered == wanted || (offered == CityService::emergency && wanted != CityService::education);
}

enum class TransportKind : std::uint8_t {
    buses,
    train,
    subway,
    balloon,
    airports,
    drone,
    space,
    speedboat,
    passengerport,
    seaports,
    count
};

/// A sub-filter of the build catalogue.
enum class SearchTag : std::uint8_t { flag, publicTransport, water, air, count };

/// The side of the job market that an arcology's jobs count on.
enum class Employment : std::uint8_t { commercial, industrial, count };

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
