/// Machinery that works, mines and utilities share.
#pragma once

#include "families/shared/grounds.hpp"

namespace bm::baker {

/// A chimney with its plume.
void smokingStack(Model& model, Vec3 base, double radius, double height, const Material& shaft = paints::white,
                  const Material& bands = paints::red, Hex smoke = 0xffffff);
/// A covered belt on trestles.
void conveyor(Model& model, Vec3 from, Vec3 to, const Material& cover = paints::yellow);
/// A tall vessel with galleries and a riser.
void processColumn(Model& model, Vec3 base, double radius, double height, const Material& shell = paints::chrome);
/// Three pipes side by side on frames.
void pipeRack(Model& model, Vec3 from, Vec3 to, double height = 2.4);
/// A crane whose bridge spans from one foot to the other.
void gantryCrane(Model& model, Vec3 firstFoot, Vec3 secondFoot, double height, const Material& paint = paints::yellow);
void excavator(Model& model, Vec3 at, double degrees, const Material& paint = paints::yellow);
void forklift(Model& model, Vec3 at, double degrees);
/// A round settling tank with a bridge across.
void clarifier(Model& model, Vec3 centre, double radius, const Material& liquid = paints::poolWater);
/// A heap strewn with things thrown away.
void rubbishHeap(Model& model, Vec3 base, double radius, const Material& ground = paints::soil);
/// A fenced row of transformers along x, with a pylon at its end.
void switchyard(Model& model, Vec3 corner, int transformers);
/// Fills an area with stacks of blocks: bricks, boards, bales, paper.
void palletStacks(Model& model, const Rect& area, const Material& goods);

} // namespace bm::baker
