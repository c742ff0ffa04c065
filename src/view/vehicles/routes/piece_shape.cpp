#include "view/vehicles/routes/piece_shape.hpp"

namespace bm {
namespace {

using Form = PieceShape::Form;

constexpr PieceSet roadDiagonals = "39-42";
constexpr PieceSet trackDiagonals = "26-29";
constexpr PieceSet roundabouts = "37, 38, 64";
constexpr PieceSet overpassDecks = "115-139";

PieceShape straightShape(Side side, Arm arm, Form form) {
    PieceShape shape{.form = form};
    shape.arms[side] = shape.arms[opposite(side)] = arm;
    return shape;
}

PieceShape oneArmed(Side side, Arm arm, Form form = Form::Plain) {
    PieceShape shape{.form = form};
    shape.arms[side] = arm;
    return shape;
}

std::optional<PieceShape> spanShape(SpanPieces spans, Piece piece, Arm arm) {
    for (const Side side : {Side::Up, Side::Left}) {
        if (spans.runsAlong(side, piece)) return straightShape(side, arm, Form::Bridge);
    }
    return std::nullopt;
}

/// The arms as the connection lists have them, which is right for all but dead ends, spans and ramps.
PieceShape connectedShape(Network network, Piece piece, Form form) {
    PieceShape shape{.form = form};
    for (const Side side : allSides) {
        if (connectsFrom(network, opposite(side), piece)) shape.arms[side] = Arm::Plain;
        if (network == Network::Road && highwayConnectsFrom(opposite(side), piece)) shape.arms[side] = Arm::Highway;
    }
    return shape;
}

PieceShape roadShape(Piece piece) {
    if (const auto side = highwayDeadEnds.sideOf(piece)) return oneArmed(*side, Arm::Highway);
    if (const auto side = roadExits.sideOf(piece)) return oneArmed(*side, Arm::Plain, Form::Tunnel);
    if (const auto side = highwayExits.sideOf(piece)) return oneArmed(*side, Arm::Highway, Form::Tunnel);
    if (const auto span = spanShape(roadSpans, piece, Arm::Plain)) return *span;
    if (const auto span = spanShape(highwaySpans, piece, Arm::Highway)) return *span;
    if (const auto side = ramps.sideOf(piece)) {
        PieceShape ramp = straightShape(*side, Arm::Plain, Form::Ramp);
        ramp.raisedSide = *side;
        return ramp;
    }
    if (overpassDecks.contains(piece)) return connectedShape(Network::Overpass, piece, Form::Deck);
    if (roundabouts.contains(piece)) return connectedShape(Network::Road, piece, Form::Roundabout);
    return connectedShape(Network::Road, piece, roadDiagonals.contains(piece) ? Form::Diagonal : Form::Plain);
}

} // namespace

int PieceShape::armCount() const {
    return static_cast<int>(std::ranges::count_if(allSides, [&](Side side) { return isOpen(side); }));
}

bool PieceShape::isHighway() const {
    return std::ranges::any_of(allSides, [&](Side side) { return arms[side] == Arm::Highway; });
}

std::vector<Turn> PieceShape::turnsFrom(Side entry) const {
    if (!isOpen(opposite(entry))) return {};
    std::vector<Turn> turns;
    for (const Turn turn : {Turn::Straight, Turn::Right, Turn::Left}) {
        if (isOpen(turned(entry, turn))) turns.push_back(turn);
    }
    if (turns.empty()) turns.push_back(Turn::Back);
    return turns;
}

PieceShape shapeOf(Network network, Piece piece) {
    if (const auto side = deadEnds.sideOf(piece)) return oneArmed(*side, Arm::Plain);
    if (network == Network::Road || network == Network::Overpass) return roadShape(piece);
    if (network == Network::Path) {
        if (const auto span = spanShape(footbridgeSpans, piece, Arm::Plain)) return *span;
    } else if (const auto side = railwayExits.sideOf(piece)) {
        return oneArmed(*side, Arm::Plain, Form::Tunnel);
    }
    return connectedShape(network, piece, trackDiagonals.contains(piece) ? Form::Diagonal : Form::Plain);
}

void definePieces(RouteTable& table, Network network, Piece last,
                  const std::function<RouteList(const PieceShape&, Side)>& routesOf, Piece offset) {
    std::vector<std::pair<PieceShape, std::shared_ptr<const TileRoutes>>> known;
    for (Piece piece = 1; piece <= last; ++piece) {
        const PieceShape shape = shapeOf(network, piece);
        auto found = std::ranges::find_if(known, [&](const auto& each) { return each.first == shape; });
        if (found == known.end()) {
            const auto routesFor = [&](Side entry) { return routesOf(shape, entry); };
            found = known.emplace(known.end(), shape, std::make_shared<TileRoutes>(routesFor));
        }
        table.define(piece + offset, found->second);
    }
}

} // namespace bm
