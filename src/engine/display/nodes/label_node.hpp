/// The node of a label.
#pragma once

#include "engine/display/nodes/node.hpp"
#include "engine/display/typesetter.hpp"

#include <cstdint>
#include <optional>

namespace bm {

struct LabelNode final : Node {
    static constexpr Kind ownKind = Kind::Label;
    LabelNode() : Node(ownKind) {}

    std::optional<Rect> localBounds() override { return anchored(layout().metrics.size); }
    void paint(Painter& painter, const Pose& pose) override;
    void release() override;

    /// The text as it is set, after any shrinking.
    struct Layout {
        TextBlock block;
        TextMetrics metrics;
    };
    const Layout& layout();
    /// To be called after a change to `block` or `fitBox`.
    void changed();

    TextBlock block;
    Vec2 fitBox;

private:
    bool needsRaster(Vec2 wanted) const;

    std::optional<Layout> layout_;
    Atlas::Lease raster_;
    Rect rasterBox_; ///< in pixels, from the text's top left corner
    Vec2 rasterScale_;
    Vec2 lastScale_;
    std::int64_t lastDrawnFrame_ = -2;
};

} // namespace bm
