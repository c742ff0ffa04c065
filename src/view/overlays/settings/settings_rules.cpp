#include "view/overlays/settings/settings_rules.hpp"

#include "base/numbers.hpp"
#include "city/state/player_settings.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

/// The slider's positions to one whole unit of perspective.
constexpr double sliderScale = 500;

bool isLetter(char character) {
    return (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z');
}

bool isMadeOfLettersAnd(std::string_view text, std::string_view others) {
    return !text.empty() && std::ranges::all_of(text, [others](char character) {
        return isLetter(character) || others.find(character) != std::string_view::npos;
    });
}

} // namespace

bool isValidEmail(std::string_view address) {
    const std::size_t at = address.find('@');
    const std::size_t lastDot = address.rfind('.');
    if (at == std::string_view::npos || lastDot == std::string_view::npos || lastDot < at) return false;
    const std::string_view ending = address.substr(lastDot + 1);
    return isMadeOfLettersAnd(address.substr(0, at), "0123456789._%+-") &&
           isMadeOfLettersAnd(address.substr(at + 1, lastDot - at - 1), "0123456789.-") &&
           isMadeOfLettersAnd(ending, "") && ending.size() >= 2;
}

double sliderPositionOf(double perspective) {
    return mclamp((1 - perspective) * sliderScale, 0, 100);
}

double perspectiveAt(double sliderPosition, bool isHeld) {
    const double steps = isHeld ? 1000 : 100;
    const double perspective = std::floor((sliderScale - sliderPosition) * steps / sliderScale) / steps;
    return mclamp(perspective, PlayerSettings::minYScaleOffset, PlayerSettings::maxYScaleOffset);
}

double previewShade(double noise, bool isLocked) {
    return mclamp(noise, 0.25, 0.6) + 0.4 - (isLocked ? 0.2 : 0);
}

bool isLockedAfterHardReset(TilePos tile) {
    constexpr int reach = 10;
    return std::abs(tile.x - maxTilesX / 2) > reach || std::abs(tile.y - maxTilesY / 2) > reach;
}

} // namespace bm
