/// The pictures of the chess scene.
#pragma once

#include "engine/display/texture_cache.hpp"

#include <string_view>

namespace bm::chess {

class ChessSet {
public:
    /// The shape of every picture.
    static constexpr Vec2 frameSize{180, 200};

    explicit ChessSet(TextureCache& textures) : sheet_(textures.gridSheet("minigame/images/chessset.png", frameSize)) {}

    /// By its letter: upper case for White, lower case for Black.
    Picture piece(char letter) const { return sheet_.frame(static_cast<int>(frameLetters.find(letter)) + 1); }
    Picture targetDot() const { return sheet_.frame(7); }
    Picture highlight() const { return sheet_.frame(14); }

private:
    static constexpr std::string_view frameLetters = "KQBNRP kqbnrp";

    Sheet sheet_;
};

} // namespace bm::chess
