// The hyperloop (its viaduct, and the glass tube drawn over the trains), the subway, and the tunnel tool's tubes.
#include "families/networks/road_plan.hpp"
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

// The deck's half width also shapes the glass tube and the subway has its own wall, so a change
// here moves the viaduct's edge and the tube's foot together.
constexpr double trackOffset = 0.85, deckHalfWidth = 1.75, tubeHeight = 1.25;
/// The game lifts the hyperloop's pictures by 12 units, so in them the ground lies this far below the origin.
constexpr double groundLevel = -24 / pixelsPerMetreUp;
constexpr Material viaduct(0xe8e6e0), tubeGlass(0x9adcf4, Pattern::Clear, 0.05);
// Picked by a layout's variant, so a variant used as an index here has to lie between 0 and 2.
constexpr Material liveries[] = {teal, orange, purple};

/// Half an ellipse across the track, as (across, 0, z).
Points vault(double halfWidth, double height) {
    Points section = arc({}, 1, 0, 180, 14);
    // The unit arc lies flat, so its x is stretched to the half width and its y becomes the
    // height. For a vault of 1.75 by 1.25 the arc's top (0, 1) becomes (0, 0, 1.25).
    for (Vec3& point : section) point = {point.x * halfWidth, 0, point.y * height};
    return section;
}

// Stands a section upright across the track: its x is the offset from the centre line, its z the
// height, and its y is ignored.
Points hoopAt(const Track& track, double along, const Points& section) {
    Points hoop;
    for (const Vec3& point : section) hoop.push_back(track.pointAt({along, point.x}, point.z));
    return hoop;
}

void vaultAlong(Model& model, const Track& track, const Points& section, const Material& material, double from,
                double to) {
    std::vector<Points> hoops;
    // Seventeen hoops whatever the length, so a bend gets as many facets as a straight. They share
    // one section and thus have equal numbers of points to join.
    for (int i = 0; i <= 16; ++i) hoops.push_back(hoopAt(track, mix(from, to, i / 16.0), section));
    openLoft(model, hoops, material);
}

Colour guideway(const Layout& layout, Vec3 point, Colour bed, Colour rail) {
    // The rails of all tracks are tested before any bed is coloured, so where tracks cross, the
    // bed of one does not cover the rail of another.
    for (const Track& track : layout.tracks)
        if (std::abs(std::abs(track.placeOf(point).across) - trackOffset) < 0.11) return rail;
    const auto [along, across] = layout.nearest(point);
    // Brighter ties repeat every 0.625 units and show within 0.5 of a rail line. At 0.7 along,
    // 1.12 leaves a fraction of 0.12 and the bed is brightened; at 1.0 along, 0.6 leaves it plain.
    return bed * (std::abs(std::abs(across) - trackOffset) < 0.5 && fraction(along * 1.6) < 0.4 ? 1.5 : 1);
}

void pier(Model& model, Vec3 at, double degrees) {
    const auto frame = model.at(at, degrees);
    // The shaft rises from the ground to -0.4, which is 0.15 above the viaduct's underside at
    // -0.55, so its top is buried in the deck.
    taper(model, {-0.35, -0.25, groundLevel, 0.7, 0.5, -groundLevel - 0.4}, -0.55, 0, viaduct, viaduct);
    box(model, {-0.5, -0.35, groundLevel, 1, 0.7, 0.15}, concrete);
}

void viaductPiece(Model& model, const Layout& layout) {
    // The colour depends on the whole layout and not on the track being swept, so overlapping
    // decks agree at each point they share.
    const Material bed =
        model.paint([layout](Vec3 point) { return Paint{guideway(layout, point, rgb(0x4a5868), rgb(0x70e4f4))}; });
    for (const Track& track : layout.tracks) {
        const double from = -0.1, to = track.end() + 0.1;
        sweep(model, track, {{-deckHalfWidth}, {deckHalfWidth}}, bed, from, to);
        for (const double side : bothSides) {
            const double x = side * deckHalfWidth;
            sweep(model, track, {{x, 0, -0.01}, {x, 0, -0.16}}, liveries[layout.variant], from, to);
            // Each side draws half of the underside, from the deck's edge down to the middle at
            // -0.55, where the two halves meet.
            sweep(model, track, {{x, 0, -0.16}, {x, 0, -0.34}, {side * 0.9, 0, -0.55}, {0, 0, -0.55}}, viaduct, from,
                  to);
        }
        if (track.form == Track::Form::Stub) {
            lathe(model, {}, {{0.4, groundLevel}, {0.5, -0.7}, {deckHalfWidth, -0.34}, {deckHalfWidth, -0.16}},
                  viaduct);
            lathe(model, {}, {{deckHalfWidth, -0.16}, {deckHalfWidth, -0.005}}, liveries[0]);
            // The round end lies 0.02 below the swept bed, so the two surfaces do not coincide
            // where they overlap.
            disc(model, up * -0.02, deckHalfWidth, bed);
        }
    }
    // One pier to each edge that two tiles share, and clear of a road beneath.
    for (const int side : {1, 2})
        if (const Vec3 spot = placedAt(side, {0, -4.4}); layout.distance(spot) < 0.7) pier(model, spot, 90 * side);
    // Wider than the tile, and lifted 0.2 off the ground on which the piers stand.
    polygon(model, outlineOf({-12, -12, 24, 24, groundLevel + 0.2}), shadowCatcher);
}

