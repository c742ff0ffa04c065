// The city's advisor, who waves from the edge of the tutorial. In her own frame x is right, y forward and z up.
#include "kit/kit.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;

// Builds a standing figure from overlapping ellipsoids and tapered tubes and registers its traced
// picture. rounded and limb supply the soft parts; onFace lays features on the skull, so its
// callers work in the frame that head sets up. Each at, pitched or rolled frame is held in a local
// and applies to what is added while that local lives. advisor sets the pose first, then adds
// torso, head and arms within it.
constexpr Material skin(0xe4ac88, Pattern::Plain, 0.06), hair(0x6c3c22, Pattern::Plain, 0.2), jacket(0x2a7cb8),
    trousers(0x34405c), helmet(0xf0b420, Pattern::Plain, 0.7), lips(0xb84448);
// Radii of the head. onFace uses the product of the x and z radii as a square, which fits the
// ellipsoid while those two are equal.
constexpr Vec3 skull{1.12, 1, 1.12};

/// An ellipsoid fine enough for a portrait, from `lowest` (-1 is the bottom) to the top.
void rounded(Model& model, Vec3 centre, Vec3 radii, const Material& material, double lowest = -1) {
    surface(
        model, 48, 24,
        [&](double turn, double rise) {
            // `lowest` is the sine of the first latitude: -1 gives the whole ellipsoid, 0 its
            // upper half. The factor stops the last ring just short of the pole, so it does not
            // shrink to a point.
            const double latitude = mix(std::asin(lowest), pi / 2, rise) * 0.999;
            return centre + polar(std::cos(latitude), 360 * turn, std::sin(latitude)) * radii;
        },
        material);
}

/// A soft limb along a curve.
void limb(Model& model, const Points& line, double fromRadius, double toRadius, const Material& material) {
    // Runs evenly by index, not by length, so the middle of three points gets the mean radius. One
    // point alone would divide zero by zero.
    const auto radiusAt = [&](std::size_t i) { return mix(fromRadius, toRadius, i / (line.size() - 1.0)); };
    for (std::size_t i = 0; i < line.size(); ++i) {
        rounded(model, line[i], Vec3{1, 1, 1} * (radiusAt(i) * 0.995), material);
        if (i > 0) tube(model, line[i - 1], line[i], radiusAt(i - 1), radiusAt(i), material, 32);
    }
}

// Solves the skull's ellipsoid for its front: x = 0.4, z = 0.02 gives y of about 0.93. x * x + z *
// z must stay below 1.25, or the root has no real value.
Vec3 onFace(double x, double z, double standOff = 0) {
    return {x, skull.y * std::sqrt(1 - (x * x + z * z) / (skull.x * skull.z)) + standOff, z};
}

// Draws the curve flat, with the second coordinate as height, then lifts each point onto the
// skull.
Points faceCurve(Vec3 from, Vec3 control, Vec3 to, double standOff) {
    Points curve = bezier(from, control, to, 14);
    for (Vec3& point : curve) point = onFace(point.x, point.y, standOff);
    return curve;
}

void smile(Model& model) {
    // The curves share their corners, so the lofts between them close there. The middle reaches
    // halfway to the control point: a depth of 0.98 brings it down to -0.71.
    const auto lip = [](double depth, double standOff) {
        return faceCurve({-0.34, -0.44}, {0, -depth}, {0.34, -0.44}, standOff);
    };
    openLoft(model, {lip(0.56, 0.015), lip(0.8, 0.02), lip(0.98, 0.015)}, 0x701c24);
    openLoft(model, {lip(0.56, 0.03), lip(0.72, 0.03)}, {0xe8e4dc, Pattern::Glow});
    limb(model, lip(0.55, 0.015), 0.012, 0.012, lips);
    limb(model, lip(0.98, 0.015), 0.018, 0.018, lips);
}

void eye(Model& model, double side) {
    // Sinks the eyeball 0.04 into the face. From this centre the layers stand out in turn: white
    // to 0.1, iris to 0.13, pupil to 0.14, highlight to 0.16.
    const Vec3 centre = onFace(side * 0.4, 0.02, -0.04);
    rounded(model, centre, {0.19, 0.1, 0.215}, {0xdcdcdc, Pattern::Glow});
    rounded(model, centre + Vec3{-side * 0.01, 0.06, 0.015}, {0.155, 0.07, 0.19}, 0x54341c);
    rounded(model, centre + Vec3{-side * 0.01, 0.105, 0.015}, {0.105, 0.035, 0.13}, black);
    rounded(model, centre + Vec3{-0.06, 0.14, 0.08}, {0.042, 0.02, 0.042}, {0xffffff, Pattern::Glow});
    limb(model, faceCurve({side * 0.22, 0.07}, {side * 0.37, 0.38}, {side * 0.62, 0.07}, 0.04), 0.024, 0.036, 0x2c1c18);
    limb(model, faceCurve({side * 0.26, 0.5}, {side * 0.47, 0.55}, {side * 0.63, 0.38}, 0), 0.035, 0.025, hair);
}

void hardHat(Model& model) {
    const auto tipped = model.rolled({0, -0.08, 0.6}, 17);
    rounded(model, {}, {1.24, 1.2, 1}, helmet, 0);
    rounded(model, {}, {0.2, 1.27, 1.08}, helmet, 0);
    rounded(model, {0, 0.12}, {1.38, 1.42, 0.08}, helmet);
    for (const double x : {-0.5, 0.5}) rounded(model, {x, 0}, {0.1, 1.14, 0.96}, helmet, 0);
}

