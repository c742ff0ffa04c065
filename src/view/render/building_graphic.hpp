/// The graphic of one building on the map, with all that hangs on it.
#pragma once

#include "view/render/eye_tool_look.hpp"
#include "view/render/render_context.hpp"

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

class BuildingEffects;

/// What the tools have asked for a building.
struct BuildingMarks {
    Tint tint = Tint::Clear;
    bool isAnimationHidden = false;
    std::optional<float> alpha;
};

/// It must not outlast the building that it was made for.
class BuildingGraphic {
public:
    /// The graphic starts in the pool.
    BuildingGraphic(const RenderContext& context, TilePos anchor);
    ~BuildingGraphic();
    BuildingGraphic(const BuildingGraphic&) = delete;
    BuildingGraphic& operator=(const BuildingGraphic&) = delete;

    void setPresence(Presence presence);
    /// Brings a building that is in view up to date with its needs, the view mode and its marks.
    void applyLook(const BuildingMarks& marks, bool isLandHighlighted);

    const Image& image() const { return image_; }
    const std::string& textureReference() const { return textureReference_; }
    /// Null for the many buildings that have none.
    BuildingEffects* effects() const { return effects_.get(); }

private:
    const Tile& tile() const { return context_.city.map[anchor_]; }
    const Building& building() const { return tile().building; }
    bool isDragged() const { return context_.mode.drag && context_.mode.drag->start == anchor_; }
    Vec2 footprintCentre() const;
    bool takesTouches() const;

    void place() const;
    void updateWarning();
    void updateEffects();
    void updateEyeLook();
    void updateShade(bool isLandHighlighted);
    void updateFade(const BuildingMarks& marks);
    void updateLevelBar();
    void updateWash(Tint tint);
    void updateBadge();
    void switchEffects() const;

    /// The alpha that an open tool or a building dragged nearby gives it.
    std::optional<double> toolFade() const;
    void showDiamond(std::optional<Color> color);

    const RenderContext& context_;
    TilePos anchor_;
    const BuildingSpec& kind_;
    std::string textureReference_;

    Group group_;
    Image image_;
    Sprite animation_;
    Image warningIcon_;
    Image levelBar_;
    Image diamond_;
    Image badge_;
    Image standingPadlock_; ///< apart from `group_`, so that it can stand in front of its land's trees
    std::unique_ptr<BuildingEffects> effects_;

    // What is on show, so that only changes need be made.
    Presence presence_ = Presence::Hidden;
    EyeLook eyeLook_ = EyeLook::Plain;
    bool isFresh_ = true; ///< it has only just come into view
    bool wasNatural_ = true;
    int heatLayerShown_ = 0;
    std::string_view warning_;
    double shade_ = 1;
    std::array<Task, 2> shading_;
    Wash wash_;
};

} // namespace bm
