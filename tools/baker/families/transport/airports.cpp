// Runways, taxiways, stands, landing lights and the buildings of an airport.
#include "families/networks/track.hpp"
#include "families/vehicles/aircraft.hpp"
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

constexpr Material runwayTop(0x50545c, Pattern::Asphalt), apron(0xa4a4a0, Pattern::Panels);

enum class Marking { Plain, Touchdown, AimingPoint, Threshold, Chevrons };

/// Covers the tile with a painter whose points are measured from the tile's centre.
void paintTile(Model& model, const std::function<Colour(Vec3)>& colourAt) {
    bareLot(model, model.paint([colourAt](Vec3 point) {
        return Paint{colourAt({point.x - halfTile, point.y - halfTile})};
    }));
}

bool isMarked(Marking marking, TrackPlace place) {
    const double across = std::abs(place.across), along = place.along;
    const bool isCentreLine = across < 0.16 && std::abs(fraction(along / 5) - 0.5) < 0.3;
    switch (marking) {
    case Marking::Touchdown:
        return isCentreLine ||
               (across > 1.6 && across < 3.4 && fraction(across / 0.7) > 0.45 && std::abs(along - 5) < 2);
    case Marking::AimingPoint: return isCentreLine || (across > 1.8 && across < 3 && std::abs(along - 5) < 3);
    case Marking::Threshold:
        return (across < 3.7 && fraction(across / 0.93) > 0.42 && along > 2.5 && along < 7.8) ||
               std::abs(along - 8.8) < 0.3;
    case Marking::Chevrons: return across < 3.8 && along > 1 && along < 9.2 && fraction((along - across) / 3) < 0.17;
    default: return isCentreLine;
    }
}

/// `piece` numbers the shapes as paths do.
void runway(Model& model, int piece, Marking marking) {
    Layout layout = layoutOf(piece, Junctions::Square);
    const bool isEnd = piece <= 4;
    if (isEnd) layout.tracks[0].form = Track::Form::Straight;
    paintTile(model, [=](Vec3 point) {
        const TrackPlace place = layout.nearest(point);
        const double distance = std::max(std::abs(place.across), isEnd ? place.along - halfTile : 0);
        if (distance > halfTile + tileBleed * 2) return albedo(grass, point, up);
        if (std::abs(distance - 4.4) < 0.12) return white.colour;
        if (distance < 4.3 && isMarked(marking, place))
            return marking == Marking::Chevrons ? yellow.colour : white.colour;
        const double rubber = smoothStep(1.2, 0, std::abs(distance - 1)) * noise(place.across * 5, 0.5);
        return albedo(runwayTop, point, up) * (1 - 0.3 * rubber);
    });
    for (const Track& track : layout.tracks)
        for (const double along : {2.5, 7.5})
            for (const double across : {-4.75, 4.75})
                if (const Vec3 lamp = track.pointAt({along, across}); layout.distance(lamp) > 4.6)
                    ball(model, lamp + Vec3{halfTile, halfTile, 0.05}, 0.12, lamplight);
}

void taxiway(Model& model, int piece) {
    const Layout layout = layoutOf(piece, Junctions::Turnouts);
    paintTile(model, [layout](Vec3 point) {
        const double distance = layout.distance(point);
        if (distance < 0.11 || std::abs(distance - 3.5) < 0.07) return yellow.colour;
        return albedo(distance < 3.9 ? asphalt.shaded(1.2) : grass, point, up);
    });
}

void apronTile(Model& model) {
    paintTile(model, [](Vec3 point) {
        const bool isJoint = std::min(fraction(point.x / 2.5 + 0.015), fraction(point.y / 2.5 + 0.015)) < 0.03;
        return albedo(apron.with(Pattern::Asphalt), point, up) * (isJoint ? 0.78 : 1);
    });
}

void baggageTrain(Model& model, Vec3 at, double degrees) {
    const auto frame = model.at(at, degrees);
    box(model, {0, -0.3, 0.1, 0.9, 0.6, 0.35}, yellow);
    box(model, {0.05, -0.26, 0.45, 0.4, 0.52, 0.35}, darkGlass, yellow);
    for (const double x : {-1.1, -2.2}) {
        box(model, {x, -0.3, 0.12, 0.9, 0.6, 0.12}, grey);
        for (const double bag : {0.05, 0.48})
            box(model, {x + bag, -0.22, 0.24, 0.36, 0.44, 0.28}, model.pick({red, blue, wood, green}));
    }
}

