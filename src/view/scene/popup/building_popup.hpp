/// What a tapped building shows: its name, an outline and, in the player's own city, a ring of buttons.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

namespace bm {

struct Building;
struct SceneContext;

/// It lives in the `MapControls`, and goes when they are closed or replaced.
class BuildingPopup {
public:
    enum class Form { Full, OutlineOnly };

    explicit BuildingPopup(SceneContext& scene) : scene_(scene) {}

    /// Does nothing unless a building is anchored there.
    void addInfoOverlay(TilePos at, Form form = Form::Full);
    /// Brings the building anchored there to the middle of the screen, and selects it as a tap would.
    void findBuildingInMyCity(TilePos at) const;

private:
    void addLabel(const Building& building) const;
    void addButtons(TilePos at);
    void addSecondButton(TilePos at);
    void addUpgradeButton(TilePos at);
    void copy(TilePos at);

    SceneContext& scene_;
    Scope scope_;
};

} // namespace bm
