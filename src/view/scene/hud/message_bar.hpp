/// The one-line notice near the bottom of the screen.
#pragma once

#include "city/simulation/game_message.hpp"
#include "engine/display/group.hpp"
#include "engine/system/scope.hpp"

namespace bm {

struct SceneContext;

class MessageBar {
public:
    explicit MessageBar(SceneContext& scene);

    /// Replaces the message on show. Its text is translated already; an empty one changes nothing.
    void addMessage(const GameMessage& message);
    void close() const { bar_.remove(); }

private:
    void fill() const;
    void addIcon(double left) const;
    void addSuggestion(const SuggestedBuilding& building, double left) const;
    bool jumpTo(Need need) const;

    SceneContext& scene_;
    GameMessage message_;
    Group bar_;
    Scope scope_;
};

} // namespace bm