void head(Model& model) {
    const auto tilted = model.pitched({0, 0.1, 7.1}, 5);
    const auto turned = model.at({}, -8);
    rounded(model, {}, skull, skin.shaded(1.12));
    rounded(model, onFace(0, -0.2, -0.02), {0.11, 0.11, 0.09}, 0xf0ac8c);
    rounded(model, {0, -0.35, -0.05}, {1.3, 1, 1.25}, hair);
    smile(model);
    for (const double side : bothSides) {
        eye(model, side);
        limb(model, bezier({side * 0.45, 0.66, 0.78}, {side * 1.45, 0.4, 0.4}, {side * 1.05, 0, -0.85}, 20), 0.15, 0.3,
             hair);
    }
    hardHat(model);
}

void torso(Model& model) {
    const auto girth = [](double z) { return 0.8 + 0.12 * smoothStep(4.3, 5.3, z) + 0.2 * smoothStep(4.3, 3.2, z); };
    const auto onBody = [&](double degrees, double z, double standOff) {
        // Closes the shoulders as a quarter ellipse from z = 5.3 to 5.96. saturate keeps full
        // girth below that and the root from going negative above.
        const double shoulder = std::sqrt(1 - std::pow(saturate((z - 5.3) / 0.66), 2));
        return polar(girth(z) * shoulder + standOff, degrees, z) * Vec3{1, 0.68, 1};
    };
    // A panel of the front, between two angles from the breastbone that change from its bottom to its top.
    const auto panel = [&](double low, double high, Rect angles, double standOff, const Material& material) {
        surface(
            model, 48, 40,
            [&](double across, double rise) {
                // The Rect holds angles: x and y are the starts at bottom and top, width and depth
                // the sweeps there. The white shirt opens from a sweep of 0.1 to one of 84, a V.
                const double angle = mix(angles.x, angles.y, rise) + across * mix(angles.width, angles.depth, rise);
                return onBody(90 + angle, mix(low, high, rise), standOff);
            },
            material);
    };
    panel(3.2, 5.95, {0, 0, 360, 360}, 0, jacket);
    panel(4.45, 5.93, {0, -42, 0.1, 84}, 0.02, white);
    for (const double side : bothSides) {
        panel(4.4, 5.85, {0, side * 37, side * 5, side * 32}, 0.06, jacket.shaded(0.68));
        limb(model, {{side * 0.45, 0, 3.3}, {side * 0.42, 0, 0.5}}, 0.47, 0.27, trousers);
        rounded(model, {side * 0.45, 0.22, 0.1}, {0.33, 0.6, 0.42}, {0x6c3c22, Pattern::Plain, 0.4}, 0);
        limb(model, {{0, 0.5, 5.68}, {side * 0.2, 0.68, 5.25}}, 0.06, 0.12, orange);
    }
    for (const double z : {3.7, 4.2}) rounded(model, onBody(90, z, 0.01), {0.08, 0.05, 0.08}, gold);
    limb(model, {up * 5.7, up * 6.3}, 0.3, 0.28, skin);
    rounded(model, {0, 0.04, 5.85}, {0.45, 0.46, 0.17}, orange);
}

void wavingArm(Model& model) {
    const Vec3 wrist{-1.8, 0.5, 5.85};
    limb(model, bezier({-0.78, 0, 5.45}, {-1.75, 0.1, 4.3}, wrist - up * 0.2, 24), 0.33, 0.24, jacket);
    limb(model, {wrist - up * 0.12, wrist}, 0.22, 0.19, white);
    const auto hand = model.pitched(wrist + Vec3{-0.03, 0.08, 0.38}, 8);
    rounded(model, {}, {0.28, 0.13, 0.32}, skin);
    // Fans the fingers outwards, with the outer tips lower: about 0.55 against 0.62.
    for (const double x : {-0.19, -0.065, 0.065, 0.19})
        limb(model, {{x, 0, 0.15}, {x * 1.7, 0.03, 0.66 - std::abs(x) * 0.6}}, 0.075, 0.065, skin);
    limb(model, {{0.15, 0.03, -0.1}, {0.47, 0.08, 0.13}}, 0.1, 0.07, skin);
}

void armWithPlans(Model& model) {
    limb(model, bezier({0.78, 0, 5.45}, {1.75, 0, 3.9}, {0.95, 0.7, 4.05}, 24), 0.33, 0.24, jacket);
    const Vec3 bottom{0.45, 0.85, 3.1}, top{1.2, 0.8, 5.5};
    rod(model, bottom, top, 0.19, 0xd4e8f4, 32);
    rod(model, bottom, top + (top - bottom) * 0.04, 0.11, navy, 32);
    rod(model, mix(bottom, top, 0.7), mix(bottom, top, 0.76), 0.2, red, 32);
    for (int finger = 0; finger < 4; ++finger) {
        const Vec3 grip = mix(bottom, top, 0.32 + finger * 0.052);
        // Each finger starts beside the roll, bends round its front and ends on the far side.
        limb(model, bezier(grip + Vec3{0.27, 0}, grip + Vec3{0.2, 0.32}, grip + Vec3{-0.13, 0.19, 0.06}, 6), 0.09,
             0.065, skin);
    }
}

void advisor(Model& model) {
    // She leans back to face a raised camera, which brings the sun round to light her face.
    const auto facingUs = model.at({}, -45);
    const auto leaning = model.rolled({}, 38);
    torso(model);
    head(model);
    wavingArm(model);
    armWithPlans(model);
}

} // namespace

void addAdvisor(Family& family) {
    constexpr Canvas portrait{
        .width = 750, .height = 1350, .originX = 390, .originY = 1335, .zoom = 10.4, .elevation = 40};
    family.picture("images/tutorial.png", traced("advisor", portrait, advisor), Colours::Full, 1.5);
}

} // namespace bm::baker
