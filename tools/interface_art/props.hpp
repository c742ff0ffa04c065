/// The solid things among the interface art: money, gold, the bulldozer and the present.
#pragma once

#include "sheet.hpp"

namespace bm::art {

enum class Prop { Money, Gold, Bulldozer, Present };

/// A baked picture named after a prop's frame, such as "gold.png", stands in for its drawing wherever it appears.
class Props {
public:
    explicit Props(std::string bakedFolder) : bakedFolder_(std::move(bakedFolder)) {}

    void draw(Canvas& canvas, Prop prop, Point centre, double width) const;
    void addFrames(Sheet& sheet) const;

private:
    std::string bakedFolder_;
};

/// An isometric block standing on a point; its footprint is in tiles and its height in units.
void drawBlock(Canvas& canvas, Point base, Size footprint, double height, Colour colour);

} // namespace bm::art
