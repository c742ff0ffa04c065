/// The one-line notice near the bottom of the screen.
#pragma once

#include "city/simulation/game_message.hpp"
#include "engine/display/group.hpp"
#include "engine/system/signal.hpp"

namespace bm {

struct SceneContext;

class MessageBar {
public:
    explicit MessageBar(SceneContext& scene);

    /// Replaces the message on show, or waits until the city can be seen. Its text is translated already; an empty one
    /// changes nothing.
    void addMessage(const GameMessage& message);

    /// A message comes up, and whatever stands there must make room.
    Signal<void(const Group& message)> shown;

private:
    void close() const { bar_.remove(); }
    bool canBeSeen() const;
    void show();
    void fill() const;
    void addLink(Need need) const;
    void addIcon(double left) const;
    void addSuggestion(const SuggestedBuilding& building, double left) const;
    void jumpTo(Need need) const;

    SceneContext& scene_;
    GameMessage message_;
    Group bar_;
    Task waiting_;
    Scope scope_;
};

} // namespace bm
