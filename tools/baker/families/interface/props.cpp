// The solid things of the interface: gold, money, the present and the bulldozer. tools/interface_art fits them into
// their frames.
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

// Models small objects from turned profiles, boxes and bent surfaces, and saves each as a picture
// trimmed to its outline. coin is the base of the single coin and the pile, which place it lying
// or upright through frames. The bulldozer is put together from tracks, blade and cab, all in one
// frame with x pointing to the blade. addProps traces every model on a square canvas and crops
// what is left empty.
constexpr Material brightGold(0xffc42c, Pattern::Metal, 1), deepGold(0xdc8c10, Pattern::Metal, 0.4);
constexpr double coinRadius = 4, coinThickness = 1;

/// Five points, each a ridge that rises to the middle.
void facetedStar(Model& model, Vec3 centre, double radius) {
    const Vec3 summit = centre + up * (radius * 0.3);
    // The first point faces -y, which coin relies on for the top of its star. Five steps of 72 go
    // round once.
    for (int degrees = -90; degrees < 270; degrees += 72) {
        for (const double side : bothSides) {
            const Vec3 tip = centre + polar(radius, degrees), notch = centre + polar(radius * 0.5, degrees + 36 * side);
            // The two halves of a point get a light and a dark yellow, which sharpens the ridge
            // between them.
            triangle(model, tip, notch, summit, side < 0 ? Material(0xffe474) : Material(0xf8b820));
            quad(model, {tip, notch, notch - up * 0.3, tip - up * 0.3}, deepGold);
        }
    }
}

/// Lies on the origin, with the top of its star towards -y.
void coin(Model& model) {
    constexpr int sides = 96;
    constexpr double edge = coinRadius, top = coinThickness, field = top - 0.3;
    lathe(model, {}, {{0, 0}, {edge - 0.1, 0}, {edge, 0.1}, {edge, top - 0.15}}, deepGold, sides);
    // The reeds stand 0.07 out of the edge, and the rim above overhangs it by 0.06.
    for (const Vec3& reed : regularOutline(up * 0.1, edge - 0.02, 44)) cylinder(model, reed, 0.09, top - 0.3, gold);
    lathe(model, {},
          {{edge + 0.06, top - 0.2},
           {edge - 0.05, top - 0.06},
           {edge - 0.2, top},
           {edge - 0.5, top},
           {edge - 0.65, top - 0.08},
           {edge - 0.8, field}},
          brightGold, sides);
    lathe(model, {}, {{edge - 0.75, field}, {edge / 2, field + 0.1}, {0, field + 0.14}},
          {0xdc9412, Pattern::Metal, 0.12}, sides);
    // The star's sides drop by 0.3, so raising it by that much sets their foot on the field. Its
    // middle rises above the rim, to about 1.8.
    facetedStar(model, up * (field + 0.3), edge * 0.68);
}

/// On its edge, facing the camera and a little towards the sun.
void standingCoin(Model& model, Vec3 foot) {
    const auto turned = model.at(foot, -24);
    // Turns the coin about a centre 3.8 above the foot. At 68 degrees its lower edge comes 3.71
    // below that, so it just about rests on the ground.
    const auto upright = model.rolled(up * (coinRadius * 0.95), -68);
    coin(model);
}

void coinStack(Model& model, Vec3 base, int count) {
    for (int i = 0; i < count; ++i) {
        // Each coin gets a frame of its own, shifted 0.3 in a random direction, so the shifts do
        // not add up. A star's middle, 1.63 high at this scale, is hidden in the coin above, which
        // starts at 1.05.
        const auto frame = model.at(base + polar(0.3, model.random(0, 360), i * coinThickness * 1.05), -45, 0.9);
        coin(model);
    }
}

void goldCoin(Model& model) {
    standingCoin(model, {});
}

void goldPile(Model& model) {
    coinStack(model, {-6, -4.5}, 7);
    coinStack(model, {-5.5, 3.2}, 4);
    coinStack(model, {1.8, -4.5}, 5);
    standingCoin(model, {3.2, 3});
}

/// A wad of notes along x.
void wadOfNotes(Model& model) {
    constexpr Material ink(0x2c8838), print(0x58b848), paper(0xd0ecb0);
    constexpr Rect note{-5, -2.9, 10, 5.8};
    constexpr int sheets = 5;
    constexpr double thickness = 0.3, top = sheets * thickness;
    // Every other layer is 0.08 smaller and paler, which draws lines along the edge of the wad.
    // The odd count puts a full, dark layer on top, under the print.
    for (int i = 0; i < sheets; ++i)
        box(model, note.inset(i % 2 * 0.08).raised(i * thickness).tall(thickness), i % 2 ? paper : ink, print);
    stripe(model, closed(roundedOutline(note.inset(0.55).raised(top), 0.6)), 0.24, paper);
    cylinder(model, up * top, 2, 0.04, paper);
    groundEmblem(model, "attach_money", up * (top + 0.04), 4.4, ink.shaded(0.5));
    for (const double side : bothSides) disc(model, {side * 3.25, 0, top}, 0.5, paper);
}