void stand(Model& model) {
    apronTile(model);
    stripe(model, {{4.15, 10}, {4.15, 2.2}}, 0.16, yellow);
    stripe(model, {{3.2, 2.2}, {5.1, 2.2}}, 0.16, yellow);
    stripe(model, {{0.5, 9.6}, {0.5, 0.8}, {8, 0.8}, {8, 9.6}}, 0.1, red);
    baggageTrain(model, {9, 4}, 270);
}

/// The game draws the aeroplane over the picture, so the lounge stands behind it.
void gate(Model& model) {
    apronTile(model);
    stripe(model, {{0, 4.55}, {7.6, 4.55}}, 0.16, yellow);
    stripe(model, {{7.6, 3.6}, {7.6, 5.5}}, 0.16, yellow);
    const Box lounge{4.4, 0.3, 0, 5.3, 2, 2};
    glassBlock(model, lounge, {.finEvery = 2});
    box(model, lounge.top().inset(-0.12).tall(0.2), blue, white);
    for (const double x : {4.9, 6.5, 8.1}) skylight(model, {x, 0.7, 1.2, 1.2, 2.2});
    beam(model, {6.8, 2.2, 1.15}, {6.2, 4, 0.9}, 0.7, 0.7, white);
    cylinder(model, {6.3, 3.6}, 0.1, 0.7, dark);
    baggageTrain(model, {7.4, 8.4}, 0);
}

/// From the centre of the tile, for a row along y.
Points approachLamps() {
    return spaced({0, -4.5, 1.3}, {0, 4.5, 1.3}, 4);
}

void landingLights(Model& model, Material ground, Axis row) {
    bareLot(model, ground);
    const auto frame = model.at({halfTile, halfTile}, row == Axis::X ? -90 : 0);
    patch(model, {-0.6, -halfTile - 1, 1.2, tileMetres + 2}, gravel);
    for (const Vec3& lamp : approachLamps()) {
        cylinder(model, {lamp.x, lamp.y}, 0.07, lamp.z, orange);
        beam(model, lamp - Vec3{1.2, 0, 0.15}, lamp + Vec3{1.2, 0, -0.15}, 0.12, 0.12, orange);
        for (const double x : {-1, 0, 1}) ball(model, lamp + Vec3{x}, 0.16, white);
    }
}

void lampGlow(Model& model, double strength) {
    for (const Vec3& lamp : approachLamps())
        for (const double x : {-1, 0, 1})
            ball(model, lamp + Vec3{x}, 0.3 + 0.55 * strength, {0xfff0b0, Pattern::Steam, 0.15 + 0.85 * strength});
}

void towerShaft(Model& model, Vec3 base, double height) {
    lathe(model, base, {{1.5, 0}, {1, height * 0.5}, {1, height - 1.2}, {2.2, height}, {0, height}}, white);
    cylinder(model, base + up * (height * 0.55), 1.04, 0.9, red);
    const Vec3 cab = base + up * height;
    lathe(model, cab, {{1.9, 0}, {2.3, 1.5}}, {0x2c9cb8, Pattern::Curtain}, 10);
    for (int degrees = 18; degrees < 360; degrees += 36)
        rod(model, cab + polar(1.9, degrees), cab + polar(2.3, degrees, 1.5), 0.06, white);
    lathe(model, cab, {{2.5, 1.5}, {2.5, 1.75}, {0, 2.2}}, white, 10);
    antenna(model, cab + up * 2, 2.2);
}

void hut(Model& model, const Box& shape) {
    box(model, shape, cream.with(Pattern::Panels));
    windowGrid(model, shape, {.width = 1.3, .height = 0.8, .sill = 0.9, .style = {.rows = 1}});
    flatRoof(model, shape.top(), red);
}

void controlTower(Model& model) {
    lot(model, pavement);
    hut(model, {1, 1, 0, 6.5, 5, 2.3});
    towerShaft(model, {4, 3.8}, 10);
    parking(model, {1, 6.5}, 3);
    bush(model, {8.5, 8.3}, 0.6);
}

