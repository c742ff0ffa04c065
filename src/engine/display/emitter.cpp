#include "engine/display/emitter.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/nodes/emitter_node.hpp"

namespace bm {

namespace {

void wake(EmitterNode& emitter) {
    if (!std::exchange(emitter.isListed, true))
        emitter.core->busyEmitters.push_back(std::static_pointer_cast<EmitterNode>(emitter.self));
}

} // namespace

void Emitter::start() const {
    auto* emitter = nodeAs<EmitterNode>(*this);
    if (!emitter) return;
    if (emitter->state != State::Paused) emitter->elapsed = 0;
    // The first particle comes at once, however slow the rate.
    if (emitter->state == State::Stopped) emitter->owed = 1;
    emitter->state = State::Playing;
    wake(*emitter);
}

void Emitter::stop() const {
    auto* emitter = nodeAs<EmitterNode>(*this);
    if (!emitter) return;
    emitter->state = State::Stopped;
    wake(*emitter);
}

void Emitter::pause() const {
    auto* emitter = nodeAs<EmitterNode>(*this);
    if (emitter && emitter->state == State::Playing) emitter->state = State::Paused;
}

void Emitter::restart() const {
    if (auto* emitter = nodeAs<EmitterNode>(*this)) emitter->particles.clear();
    stop();
    start();
}

Emitter::State Emitter::state() const {
    const auto* emitter = nodeAs<EmitterNode>(*this);
    return emitter ? emitter->state : State::Stopped;
}

int Emitter::particleCount() const {
    const auto* emitter = nodeAs<EmitterNode>(*this);
    return emitter ? static_cast<int>(emitter->particles.size()) : 0;
}

EmitterSettings& Emitter::settings() const {
    if (auto* emitter = nodeAs<EmitterNode>(*this)) return emitter->settings;
    thread_local EmitterSettings dummy;
    return dummy = {};
}

void Emitter::tieParticlesTo(const Group& group) const {
    auto* emitter = nodeAs<EmitterNode>(*this);
    if (emitter && std::exchange(emitter->tiedTo, group) != group) emitter->particles.clear();
}

void Emitter::removeWhenSpent() const {
    if (auto* emitter = nodeAs<EmitterNode>(*this)) emitter->removesItself = true;
}

} // namespace bm
