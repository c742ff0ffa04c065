/// An error that ends the game, with what its player has to know.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace bm {

struct CannotPlay : std::runtime_error {
    /// The summary is translated for the player. The reason is one line in English, with the names and the figures.
    CannotPlay(std::string_view playersSummary, const std::string& reason)
        : std::runtime_error(reason), summary(playersSummary) {}

    std::string summary;
};

} // namespace bm
