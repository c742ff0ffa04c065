/// What smokes, sprays, burns or takes off from a building on the map.
#pragma once

#include "view/render/render_context.hpp"

#include <string_view>
#include <vector>

namespace bm {

/// An episode is a balloon flight, a launch or an eruption. All of its steps end with this object.
class BuildingEffects {
public:
    /// Adds the building's steady emitter and its balloons or rocket to its group.
    BuildingEffects(const RenderContext& context, const Building& building, Group group);

    /// Whether there would be anything to do for the building.
    static bool areNeeded(const Building& building);
    /// Whether the kind has episodes. The dormant volcano has none.
    static bool canRun(std::string_view kind);

    /// Starts the episode, unless one is running or the view is in any special mode.
    void runEmitter();
    void runEmitterSoon();
    bool isAnimating() const { return isAnimating_; }

    void startFire();
    void putOutFire();
    bool isBurning() const { return !fire_.empty(); }

    /// What is switched off is frozen and hidden.
    void switchEmitters(bool on);
    void switchFire(bool on) const;
    void showRocket(bool shown) const { rocket_.setVisible(shown); }
    void fitToZoom();

private:
    struct Balloon {
        Group rig;
        Image image;
        Vec2 start;
    };

    Emitter addEmitter(const Group& parent, std::string_view name, Vec2 at);
    /// One that is switched along with the building, and removed after so long.
    Emitter addPassingEmitter(std::string_view name, Vec2 at, double lifeMs);
    void addBalloon(std::string_view frame, Vec2 start);
    void addRocket();

    void flyBalloons();
    /// Says how long the flight takes.
    double fly(const Balloon& balloon);
    void launchRocket();
    void erupt();
    void endEpisodeAfter(double ms);
    void comeBack(const Group& rig, Vec2 to, double alphaAmongAll) const;

    const RenderContext& context_;
    const BuildingSpec& kind_;
    bool mirrored_;
    Group group_;

    std::vector<Emitter> all_;
    std::vector<Emitter> switched_;
    std::vector<Emitter> fire_;
    std::vector<Emitter> trails_;
    std::vector<Balloon> balloons_;
    Group rocket_;

    double zoom_; ///< that the particles are sized for
    bool emittersOn_ = true;
    bool isAnimating_ = false;
    Task soon_;
    Scope scope_;
};

} // namespace bm
