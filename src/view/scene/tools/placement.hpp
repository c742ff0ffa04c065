/// The building in the player's hand: its outline, the buttons around it, and the finger that drags it.
#pragma once

#include "city/actions/building_placement.hpp"
#include "view/render/building_outline.hpp"

#include <optional>

namespace bm {

struct SceneContext;

class Placement {
public:
    explicit Placement(SceneContext& scene) : scene_(scene) {}

    /// Puts a new building near the middle of the screen, or tells the player that there is no room for it.
    /// With `draggedTo` it hangs on the finger that is down at that screen point. An order without a kind is ignored.
    void startBuildingPlacement(const PlacementOrder& order, std::optional<Vec2> draggedTo = {});
    /// Picks up the building anchored there with the touch that has just begun on it.
    void startMove(TilePos anchor, const Touch& touch);
    /// Puts back a building that is being placed or moved. Harmless at any other time.
    void cancelPlacement();

    bool isActive() const;

    /// A touch on the building in hand. Returns whether it was used.
    bool onBuildingTouch(const Touch& touch);
    /// A tap on the map.
    void moveTo(TilePos tile);

private:
    /// False if there is no room.
    bool start(const PlacementOrder& order, std::optional<Vec2> draggedTo);
    void reportNoSpace(const BuildingSpec& spec);
    void showPrice() const;
    void addMoveOverlay();
    void addButtons();
    void addRecentreControl();
    /// The way on the map from a touch on the building to its lowest tile.
    Vec2 gripOf(const Touch& touch) const;
    void grab(int touchId, Vec2 grip = {});
    bool onDrag(const Touch& touch);
    void followBuilding() const;

    void recentre() const;
    void mirror();
    void confirm();
    void reportPurchase(const PlacementOutcome& outcome) const;
    void continueChain(TilePos from);
    void saveAndRecalculate();
    void cancel();
    void sendToWarehouse();

    SceneContext& scene_;
    PlacementOrder order_;
    PlacementCharge charge_;
    bool isChainRunning_ = false; ///< Rapid building owes a save and the rebuilds.
    std::optional<int> finger_;   ///< The touch that drags the building.
    Vec2 grip_;                   ///< Kept while it is dragged: seized by its roof, it must not jump up there.
    Group controls_;
    Group handle_; ///< Holds the focus of that touch.
    BuildingOutline outline_;
    Image yesButton_;
    Scope scope_;
};

} // namespace bm
