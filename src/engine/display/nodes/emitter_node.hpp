/// The node of an emitter, with its particles.
#pragma once

#include "engine/display/nodes/node.hpp"

#include <optional>
#include <vector>

namespace bm {

struct EmitterNode final : Node {
    static constexpr Kind ownKind = Kind::Emitter;
    EmitterNode() : Node(ownKind) {}

    /// Particles add nothing to a group's extent, and take no touches.
    std::optional<Rect> localBounds() override { return std::nullopt; }
    void paint(Painter& painter, const Pose& pose) override;
    void release() override;

    /// False once there is nothing more to do until it is started again.
    bool advance(double seconds);

    /// Its place and motion are in the coordinates of the group that it is tied to, else of the emitter.
    struct Particle {
        Vec2 position;
        Vec2 velocity;
        Vec2 source;
        double age = 0;
        double lifespan = 0;
        double startSize = 0;
        double finishSize = 0;
        double rotation = 0;
        double spin = 0;
        Color startColor;
        Color finishColor;
    };

    EmitterSettings settings;
    Emitter::State state = Emitter::State::Stopped;
    std::vector<Particle> particles;
    Group tiedTo;
    double elapsed = 0;
    double owed = 0; ///< the part of a particle that is due but not yet made
    bool isListed = false;
    bool removesItself = false;

private:
    Transform toParticleSpace() const;
    int particlesDue(double seconds);
    Particle makeParticle(const Transform& toSpace) const;
    void moveParticles(double seconds, Vec2 gravity);
};

} // namespace bm
