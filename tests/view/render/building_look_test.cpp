#include "view/render/building_outline.hpp"
#include "view/render/eye_tool_look.hpp"
#include "view/render/heat_map_look.hpp"
#include "view/render/render_test.hpp"

#include <tuple>

namespace bm {
namespace {

struct BuildingLook : RenderTest {
    BuildingLook() {
        view.buildingTouched.connect(
            scope, [this](TilePos anchor, const Touch& touch) { return note(touched, anchor, touch); });
        view.diamondTouched.connect(
            scope, [this](TilePos anchor, const Touch& touch) { return note(diamonds, anchor, touch); });
    }

    static bool note(std::vector<TilePos>& list, TilePos anchor, const Touch& touch) {
        if (touch.ended()) list.push_back(anchor);
        return true;
    }

    void setNeedsMet(bool road, bool resources) {
        Building& building = map.edit(middle).building;
        building.hasRoad = road;
        building.has.fill(resources);
        building.warningDisplayed = !road || !resources;
        city.listener->needsChanged(middle);
    }

    std::vector<TilePos> touched;
    std::vector<TilePos> diamonds;
};

TEST_F(BuildingLook, OnlyTheFirstUnmetNeedShowsAndTheBuildingGreys) {
    const Image image = show("r1");
    setNeedsMet(false, false);
    runFor(900);
    EXPECT_TRUE(childNamed(image.parent(), "popupnoroad"));
    EXPECT_EQ(image.color(), white);

    setNeedsMet(true, false);
    runFor(800);
    EXPECT_TRUE(childNamed(image.parent(), "popupnopower"));
    EXPECT_EQ(image.parent().childCount(), 2);
    EXPECT_NEAR(image.color().r, 0.35, 1e-9);

    city.listener->buildingChanged(middle);
    runFrames();
    EXPECT_NEAR(view.buildingImage(middle).color().r, 0.35, 1e-9) << "a redrawn building is grey again";

    setNeedsMet(true, true);
    runFor(600);
    EXPECT_EQ(view.buildingImage(middle).color(), white);
}

TEST_F(BuildingLook, LockedLandIsGreyAndDeafUntilItIsBought) {
    map.editTileStats(middle).isLocked = true;
    EXPECT_EQ(show("m72").color(), Color::grey(0.8));
    tap(onScreen(middle));
    EXPECT_TRUE(touched.empty());

    map.editTileStats(middle).isLocked = false;
    city.listener->animate(middle, TileEffect::Unlock, 0);
    runFrames();
    EXPECT_EQ(view.buildingImage(middle).color(), white);
    tap(onScreen(middle));
    tap(onScreen(middle) + Vec2{46, 20}); // within its box, but beside its picture
    EXPECT_EQ(touched, std::vector{middle});
}

TEST_F(BuildingLook, TheEyeToolSwapsABuildingForADiamondWithItsLevel) {
    const Image image = show("r1", middle, 3);
    gameStats.view.eyeToolView = true;
    runFrames();
    EXPECT_EQ(image.alpha(), 0);
    EXPECT_EQ(layers.eyeTool.children().at(0).color(), eyeToolColor(BuildingType::Residential));
    EXPECT_EQ(layers.eyeToolLevel.childCount(), 1);
    tap(onScreen(middle));
    EXPECT_EQ(diamonds, std::vector{middle});

    gameStats.view.eyeToolCategory = BuildingType::Sports;
    runFrames();
    EXPECT_EQ(image.effectName(), "eyetool");
    tap(onScreen(middle));
    EXPECT_EQ(diamonds.size(), 1U);
    EXPECT_TRUE(touched.empty());

    gameStats.view.eyeToolView = false;
    runFrames();
    EXPECT_EQ(image.alpha(), 1);
    EXPECT_EQ(image.effectName(), "");
    EXPECT_EQ(layers.eyeTool.childCount() + layers.eyeToolLevel.childCount(), 0);
}

TEST(EyeToolLook, DependsOnTheKindAndTheCategory) {
    using enum BuildingType;
    const BuildingSpec officeTown{.name = "a1", .type = Arcologies, .employment = Employment::Commercial};
    const BuildingSpec busStop{.name = "m1", .type = Transport, .onRoad = true};
    const BuildingSpec runway{.name = "rw1", .type = Transport, .isRunway = true};
    const BuildingSpec tree{.name = "t1", .type = Decorations};
    const std::tuple<BuildingSpec, std::optional<BuildingType>, EyeLook> cases[] = {
        {officeTown, Residential, EyeLook::Plain},
        {officeTown, Commercial, EyeLook::Plain},
        {officeTown, Industrial, EyeLook::Faded},
        {officeTown, {}, EyeLook::Colored},
        {busStop, {}, EyeLook::Plain},
        {busStop, Sports, EyeLook::Faded},
        {runway, Sports, EyeLook::Plain},
        {tree, Decorations, EyeLook::HalfTree}};
    for (const auto& [kind, category, look] : cases) EXPECT_EQ(eyeLookOf(kind, category), look) << kind.name;
}

TEST_F(BuildingLook, MarksAndFadesReachTilesThatComeIntoViewLater) {
    constexpr TilePos faraway{20, 20};
    build("r1", faraway);
    build("t1", faraway + TilePos{2, 0});
    view.addTint(faraway, Tint::Red);
    view.setBuildingTransparency(0.3);
    lookAt(faraway);
    EXPECT_EQ(view.buildingImage(faraway).effectName(), "colouriseflat");
    EXPECT_EQ(view.buildingImage(faraway).parent().alpha(), 0.3);
    EXPECT_EQ(view.buildingImage(faraway + TilePos{2, 0}).parent().alpha(), 1);
    EXPECT_EQ(layers.eyeTool.childCount(), 1);

    view.setBuildingTransparency(1);
    city.listener->buildingChanged(faraway);
    runFrames();
    EXPECT_EQ(view.buildingImage(faraway).effectName(), "");
    EXPECT_EQ(layers.eyeTool.childCount(), 0);
}

TEST_F(BuildingLook, ADraggedBuildingTakesTouchesUnderTheFingerAndFadesItsNeighbours) {
    const Image neighbour = show("r1", middle + TilePos{1, 0});
    const Image dragged = show("r1", holdingTile);
    beginSession(Tool::Building);
    city.screen.uiMoveObject = MoveObject{.spec = &catalogue.at("r1"), .dragged = middle};
    runFrames();
    EXPECT_FALSE(dragged.parent().isVisible());
    EXPECT_LT(neighbour.parent().alpha(), 0.5);
    tap(onScreen(middle));
    EXPECT_EQ(touched, std::vector{holdingTile});

    city.screen.uiMoveObject.reset();
    runFrames();
    EXPECT_EQ(neighbour.parent().alpha(), 1);
}

TEST_F(BuildingLook, TheOutlineGlowsAroundThePictureInWhiteOrRed) {
    show("m72");
    const BuildingOutline outline = addBorder(view, layers.overlay, middle);
    const auto belowFoot = [&] {
        const Vec2 spot{0, outline.image.height() / 2 + 2};
        return display.capture(outline.group, Rect::around(spot, {1, 1}), 1).pixel(0, 0);
    };
    EXPECT_GT(belowFoot().g, 60);
    outline.setValid(false);
    EXPECT_GT(belowFoot().r, 35);
    EXPECT_EQ(belowFoot().g, 0);
}

TEST_F(BuildingLook, TheHeatMapTintsLandAndBuildingsUntilItIsClosed) {
    const Image image = show("r1");
    gameStats.settings.advancedMode = true;
    gameStats.view.gridView = true;
    HeatLayer layer;
    layer.cells[middle] = {.value = -0.5, .isBad = true, .addBar = true};
    view.showHeatMap(layer);
    runFrames();
    EXPECT_NEAR(image.effectValue("r"), 0.375, 1e-6);
    EXPECT_EQ(layers.graph.childCount(), 1);
    ASSERT_EQ(image.parent().childCount(), 2);
    EXPECT_EQ(image.parent().children().back().effectName(), "") << "the bar keeps its colours";

    layer.colorLand = false;
    view.showHeatMap(layer);
    runFrames();
    EXPECT_EQ(layers.graph.childCount(), 0);

    gameStats.view.gridView = false;
    runFrames();
    EXPECT_EQ(image.effectName(), "");
    EXPECT_EQ(image.parent().childCount(), 1);

    for (const auto& [strength, level] : {std::pair{0.05, 0}, {0.1, 1}, {0.5, 5}, {0.91, 10}, {1.0, 10}}) {
        EXPECT_EQ(barLevel(strength), level);
    }
}

} // namespace
} // namespace bm
