/// The house style: the few finishes that every button, badge and icon is made of. Light comes from above.
#pragma once

#include "canvas.hpp"

namespace bm::art {

/// A raised, glossy piece with a dark edge, standing on a lip of the given depth.
void drawPlate(Canvas& canvas, const Shape& shape, Colour colour, double depth = 2);
/// A white sign pressed onto a plate of the given colour.
void drawEmblem(Canvas& canvas, const Shape& sign, Colour plate, double depth = 1);
/// A coloured sign with a dark outline, which reads on any background.
void drawSticker(Canvas& canvas, const Shape& sign, Colour colour, double outline = 1.5);
/// A round button with a bright rim that fills the canvas. The sign is given for a button 100 wide.
void drawMedal(Canvas& canvas, const Shape& sign, Colour colour);
/// An isometric block standing on a point; its footprint is in tiles and its height in units.
void drawBlock(Canvas& canvas, Point base, Size footprint, double height, Colour colour);
/// A smiling face 100 wide.
void drawSmile(Canvas& canvas);
/// A four-pointed glint.
void drawSparkle(Canvas& canvas, Point centre, double radius);

// Signs that the icon font lacks or draws too thin, about 100 wide.
Shape tickSign();
Shape crossSign();
Shape boltSign();
Shape roadSign();
Shape railSign();
Shape bulldozerSign();

} // namespace bm::art
