/// The burst of notes or coins that flies into the top bar when the player is paid.
#pragma once

#include "city/state/currency.hpp"

#include <cstdint>
#include <string_view>

namespace bm {

struct SceneContext;

constexpr std::string_view currencyIcon(Currency currency) {
    return currency == Currency::Gold ? "gold" : "money";
}

/// One icon for each whole unit of `amount`, and 25 at most. It pays nothing itself.
void animateResourcesIcon(SceneContext& scene, Currency kind, double amount);

/// The icons, and a line in the message bar that names the amount.
void announceCredit(SceneContext& scene, Currency kind, std::int64_t amount, int messageMs = 1000);

} // namespace bm
