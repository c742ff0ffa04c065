/// The one-line notice near the bottom of the screen.
#pragma once

#include "city/simulation/game_message.hpp"
#include "engine/display/group.hpp"
#include "engine/system/scope.hpp"

namespace bm {

class CameraControl;
struct SceneCore;

class MessageBar {
public:
    MessageBar(SceneCore& scene, CameraControl& cameraControl, Group bottomBar);

    /// Replaces the message on show. Its text is translated already; an empty one changes nothing.
    void addMessage(const GameMessage& message);
    void close() const { bar_.remove(); }

private:
    void fill() const;
    void addIcon(double left) const;
    void addSuggestion(const SuggestedBuilding& building, double left) const;
    bool jumpTo(Need need) const;

    SceneCore& scene_;
    CameraControl& cameraControl_;
    Group bottomBar_;
    GameMessage message_;
    Group bar_;
    Scope scope_;
};

} // namespace bm
