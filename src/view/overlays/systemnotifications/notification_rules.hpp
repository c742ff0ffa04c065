/// What a notification from the city server gives, and which icon it bears.
#pragma once

#include "view/ui/scenes/overlay_result.hpp"

#include <optional>
#include <string_view>

namespace bm {

class Catalogue;

/// The first of its money, gold and building, as the result that hands it over. Nothing if it has none of them; a
/// building that the player could not own is none.
std::optional<OverlayResult> rewardOf(const SystemNotification& notification, const Catalogue& catalogue);

/// The frame for a notification's `imageurl`.
std::string_view notificationIcon(std::string_view imageurl);

} // namespace bm
