#include "engine/display/display_core.hpp"

#include "engine/display/nodes/emitter_node.hpp"
#include "engine/display/window.hpp"
#include "engine/system/real_clock.hpp"

#include <cstdio>
#include <stdexcept>

namespace bm {

namespace {

/// After a stall, particles take one modest step rather than leap.
constexpr double longestParticleStepMs = 100;
/// Shader time starts over, before single precision makes it coarse.
constexpr double shaderTimePeriodSeconds = 4 * 3600;

} // namespace

DisplayCore::DisplayCore(Display& owner, Window& gameWindow, EventLoop& eventLoop, const Files& files)
    : display(owner), window(gameWindow), loop(eventLoop), atlas(std::make_shared<Atlas>(window, loop)),
      textures(files, atlas), shaders(files), batcher(shaders), tweens(loop), emitterFiles(files, textures),
      root(makeRoot()), offstage(makeRoot()), stage(root.addGroup()), systemLayer(root.addGroup()), input(loop, root),
      screen(Screen::of(window.pixelSize())) {
    loop.on(FramePhase::Animate, scope, [this] { advanceEmitters(); });
    loop.on(FramePhase::Cleanup, scope, [this] { freeRemoved(); });
}

DisplayCore::~DisplayCore() {
    bury(*root.node());
    bury(*offstage.node());
    freeRemoved();
    atlas->shutDown();
}

Group DisplayCore::makeRoot() {
    auto node = std::make_shared<GroupNode>();
    node->core = this;
    node->self = node;
    return Group(node);
}

void DisplayCore::remove(Node& node) {
    const std::size_t first = removed_.size();
    bury(node);
    // Listeners may remove more, and so make the list grow.
    const std::size_t end = removed_.size();
    for (std::size_t i = first; i < end; ++i)
        if (const NodeExtras* extras = removed_[i]->extras.get()) extras->removed.emit();
}

void DisplayCore::bury(Node& node) {
    node.alive = false;
    if (node.parent) node.parent->unlink(node);
    removed_.push_back(std::move(node.self));
    if (node.kind != Node::Kind::Group) return;
    auto& group = static_cast<GroupNode&>(node);
    while (group.first) bury(*group.first);
}

void DisplayCore::freeRemoved() {
    // What a listener captured may remove more objects as it goes.
    while (!removed_.empty())
        for (const auto& node : std::exchange(removed_, {})) node->release();
}

void DisplayCore::advanceEmitters() {
    const double now = loop.nowMs();
    const double seconds = std::min(now - std::exchange(lastFrameMs_, now), longestParticleStepMs) / 1000;
    for (const auto& emitter : std::exchange(busyEmitters, {})) {
        if (emitter->alive && emitter->advance(seconds))
            busyEmitters.push_back(emitter);
        else
            emitter->isListed = false;
    }
}

DrawStats DisplayCore::render(Node& node, const Pose& pose, double pixelsPerUnit, const RenderTarget& target) {
    DrawStats result;
    atlas->withRoom([&] {
        atlas->collect();
        // What drawing costs is real time, whichever clock the game runs on.
        const RealClock stopwatch;
        const double startMs = stopwatch.nowMs();
        do {
            batcher.begin(target.size);
            Painter(*this, batcher, target, pixelsPerUnit).draw(node, pose);
        } while (!batcher.compile());
        result.buildMs = stopwatch.nowMs() - startMs;

        batcher.submit(target, std::fmod(loop.nowMs() / 1000, shaderTimePeriodSeconds), result);
        result.submitMs = stopwatch.nowMs() - startMs - result.buildMs;
    });
    reportBrokenEffects();
    return result;
}

void DisplayCore::reportBrokenEffects() {
    for (const std::string& complaint : shaders.takeComplaints()) {
        // The log is silent for a player, who should still be able to learn why things look odd. Where it cannot be
        // written, fmt would throw.
        std::fprintf(stderr, "warning: %s\n", complaint.c_str());
        loop.protect([&] { throw std::runtime_error(complaint); });
    }
}

} // namespace bm
