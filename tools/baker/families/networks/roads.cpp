// The road sheet (roads, highways, bridge decks, overpasses), its street lights and its traffic lights.
#include "families/networks/road_surface.hpp"
#include "kit/kit.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;

constexpr Material deckConcrete(0xd2ccbe), pierConcrete(0xbdb7aa, Pattern::Panels),
    poleGrey(0x7c868e, Pattern::Plain, 0.3);
constexpr double deckThickness = 0.32, parapetWidth = 0.26, parapetHeight = 0.36;
/// Structures go on past the tile, for the sake of their light and of what they hide.
constexpr double overrun = 3;
// Canvas height for the built pieces; those painted flat use the default canvas.
constexpr int raisedFrameHeight = 136;
/// The game draws highway bridges this many pixels lower than other pieces.
constexpr int highwayBridgeDrop = 10;

bool isBridge(const RoadPlan& plan) {
    return plan.structure == Structure::Bridge || plan.structure == Structure::BridgeEnd;
}

// Used for the road and for its lights, so both pictures of a highway bridge shift alike.
int pixelsBelow(const RoadPlan& plan) {
    return isBridge(plan) && plan.isHighway() ? highwayBridgeDrop : 0;
}

Material surfaceOf(Model& model, const RoadPlan& plan) {
    // Besides making the material this changes the model: parts beyond the tile are not drawn, yet
    // they still hide what is behind them.
    model.shows = [](Vec3 point) { return isOnTile(point); };
    model.unshownHides = true;
    // Keeps just the colour and drops the coverage, so a deck stays solid even where roadSurface
    // would be transparent.
    return model.paint([plan](Vec3 point) { return Paint{roadSurface(plan, point).colour}; });
}

void catchShadows(Model& model) {
    polygon(model, outlineOf({-halfTile, -halfTile, tileMetres, tileMetres}), shadowCatcher);
}

/// The deck's edge and the low wall on it, along a line at deck level.
void parapet(Model& model, const Points& edge) {
    for (std::size_t i = 1; i < edge.size(); ++i) {
        // The sideways vector is level even on a slope, as it is perpendicular to up. Neighbouring
        // points have to differ, since their difference gives the direction.
        const Vec3 from = edge[i - 1], to = edge[i], side = unit(cross(up, to - from)) * (parapetWidth / 2);
        const Vec3 low = up * -deckThickness, high = up * parapetHeight, lap = unit(to - from) * 0.02;
        // The wall reaches from the deck's underside to the rail height, and each piece runs 0.02
        // past both its ends, so the joints of a curve stay closed.
        extrude(model,
                {from - lap - side + low, from - lap + side + low, from - lap + side + high, from - lap - side + high},
                to - from + lap * 2, deckConcrete, deckConcrete);
    }
}

void deckBetween(Model& model, const Points& left, const Points& right, const Material& surface) {
    // The two edges are paired by index, so they need the same number of points, in the same
    // direction.
    for (std::size_t i = 1; i < left.size(); ++i) quad(model, {left[i - 1], left[i], right[i], right[i - 1]}, surface);
    parapet(model, left);
    parapet(model, right);
}

/// The edge of a junction's deck from the arm on `side` clockwise to the next arm.
Points junctionEdge(const RoadPlan& plan, int side, double halfWidth) {
    // Taking half the parapet off the radius keeps the wall concentric with the kerb: between two
    // roads the wall's middle runs at 1.47 and its road face at 1.6.
    const double far = halfTile + overrun, radius = plan.cornerRadius(side) - parapetWidth / 2;
    Points edge{{halfWidth, -far}};
    if (plan.isOpen(side + 1)) {
        // With the arm pointing to negative y, the edge comes in along its right side, turns the
        // corner and leaves along the next arm.
        for (const Vec3& point : arc({halfWidth + radius, -halfWidth - radius}, radius, 180, 90, 8))
            edge.push_back(point);
        edge.push_back({far, -halfWidth});
    } else {
        // With no arm to turn into, the edge runs straight across to the opposite end, closing off
        // that side.
        edge.push_back({halfWidth, far});
    }
    for (Vec3& point : edge) point = placedAt(side, point) + up * overpassHeight;
    return edge;
}

