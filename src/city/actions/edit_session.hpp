/// What the tools that edit the land share: taps change the map at once, and a commit or a cancel ends them.
#pragma once

#include "city/world/screen_state.hpp"

#include <cstdint>
#include <optional>
#include <string_view>

namespace bm {

struct City;

/// Making one puts the tool in the player's hand. Exactly one of `commit` and `cancel` must follow.
class EditSession {
public:
    /// The most that a block may measure, as the product of the distances between its corners.
    static constexpr int blockLimit = 1000;

    EditSession(City& city, UiMode mode);
    virtual ~EditSession() = default;
    EditSession(const EditSession&) = delete;
    EditSession& operator=(const EditSession&) = delete;

    /// Locked land refuses every tool.
    void tap(TilePos at);
    /// The next tap starts afresh, and does not finish a line or a block.
    void forgetAnchor() { anchor_.reset(); }

    virtual bool isAffordable() const { return true; }
    /// Keeps the edits, or cancels them if they cannot be paid. Returns whether the city's figures need recalculating.
    bool commit();
    /// Puts the map back as it was.
    void cancel();

protected:
    /// The tile of the last tap, if a line or a block may start from it.
    using Anchor = std::optional<TilePos>;

    /// Acts on a tap, and returns the anchor for the next.
    virtual Anchor apply(TilePos at) = 0;
    /// Counts and finishes the edits, with the tool still in hand. Returns whether buildings are affected.
    virtual bool keep() = 0;
    /// With the tool put down, after a commit or a cancel.
    virtual void tidyUp(bool /*wasKept*/) {}

    const Anchor& anchor() const { return anchor_; }
    /// From the anchor to the tile, if that is another.
    std::optional<TileRect> blockTo(TilePos at) const;
    /// Tells the player so if it is.
    bool isTooLarge(TileRect block, TilePos tapped) const;
    /// Floats an English text, translated, over the tile.
    void refuse(TilePos at, std::string_view reason) const;
    std::int64_t countAdded() const;

    City& city_;

private:
    Anchor anchor_;
};

} // namespace bm