void glassTube(Model& model, const Track& track, double to) {
    const Points section = vault(deckHalfWidth, tubeHeight);
    vaultAlong(model, track, section, tubeGlass, 0, to);
    // Starting half a spacing in keeps hoops off the tile's edges and evenly spaced into the next
    // tile. A tube 10 long has them at 1.25, 3.75, 6.25 and 8.75; the short one before a tunnel,
    // 3.2 long, has just the first.
    for (double along = 1.25; along < to; along += 2.5) pipe(model, hoopAt(track, along, section), 0.085, white);
}

void tubePiece(Model& model, const Layout& layout) {
    // Where tubes meet, only their outer skin shows.
    model.shows = [layout](Vec3 point) {
        // The ratio is 1 on a tube's own skin and less inside any tube of the layout, so walls
        // that pass through another tube vanish. The slack down to 0.975 keeps the flat facets,
        // which dip slightly inside the true ellipse.
        return std::hypot(layout.distance(point) / deckHalfWidth, point.z / tubeHeight) > 0.975;
    };
    for (const Track& track : layout.tracks) {
        if (layout.isJunction()) {
            // The tubes of a junction run the full tile and get hoops just at their mouths, since
            // hoops farther in would cut through the other tubes.
            vaultAlong(model, track, vault(deckHalfWidth, tubeHeight), tubeGlass, 0, tileMetres);
            if (track.form != Track::Form::Straight) pipe(model, track.line(0, tubeHeight), 0.06, white);
            for (const double along : {0.3, 9.7})
                pipe(model, hoopAt(track, along, vault(deckHalfWidth, tubeHeight)), 0.085, white);
        } else {
            glassTube(model, track, track.end());
        }
        // Slightly larger than the tube both ways, so the tube's open end is swallowed by the
        // dome.
        if (track.form == Track::Form::Stub)
            dome(model, {}, deckHalfWidth + 0.12, tubeHeight + 0.15, {0xf0f0ec, Pattern::Plain, 0.5});
    }
    // Plain lines end here; junctions and dead ends go on to get a hub on the roof. The hub starts
    // at the tube's full height, so the filter set above lets it through.
    if (!layout.isJunction() && layout.tracks[0].form != Track::Form::Stub) return;
    cylinder(model, up * tubeHeight, 0.55 + 0.25 * layout.variant, 0.2, white);
    dome(model, up * (tubeHeight + 0.2), 0.4 + 0.25 * layout.variant, 0.3, liveries[layout.variant]);
}

/// The shell in which the line dives underground.
void tunnelHousing(Model& model, int side) {
    const Track track{side, Track::Form::Straight};
    // Distances along the track between which the housing stands, full height at the first and
    // down to the ground at the second.
    constexpr double mouth = 3.2, tail = 8.2;
    glassTube(model, track, mouth);
    const auto hoop = [&](double share, double growth) {
        // Measured from the ground: at share 0 the top stands 0.3 above the glass, and at share 1
        // the height is 0. The width narrows by 30 percent over the same run.
        const double height = (tubeHeight + 0.3 - groundLevel) * std::sqrt(1 - share * share) + growth;
        Points section = vault((deckHalfWidth + 0.4 + growth) * (1 - 0.3 * share * share), 1);
        // The power lifts the shoulders, giving steep walls and a flat top: half height becomes
        // 0.73. Clamping at 0 matters because a rounding error just below it would make pow return
        // NaN.
        for (Vec3& point : section) point.z = groundLevel + height * std::pow(std::max(point.z, 0.0), 0.45);
        return hoopAt(track, mix(mouth, tail, share), section);
    };
    std::vector<Points> hoops;
    // Sine steps crowd the hoops towards the tail, where the roof drops fastest; the height then
    // follows the cosine of evenly spaced angles.
    for (int i = 0; i <= 14; ++i) hoops.push_back(hoop(std::sin(pi / 2 * i / 14), 0));
    openLoft(model, hoops, {0xeceae4, Pattern::Plain, 0.4});
    // A dark sheet just behind the mouth closes the shell, so the view in ends in darkness.
    polygon(model, hoop(0.05, 0), 0x1c2630);
    for (const double share : {0.0, 0.3, 0.6}) pipe(model, hoop(share, 0), share == 0 ? 0.2 : 0.09, teal);
}