void overpassPiers(Model& model, const RoadPlan& plan) {
    // Two sides are enough, since the opposite edge is supported by the neighbouring tile's pair.
    for (const int side : {1, 2}) {
        if (!plan.isOpen(side)) continue;
        const auto frame = model.at({}, 90 * side);
        // The posts span -3 to 3, just outside the carriageway, and stop a little below the deck;
        // the beam covers the same span.
        for (const double x : {-3.0, 2.5}) box(model, {x, -4.95, 0, 0.5, 0.6, overpassHeight - 0.05}, pierConcrete);
        box(model, {-3.05, -4.98, overpassHeight - 0.6, 6.1, 0.66, 0.4}, deckConcrete);
    }
}

void overpass(Model& model, const RoadPlan& plan) {
    // This is the middle of the parapet, so the wall's inner face falls on the edge of the
    // carriageway.
    constexpr double halfWidth = roadHalfWidth + parapetWidth / 2;
    const Material surface = surfaceOf(model, plan);
    catchShadows(model);
    overpassPiers(model, plan);
    if (const auto track = plan.track()) {
        const auto edge = [&](double across) {
            Points line = track->line(across, overpassHeight);
            // Continues the edge in the direction it has at the tile's border, taken from a point
            // 0.01 inside, so that bends run on without a kink.
            line.insert(line.begin(),
                        line[0] + unit(line[0] - track->pointAt({0.01, across}, overpassHeight)) * overrun);
            line.push_back(line.back() +
                           unit(line.back() - track->pointAt({tileMetres - 0.01, across}, overpassHeight)) * overrun);
            return line;
        };
        return deckBetween(model, edge(-halfWidth), edge(halfWidth), surface);
    }
    // Each edge ends on the arm where the next one begins, so joining them in clockwise order
    // outlines the whole deck. Closed sides add nothing, as the edge before them already passes
    // by.
    Points outline;
    for (int side = 0; side < sideCount; ++side) {
        if (!plan.isOpen(side)) continue;
        const Points edge = junctionEdge(plan, side, halfWidth);
        parapet(model, edge);
        outline.insert(outline.end(), edge.begin(), edge.end());
    }
    polygon(model, outline, surface);
}

void ramp(Model& model, const RoadPlan& plan) {
    const Material surface = surfaceOf(model, plan);
    catchShadows(model);
    const auto frame = model.at({}, 90 * plan.turn);
    const auto edge = [](double x) {
        // The turned frame puts the high end at negative y: level through the overrun, then one
        // even slope down. The foot stops at 0.02, so the deck stays above the shadow catcher.
        return Points{{x, -halfTile - overrun, overpassHeight}, {x, -halfTile, overpassHeight}, {x, halfTile, 0.02}};
    };
    constexpr double halfWidth = roadHalfWidth + parapetWidth / 2;
    deckBetween(model, edge(-halfWidth), edge(halfWidth), surface);
    // Carries the road on past the foot of the slope, overlapping it by 0.1 so that no gap opens.
    patch(model, {-roadHalfWidth, halfTile - 0.1, 2 * roadHalfWidth, 0.5}, surface);
    const Material embankment(0xc4bcaa, Pattern::Ashlar);
    // A wedge under the deck, 0.1 lower at the top and ending 0.5 short of the foot, so it stays
    // below the road along its whole length.
    extrude(
        model,
        {{-halfWidth, -halfTile, 0}, {-halfWidth, -halfTile, overpassHeight - 0.1}, {-halfWidth, halfTile - 0.5, 0}},
        {2 * halfWidth}, embankment, embankment);
}