void radarStation(Model& model) {
    yard(model);
    lattice(model, {3.4, 3.4}, {3.4, 3.4, 4.5}, 3, 2, red);
    cylinder(model, {3.4, 3.4, 4.5}, 1.9, 0.25, grey);
    ball(model, {3.4, 3.4, 6.2}, 1.9, white.with(Pattern::Panels));
    hut(model, {4, 6, 0, 4.5, 3, 2});
    satelliteDish(model, {7, 7.5, 2}, 1.1);
}

void fuelDepot(Model& model) {
    yard(model);
    for (const double x : {2.7, 6.8}) tank(model, {x, 3}, 1.7, 3, white, red);
    pipe(model, {{2.7, 4.6, 0.5}, {2.7, 5.8, 0.5}, {6.8, 5.8, 0.5}, {6.8, 4.6, 0.5}}, 0.13, yellow);
    truck(model, {4, 8}, 0, yellow, 0xd0d8de, Load::Tank);
    barrels(model, {7, 7.2}, 5);
}

void parkedPlane(Model& model, Vec3 at, double degrees, int kind) {
    const auto frame = model.at(at, degrees, 0.85);
    airliner(model, kind, Wheels::Down);
}

void hangar(Model& model) {
    lot(model, apron);
    const Box hall{1.5, 1.2, 0, 15, 9.5, 3.6};
    const Material cladding(0xd4dade, Pattern::Corrugated);
    box(model, hall, cladding);
    barrelRoof(model, hall.top(),
               {.covering = {0x4a8cc0, Pattern::Plain, 0.3}, .gable = cladding, .height = 3.2, .ridge = Axis::Y});
    onWalls(model, hall, [&](const Wall& wall) {
        if (!wall.isFront()) return windowGrid(model, wall, {.width = 1.4, .height = 0.8, .sill = 2, .storey = 4});
        pane(model, {wall.length / 2, 0, 10.5, 3.3}, 0x20262e);
        for (const double x : {1.3, wall.length - 1.3})
            box(model, Opening{x, 0, 2.2, 3.4}.slab(0.2), orange.with(Pattern::Corrugated));
        sign(model, {wall.length / 2, 4, 2.2, 2}, "flight", blue);
    });
    stripe(model, {{9, 10.7}, {9, 19.8}}, 0.16, yellow);
    parkedPlane(model, {9, 14}, 90, 7);
    baggageTrain(model, {17.5, 17}, 90);
    crates(model, {1.2, 12});
    crowd(model, {11, 16, 4, 3}, 3);
}

void vaultedRoof(Model& model, const Box& hall, int waves, const Material& accent) {
    const Rect roof = hall.top().inset(-1);
    const auto wave = [&](double across, double along) {
        return roof.point(across, along) +
               up * (0.2 + 1.7 * std::abs(std::sin(waves * pi * along)) * (0.75 + 0.25 * std::sin(pi * across)));
    };
    surface(model, 8, 16 * waves, wave, {0xe4e6e6, Pattern::Plain, 0.3});
    for (int i = 0; i < waves; ++i) {
        Points arch, ridge;
        for (int step = 0; step <= 16; ++step) {
            arch.push_back(wave(1, (i + step / 16.0) / waves));
            ridge.push_back(wave(0.1 + step * 0.05, (i + 0.5) / waves) + up * 0.06);
        }
        pipe(model, arch, 0.2, accent);
        polygon(model, moved(arch, {-0.9}), glass);
        stripe(model, ridge, 1.3, glass);
    }
    rod(model, wave(0, 1), wave(1, 1), 0.2, accent);
}

/// Pavement, taxis and palms along the front of the lot.
void terminalKerb(Model& model) {
    const double far = model.extent();
    patch(model, {0.3, far - 8.7, far - 0.6, 3.6}, pavement);
    patch(model, {0.3, far - 5.1, far - 0.6, 2.8}, asphalt);
    lawn(model, {0.6, far - 2.2, far - 1.2, 1.7});
    for (const Vec3& spot : spaced({1, far - 1.3}, {far - 1, far - 1.3}, 2 * model.tiles())) palm(model, spot, 0.65);
    for (const double x : {3.0, 6.2, 9.4}) car(model, {x, far - 4.2}, 0, CarShape::Taxi, 0xf7bd25);
    bus(model, {far - 12, far - 3.9}, 0, blue);
    crowd(model, {2, far - 7, far - 14, 1.6}, 5 * model.tiles());
}

