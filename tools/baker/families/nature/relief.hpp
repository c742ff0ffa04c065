/// Hills and mountains: ground that follows a function, and the shapes and colours to make such functions from.
#pragma once

#include "kit/kit.hpp"

#include <functional>

namespace bm::baker::relief {

/// The height of the ground above a point.
using Heights = std::function<double(Vec3)>;
/// What grows or lies at a point. `slope` is the rise per metre.
using Cover = std::function<Material(Vec3 point, double slope)>;

/// Meshes the area in squares of `step` metres, leaving out what lies below z = 0.
void raiseLand(Model& model, const Rect& area, double step, const Heights& heights, const Cover& cover);
/// Calls `place` for up to `tries` points of the surface that lie between two heights and are not steep.
void scatter(Model& model, const Rect& area, const Heights& heights, int tries, double lowest, double highest,
             const std::function<void(Vec3)>& place);

/// Soft noise from 0 to 1 whose largest features are `size` metres wide.
double lumps(Vec3 point, double size, int seed = 0);
/// The same with sharp crests.
double crests(Vec3 point, double size, int seed = 0);
/// The level distance to `centre` as a share of a radius that wanders by about `wander` of itself.
double reach(Vec3 point, Vec3 centre, double radius, double wander = 0.25);

/// A round hill, whose summit is `top`.
double hill(Vec3 point, Vec3 top, double radius);
/// A mountain with ridges.
double peak(Vec3 point, Vec3 top, double radius);
/// A flat top above ledged cliffs and a skirt of scree.
double table(Vec3 point, Vec3 top, double radius);

Material blend(const Material& from, const Material& to, double share);
/// Grass on gentle ground below the tree line, rock above it, and snow from the snow line.
Cover alpine(double treeLine, double snowLine);
/// Red sandstone in layers.
Material strata(Vec3 point, double slope);

/// A fir of a few faces, for woods seen from afar.
void distantFir(Model& model, Vec3 base, double height);

} // namespace bm::baker::relief
