/// Digging and filling rivers, and painting the ground. In block mode a second tap covers the block back to the first.
#pragma once

#include "city/actions/edit_session.hpp"
#include "city/world/move_cache.hpp"

#include <map>

namespace bm {

class WaterEditing : public EditSession {
public:
    /// Takes the boats off the water for as long as it lasts.
    explicit WaterEditing(City& city);

private:
    Anchor apply(TilePos at) override;
    bool keep() override;
    void tidyUp(bool wasKept) override;

    bool isOpenGround(TilePos at) const;
    void toggle(TilePos at);
    void fill(TileRect block);
    void smoothShade(TilePos at);

    bool addingWater_ = false; ///< What the last single tap did, which a block repeats.
};

class TexturePainting : public EditSession {
public:
    TexturePainting(City& city, int groundType);

    int groundType() const;
    void choose(int groundType);

private:
    Anchor apply(TilePos at) override;
    bool keep() override;

    void paint(TilePos at);
    void unpaint(TilePos at);
    void setGround(TilePos at, int groundType, MoveNote note);

    std::map<TilePos, int> painted_; ///< What each tile showed before it was last painted.
};

} // namespace bm