void money(Model& model) {
    // Tipped towards the camera, so that the print can be read at the size of the top bar.
    const auto facingUs = model.at({}, -45);
    const auto tipped = model.rolled({}, -24);
    for (int wad = 0; wad < 3; ++wad) {
        // A wad is 1.5 high, so 1.52 leaves a sliver between them. The turns are 12, -3 and -18
        // degrees.
        const auto frame = model.at({0, -0.5 * wad, 1.52 * wad}, 12 - 15 * wad);
        wadOfNotes(model);
    }
}

/// A band of ribbon that leaves the origin along +x and returns to it.
void ribbonLoop(Model& model, const Material& satin) {
    const auto place = [](double along, double across) {
        // `out` goes from 0 to 1 and back, so both ends meet at the knot, where the band is
        // narrowest. The cosine lifts the way out above the way back: a quarter along, z is about
        // 2.05, and at three quarters 0.35.
        const double out = std::sin(pi * along), halfWidth = 0.45 + 0.85 * out;
        return Vec3{3.7 * out, (2 * across - 1) * halfWidth, out * (1.7 + 1.7 * std::cos(pi * along))};
    };
    surface(model, 40, 4, place, satin);
}

void present(Model& model) {
    constexpr Material wrapping(0xdc2830, Pattern::Plain, 0.4), satin(0xffc830, Pattern::Plain, 0.6);
    // The negative inset widens the lid, to 7.8 over a parcel of 7.
    constexpr Box parcel = squareAbout({}, 7).tall(4.8), lid = parcel.top().inset(-0.4).tall(1.5);
    for (const Box& part : {parcel, lid}) {
        box(model, part, wrapping);
        for (const double degrees : {0, 90}) {
            const auto frame = model.at({}, degrees);
            // The second band is 90 / 9000 = 0.01 higher, so the two tops do not share a plane
            // where they cross.
            box(model,
                {part.x - 0.06, -0.8, part.z - 0.02, part.width + 0.12, 1.6, part.height + 0.08 + degrees / 9000},
                satin);
        }
    }
    onWalls(model, parcel, [&](const Wall& wall) {
        for (const double x : {1.3, wall.length - 1.3})
            for (const double z : {1.1, 3.1}) emblem(model, "star", {x, 0, z}, 1.6, cream, 0.02);
    });
    const Vec3 knot = lid.top().centre() + up * 0.3;
    ellipsoid(model, knot + up * 0.3, {0.95, 0.95, 0.85}, satin);
    const auto facingUs = model.at(knot, -45);
    for (const double side : bothSides) {
        // A side of -1 mirrors the frame, and the tilt comes after it, so both loops open by the
        // same amount on opposite sides.
        const auto mirrored = model.stretched({}, {side * 1.15, 1, 1.2});
        const auto opened = model.rolled({}, -14);
        ribbonLoop(model, satin);
    }
}

constexpr Material plantYellow(0xf8b418, Pattern::Plain, 0.5);

/// Runs along x; `y` is its middle.
void caterpillarTrack(Model& model, double y) {
    constexpr double width = 1.5, radius = 1.15, reach = 2.9;
    // The belt is drawn flat and extruded, then stood on its side. Raising it by the radius puts
    // its lower run on the ground.
    const auto upright = model.rolled({0, y - width / 2, radius}, -90);
    const Points belt = roundedOutline({-reach - radius, -radius, 2 * (reach + radius), 2 * radius}, radius - 0.01);
    prism(model, belt, width, dark, black);
    onSides(model, belt, width, [&](const Wall& link) {
        // Skips every second facet of the round ends, where cleats on each short piece would crowd
        // together.
        if (link.index % 2 == 1 && link.length < 1) return;
        for (const double x : link.bays(link.bayCount(0.5)))
            box(model, {x - 0.1, 0, -0.05, 0.2, 0.16, width + 0.1}, grey);
    });
    // The wheels are placed on one face of the track, the one towards +y.
    for (const double x : {-reach, -reach / 3, reach / 3, reach}) {
        cylinder(model, {x, 0, width}, 0.82, 0.08, plantYellow);
        cylinder(model, {x, 0, width}, 0.34, 0.2, steel);
    }
}

