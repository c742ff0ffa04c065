#include "view/render/building_effects.hpp"

#include "engine/display/display.hpp"
#include "engine/system/event_loop.hpp"
#include "view/render/building_parts.hpp"

namespace bm {

namespace {

constexpr std::string_view volcanoName = "l240";

/// The volcano and the geysers.
bool erupts(std::string_view kind) {
    return isOneOf(kind, {volcanoName, "l7", "l12", "l22"});
}

struct LaunchPad {
    std::string_view name;
    Vec2 rocketAt;
    std::array<Vec2, 2> trailsAt; ///< Just inside the nozzles of its picture.
    int shortestClimb;            ///< ms
    int longestClimb;
};

constexpr LaunchPad launchPads[] = {
    {"m65", {-0.25, -139.5}, {{{5, -70}, {-5, -70}}}, 20'000, 25'000},
    {"m66", {-1, -133}, {{{13, -70}, {-15, -70}}}, 12'500, 15'000},
    {"m67", {-1, -133.5}, {{{-6, -69}, {4, -69}}}, 15'000, 20'000},
};

const LaunchPad& launchPadNamed(std::string_view name) {
    return *std::find_if(std::begin(launchPads), std::end(launchPads),
                         [&](const auto& pad) { return pad.name == name; });
}

void switchAll(const std::vector<Emitter>& emitters, bool on) {
    for (const Emitter& emitter : emitters) {
        emitter.setVisible(on);
        if (!on) {
            emitter.pause();
        } else if (emitter.state() == Emitter::State::Paused) {
            emitter.start();
        }
    }
}

} // namespace

BuildingEffects::BuildingEffects(const RenderContext& context, const Building& building, Group group)
    : context_(context), kind_(*building.spec), mirrored_(building.mirrorBuilding), group_(std::move(group)),
      zoom_(context.view.camera.projection().zoom) {
    if (!kind_.emitter.empty() && !isOneOf(kind_.emitter, {"geyser", "volcano"})) {
        const Emitter steady = getBuildingEmitter(group_, kind_, mirrored_);
        scaleParticles(steady, zoom_);
        all_ = switched_ = {steady};
    }
    if (kind_.name == balloonPortName) {
        addBalloon("balloon3", {-78.5, -84.25});
        addBalloon("balloon1", {-2.25, -120.25});
    }
    if (isBuildingALaunchPad(kind_.name)) addRocket();
}

bool BuildingEffects::areNeeded(const Building& building) {
    return building.isOnFire || !building->emitter.empty() || isBuildingWithEmitter(building->name);
}

bool BuildingEffects::canRun(std::string_view kind) {
    return kind == balloonPortName || isBuildingALaunchPad(kind) || erupts(kind);
}

Emitter BuildingEffects::addEmitter(const Group& parent, std::string_view name, Vec2 at) {
    Emitter emitter = parent.addEmitter(effectFile(name));
    emitter.setPosition(at);
    scaleParticles(emitter, zoom_);
    std::erase_if(all_, std::logical_not());
    all_.push_back(emitter);
    return emitter;
}

Emitter BuildingEffects::addPassingEmitter(std::string_view name, Vec2 at, double lifeMs) {
    constexpr double fadeMs = 1000;
    Emitter emitter = addEmitter(group_, name, at);
    emitter.after(lifeMs - fadeMs, [emitter] { emitter.fadeAway(fadeMs); });
    std::erase_if(switched_, std::logical_not());
    switched_.push_back(emitter);
    switchAll(switched_, emittersOn_);
    return emitter;
}

void BuildingEffects::addBalloon(std::string_view frame, Vec2 start) {
    const Group rig = group_.addGroup(start);
    rig.setScale(artScale);
    rig.addCircle({.at = {0, 50}, .radius = 35, .color = black, .alpha = 0.1}).setScale({1, 0.5});
    balloons_.push_back({rig, rig.addImage(context_.art.planes.frame(frame)), start});
}

void BuildingEffects::addRocket() {
    const LaunchPad& pad = launchPadNamed(kind_.name);
    rocket_ = group_.addGroup();
    rocket_.setName("rocket");
    for (const Vec2 at : pad.trailsAt) {
        trails_.push_back(addEmitter(rocket_, "rockettrail", at));
        trails_.back().stop();
    }
    rocket_.addImage(context_.art.planes.frame(pad.name), {.at = pad.rocketAt, .scale = artScale});
}

void BuildingEffects::runEmitter() {
    const ViewMode& mode = context_.mode;
    if (isAnimating_ || mode.eyeTool || mode.gridView || mode.tool != Tool::None || !mode.hasDetail) return;

    if (kind_.name == balloonPortName) {
        flyBalloons();
    } else if (rocket_) {
        launchRocket();
    } else if (erupts(kind_.name)) {
        erupt();
    }
}

void BuildingEffects::runEmitterSoon() {
    soon_.cancel();
    soon_ = context_.art.display.loop().after(scope_, 500, [this] { runEmitter(); });
}

void BuildingEffects::endEpisodeAfter(double ms) {
    isAnimating_ = true;
    context_.art.display.loop().after(scope_, ms, [this] { isAnimating_ = false; });
}

void BuildingEffects::flyBalloons() {
    // The episode is timed by the last balloon alone.
    double flightMs = 0;
    for (const Balloon& balloon : balloons_) flightMs = fly(balloon);
    endEpisodeAfter(flightMs);
}

double BuildingEffects::fly(const Balloon& balloon) {
    constexpr double riseMs = 7000;
    const auto draw = [this](int low, int high) { return 1.0 * context_.random.between(low, high); };
    const double wait = draw(2000, 5000);
    const double flight = draw(90'000, 110'000);
    // The wind blows to the right of the screen, whichever way the building faces.
    const Vec2 drift{draw(750, 1250) * (mirrored_ ? -1 : 1), draw(-100, 100)};

    balloon.image.tweenTo({.y = -draw(100, 200)}, {.time = riseMs, .delay = wait, .easing = easing::inOutSine});
    balloon.rig.tweenTo({.x = drift.x, .relative = true}, {.time = flight, .delay = wait, .easing = easing::inSine});
    balloon.rig.tweenTo({.y = drift.y, .relative = true},
                        {.time = flight - riseMs, .delay = wait + riseMs, .easing = easing::inSine});
    balloon.rig.tweenTo({.alpha = 0}, {.time = 1000, .delay = flight - 1000, .onComplete = [this, balloon] {
                                           balloon.image.setY(0);
                                           comeBack(balloon.rig, balloon.start, 0);
                                       }});
    return wait + flight;
}

void BuildingEffects::launchRocket() {
    constexpr double countdownMs = 1000;
    constexpr double vanishMs = 500;
    const LaunchPad& pad = launchPadNamed(kind_.name);
    const double climbMs = context_.random.between(pad.shortestClimb, pad.longestClimb);
    isAnimating_ = true;

    const Emitter smoke = addPassingEmitter("rocketsmoke", {0, -50}, 5000);
    smoke.setScale({1.25, 0.5});
    smoke.setAlpha(0);
    smoke.fadeIn(2000);
    rocket_.toFront();

    for (const Emitter& trail : trails_) {
        trail.setScale({1, 0.01});
        trail.setAlpha(0);
        trail.tweenTo({.yScale = 1}, {.time = climbMs / 8, .delay = countdownMs, .easing = easing::inSine});
        trail.tweenTo({.alpha = 1}, {.time = 3000, .delay = countdownMs, .onStart = [trail] { trail.start(); }});
        trail.tweenTo({.alpha = 0},
                      {.time = vanishMs, .delay = climbMs - vanishMs, .onStart = [trail] { trail.stop(); }});
    }
    rocket_.tweenTo({.alpha = 0}, {.time = vanishMs, .delay = climbMs - vanishMs});
    rocket_.tweenTo({.y = -7500},
                    {.time = climbMs, .delay = countdownMs, .easing = easing::inSine, .onComplete = [this] {
                         comeBack(rocket_, {}, 0.4);
                         isAnimating_ = false;
                     }});
}

void BuildingEffects::erupt() {
    const Vec2 vent{kind_.emitterX, kind_.emitterY};
    const bool isVolcano = kind_.name == volcanoName;
    const double ms = isVolcano ? 10'000 : 15'000;
    if (isVolcano) addPassingEmitter("volcanosmoke", vent, ms).setScale({mirrored_ ? -1.0 : 1.0, 1});
    addPassingEmitter(isVolcano ? "volcano" : "geyser", vent, ms);
    endEpisodeAfter(ms);
}

/// The eye tool may have been switched on during the flight.
void BuildingEffects::comeBack(const Group& rig, Vec2 to, double alphaAmongAll) const {
    const ViewMode& mode = context_.mode;
    double alpha = 1;
    if (mode.eyeTool && !context_.city.gameStats.settings.enhancedEyeTool) {
        alpha = 0;
    } else if (mode.eyeTool && mode.eyeToolCategory != BuildingType::Transport) {
        alpha = mode.eyeToolCategory ? 0.4 : alphaAmongAll;
    }
    rig.cancelTweens();
    rig.setPosition(to);
    rig.tweenTo({.alpha = alpha}, {.time = 500});
}

void BuildingEffects::startFire() {
    for (const TilePos cell : footprint({0, 0}, kind_.size)) {
        const Vec2 at = gridToScreenXY(cell) - gridToScreenXY(0, 0);
        for (const std::string_view name : {"firesmoke", "fire"}) fire_.push_back(addEmitter(group_, name, at));
    }
}

void BuildingEffects::putOutFire() {
    for (const Emitter& emitter : std::exchange(fire_, {})) {
        emitter.stop();
        emitter.removeWhenSpent();
    }
}

void BuildingEffects::switchEmitters(bool on) {
    emittersOn_ = on;
    switchAll(switched_, on);
}

void BuildingEffects::switchFire(bool on) const {
    switchAll(fire_, on);
}

void BuildingEffects::fitToZoom() {
    const double zoom = context_.view.camera.projection().zoom;
    const double factor = zoom / std::exchange(zoom_, zoom);
    for (const Emitter& emitter : all_) scaleParticles(emitter, factor);
}

} // namespace bm
