/// The offer to unlock a kind of building ahead of its level: for money, for gold or for watching an ad.
#pragma once

#include "view/overlays/addbuilding/catalogue_card.hpp"

namespace bm {

/// Covers the card until it is closed, or an option is chosen.
void showUnlockPanel(SceneContext& scene, const Group& card, Vec2 cardSize, const BuildingSpec& kind,
                     const CatalogueCardActions& actions);

} // namespace bm
