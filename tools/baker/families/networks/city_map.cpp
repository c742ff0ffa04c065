// The white pieces that the city map tints.
#include "families/networks/road_plan.hpp"
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

/// White where `isInked` says so; `lift` pixels are added below the tile.
Draw mark(const std::function<bool(Vec3)>& isInked, int lift = 0) {
    constexpr int width = tilePixelsWide / 2, tileHeight = tilePixelsHigh / 2;
    return paintedTexture(width, tileHeight + lift, [=](Vec3 at) {
        const double across = (at.x - 0.5) * tileMetres,
                     down = (at.y * (tileHeight + lift) / tileHeight - 0.5) * tileMetres;
        const Vec3 point{down + across, down - across};
        return Paint{{1, 1, 1}, isOnTile(point, 0.3) && isInked(point) ? 1.0 : 0.0};
    });
}

/// `extras` gives the pieces after the 29th as the earlier pieces that they look like.
void addLines(SheetRecipe& sheet, double halfWidth, Junctions junctions, std::initializer_list<int> extras) {
    const auto add = [&](int piece) {
        const Layout layout = layoutOf(piece, junctions);
        sheet.add(std::to_string(sheet.frames.size() + 1),
                  mark([=](Vec3 point) { return layout.distance(point) < halfWidth; }));
    };
    for (int piece = 1; piece <= layoutPieces; ++piece) add(piece);
    for (const int piece : extras) add(piece);
}

} // namespace

void addCityMap(Family& family) {
    const std::string folder = texturesFolder;
    SheetRecipe& roads = family.sheet(folder + "citymaproads.png", {.isTrimmed = false});
    for (int piece = 1; piece <= roadPieces; ++piece) {
        const RoadPlan plan = roadPlanOf(piece);
        const bool isRaised = plan.structure == Structure::Overpass || plan.structure == Structure::Ramp;
        roads.add(std::to_string(piece),
                  mark([plan](Vec3 point) { return plan.distance(point) < 0; }, isRaised ? 12 : 0));
    }
    addLines(family.sheet(folder + "citymaprailway.png", {.isTrimmed = false}), 2, Junctions::Turnouts, {1, 2, 3, 4});
    addLines(family.sheet(folder + "citymappaths.png", {.isTrimmed = false}), 1.6, Junctions::Square,
             {5, 5, 5, 6, 6, 6, 5, 6});
}

} // namespace bm::baker
