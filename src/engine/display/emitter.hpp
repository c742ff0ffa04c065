/// Particle emitters.
#pragma once

#include "engine/display/display_object.hpp"

namespace bm {

/// An emitter file is a JSON object with these keys. A pair is [x, y], a colour [r, g, b, a]. Each particle draws
/// every value from the plain key plus or minus its variance. Times are seconds, angles degrees clockwise from the
/// right, and y runs downwards.
struct EmitterSettings {
    /// "texture": a packaged image, or one of "glow", "disc", "puff", "star", "streak", "square" and "ring".
    Picture picture;
    BlendMode blend = BlendMode::Normal; ///< "normal", "add" or "screen"
    int maxParticles = 50;
    double emissionRate = 0; ///< a second; at 0, maxParticles / particleLifespan
    double duration = -1;    ///< how long it emits; below 0 for ever; at 0 all the particles come in one burst
    double particleLifespan = 1, particleLifespanVariance = 0;
    Vec2 position; ///< where a new emitter stands
    Vec2 sourcePositionVariance;
    double angle = -90, angleVariance = 0;
    double speed = 0, speedVariance = 0;
    Vec2 gravity;
    double drag = 0; ///< how fast speed is lost, a second
    double radialAcceleration = 0, tangentialAcceleration = 0;
    /// Sizes are in screen units, whatever the scale of the emitter and the groups above it.
    double startParticleSize = 10, startParticleSizeVariance = 0;
    double finishParticleSize = 10, finishParticleSizeVariance = 0;
    double rotationStart = 0, rotationStartVariance = 0;
    double spin = 0, spinVariance = 0; ///< a second
    bool alignToMotion = false;        ///< the picture's x axis follows the particle's way
    Color startColor, startColorVariance = transparent;
    Color finishColor, finishColorVariance = transparent;
    double fadeIn = 0; ///< the share of its life over which a particle appears
};

class Emitter : public DisplayObject {
public:
    using DisplayObject::DisplayObject;

    enum class State { Playing, Paused, Stopped };

    /// Goes on after a pause; otherwise emits for the whole duration anew.
    void start() const;
    /// Emits no more; the particles in the air live out their time.
    void stop() const;
    /// Freezes the particles.
    void pause() const;
    /// Drops the particles and starts.
    void restart() const;
    State state() const;
    int particleCount() const;

    /// This emitter's own settings; those of a dead one are a dummy.
    EmitterSettings& settings() const;
    /// Particles move with the emitter, unless they are tied to a group above it, in which they then stay behind as it
    /// moves. Tie them to the stage to set them free.
    void tieParticlesTo(const Group& group) const;
    /// Removes the emitter once it has stopped and its last particle has gone.
    void removeWhenSpent() const;
};

} // namespace bm
