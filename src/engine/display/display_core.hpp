/// The inside of a `Display`, shared by the engine's own files.
#pragma once

#include "base/random.hpp"
#include "engine/display/emitter_files.hpp"
#include "engine/display/nodes/node.hpp"
#include "engine/display/typesetter.hpp"
#include "engine/system/event_loop.hpp"

#include <memory>
#include <vector>

namespace bm {

struct EmitterNode;

struct DisplayCore {
    DisplayCore(Display& owner, Window& gameWindow, EventLoop& eventLoop, const Files& files);
    ~DisplayCore();

    /// Kills a node and all within it, then tells those who asked.
    void remove(Node& node);
    /// Draws a node, mapping its own coordinates to the target's pixels.
    DrawStats render(Node& node, const Pose& pose, double pixelsPerUnit, const RenderTarget& target);

    Display& display;
    Window& window;
    EventLoop& loop;
    std::shared_ptr<Atlas> atlas;
    TextureCache textures;
    Shaders shaders;
    Batcher batcher;
    Typesetter typesetter;
    Tweens tweens;
    EmitterFiles emitterFiles;
    /// The particles' own dice, so that what is seen never changes how the game goes.
    Random random;
    std::vector<std::shared_ptr<EmitterNode>> busyEmitters;

    Group root;
    Group offstage;
    Group stage;
    Group systemLayer;
    Input input;
    Screen screen;
    Screen layout = screen;
    std::vector<Owner> layoutHolders;
    Color background = black;
    DrawStats stats;
    Scope scope;

private:
    Group makeRoot();
    void bury(Node& node);
    void freeRemoved();
    void advanceEmitters();
    void reportBrokenEffects();

    std::vector<std::shared_ptr<Node>> removed_;
    double lastFrameMs_ = 0;
};

} // namespace bm
