/// The game's main screen. It stays for the whole run: overlays come and go above it, and visits replace its map.
#pragma once

#include "view/scene/core/scene_context.hpp"
#include "view/scene/popup/map_touches.hpp"
#include "view/scene/scene_keys.hpp"
#include "view/scene/scene_listener.hpp"
#include "view/scene/suspension.hpp"
#include "view/ui/scenes/scene.hpp"

#include <string_view>

namespace bm {

/// It only starts its parts and hands over between them and the overlays; see `SceneContext` for the parts.
class CityScene : public Scene {
public:
    CityScene(const SceneSetup& setup, const SceneServices& services);

    void enterScene() override;
    void overlayBegan(std::string_view sceneName) override;
    void overlayEnded(std::string_view sceneName, const OverlayResult& result) override;

    /// Ends play, saves and uploads the player's own city, and quits. Only the first call counts.
    void saveAndClose();

    SceneContext parts;

private:
    void addDebugAids() const;
    void waitForCityData();
    void checkVersion();
    void startHousekeeping();

    SceneListener listener_{parts};
    Suspension suspension_{parts};
    MapTouches touches_{parts};
    SceneKeys keys_{parts, [this] { saveAndClose(); }};
    Hold overlay_; ///< From the moment that one is asked for.
    Hold behindOverlay_;
    Task freezing_;
    Hold end_;
    bool isClosing_ = false;
};

/// Null until start-up has got that far.
CityScene* findCityScene(const Ui& ui);

} // namespace bm