Paint subwaySurface(const Layout& layout, Vec3 point) {
    constexpr double wall = 2.1;
    const double distance = layout.distance(point);
    if (!isOnTile(point) || distance > wall) return {{}, 0};
    if (distance > wall - 0.16) return {rgb(0xe8e4f4)};
    // Variant 0 takes purple and the others shift down by one, so 1 is teal and 2 is orange.
    if (distance > wall - 0.4) return {layout.variant == 0 ? purple.colour : liveries[layout.variant - 1].colour};
    // Looks 0.3 back along both axes; if that lands beyond the floor, the point shows the wall.
    // With a line along y, x = -1.5 tests -1.8 and is wall, while x = 1.5 tests 1.2 and is floor.
    const bool isWallFace = layout.distance(point - Vec3{0.3, 0.3}) > wall - 0.4;
    return {isWallFace ? rgb(0x585470) : guideway(layout, point, rgb(0x24222e), rgb(0xb8a8e0))};
}

// One tube of a picture. The member order matters, as bores unpacks it and addBores fills it by
// position.
struct Bore {
    Track track;
    Arm road;
};

/// A see-through tube under the ground; the tube of an exit ends in a bright hoop.
void bores(Model& model, const std::vector<Bore>& tubes) {
    for (const auto& [track, road] : tubes) {
        const bool isHighway = road == Arm::Highway;
        const Points section = vault(isHighway ? 4 : 2.6, 1.7);
        const Hex colour = isHighway ? 0xf0a040 : 0x50b4f0;
        // An exit's tube stops at 7.5, past the tile's middle, with hoops at 1.25, 3.75 and 6.25
        // before the bright one.
        const double to = track.form == Track::Form::Stub ? 7.5 : tileMetres;
        vaultAlong(model, track, section, {colour, Pattern::Clear, 0.4}, 0, to);
        for (double along = 1.25; along < to; along += 2.5)
            pipe(model, hoopAt(track, along, section), 0.07, {colour, Pattern::Glow});
        if (track.form == Track::Form::Stub) pipe(model, hoopAt(track, to, section), 0.2, white);
    }
}

void addBores(SheetRecipe& sheet) {
    const auto add = [&](const std::string& name, const std::vector<Bore>& tubes) {
        // The list is copied into the drawing function, because the callers pass temporaries that
        // are gone once add returns.
        sheet.add(name, traced(name, Canvas::centred(200, 125), [tubes](Model& model) { bores(model, tubes); }));
    };
    constexpr Track alongY{0, Track::Form::Straight}, alongX{1, Track::Form::Straight};
    for (const Arm road : {Arm::Road, Arm::Highway}) {
        const std::string kind = road == Arm::Highway ? "d" : "s";
        // Numbers 1 to 4 are exits by side, 5 runs along y, 6 along x, and 7 crosses both. The two
        // mixed crossings below join a name for each line.
        for (int side = 0; side < sideCount; ++side)
            add(kind + std::to_string(side + 1), {{{side, Track::Form::Stub}, road}});
        add(kind + "5", {{alongY, road}});
        add(kind + "6", {{alongX, road}});
        add(kind + "7", {{alongY, road}, {alongX, road}});
    }
    add("d6s5", {{alongY, Arm::Road}, {alongX, Arm::Highway}});
    add("d5s6", {{alongY, Arm::Highway}, {alongX, Arm::Road}});
}

} // namespace

void addRailways(Family& family) {
    const std::string folder = texturesFolder;
    SheetRecipe& viaducts = family.sheet(folder + "railway.png", {.isTrimmed = false});
    SheetRecipe& tubes = family.sheet(folder + "railwaytunnels.png", {.isTrimmed = false});
    SheetRecipe& subway = family.sheet(folder + "subway.png", {.isTrimmed = false});
    for (int piece = 1; piece <= layoutPieces + sideCount; ++piece) {
        const std::string name = std::to_string(piece);
        // Negative for an ordinary layout, and 0 to 3 for the extra pieces at the end. Those reuse
        // layouts 1 to 4 for the viaduct, take a housing in place of a tube, and have no subway
        // picture.
        const int exitSide = piece - layoutPieces - 1;
        const Layout layout = layoutOf(exitSide < 0 ? piece : exitSide + 1, Junctions::Turnouts);
        viaducts.add(name, traced(name, tileCanvas(), [layout](Model& model) { viaductPiece(model, layout); }));
        if (exitSide >= 0) {
            tubes.add(name + "a",
                      traced(name, tileCanvas(), [exitSide](Model& model) { tunnelHousing(model, exitSide); }));
            continue;
        }
        tubes.add(name + "a", traced(name, tileCanvas(), [layout](Model& model) { tubePiece(model, layout); }));
        subway.add(name + "a",
                   paintedGround(tileCanvas(), [layout](Vec3 point) { return subwaySurface(layout, point); }));
    }
    addBores(family.sheet(folder + "tunnels.png", {.isTrimmed = false}));
}

} // namespace bm::baker
