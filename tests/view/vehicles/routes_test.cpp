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
    return std::ranges::any_of(
        next, [&](const Route& to) { return from.onto == to.from && gapBetween(from, to) < widestJoint; });
}

bool isFedBy(const Route& to, const RouteList& before) {
    return std::ranges::any_of(
        before, [&](const Route& from) { return from.onto == to.from && gapBetween(from, to) < widestJoint; });
}

/// The straight piece that belongs beyond that side.
Piece straightBeyond(const PieceShape& shape, Side side) {
    using Form = PieceShape::Form;
    if (shape.arms[side] == Arm::Highway) return highwayStraights.along(side);
    const bool isRaised = shape.form == Form::Deck || (shape.form == Form::Ramp && shape.raisedSide == side);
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

                const bool leavesForFootpath = route.from != Pavement::None && route.onto == Pavement::None;
                EXPECT_TRUE(leavesForFootpath || shape.isOpen(route.exit));
                const Piece next = straightBeyond(shape, route.exit) + (leavesForFootpath ? footpathOffset : offset);
                EXPECT_TRUE(leadsInto(route, *table.find(next, route.exit)));
            }
        }
    }
}

TEST(Routes, EveryOpenSideOfEveryPieceMeetsItsNeighbour) {
    expectJoined(carRoutes(), Network::Road, 161);
    expectJoined(peopleRoutes(), Network::Road, 74);
    expectJoined(peopleRoutes(), Network::Path, 37, footpathOffset);
    expectJoined(railRoutes(), Network::Railway, 33);
    expectJoined(subwayRoutes(), Network::Subway, 29);
}

TEST(Routes, TrafficKeepsToTheRightThroughItsVerticesAndFacesItsWay) {
    struct Case {
        const RouteTable& table;
        double offsetY;
        Piece piece;
        Side entry;
        std::vector<Vec2> vertices; ///< In the box around the tile.
        std::vector<int> frames;
    };
    using enum Side;
    const std::vector<Vec2> topBend{{70, 10}, {64, 12}, {57, 13.5}, {42, 13.5}, {35, 12}, {29, 10}};
    const Case cases[] = {
        {carRoutes(), 0, 5, Down, {{68, 8}, {18, 33}}, {13}},
        {carRoutes(), 0, 5, Up, {{31, 40}, {81, 15}}, {5}},
        {carRoutes(), 0, 6, Left, {{81, 33}, {31, 8}}, {1}},
        {carRoutes(), 0, 6, Right, {{18, 15}, {68, 40}}, {9}},
        {railRoutes(), -13, 1, Down, {{70, 10}, {45, 22}, {55, 26}, {79, 14}}, {13, 5}},
        {railRoutes(), -13, 7, Down, topBend, {14, 15, 16}},
        {subwayRoutes(), 9, 7, Down, topBend, {13, 14, 15, 16, 1}},
        {peopleRoutes(), -2, 1, Down, {{57, 5.5}, {22.5, 23}, {36, 39}, {92.5, 20}}, {7, 6, 5, 4, 3}},
        {peopleRoutes(), -2, 2, Left, {{92.5, 29.5}, {55, 11}, {22.5, 19.5}, {57, 45}}, {1, 8, 7, 6, 5}},
        {peopleRoutes(), -2, 7, Down, {{57, 5.5}, {42.5, 4.5}}, {8}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::Message() << "case " << &each - cases);
        const std::vector<PathPoint>& path = each.table.find(each.piece, each.entry)->front().path;
        const auto distance = [&](const PathPoint& point, Vec2 vertex) {
            return (point.offset + Vec2{50, 25 - each.offsetY} - vertex).length();
        };
        for (const Vec2 vertex : each.vertices) {
            EXPECT_TRUE(std::ranges::any_of(path, [&](const auto& point) { return distance(point, vertex) < 1; }));
        }
        EXPECT_NEAR(distance(path.back(), each.vertices.back()), 0, 1e-9);

        std::vector<int> frames;
        for (const PathPoint& point : path) {
            if (frames.empty() || frames.back() != point.frame) frames.push_back(point.frame);
        }
        EXPECT_EQ(frames, each.frames);
    }
}

TEST(Routes, ASpeedboatTurnsAboutOneHeadingAtATime) {
    EXPECT_EQ(boatRoutes().find(13, Side::Down)->front().length(), 111);

    const Route& turn = boatRoutes().find(1, Side::Down)->front();
    EXPECT_EQ(turn.exit, Side::Up);
    for (int heading = 6; heading <= 12; ++heading) {
        EXPECT_EQ(std::ranges::count(turn.path, heading, &PathPoint::frame), 1);
    }
}

} // namespace
} // namespace bm