void bridgeDeck(Model& model, const RoadPlan& plan) {
    constexpr double waterLevel = -1.25, from = -overrun, to = tileMetres + overrun;
    // The deck reaches 1.05 beyond a road's edge, room for a footway and its lamps, but 0.45
    // beyond a highway's.
    const double edge = plan.isHighway() ? 4.75 : 3.8;
    const Material surface = surfaceOf(model, plan);
    const Track track{plan.turn, Track::Form::Straight};
    sweep(model, track, {{-edge}, {edge}}, surface, from, to);
    for (const double side : bothSides) {
        const double x = side * edge;
        sweep(model, track, {{x, 0, -0.42}, {x, 0, 0.14}, {x - side * 0.2, 0, 0.14}, {x - side * 0.2}}, deckConcrete,
              from, to);
        // A bridge is straight, so the two ends of this line are all the railing needs; they lie
        // 2.5 outside the tile.
        const Points rail = track.line(x - side * 0.1, 0.1, -2.5, 12.5);
        railing(model, {rail.front(), rail.back()}, 0.5, plan.isHighway() ? steel : white, 0.4999);
        // A pillar stands in the water at mid-length under each edge. It is 1.15 tall, so its top
        // stops 0.1 below the deck.
        const Vec3 foot = track.pointAt({halfTile, x - side * 0.35}, waterLevel);
        cylinder(model, foot, 0.6, -waterLevel - 0.1, pierConcrete);
        disc(model, foot, 0.85, {0xe4f4fa, Pattern::Clear, 0.4});
        if (plan.structure != Structure::BridgeEnd) continue;
        // Just the end piece has gateposts, half a unit in from its shore side. They top out at
        // 1.0, and the ball, centred at 1.2 with radius 0.24, sinks slightly into them.
        const Vec3 post = track.pointAt({0.5, x - side * 0.15}, -0.3);
        box(model, squareAbout(post, 0.64).tall(1.3), sandstone);
        ball(model, post + up * 1.5, 0.24, white);
    }
}

Draw roadFrame(int piece) {
    const RoadPlan plan = roadPlanOf(piece);
    // The inner function copies the builder and the plan, so the returned drawing does not depend
    // on this call's locals.
    const auto built = [&](void (*build)(Model&, const RoadPlan&)) {
        return traced("road", tileCanvas(raisedFrameHeight, pixelsBelow(plan)),
                      [=](Model& model) { build(model, plan); });
    };
    if (plan.structure == Structure::Overpass) return built(overpass);
    if (plan.structure == Structure::Ramp) return built(ramp);
    if (isBridge(plan)) return built(bridgeDeck);
    return paintedGround(tileCanvas(), [plan](Vec3 point) {
        // Seen with the open side at negative y, a tunnel's road ends 1.5 past the centre, leaving
        // the rest of the tile transparent.
        const bool isUnderHill = plan.structure == Structure::Tunnel && seenFrom(plan.turn, point).y > 1.5;
        return isOnTile(point) && !isUnderHill ? roadSurface(plan, point) : Paint{{}, 0};
    });
}

/// A tall lamp whose arm reaches towards `degrees`.
void mastLamp(Model& model, Vec3 base, double degrees) {
    const auto frame = model.at(base, degrees);
    tube(model, {}, up * 2.9, 0.08, 0.05, poleGrey);
    // The middle control point lies straight above the pole's top, so the arm leaves it upright
    // before bending outwards.
    pipe(model, bezier(up * 2.9, up * 3.4, {0.9, 0, 3.4}, 6), 0.045, poleGrey);
    ellipsoid(model, {1.1, 0, 3.39}, {0.32, 0.14, 0.07}, white);
}

void streetFurniture(Model& model, const RoadPlan& plan, const Track& track) {
    // The far side of a straight is that of the smaller coordinate; things there hide no traffic.
    const double across = track.from * 90;
    // The mast stands on the middle line of the parapet, 2.75 plus 0.13 from the centre.
    // Overpasses are handled first, as the cases below place things at ground level.
    if (plan.structure == Structure::Overpass)
        return mastLamp(model, track.pointAt({halfTile, -2.88}, overpassHeight), across);
    if (plan.isHighway()) {
        // Two masts share one spot on the median, back to back, each lighting its own carriageway.
        for (const double degrees : {0, 180}) mastLamp(model, track.pointAt({halfTile, 0}), across + degrees);
    } else if (isBridge(plan)) {
        lampPost(model, track.pointAt({halfTile, -3.4}));
        lampPost(model, track.pointAt({halfTile, 3.4}));
    } else if (track.form == Track::Form::Straight) {
        // Tree and lamp take opposite sides and opposite quarters of the tile; which quarter the
        // tree gets depends on the road's direction.
        const Vec3 pit = track.pointAt({track.from == 0 ? 7.5 : 2.5, -4.25});
        disc(model, pit, 0.5, soil);
        tree(model, pit, 0.56, track.from == 0 ? Foliage::Lime : Foliage::Green);
        lampPost(model, track.pointAt({track.from == 0 ? 2.5 : 7.5, 4.1}));
    } else {
        // A dead end's lamp stands beyond the rounded end, which lies 8.3 along; a bend's stands
        // on the outer side.
        lampPost(model, track.pointAt({track.form == Track::Form::Stub ? 9.4 : halfTile,
                                       track.form == Track::Form::Stub ? -2.8 : -4.1}));
    }
}

