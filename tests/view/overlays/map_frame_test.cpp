#include "view/overlays/citymap/map_frame.hpp"

#include "base/coordinates.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

TEST(MapFrame, ATapFindsTheTileThatIsPicturedThere) {
    for (const Vec2 screen : {Vec2{960, 540}, Vec2{1280, 540}, Vec2{960, 720}}) {
        const MapFrame frame = MapFrame::fittedTo(screen);
        EXPECT_LE(frame.size().x, screen.x);
        EXPECT_LE(frame.size().y, screen.y);
        EXPECT_TRUE(frame.tileAt({}) == TilePos(100, 100));
        for (const TilePos tile : {TilePos{1, 1}, {200, 1}, {1, 200}, {200, 200}, {37, 150}}) {
            EXPECT_TRUE(frame.tileAt(frame.fromMap(gridToScreenXY(tile))) == tile);
        }
    }
}

TEST(MapFrame, ATapJustBesideTheMapFindsItsEdge) {
    const MapFrame frame = MapFrame::fittedTo({960, 540});
    const auto tap = [&](double x, double y) { return frame.tileAt(frame.fromMap(gridToScreenXY(x, y))); };
    EXPECT_TRUE(tap(-9.4, 50) == TilePos(1, 50));
    EXPECT_TRUE(tap(50, 210.4) == TilePos(50, 200));
    EXPECT_FALSE(tap(-9.6, 50));
    EXPECT_FALSE(tap(50, 210.6));
}

} // namespace
} // namespace bm
