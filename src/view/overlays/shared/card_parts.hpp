/// What the cards of the catalogue, of a building on the map and of the warehouse have in common.
#pragma once

#include "base/enum_array.hpp"
#include "city/catalogue/building_kinds.hpp"
#include "engine/display/group.hpp"
#include "view/render/card_pictures.hpp"

#include <functional>

namespace bm {

struct SceneContext;
struct Ui;

inline constexpr EnumArray<CityService, Color> serviceColors{Color{0, 0, 0.6}, Color{0.6, 0, 0}, Color{0, 0.6, 0},
                                                             Color{0.6, 0.6, 0}, Color{0.6, 0.3, 0}};

/// The lit hollow in which a card's picture stands, with the ribbon of a city service down its left side.
void addPictureStage(const Ui& ui, const Group& card, const Rect& area, const BuildingSpec& kind);
/// The building, as large as it fits the area without growing coarse.
Group addFittedBuilding(MapArt& art, const Group& parent, const Rect& area, const BuildingSpec& kind,
                        BuildingImageOptions options = {});

/// "you have 3 of these", in red once there are too many for the ranking.
void addOwnedCount(SceneContext& scene, const Group& parent, Vec2 at, const BuildingSpec& kind, const Color& color);
/// The number of copies in store, named "warehouse". Nothing if there are none.
void addWarehouseLink(const Ui& ui, const Group& parent, Vec2 at, const BuildingSpec& kind,
                      std::function<void()> onChosen);
/// With the level that opens it, unless the kind is premium.
void addPadlock(const Ui& ui, const Group& parent, Vec2 at, const BuildingSpec& kind, double scale);

} // namespace bm
