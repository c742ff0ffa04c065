/// The ground of a lot, and the furniture of gardens and streets.
#pragma once

#include "kit/solids.hpp"

#include <string_view>

namespace bm::baker {

/// Covers the footprint with ground and edges it with a kerb. Nearly every building begins with this.
void lot(Model& model, const Material& ground);
/// The same without the kerb.
void bareLot(Model& model, const Material& ground);
/// No ground, only the shadows on it: for things that stand on the map's own ground, on a road or on water.
void shadowLot(Model& model);
/// The footprint, less a margin on every side.
Rect lotArea(const Model& model, double margin = 0);
Vec3 middleOf(const Model& model);

void lawn(Model& model, const Rect& area);
void pool(Model& model, const Rect& area);
void fountain(Model& model, Vec3 centre, double radius);
/// A row of bays 1.7 wide and 3.2 deep that runs along x from its back corner, mostly taken.
void parking(Model& model, Vec3 corner, int bays, double occupancy = 0.75);
/// The same running along y.
void parkingAlongY(Model& model, Vec3 corner, int bays, double occupancy = 0.75);

void railing(Model& model, const Points& line, double height = 0.65, const Material& material = paints::dark,
             double gap = 0.28);
void picketFence(Model& model, const Points& line, const Material& material = paints::white);
void wireFence(Model& model, const Points& line, double height = 1.1);
void lowWall(Model& model, const Points& line, double height = 0.6, const Material& material = paints::brick);
/// The left, back and right edges of the lot, for a fence that leaves the front open.
Points threeSides(const Model& model, double margin = 0.4);

/// Faces +y before it is turned.
void bench(Model& model, Vec3 at, double degrees = 0);
void lampPost(Model& model, Vec3 base);
/// A sports ground's mast, its lamps facing `degrees`.
void floodlight(Model& model, Vec3 base, double height, double degrees);
/// With a table and two stools.
void parasol(Model& model, Vec3 base, const Material& cloth);
void sunLounger(Model& model, Vec3 at, double degrees, const Material& cloth);
void flagPole(Model& model, Vec3 base, double height, const Material& cloth);
/// A board with an emblem on a post, facing +y; `height` is that of the board's middle.
void signPost(Model& model, Vec3 base, double height, double size, std::string_view emblemName, const Material& board);
void statue(Model& model, Vec3 base, double size = 1, const Material& material = paints::copper);
void wheelieBin(Model& model, Vec3 base, const Material& material = paints::green);

} // namespace bm::baker