void dozerBlade(Model& model) {
    constexpr double halfWidth = 3.5;
    const Points curve = bezier({5.5, 0, 3.1}, {4.5, 0, 1.3}, {6.2, 0, 0.1});
    // The curved plate joins two copies of the same profile, one at each end of the blade.
    openLoft(model, {moved(curve, {0, -halfWidth}), moved(curve, {0, halfWidth})}, {0xc8d0d8, Pattern::Plain, 0.6});
    beam(model, {5.4, -halfWidth, 3.1}, {5.4, halfWidth, 3.1}, 0.5, 0.35, plantYellow);
    for (const Vec3& tooth : spaced({6.1, -halfWidth, 0.2}, {6.1, halfWidth, 0.2}, 7))
        tube(model, tooth, tooth + Vec3{0.8, 0, -0.15}, 0.3, 0.08, dark, 4);
    for (const double side : bothSides) {
        const Points cheek{{4.8, 0, 0.1}, {6.3, 0, 0.1}, {5.7, 0, 3.25}, {4.9, 0, 3.25}};
        extrude(model, moved(cheek, {0, side * halfWidth - 0.1}), {0, 0.2}, plantYellow, plantYellow);
        beam(model, {1, side * 3.2, 1.3}, {5, side * 3.2, 1}, 0.35, 0.55, orange);
        // A thick cylinder and a thinner chrome rod meet at the same point, so together they read
        // as one ram.
        rod(model, {2.4, side * 1.6, 3.6}, {3.9, side * 1.6, 3}, 0.28, dark);
        rod(model, {3.9, side * 1.6, 3}, {5, side * 1.6, 2.55}, 0.16, chrome);
    }
}

void dozerCab(Model& model, const Box& cab) {
    box(model, cab, plantYellow);
    onWalls(model, cab, [&](const Wall& wall) {
        // Sized from the wall, so the long and short sides of the cab each get a window with a
        // margin of 0.35.
        window(model, {wall.length / 2, 1, wall.length - 0.7, wall.height - 1.3},
               {.frame = dark, .columns = 1, .rows = 1});
    });
    prism(model, roundedOutline(cab.top().inset(-0.35), 0.5), 0.35, plantYellow, plantYellow);
    dome(model, cab.top().centre() + up * 0.35, 0.42, 0.65, {0xff7018, Pattern::Glow});
}

void bulldozer(Model& model) {
    const auto turned = model.at({}, -14);
    for (const double side : bothSides) caterpillarTrack(model, side * 2.1);
    box(model, {-3.7, -2.5, 2.5, 4.6, 5, 0.3}, plantYellow);
    // Its half width of 1.35 fits exactly between the tracks, which are 1.5 wide and centred at
    // 2.1.
    const Box bonnet{-3.5, -1.35, 1, 7, 2.7, 3.2};
    box(model, bonnet, plantYellow);
    onWalls(model, bonnet, [&](const Wall& wall) {
        const Opening grille = wall.isFront() ? Opening{5.4, 1.9, 2.2, 0.95} : Opening{wall.length / 2, 1, 2.1, 1.9};
        box(model, grille.slab(0.05), dark.with(Pattern::Siding));
    });
    dozerCab(model, {-3.3, -1.8, 2.8, 3.5, 3.6, 3.7});
    pipe(model, {{2, -0.6, 4.2}, {2, -0.6, 6.3}, {1.7, -0.6, 6.7}}, 0.22, dark);
    for (const double side : bothSides) ball(model, {3.3, side * 0.95, 4.4}, 0.32, lamplight);
    dozerBlade(model);
}

} // namespace

void addProps(Family& family) {
    const auto add = [&](const std::string& name, const Build& build, double zoom) {
        // The canvas grows with the zoom, so it covers the same 400 units of the model: a zoom of
        // 2 gives 800 pixels and 1.1 gives 440.
        const Draw draw = traced(name, Canvas::centred(zoom * 400, zoom * 400, zoom), build);
        // Holds its own copy of `draw`, which is a local here, and crops after tracing, when the
        // visible part is known.
        const auto trimmed = [draw](const Quality& quality) {
            const Image picture = draw(quality);
            return picture.cropped(picture.visibleRegion());
        };
        family.picture("images/props/" + name + ".png", trimmed, Colours::Full);
    };
    add("gold", goldCoin, 2);
    add("goldpile", goldPile, 1.1);
    add("money", money, 1.5);
    add("present", present, 1.5);
    add("bulldozer", bulldozer, 2.6);
}

} // namespace bm::baker
