/// The card of one building on the map: its figures and its troubles, and the buttons that act on it.
#pragma once

#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace bm {

struct Building;
struct BuildingSpec;
struct BuildingWarnings;
struct SceneContext;
struct UpgradeQuote;

class BuildingInfoOverlay : public Overlay {
public:
    BuildingInfoOverlay(const SceneSetup& setup, const screens::BuildingInfo& request);

    void exitScene() override;

private:
    enum class Copies { This, All };

    struct Action {
        std::string label;
        std::function<void(const Button&)> act;
        bool isPurchase = false;
        bool isRemoval = false;
    };

    const Building& building() const;
    void addCountStrip();
    void browseTo(std::optional<TilePos> anchor);

    /// Rebuilds all that depends on which copy is on show, and on its level.
    void refreshBuildingInfo();
    void addPicture(const BuildingWarnings& warnings);

    void addActionRow(const BuildingWarnings& warnings);
    Action upgradeAction(std::string label, Copies copies);
    std::optional<Action> sideAction(const BuildingWarnings& warnings);

    void openUpgradePanel(const Button& button, Copies copies);
    void buy(const UpgradeQuote& quote);
    void playUpgradeEffect() const;

    SceneContext& scene_;
    TilePos anchor_;
    const BuildingSpec& kind_;
    /// Those that were upgraded in this showing, and that the city has yet to be told of.
    std::vector<TilePos> upgradedTiles_;

    Group card_;
    Group effects_; ///< behind the picture
    Group content_;
    Button upgradeButton_;
};

} // namespace bm
