/// Roofs and what stands on them. Each takes the top of the walls: `flatRoof(model, body.top())`.
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

enum class Axis { X, Y };

struct Roof {
    Material covering = paints::redTiles;
    Material gable = paints::cream; ///< the wall under the slopes
    double height = 1.7;
    Axis ridge = Axis::X;
    double eaves = 0.35;
};

void gableRoof(Model& model, const Rect& top, const Roof& roof);
void hipRoof(Model& model, const Rect& top, const Roof& roof);
/// Steep sides with dormers round a flat top, which is returned.
Rect mansardRoof(Model& model, const Rect& top, const Roof& roof);
/// One slope that rises towards -y, or towards -x when the ridge runs along y.
void leanToRoof(Model& model, const Rect& top, const Roof& roof);
/// A ribbed vault: a hangar, a station hall.
void barrelRoof(Model& model, const Rect& top, const Roof& roof);
/// A factory's row of slopes, glazed towards +x.
void sawtoothRoof(Model& model, const Rect& top, int teeth, const Roof& roof);
void flatRoof(Model& model, const Rect& top, const Material& parapet = paints::white,
              const Material& deck = paints::roofFelt);
/// A ribbed dome on a drum of columns, with a lantern. About 2.3 radii high.
void cupola(Model& model, Vec3 base, double radius, const Material& covering = paints::copper);

/// Its window faces +y, and `front` is the middle of that face's bottom edge.
void dormer(Model& model, Vec3 front, const Material& covering, const Material& wall = paints::white);
void chimney(Model& model, Vec3 base, double height, const Material& material = paints::brick);
void airConditioner(Model& model, Vec3 centre);
/// As many tilted panels as fit.
void solarPanels(Model& model, const Rect& area);
void skylight(Model& model, const Rect& area);
void roofTank(Model& model, Vec3 base);
/// A dish that looks up and to the left of the picture.
void satelliteDish(Model& model, Vec3 base, double radius = 0.55);
/// A mast with a red light.
void antenna(Model& model, Vec3 base, double height);
void helipad(Model& model, Vec3 centre, double radius);
void roofGarden(Model& model, const Rect& area);
/// A different choice of machinery, tanks, skylights and huts on every roof.
void roofClutter(Model& model, const Rect& area);

} // namespace bm::baker
