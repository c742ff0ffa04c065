// The mark on land that is still for sale.
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

/// A shaded area with a dashed border.
void lockedArea(Model& model) {
    const double extent = model.extent();
    const Material shade = model.paint([extent](Vec3 point) {
        const double toEdgeX = std::min(point.x, extent - point.x), toEdgeY = std::min(point.y, extent - point.y);
        const double toEdge = std::min(toEdgeX, toEdgeY), along = toEdgeX < toEdgeY ? point.y : point.x;
        const bool isDash = toEdge > 0.35 && toEdge < 0.65 && std::abs(fraction(along / 2.5) - 0.5) < 0.3;
        return isDash ? Paint{white.colour, 0.6} : Paint{{0.004, 0.008, 0.02}, 0.22};
    });
    polygon(model, outlineOf(lotArea(model)), shade);
}

/// The golden padlock that stands on the area's middle tile.
void padlock(Model& model) {
    const auto frame = model.at({5.5, 5.5, 0.3}, -32, 1.25);
    const Material brass(0xf0b838, Pattern::Plain, 0.7);
    Points shackle{{1.55, 0, 3.5}};
    for (const Vec3& point : arc({}, 1.55, 0, 180)) shackle.push_back({point.x, 0, 5.2 + point.y});
    shackle.push_back({-1.55, 0, 3.5});
    pipe(model, shackle, 0.42, chrome);
    const auto upright = model.rolled({0, -0.8, 0}, -90);
    prism(model, roundedOutline({-2.5, -4, 5, 4}, 0.7), 1.6, brass.shaded(0.8), brass);
    cylinder(model, {0, -2.4, 1.6}, 0.55, 0.03, dark);
    box(model, {-0.24, -2.3, 1.6, 0.48, 1.4, 0.025}, dark);
}

} // namespace

void addLockedLand(Family& family) {
    family.building("padlock", lockedArea).height(250);
    family.picture("images/assets/textures/standingpadlock.png", tracedOnFootprint("padlock", 1, padlock),
                   Colours::Full, 2);
}

} // namespace bm::baker
