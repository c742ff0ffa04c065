#include "support/test_gates.hpp"
#include "view/render/render_test.hpp"

namespace bm {
namespace {

using Culling = RenderTest;

TEST_F(Culling, NothingIsDrawnBeforeTheCityIsLoaded) {
    TestGates::set(gameStats.gates.loaded, false);
    runFrames(2);
    EXPECT_EQ(layers.land.childCount(), 0);
}

TEST_F(Culling, ExactlyTheTilesThatReachIntoTheViewAreDrawnAtEveryZoom) {
    const std::pair<double, TilePos> stops[] = {
        {1, middle}, {minZoom, {103, 90}}, {maxZoom, {20, 180}}, {0.6, {1, 1}}, {1, {200, 120}}};
    for (const auto& [zoom, centre] : stops) {
        view.camera.setZoom(zoom);
        lookAt(centre);
        int expected = 0;
        for (const TilePos at : mapTiles) {
            const bool reaches = Rect::around(gridToScreenXY(at), tileSize).overlaps(view.viewRect());
            ASSERT_EQ(view.isVisible(at), reaches) << at << " at zoom " << zoom;
            expected += reaches ? 1 : 0;
        }
        EXPECT_EQ(layers.land.childCount(), expected);
        EXPECT_TRUE(view.viewRect().contains(view.camera.toMap({0, 0})));
        EXPECT_TRUE(view.viewRect().contains(view.camera.toMap({960, 540})));
    }
}

TEST_F(Culling, ATowerShowsWhileItsTileIsStillBelowTheView) {
    const auto kinds = catalogue.buildings();
    const BuildingSpec& tallest =
        *std::max_element(kinds.begin(), kinds.end(), [](auto& a, auto& b) { return a.height < b.height; });
    runFrames();
    const TilePos below = worldXYToGrid({0, view.viewRect().yMax + tallest.height - tileH});
    EXPECT_FALSE(view.isVisible(below));
    show(tallest.name, below);
    EXPECT_TRUE(view.isVisible(below));
}

TEST_F(Culling, NearerBuildingsComeLaterWhateverTheOrderOfBuilding) {
    const Image near = show("r1", {101, 101});
    const Image far = show("r1", {100, 100});
    EXPECT_EQ(layers.building.children(), (std::vector<DisplayObject>{far.parent(), near.parent()}));
}

/// Their pictures reach beyond their tiles.
TEST_F(Culling, NearerPiecesOfANetworkComeLaterWhicheverWayTheViewWent) {
    for (const TilePos at : TileRect{{100, 60}, {100, 140}}) {
        for (const Network network : allNetworks) map.edit(at).setPiece(network, 1);
        map.edit(at).setPiece(Network::Road, roadExits.first);
    }
    for (const int row : {130, 120, 110, 100, 90, 80, 90, 100}) lookAt({100, row});
    for (const Group* layer : {&layers.road, &layers.transportOverlay, &layers.path, &layers.railway,
                               &layers.railwayTop, &layers.overpass, &layers.subway}) {
        const std::vector<DisplayObject> pieces = layer->children();
        EXPECT_GT(pieces.size(), 10U) << layer->name();
        EXPECT_TRUE(std::ranges::is_sorted(pieces, {}, &DisplayObject::z)) << layer->name();
    }
}

TEST_F(Culling, StreetLightsShowOnlyFromCloseBy) {
    drawPieces(Network::Road, {"33"});
    for (const auto& [zoom, lights] : {std::pair{0.75, 1}, {0.74, 0}, {2.0, 1}}) {
        view.camera.setZoom(zoom);
        runFrames();
        EXPECT_EQ(layers.building.childCount(), lights) << zoom;
    }
}

TEST_F(Culling, ShoresHaveFoamAndOpenWaterNoGround) {
    runFrames();
    const int allLand = layers.land.childCount();
    draw({"~~~", "~~~", "~~~"});
    for (const TilePos tile : tilesAround(at(1, 1), 1)) city.listener->groundChanged(tile);
    runFrames();
    EXPECT_EQ(layers.land.childCount(), allLand - 1);
    EXPECT_EQ(layers.landWater.childCount(), 8);
}

TEST_F(Culling, WaterIsDrawnOnlyWhereItIsInViewOrInTheFullRender) {
    const Group planes = Group::from(layers.water.children().front());
    runFrames();
    EXPECT_EQ(planes.childCount(), 0);

    // Four planes meet at this tile's corner.
    map.edit(middle).isWater = true;
    city.listener->groundChanged(middle);
    runFrames();
    EXPECT_EQ(planes.childCount(), 4);

    lookAt({40, 40});
    EXPECT_EQ(planes.childCount(), 0);
    view.fullRender(scope, {});
    EXPECT_EQ(planes.childCount(), 4);
    view.fullRenderEnd();
    EXPECT_EQ(planes.childCount(), 0);
}

TEST_F(Culling, PiecesWithoutAPictureAreSkipped) {
    drawPieces(Network::Road, {"250 5"});
    drawPieces(Network::Railway, {". 30"});
    map.edit(origin).indexBridge = 200;
    runFrames();
    EXPECT_EQ(layers.road.childCount(), 1);
    EXPECT_EQ(layers.transportOverlay.childCount(), 0) << "a railway's tunnel has no road mouth";
}

TEST_F(Culling, TheFullRenderTakes21FramesHidesPadlocksAndLeavesTheViewAsItWas) {
    const Image padlock = show(padlockName);
    const int landInView = layers.land.childCount();
    bool isShown = false;
    view.fullRender(scope, [&] { isShown = true; });
    runFrames(20);
    EXPECT_FALSE(isShown);
    runFrames();
    EXPECT_TRUE(isShown);
    EXPECT_EQ(layers.land.childCount(), maxTilesX * maxTilesY);
    EXPECT_FALSE(padlock.parent().isVisible());

    view.fullRenderEnd();
    EXPECT_EQ(layers.land.childCount(), landInView);
    EXPECT_TRUE(padlock.parent().isVisible());
}

TEST_F(Culling, APadlockStandsInFrontOfItsLandsTreesAndItsShadeLiesBehindThem) {
    const Group tree = show("t1", middle - TilePos{1, 1}).parent();
    const Group shade = show(padlockName).parent();
    const std::vector<DisplayObject> backToFront = layers.building.children();
    ASSERT_EQ(backToFront.size(), 3U) << "the shade, the tree and the padlock";
    EXPECT_EQ(backToFront[0], shade);
    EXPECT_EQ(backToFront[1], tree);
}

TEST_F(Culling, ClearingTheMapKeepsWaterAndGridAndEndsLateWork) {
    show("m66");
    runFor(2000);
    city.listener->animate(middle, TileEffect::Build, 100);
    const int water = layers.water.childCount();
    layers.car.addGroup();

    clearMap(city);
    runFor(500);
    EXPECT_EQ(layers.building.childCount(), 0);
    EXPECT_EQ(layers.car.childCount(), 0);
    EXPECT_EQ(layers.water.childCount(), water);
    EXPECT_EQ(layers.grid.childCount(), 402);
}

TEST_F(Culling, TheCameraZoomsAboutAPointAndLeavesANearTileAlone) {
    const Vec2 under = view.camera.toMap({100, 80});
    view.camera.zoomAbout({100, 80}, 99);
    EXPECT_EQ(view.camera.zoom(), maxZoom);
    EXPECT_NEAR((view.camera.toMap({100, 80}) - under).length(), 0, 1e-9);

    view.camera.setZoom(1);
    lookAt({30, 40});
    EXPECT_EQ(view.camera.centreTile(), (TilePos{30, 40}));
    lookAt({31, 40});
    EXPECT_EQ(view.camera.centreTile(), (TilePos{30, 40}));
}

} // namespace
} // namespace bm
