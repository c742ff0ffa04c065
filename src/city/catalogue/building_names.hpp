/// What a building's name code alone tells about it.
#pragma once

#include <algorithm>
#include <initializer_list>
#include <string_view>

namespace bm {

/// The marker that stands on locked land.
inline constexpr std::string_view padlockName = "padlock";
inline constexpr std::string_view stockExchangeName = "c184";
inline constexpr std::string_view ringPuzzleName = "d0";
inline constexpr std::string_view chessName = "d00";
inline constexpr std::string_view balloonPortName = "m26";

constexpr bool isOneOf(std::string_view name, std::initializer_list<std::string_view> names) {
    return std::find(names.begin(), names.end(), name) != names.end();
}

constexpr bool isBuildingATree(std::string_view name) {
    return name.starts_with('t');
}
/// "tp" and a number: a tree that stands beside the path piece of that number.
constexpr bool isBuildingAPathTree(std::string_view name) {
    return name.starts_with("tp");
}
constexpr bool isBuildingALandscape(std::string_view name) {
    return name.starts_with('l');
}
constexpr bool isBuildingAFlag(std::string_view name) {
    return name.starts_with("df");
}
constexpr bool isBuildingPremium(std::string_view name) {
    return name.starts_with("pr");
}

/// Trees and landscape count as decorations too.
constexpr bool isBuildingADecoration(std::string_view name) {
    return name.starts_with('d') || isBuildingATree(name) || isBuildingALandscape(name);
}

constexpr bool isBuildingACarpark(std::string_view name) {
    return isOneOf(name, {"m69", "m70", "m71", "m72", "m73"});
}
constexpr bool isBuildingABusStop(std::string_view name) {
    return isOneOf(name, {"m1", "m2"});
}
constexpr bool isBuildingATollBooth(std::string_view name) {
    return isOneOf(name, {"m13", "m14"});
}
constexpr bool isBuildingARailStation(std::string_view name) {
    return isOneOf(name, {"m15", "m16", "m17"});
}
constexpr bool isBuildingASubwayStation(std::string_view name) {
    return isOneOf(name, {"m62", "m63", "m64"});
}
constexpr bool isBuildingALaunchPad(std::string_view name) {
    return isOneOf(name, {"m65", "m66", "m67"});
}
constexpr bool isBuildingAMarina(std::string_view name) {
    return isOneOf(name, {"m68", "m74", "m75"});
}
constexpr bool isBuildingACargoPort(std::string_view name) {
    return isOneOf(name, {"m92", "m93", "m94", "m95"});
}
constexpr bool isBuildingAPassengerPort(std::string_view name) {
    return isOneOf(name, {"m104", "m105"});
}
constexpr bool isBuildingAPort(std::string_view name) {
    return isBuildingACargoPort(name) || isBuildingAPassengerPort(name);
}
constexpr bool isBuildingATurbine(std::string_view name) {
    return isOneOf(name, {"up12", "up13"});
}

constexpr bool isBuildingADronePort(std::string_view name) {
    return isOneOf(name, {"m18", "m19", "m20", "m21", "m22", "m23", "i150", "i151", "i152"});
}

/// Whether the building has an effect that starts and stops with its animation.
constexpr bool isBuildingWithEmitter(std::string_view name) {
    return isOneOf(name, {"m26", "m65", "m66", "m67", "l240", "l241", "l7", "l12", "l22"});
}

/// Landmarks keep their names.
constexpr bool canRenameBuilding(std::string_view name) {
    return !isOneOf(
        name, {"i111", "c184", "m26", "d0", "d00", "i145", "i146", "i147", "i148", "i149", "i150", "i151", "i152"});
}

/// The number in a name code: 26 for "m26", 0 when there is none.
constexpr int numberInName(std::string_view name) {
    int number = 0;
    for (char letter : name) {
        if (letter >= '0' && letter <= '9') {
            number = number * 10 + (letter - '0');
        }
    }
    return number;
}

} // namespace bm
