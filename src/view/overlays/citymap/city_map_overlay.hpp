/// The whole city in one picture, under any of its transport networks. A tap goes to that place.
#pragma once

#include "view/overlays/citymap/map_frame.hpp"
#include "view/overlays/citymap/transport_layers.hpp"
#include "view/ui/scenes/overlay.hpp"

#include <cstdint>
#include <optional>
#include <string>

namespace bm {

struct SceneContext;

class CityMapOverlay : public Overlay {
public:
    explicit CityMapOverlay(const SceneSetup& setup);

private:
    void exitScene() override;

    void showScenery(bool isShown) const;
    void addControls();
    void addFigure(double y, const std::string& label, std::int64_t value);
    void openLegend(Vec2 at);

    void showPicture();
    void liftCover();
    void markFires() const;
    void goTo(Vec2 point);

    void drawLayers(std::optional<TransportLayer> justSwitchedOn);
    Image addCanvas(const LayerSwitches& switches) const;
    Image addPictureOf(const Group& mapSpace, const Group& parent, int halvings) const;

    SceneContext& scene_;
    const MapFrame frame_;
    const LayerPainter painter_;
    LayerSwitches switches_{};
    bool tapsAllowed_ = true;

    Group map_; ///< its origin is the middle of the frame
    Image picture_;
    Shape dimming_;
    Group canvases_;
};

} // namespace bm
