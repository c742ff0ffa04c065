/// The burst of notes or coins that flies into the top bar when the player is paid.
#pragma once

#include "view/ui/scenes/overlay_result.hpp"

namespace bm {

struct SceneContext;

constexpr std::string_view currencyIcon(results::Currency currency) {
    return currency == results::Currency::Gold ? "gold" : "money";
}

/// One icon for each whole unit of `amount`, and 25 at most. It pays nothing itself.
void animateResourcesIcon(SceneContext& scene, results::Currency kind, double amount);

/// The icons, and a line in the message bar that names the amount.
void announceCredit(SceneContext& scene, results::Currency kind, std::int64_t amount, int messageMs = 1000);

} // namespace bm
