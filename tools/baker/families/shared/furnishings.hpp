/// The things that bring a lot to life.
#pragma once

#include "families/shared/blocks.hpp"

namespace bm::baker {

void swingSet(Model& model, Vec3 centre);
void playSlide(Model& model, Vec3 base);
void washingLine(Model& model, Vec3 from, Vec3 to);
/// A pool with a paved edge, and loungers along its front.
void poolside(Model& model, const Rect& water);
void marketStall(Model& model, Vec3 centre, const Material& cloth);
void produceCrate(Model& model, Vec3 centre);
/// Furrows along x, planted with round crops of this colour.
void cropRows(Model& model, const Rect& area, Hex crop);
void railFence(Model& model, const Points& line, const Material& material = paints::white);
void logPile(Model& model, Vec3 corner, double length, int rows = 3);
/// A cow or a horse at size 1; a giraffe with a long `neck`.
void beast(Model& model, Vec3 at, const Material& coat, double size = 1, double neck = 0.35);
/// A deck on piles, for a building on the water.
void pileDeck(Model& model, const Rect& deck, const Material& surface = paints::decking);
/// Triangular flags on a string.
void pennants(Model& model, Vec3 from, Vec3 to);
/// Any of the bright paints.
Material brightPaint(Model& model);

} // namespace bm::baker
