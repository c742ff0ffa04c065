#include "base/coordinates.hpp"
#include "view/vehicles/routes/piece_shape.hpp"
#include "view/vehicles/routes/route_tables.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

/// A route begins one point past the edge, and a train's point is just over a unit long across the screen.
constexpr double widestJoint = 1.1;

double gapBetween(const Route& from, const Route& to) {
    const Vec2 step = gridToScreenXY(neighbour({}, from.exit)) - gridToScreenXY({});
    return (step + to.path.front().offset - from.path.back().offset).length();
}

bool leadsInto(const Route& from, const RouteList& next) {
    return std::any_of(next.begin(), next.end(),
                       [&](const Route& to) { return from.onto == to.from && gapBetween(from, to) < widestJoint; });
}

bool isFedBy(const Route& to, const RouteList& before) {
    return std::any_of(before.begin(), before.end(),
                       [&](const Route& from) { return from.onto == to.from && gapBetween(from, to) < widestJoint; });
}

/// The straight piece that belongs beyond that side.
Piece straightBeyond(const PieceShape& shape, Side side) {
    using Form = PieceShape::Form;
    if (shape.arms[side] == Arm::highway) return highwayStraights.along(side);
    const bool isRaised = shape.form == Form::deck || (shape.form == Form::ramp && shape.raisedSide == side);
    return straights.along(side) + (isRaised ? overpassOffset : 0);
}

void expectJoined(const RouteTable& table, Network network, Piece last, Piece offset = 0) {
    for (Piece piece = 1; piece <= last; ++piece) {
        const PieceShape shape = shapeOf(network, piece);
        EXPECT_GT(shape.armCount(), 0) << piece;
        for (const Side side : allSides) {
            if (!shape.isOpen(side)) continue;
            SCOPED_TRACE(testing::Message() << "piece " << piece << ", side " << static_cast<int>(side));

            const Side entry = opposite(side);
            const RouteList* routes = table.find(piece + offset, entry);
            ASSERT_NE(routes, nullptr);
            for (const Route& route : *routes) {
                EXPECT_GT(route.length(), 8);
                EXPECT_TRUE(isFedBy(route, *table.find(straightBeyond(shape, side) + offset, entry)));
                if (route.path.back().marks.tunnel) continue;

                const bool leavesForFootpath = route.from != Pavement::none && route.onto == Pavement::none;
                EXPECT_TRUE(leavesForFootpath || shape.isOpen(route.exit));
                const Piece next = straightBeyond(shape, route.exit) + (leavesForFootpath ? footpathOffset : offset);
                EXPECT_TRUE(leadsInto(route, *table.find(next, route.exit)));
            }
        }
    }
}

TEST(Routes, EveryOpenSideOfEveryPieceMeetsItsNeighbour) {
    expectJoined(carRoutes(), Network::road, 161);
    expectJoined(peopleRoutes(), Network::road, 74);
    expectJoined(peopleRoutes(), Network::path, 37, footpathOffset);
    expectJoined(railRoutes(), Network::railway, 33);
    expectJoined(subwayRoutes(), Network::subway, 29);
}

TEST(Routes, TrafficKeepsToTheRightAndFacesItsWay) {
    struct Case {
        const RouteTable& table;
        Side entry;
        Vec2 start; ///< In the box around the tile.
        int frame;
    };
    const Case cases[] = {
        {carRoutes(), Side::down, {68, 8}, 13},        {carRoutes(), Side::left, {81, 33}, 1},
        {carRoutes(), Side::up, {31, 40}, 5},          {carRoutes(), Side::right, {18, 15}, 9},
        {railRoutes(), Side::down, {70, 10 - 13}, 13}, {subwayRoutes(), Side::left, {79, 35 + 9}, 1},
        {peopleRoutes(), Side::up, {42.5, 45 - 2}, 3},
    };
    for (const Case& each : cases) {
        const PathPoint& first = each.table.find(straights.along(each.entry), each.entry)->front().at(1);
        EXPECT_LT((first.offset + Vec2{50, 25} - each.start).length(), 1.5) << each.start.x;
        EXPECT_EQ(first.frame, each.frame);
    }
}

TEST(Routes, ASpeedboatTurnsAboutOneHeadingAtATime) {
    EXPECT_EQ(boatRoutes().find(13, Side::down)->front().length(), 111);

    const Route& turn = boatRoutes().find(1, Side::down)->front();
    EXPECT_EQ(turn.exit, Side::up);
    for (int heading = 6; heading <= 12; ++heading) {
        EXPECT_EQ(std::ranges::count(turn.path, heading, &PathPoint::frame), 1);
    }
}

} // namespace
} // namespace bm
