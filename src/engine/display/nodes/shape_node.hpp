/// The node of every shape, image and sprite.
#pragma once

#include "engine/display/nodes/node.hpp"

#include <array>
#include <memory>
#include <optional>
#include <vector>

namespace bm {

/// All that makes a shape more than a plain image or rectangle.
struct ShapeDetails {
    enum class Form { Box, Polygon, Line };

    Form form = Form::Box;
    double cornerRadius = 0;
    std::vector<Vec2> points;
    std::optional<std::array<Vec2, 4>> cornerOffsets;
    std::optional<Gradient> gradient;
    Stroke stroke;
    std::optional<Vec2> repeatPeriod;
    Vec2 repeatOffset;
};

/// A sprite's frame follows from the clock, so nothing has to step it.
struct SpriteState {
    Sheet sheet;
    SpriteSequence sequence;
    int firstPlace = 0; ///< from 0
    std::optional<double> startMs;
    int shownPlace = -1;
    bool hasNaturalSize = true;

    /// The steps taken from the sequence's beginning, over all rounds.
    double steps(double nowMs) const;
    bool hasFinished(double nowMs) const;
    int place(double nowMs) const;
};

struct ShapeNode final : Node {
    static constexpr Kind ownKind = Kind::Shape;
    ShapeNode() : Node(ownKind) {}

    std::optional<Rect> localBounds() override;
    bool covers(Vec2 local) override;
    void paint(Painter& painter, const Pose& pose) override;
    void release() override;

    ShapeDetails& ensureDetails();
    /// Brings a sprite's picture up to date.
    void showCurrentFrame();

    Vec2 size;
    Picture picture;
    bool isImage = false; ///< then without a picture it draws nothing
    std::unique_ptr<ShapeDetails> details;
    std::unique_ptr<SpriteState> sprite;

private:
    std::vector<Vec2> outline(double pixelsPerUnit) const;
    void paintOutline(Painter& painter, const Pose& pose, const Paint& fill, const Rect& box) const;
};

} // namespace bm
