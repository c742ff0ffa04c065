/// The parts of works, yards and power stations.
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

/// A concrete lot, fenced on three sides.
void yard(Model& model);
/// A soft plume that rises about three times its radius.
void steam(Model& model, Vec3 source, double radius, Hex colour = 0xffffff);
/// A chimney whose upper half is banded.
void smokestack(Model& model, Vec3 base, double radius, double height, const Material& shaft = paints::white,
                const Material& bands = paints::red);
/// Its foot is about a third of its height in radius.
void coolingTower(Model& model, Vec3 base, double height, const Material& bands = paints::red);
void tank(Model& model, Vec3 base, double radius, double height, const Material& shell = paints::white,
          const Material& band = paints::blue);
void sphereTank(Model& model, Vec3 base, double radius, const Material& shell = paints::white);
void silo(Model& model, Vec3 base, double radius, double height, const Material& shell = paints::chrome);
/// A square girder of crossed bars: a mast, a crane's jib, a gantry.
void lattice(Model& model, Vec3 from, Vec3 to, double fromWidth, double toWidth, const Material& material);
void pylon(Model& model, Vec3 base, double height);
/// The three blades of a wind turbine, 6 metres long, facing +y and turned by `degrees`.
void windRotor(Model& model, Vec3 hub, double degrees = 0);
void transformer(Model& model, Vec3 base);
/// A tower crane whose jib points towards `degrees`.
void towerCrane(Model& model, Vec3 base, double height, double reach, double degrees,
                const Material& material = paints::yellow);
/// 4.2 by 1.7 by 1.7 metres; `colour` 0 picks one.
void container(Model& model, Vec3 centre, double degrees = 0, Hex colour = 0);
void crates(Model& model, Vec3 corner);
void barrels(Model& model, Vec3 corner, int count = 6);
/// A pile of coal, sand or rubbish.
void heap(Model& model, Vec3 base, double radius, double height, const Material& material);

} // namespace bm::baker
