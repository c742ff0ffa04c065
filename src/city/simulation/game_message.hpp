/// A line for the message bar.
#pragma once

#include "city/simulation/needs.hpp"

#include <string>
#include <variant>

namespace bm {

enum class MessageTopic { Happiness, Income };

/// The picture of a kind of building, with a plus sign: "build more of these".
struct SuggestedBuilding {
    std::string name;

    bool operator==(const SuggestedBuilding&) const = default;
};

/// What stands beside the text. A `Need` can be tapped, which leads to `findBuildingLacking`.
using MessageIcon = std::variant<std::monostate, Need, MessageTopic, SuggestedBuilding>;

struct GameMessage {
    std::string text; ///< Translated.
    MessageIcon icon = {};
    int durationMs = 5000;
    bool isLogged = true;
    bool isReminder = false; ///< Of what still stands: logged once only, until there is news.
};

} // namespace bm
