/// Marked grounds, players and stands.
#pragma once

#include "families/shared/grounds.hpp"

#include <functional>

namespace bm::baker {

void chalkLine(Model& model, const Points& line);
/// People in one team's shirts.
void players(Model& model, const Rect& area, int count, Hex shirt);
/// Goals at both ends of x, and two teams.
void footballPitch(Model& model, const Rect& pitch);
/// A net along y.
void courtNet(Model& model, Vec3 from, Vec3 to, double bottom, double top);

/// The edge of a row of seats that lies `outset` metres behind the first.
using StandPlan = std::function<Points(double outset)>;
/// Rows of seats with spectators, rising away from the plan's first row. Returns the height of the last.
double stands(Model& model, const StandPlan& plan, int rows, const Material& seats,
              const Material& shell = paints::white);

} // namespace bm::baker
