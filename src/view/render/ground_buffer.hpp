/// The sheets of the ten kinds of ground, each loaded when it is first asked for.
#pragma once

#include "city/world/tile.hpp"
#include "engine/display/picture.hpp"

#include <array>

namespace bm {

class TextureCache;

class GroundBuffer {
public:
    explicit GroundBuffer(TextureCache& textures) : textures_(textures) {}

    /// Land and shores, numbered as `shorePiece` and `landPiece` are. An unknown type counts as the nearest one.
    const Sheet& getTexture(int groundType = 0) { return sheetsOf(groundType).ground; }
    /// The mouth over one of the road pieces 91 to 98; empty for any other piece.
    Picture getExit(int groundType, int roadPiece);

    /// Lets go of every sheet. Whoever still shows one keeps it.
    void destroy() { sheets_ = {}; }

    /// Logs how much it holds.
    void debug() const;

private:
    struct Sheets {
        bool isLoaded = false;
        Sheet ground;
        Sheet exits;
    };

    const Sheets& sheetsOf(int groundType);

    TextureCache& textures_;
    std::array<Sheets, maxGroundTextures + 1> sheets_;
};

} // namespace bm
