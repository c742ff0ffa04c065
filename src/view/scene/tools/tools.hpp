/// The tools that edit the map: opens them, and clears the screen after them.
#pragma once

#include "base/tile_pos.hpp"
#include "city/world/screen_state.hpp"
#include "view/scene/core/holds.hpp"
#include "view/ui/scenes/overlay_result.hpp"

#include <memory>

namespace bm {

class MapTool;
class ToolBanner;
struct SceneContext;

/// Opening a tool does all that it takes: it sets `uiMode`, hides the HUD, stops traffic and shows banner and bar.
class Tools {
public:
    explicit Tools(SceneContext& scene);
    ~Tools();

    void openTransport(results::AddRoad::Kind kind);
    void openWater();
    void openTextures();
    void openForest();
    void openBulldozer();
    /// Each begins with the building anchored there marked.
    void openDelete(TilePos first);
    void openStore(TilePos first);
    /// Removes that one building without a question.
    void deleteBuilding(TilePos anchor);

    /// Takes down the banner, the highlights, a building's pop-up and the offer of land. Safe at any time:
    /// a tool that would be left without its buttons is cancelled.
    void hideOverlays();
    /// Null without a tool, and while a building is in hand, which is the `Placement`'s.
    MapTool* inHand() const { return tool_.get(); }

    /// For the tools themselves: the bars make way until `close`.
    void hideBars();
    /// The same, and replaces the banner by that of the present `uiMode`.
    ToolBanner& showToolBanner();
    /// Null while there is none.
    ToolBanner* banner() const { return banner_.get(); }
    /// Fades the design grid in or out, unless it is always shown.
    void showGrid(double alpha) const;
    /// Ends a session whose edits have been kept or undone.
    void close();

    /// A building has been put down, or a network's tool closed: whether its changes were kept.
    Signal<void(Tool tool, bool wasKept)> done;

private:
    template <typename Kind, typename... Options>
    void open(Options... options);
    void takeDownOverlays();

    SceneContext& scene_;
    std::shared_ptr<MapTool> tool_;
    std::unique_ptr<ToolBanner> banner_;
    Hold hold_;
    Scope scope_;
};

} // namespace bm