bool hasLights(const RoadPlan& plan) {
    const auto track = plan.track();
    // Junctions have no single track, and this test lets the lines below use the track freely.
    if (!track || plan.structure == Structure::Tunnel || plan.structure == Structure::Ramp ||
        plan.structure == Structure::BridgeEnd)
        return false;
    if (plan.structure == Structure::Ground && !plan.isHighway()) return true;
    // Highways and raised or bridge pieces are lit only when straight with the same kind of road
    // at both ends, so dead ends, bends and changes of width stay dark.
    return track->form == Track::Form::Straight && plan.arms[track->from] == plan.arms[turned(track->from, 2)];
}

/// A signal on each corner. The lamps are repeated on the back, since the camera sees only two ways.
void trafficLights(Model& model, bool isHighway, int greenSide) {
    // Both distances lie just outside the carriageway, whose half width is 4.3 for a highway and
    // 2.75 for a road.
    const double out = isHighway ? 4.55 : 3.6;
    for (int side = 0; side < sideCount; ++side) {
        const auto frame = model.at(placedAt(side, {-out, -out}), 90 * side);
        // Opposite sides share a phase: with greenSide 0, sides 0 and 2 are green while 1 and 3
        // are red.
        const bool isGreen = side % 2 == greenSide;
        cylinder(model, {}, 0.06, 1.4, dark);
        box(model, {-0.2, -0.13, 1.25, 0.4, 0.26, 0.86}, black, yellow);
        for (const double y : {-0.1, 0.1}) {
            // The unlit lamp is drawn too, in a dark tint, so each signal has both lamps, red
            // above green.
            ball(model, {0, y, 1.88}, 0.16, isGreen ? Material(0x401410) : Material(0xff3020, Pattern::Glow));
            ball(model, {0, y, 1.48}, 0.16, isGreen ? Material(0x28f060, Pattern::Glow) : Material(0x103018));
        }
    }
}

} // namespace

void addRoads(Family& family) {
    const std::string folder = texturesFolder;
    SheetRecipe& roads = family.sheet(folder + "roads.png", {.isTrimmed = false});
    SheetRecipe& lights = family.sheet(folder + "roadlights.png", {});
    for (int piece = 1; piece <= roadPieces; ++piece) {
        roads.add(std::to_string(piece), roadFrame(piece));
        const RoadPlan plan = roadPlanOf(piece);
        // Pieces without lights get no picture at all, so the names in the light sheet have gaps.
        if (!hasLights(plan)) continue;
        lights.add(std::to_string(piece) + "a",
                   traced("lights", tileCanvas(160, pixelsBelow(plan)), [plan](Model& model) {
                       // The catcher lies at ground level, which is not where the lamps of a
                       // bridge or overpass stand.
                       if (plan.structure == Structure::Ground) catchShadows(model);
                       // The track can be taken without a test because hasLights turns away plans
                       // that have none.
                       streetFurniture(model, plan, *plan.track());
                   }));
    }

    SheetRecipe& signals = family.sheet("images/assets/animations/trafficlights.png", {.columns = 2});
    for (const bool isHighway : {false, true})
        for (const int greenSide : {1, 0})
            signals.add("signal", traced("signal", tileCanvas(125),
                                         [=](Model& model) { trafficLights(model, isHighway, greenSide); }));
}

} // namespace bm::baker
