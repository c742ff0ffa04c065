/*
 * Simulates an emitter's particles and draws them as tinted, turned squares. advance() is the
 * frame's step: it counts the births that are due, moves the living, adds the newborn and reports
 * whether work is left, while paint() reads the result and changes none of it. Both rely on
 * toParticleSpace(), since particles are stored in the tied group's coordinates and must be mapped
 * back when drawn. An emitter that moves within its group so leaves its older particles where they
 * were.
 */
#include "engine/display/nodes/emitter_node.hpp"

#include "engine/display/display_core.hpp"

namespace bm {

void EmitterNode::release() {
    Node::release();
    settings = {};
    particles = {};
    tiedTo = {};
}

// Goes up to the screen and from there down into the tied group. Without a group, or with one
// whose transform has no inverse, such as one scaled to zero, it is the identity, which means the
// emitter's own coordinates.
Transform EmitterNode::toParticleSpace() const {
    const auto fromScreen = tiedTo ? tiedTo.node()->toScreen().inverse() : std::nullopt;
    return fromScreen ? *fromScreen * toScreen() : Transform{};
}

bool EmitterNode::advance(double seconds) {
    if (state == Emitter::State::Paused) return false;

    // Counted before the test for visibility, so the duration runs on while the emitter is hidden.
    // The call may also set `state` to Stopped, which the test at the end of this method then sees
    // in the same frame.
    const int due = state == Emitter::State::Playing ? particlesDue(seconds) : 0;
    if (isShown()) {
        const Transform toSpace = toParticleSpace();
        // The old ones move first: the expired make room under the maximum, and newborns start
        // unmoved at age 0.
        moveParticles(seconds, toSpace.vector(settings.gravity));
        // Births beyond the maximum are lost, not put off, as particlesDue() has already taken
        // them off `owed`.
        for (int i = 0; i < due && std::ssize(particles) < settings.maxParticles; ++i)
            particles.push_back(makeParticle(toSpace));
    } else {
        particles.clear();
    }

    if (state == Emitter::State::Playing || !particles.empty()) return true;
    if (removesItself) core->remove(*this);
    return false;
}

int EmitterNode::particlesDue(double seconds) {
    elapsed += seconds;
    // A negative duration never ends. Zero ends at the first step, and the next line then gives
    // the whole maximum as one burst.
    if (settings.duration >= 0 && elapsed >= settings.duration) state = Emitter::State::Stopped;
    if (settings.duration == 0) return settings.maxParticles;

    // Replaces as many as die: 100 particles that live 2 seconds need 50 births a second.
    const double steadyRate = settings.maxParticles / std::max(settings.particleLifespan, 0.01);
    // The fraction is carried over, or a low rate would never give birth. At 50 a second and 60
    // frames a second, 0.83 is due at first, so none is made; then 1.67, so one is made and 0.67
    // stays owed.
    owed += seconds * (settings.emissionRate > 0 ? settings.emissionRate : steadyRate);
    const double due = std::floor(owed);
    owed -= due;
    return static_cast<int>(due);
}

EmitterNode::Particle EmitterNode::makeParticle(const Transform& toSpace) const {
    const EmitterSettings& s = settings;
    const auto vary = [this](double value, double variance) { return value + variance * core->random.real(-1, 1); };
    const auto varyColor = [&](const Color& value, const Color& variance) {
        return Color{vary(value.r, variance.r), vary(value.g, variance.g), vary(value.b, variance.b),
                     vary(value.a, variance.a)};
    };
    const double angle = radians(vary(s.angle, s.angleVariance));
    // The position is mapped as a point, the velocity as a vector, which the origin does not
    // shift. The lifespan stays above zero because paint() divides by it.
    return {
        .position = toSpace.point({vary(0, s.sourcePositionVariance.x), vary(0, s.sourcePositionVariance.y)}),
        .velocity = toSpace.vector(Vec2{std::cos(angle), std::sin(angle)} * vary(s.speed, s.speedVariance)),
        .source = toSpace.origin,
        .lifespan = std::max(vary(s.particleLifespan, s.particleLifespanVariance), 0.01),
        .startSize = std::max(vary(s.startParticleSize, s.startParticleSizeVariance), 0.0),
        .finishSize = std::max(vary(s.finishParticleSize, s.finishParticleSizeVariance), 0.0),
        .rotation = vary(s.rotationStart, s.rotationStartVariance),
        .spin = vary(s.spin, s.spinVariance),
        .startColor = varyColor(s.startColor, s.startColorVariance),
        .finishColor = varyColor(s.finishColor, s.finishColorVariance),
    };
}

void EmitterNode::moveParticles(double seconds, Vec2 gravity) {
    // Exponential decay makes drag independent of the frame rate: two half steps keep as much
    // speed as one whole step.
    const double keptSpeed = std::exp(-settings.drag * seconds);
    const bool orbits = settings.radialAcceleration != 0 || settings.tangentialAcceleration != 0;
    for (Particle& particle : particles) {
        Vec2 acceleration = gravity;
        // Dividing by the length gives a pull of the same strength at any distance. A particle
        // exactly on its source has no direction, and would divide by zero.
        if (const Vec2 away = particle.position - particle.source; orbits && away != Vec2{})
            acceleration +=
                (away * settings.radialAcceleration + Vec2{-away.y, away.x} * settings.tangentialAcceleration) /
                away.length();
        particle.velocity = particle.velocity * keptSpeed + acceleration * seconds;
        particle.position += particle.velocity * seconds;
        particle.age += seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifespan; });
}

void EmitterNode::paint(Painter& painter, const Pose& pose) {
    if (particles.empty()) return;
    auto paint = painter.paintOf(settings.picture);
    const auto fromSpace = toParticleSpace().inverse();
    if (!paint || !fromSpace) return;
    paint->blend = settings.blend;
    const Transform toPixels = pose.toPixels * *fromSpace;

    for (const Particle& particle : particles) {
        const double t = particle.age / particle.lifespan;
        // Taken from the painter's scale and not from the pose, so scaling the emitter does not
        // enlarge its particles.
        const double side = std::lerp(particle.startSize, particle.finishSize, t) * painter.pixelsPerUnit();
        const Vec2 centre = toPixels.point(particle.position);
        // A turned square needs up to 1.41 times its side: one of 10 pixels spans 14.1 at 45
        // degrees.
        if (!painter.reaches(Rect::around(centre, Vec2{side, side} * std::numbers::sqrt2))) continue;

        double degrees = particle.rotation + particle.spin * particle.age;
        if (settings.alignToMotion) {
            const Vec2 way = toPixels.vector(particle.velocity);
            degrees += std::atan2(way.y, way.x) / radians(1);
        }
        Color tint = mix(particle.startColor, particle.finishColor, t);
        // `fadeIn` is a share of the life, not a time: at 0.2, a particle a tenth through its life
        // has half its alpha. With zero the division is never reached.
        tint.a *= pose.alpha * (t < settings.fadeIn ? t / settings.fadeIn : 1);
        painter.image(*paint, Transform::of(centre, {side, side}, degrees) * Transform{.origin = {-0.5, -0.5}},
                      Pixel::of(tint));
    }
}

} // namespace bm
