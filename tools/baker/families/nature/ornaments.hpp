/// What parks and squares are furnished with: ponds, pavilions, plinths and sculpture.
#pragma once

#include "families/nature/species.hpp"

#include <functional>
#include <vector>

namespace bm::baker::ornaments {

constexpr Material marble(0xece6da, Pattern::Ashlar), oldStone(0xaaa290, Pattern::Ashlar),
    bronze(0x3f9484, Pattern::Plain, 0.6), vermilion(0xd0402c), pondWater(0x2f9cc0, Pattern::Water),
    clipped(0x3f8630, Pattern::Grass), spray(0xe0f6ff, Pattern::Steam, 1);
/// The heading of something that looks out of the picture, a little towards the sun.
constexpr double towardsViewer = 70;
/// Of a lot of one tile.
constexpr Vec3 middle{5, 5};

/// Calls `build` in `count` frames turned evenly about `centre`.
void around(Model& model, Vec3 centre, int count, double startDegrees, const std::function<void()>& build);

/// Lawn with two crossing walks and a round place where they meet.
void crossWalks(Model& model, double placeRadius, const Material& walk = paints::gravel);
/// Paving with a ring laid into it, and a lamp and planters at the corners.
void pavedSquare(Model& model, const Material& inlay = paints::stone);
/// Garden trees along the two back edges.
void backTrees(Model& model, int perSide, double size = 1);
void roundBed(Model& model, Vec3 centre, double radius, Hex inner, Hex outer);

/// Water with a wandering bank, stones and reeds.
void pond(Model& model, Vec3 centre, double radiusX, double radiusY);
void lilyPads(Model& model, const Rect& area, int count);
void duck(Model& model, Vec3 at);
void waterJet(Model& model, Vec3 from, Vec3 to, double rise);
/// Humped, along x before it is turned.
void footbridge(Model& model, Vec3 centre, double degrees, double span, const Material& material);

/// Eight posts under a pointed roof.
void pavilion(Model& model, Vec3 base, double radius, const Material& roof);
void picnicTable(Model& model, Vec3 at, double degrees);
/// A cone or a drum in stripes of `colour` and white.
void stripedCanvas(Model& model, Vec3 base, const std::vector<LathePoint>& profile, const Material& colour,
                   int stripes);
void stoneLantern(Model& model, Vec3 base);

/// Returns the middle of its top.
Vec3 plinth(Model& model, Vec3 base, double side, double height);
void obelisk(Model& model, Vec3 base, double height);
void globe(Model& model, Vec3 centre, double radius);
/// A knotted ribbon about 4 metres high at size 1.
void knotSculpture(Model& model, Vec3 base, double size, const Material& material);
/// A robed figure with a raised torch, 2.6 metres high at size 1.
void torchBearer(Model& model, Vec3 base, double size, const Material& material);
/// Stands at the origin and faces +x; 1 metre high at the back.
void quadruped(Model& model, const Material& coat, const Material& mane);

} // namespace bm::baker::ornaments
