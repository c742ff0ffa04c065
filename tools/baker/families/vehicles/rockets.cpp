/*
 * Builds three rockets out of lathed hulls, extruded fins and short flared tubes. Each public
 * function first lifts the model's frame by launchTableHeight and keeps that frame in a local
 * until it returns, so the heights it passes on count from the table's top, not from the ground.
 * The file's own helpers work in whatever frame is current and take their positions from it.
 */
#include "families/vehicles/rockets.hpp"

#include "kit/kit.hpp"

namespace bm::baker {

using namespace paints;

namespace {

void nozzles(Model& model, Vec3 centre, double spread, int count) {
    for (const Vec3& bell : regularOutline(centre, spread, count)) tube(model, bell, bell + up * 0.9, 0.42, 0.16, dark);
}

void fins(Model& model, double radius, double z, double height, double reach, const Material& material) {
    for (int degrees = 0; degrees < 360; degrees += 90) {
        // The frame lasts for one pass of the loop, so the quarter turns don't add up and each fin
        // can use the same outline.
        const auto frame = model.at(up * z, degrees);
        // The outline lies at y = -0.06 and is drawn out by 0.12, which centres the fin on its
        // radius.
        extrude(model,
                {{radius, -0.06, 0.3},
                 {radius + reach, -0.06, 0},
                 {radius + reach, -0.06, height * 0.4},
                 {radius, -0.06, height}},
                {0, 0.12}, material, material);
    }
}

/// A cylinder with a rounded point, from `base` upwards.
void booster(Model& model, Vec3 base, double radius, double height, const Material& material) {
    std::vector<LathePoint> profile{{0, 0}, {radius, 0}};
    // The nose takes up the top three radii, so `height` must exceed 3 * radius or the profile
    // folds back. With radius 1.5 and height 22.5 it starts at 18, is about 1.17 wide at 20.25 (i
    // = 4) and closes to 0 at 22.5.
    for (int i = 0; i <= 8; ++i)
        profile.push_back({radius * (1 - std::pow(i / 8.0, 2.2)), height - radius * 3 * (1 - i / 8.0)});
    lathe(model, base, profile, material);
}

} // namespace

void moonRocket(Model& model) {
    const auto frame = model.at(up * launchTableHeight);
    nozzles(model, {}, 0.75, 4);
    lathe(model, {},
          {{0, 0.8},
           {1.45, 0.8},
           {1.45, 12},
           {1, 13.6},
           {1, 18},
           {0.62, 19},
           {0.62, 20},
           {0.1, 21.2},
           {0.08, 23},
           {0, 23.2}},
          gelcoat);
    // A radius of 1.47 keeps the bands 0.02 proud of the 1.45 hull, so the two surfaces don't
    // coincide. Only the band at 3.2 is red.
    for (const double z : {3.2, 7.5, 11.0}) cylinder(model, up * z, 1.47, 0.9, z < 5 ? red : dark);
    cylinder(model, up * 16.8, 1.02, 0.9, red);
    fins(model, 1.4, 0.4, 3, 1.2, red);
}

void shuttle(Model& model) {
    const auto frame = model.at(up * launchTableHeight, 55);
    booster(model, {-0.6, 0, 2}, 1.5, 19.5, 0xd8742c);
    for (const double side : bothSides) {
        booster(model, {-0.6, side * 2.1, 0.8}, 0.62, 17, gelcoat);
        nozzles(model, {-0.6, side * 2.1}, 0, 1);
        for (const double z : {5, 9, 13}) cylinder(model, {-0.6, side * 2.1, z}, 0.64, 0.2, dark);
        extrude(model, {{1.3, 0, 2}, {1.3, side * 3.7, 2}, {1.3, side * 3.7, 3}, {1.3, side * 1.5, 5.8}, {1.3, 0, 12}},
                {0.2}, dark, gelcoat);
    }
    booster(model, {1.8, 0, 1.8}, 0.95, 12.5, gelcoat);
    dome(model, {1.8, 0, 13.65}, 0.42, 0.72, dark);
    ellipsoid(model, {2.3, 0, 12.3}, {0.35, 0.55, 0.3}, dark);
    extrude(model, {{2.6, -0.08, 2}, {4.6, -0.08, 1.2}, {4.6, -0.08, 2.2}, {2.6, -0.08, 5}}, {0, 0.16}, dark, gelcoat);
    nozzles(model, {1.8, 0, 1}, 0.45, 3);
}

void starship(Model& model) {
    const auto frame = model.at(up * launchTableHeight);
    nozzles(model, {}, 0.95, 6);
    booster(model, up * 0.7, 1.5, 22.5, chrome);
    cylinder(model, up * 11.5, 1.52, 0.7, dark);
    cylinder(model, up * 17.6, 1.52, 0.45, darkGlass);
    fins(model, 1.45, 0.3, 3.6, 1.3, dark);
    fins(model, 1.45, 12.4, 3, 1, dark);
    // The nose begins at 18.7, so the hull is already narrowing here. At the fins' top, z = 21, it
    // still measures about 1.16, so a root at 1.1 stays inside it.
    fins(model, 1.1, 19, 2, 0.9, dark);
}

} // namespace bm::baker