/// A glass hall under a roof of waves, with a kerb in front and aircraft at its side.
void terminal(Model& model, double height, int waves, Material accent) {
    const double far = model.extent();
    lot(model, apron);
    const Box hall{1.8, 1.8, 0, far - 15.5, far - 10.5, height};
    glassBlock(model, hall, {.finEvery = 2});
    vaultedRoof(model, hall, waves, accent);
    {
        const auto front = onFront(model, hall);
        for (const double x : Wall{hall.width}.bays(waves - 1)) entrance(model, x, 3, accent, 1.8);
        const auto proud = model.at({0, 1.1});
        sign(model, {hall.width / 2, height - 0.9, 2.6, 2.4}, "flight", accent);
    }
    int kind = waves;
    for (const Vec3& spot : spaced({far - 6, 1}, {far - 6, far - 7}, model.tiles() - 1)) {
        stripe(model, {spot - Vec3{5}, spot + Vec3{5.7}}, 0.16, yellow);
        parkedPlane(model, spot, 180, kind++ - 2);
        beam(model, {hall.x + hall.width, spot.y + 2.2, 1.6}, spot + Vec3{-2.8, 0.7, 1.1}, 0.8, 0.8, white);
    }
    terminalKerb(model);
    if (model.tiles() > 3) towerShaft(model, {far - 5, far - 7}, 11);
}

} // namespace

void addAirports(Family& family) {
    using enum Marking;
    struct Strip {
        int number, piece;
        Marking marking = Plain;
    };
    constexpr Strip strips[] = {
        {1, 5},
        {2, 6},
        {37, 5, Touchdown},
        {38, 5, AimingPoint},
        {39, 6, Touchdown},
        {40, 6, AimingPoint},
        {3, 3, Threshold},
        {4, 1, Threshold},
        {5, 4, Threshold},
        {6, 2, Threshold},
        {7, 2, Chevrons},
        {8, 4, Chevrons},
        {9, 3, Chevrons},
        {10, 1, Chevrons},
        {11, 12},
        {12, 13},
        {13, 14},
        {14, 11},
        {15, 23},
        {16, 8},
        {17, 9},
        {18, 10},
        {19, 7},
    };
    constexpr Strip taxiways[] = {{22, 5}, {23, 7}, {24, 8}, {25, 9}, {26, 11}, {27, 12}, {28, 23}};
    constexpr int flat = 50;
    for (const Strip& strip : strips)
        family.building("rw" + std::to_string(strip.number), runway, strip.piece, strip.marking).height(flat);
    for (const Strip& strip : taxiways)
        family.building("rw" + std::to_string(strip.number), taxiway, strip.piece).height(flat);
    family.building("rw29", apronTile).height(flat);
    family.building("rw55", stand).height(flat);
    family.building("rw68", gate).height(60);

    family.building("rw20", landingLights, grass, Axis::Y).height(flat);
    family.building("rw21", landingLights, grass, Axis::X).height(flat);
    family.building("rw41", landingLights, concrete, Axis::Y).height(flat);
    family.building("rw43", landingLights, concrete, Axis::X).height(flat);
    family.building("rw84", landingLights, runwayTop, Axis::Y).height(flat);
    family.building("rw83", landingLights, runwayTop, Axis::X).height(flat);
    // The game draws the glow at scale 0.833, centred 12 units above the tile's centre.
    constexpr Canvas glowCanvas{75, 50, 37.5, 25 + 12 / 0.833, 0.5 / 0.833};
    SheetRecipe& glow =
        family.sheet("images/assets/animations/landinglights.png", {.columns = 4, .colours = Colours::Full});
    for (int i = 0; i < 12; ++i)
        glow.add(std::to_string(i + 1), traced("glow", glowCanvas, [i](Model& model) { lampGlow(model, i / 11.0); }));

    family.building("rw30", controlTower);
    family.building("rw31", hangar);
    family.building("rw32", terminal, 4.2, 3, orange);
    family.building("rw33", terminal, 6.3, 5, blue);
    family.building("rw34", radarStation);
    family.building("rw35", fuelDepot);
}

} // namespace bm::baker
