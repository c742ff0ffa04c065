/// Plain shapes. Everything else in the kit is made of these.
#pragma once

#include "core/model.hpp"
#include "kit/palette.hpp"

#include <functional>
#include <vector>

namespace bm::baker {

using Points = std::vector<Vec3>;

// Flat things. Those that lie on the ground are lifted a little more with every call, so the later one shows.

void quad(Model& model, const Corners& corners, const Material& material);
void triangle(Model& model, Vec3 first, Vec3 second, Vec3 third, const Material& material);
/// An outline of which every point can be seen from its centre.
void polygon(Model& model, const Points& outline, const Material& material);
void patch(Model& model, const Rect& area, const Material& material);
void disc(Model& model, Vec3 centre, double radius, const Material& material);
/// A flat band along a line: a marking, a footpath, a running track.
void stripe(Model& model, const Points& line, double width, const Material& material);

// Things with edges.

void box(Model& model, const Box& shape, const Material& material);
void box(Model& model, const Box& shape, const Material& sides, const Material& top);
/// Any solid of six faces.
void hexahedron(Model& model, const Corners& bottom, const Corners& top, const Material& sides, const Material& lid);
/// A box whose top is drawn in by `insetX` and `insetY` on each side.
void taper(Model& model, const Box& shape, double insetX, double insetY, const Material& sides, const Material& top);
void pyramid(Model& model, const Box& shape, const Material& material);
/// Four thin walls just inside the box.
void rim(Model& model, const Box& shape, double thickness, const Material& material);
/// An outline (as for `polygon`) pushed along `offset`.
void extrude(Model& model, const Points& outline, Vec3 offset, const Material& sides, const Material& ends);
/// An outline pushed upwards.
void prism(Model& model, const Points& outline, double height, const Material& sides, const Material& top);
/// A bar of rectangular section between the centres of its ends.
void beam(Model& model, Vec3 from, Vec3 to, double width, double height, const Material& material);
/// Steps that fill the box and climb towards -y.
void stairs(Model& model, const Box& shape, int steps, const Material& material);

// Round things.

/// Open at the ends.
void tube(Model& model, Vec3 from, Vec3 to, double fromRadius, double toRadius, const Material& material,
          int sides = 0);
void rod(Model& model, Vec3 from, Vec3 to, double radius, const Material& material, int sides = 0);
void cylinder(Model& model, Vec3 base, double radius, double height, const Material& material);
void cone(Model& model, Vec3 base, double radius, double height, const Material& material);
void ball(Model& model, Vec3 centre, double radius, const Material& material);
void ellipsoid(Model& model, Vec3 centre, Vec3 radii, const Material& material);
void dome(Model& model, Vec3 base, double radius, double height, const Material& material);
/// A level hoop.
void ring(Model& model, Vec3 centre, double radius, double thickness, const Material& material);
/// Rods through the points, with round joints.
void pipe(Model& model, const Points& line, double radius, const Material& material);

struct LathePoint {
    double radius, z;
};
/// Turns a profile, given from the bottom up, about the upright through `base`. Up to 12 sides stay faceted.
void lathe(Model& model, Vec3 base, const std::vector<LathePoint>& profile, const Material& material, int sides = 40);
/// Joins outlines of equally many points, one after the other, with a smooth skin: a hull, a twisted tower.
void loft(Model& model, const std::vector<Points>& sections, const Material& material);
/// The same for open lines: a vault, a banked track.
void openLoft(Model& model, const std::vector<Points>& sections, const Material& material);
/// A smooth surface through `place(u, v)` for u and v from 0 to 1: a hill, a sail, a tent.
void surface(Model& model, int stepsU, int stepsV, const std::function<Vec3(double, double)>& place,
             const Material& material);

// Outlines and lines. Closed ones run clockwise on screen.

Points outlineOf(const Rect& area);
Points roundedOutline(const Rect& area, double radius);
Points regularOutline(Vec3 centre, double radius, int sides, double startDegrees = 0);
Points ellipseOutline(Vec3 centre, double radiusX, double radiusY, int sides = 48);
Points arc(Vec3 centre, double radius, double fromDegrees, double toDegrees, int steps = 16);
/// A curve from `from` to `to`, drawn towards `control`.
Points bezier(Vec3 from, Vec3 control, Vec3 to, int steps = 16);
/// The centres of `count` equal parts of a line.
Points spaced(Vec3 from, Vec3 to, int count);
Points moved(Points points, Vec3 offset);
/// The outline with its first point repeated at the end, for `stripe`, `pipe` and `railing`.
Points closed(Points outline);

} // namespace bm::baker
