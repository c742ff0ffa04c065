/// The tour of the map: the bars around it, the tools that change it, and the screens about its buildings.
#include "play/grand_tour.hpp"

#include "city/actions/land_expansion.hpp"
#include "city/simulation/simulation.hpp"

namespace bm {
namespace {

TEST_F(GrandTour, Hud) {
    startInMetropolis();
    picture("city");
    stop("tools", {"#tools"}, "#bulldoze");
    tapAt({480, 200});
    stop("more", {"#more"}, "#settings");
    stop("hidden", {"#hideHud"}, "#close");
    leave();
    stop("eye", {"#eyeTool"}, "#eyeToolLegend");
    leave("#eyeTool");
    press({"#heatMap"});
    visitTabs({"police", "value", "#buildings"});
    leave();

    press({"#more", "#cityMap"});
    drive().wait(1000);
    stop("map", {}, "transportation");
    press({"transportation"});
    visitTabs({"roads"});
    escapeToCity();
    stop("achievements", {"#more", "#achievements"}, "#order");
    visitTabs({"#order"});
    leave();
}

TEST_F(GrandTour, ExpertViews) {
    startInMetropolis();
    press({"#more", "#settings"});
    scrollTo("animation level");
    press({"enhanced eye tool", "advanced mode", "show area of effect"});
    leave();
    stop("all", {"#eyeTool"}, "all");
    stop("category", {"#eyeTool"}, "residential");
    leave("#eyeToolLabel");

    select(findBuilding("csp7"));
    stop("reach", {}, "#info");
    stop("service", {"#info"}, "#right");
    escapeToCity();

    const TilePos house = findBuilding("r1");
    select(house);
    stop("insight", {}, "#info");
    press({"#heatMap", "police"});
    tapTile(house);
    picture("share");
    leave();
}

TEST_F(GrandTour, Catalogue) {
    startInTown();
    press({"#addBuilding"});
    for (const char* tab :
         {"#tab2", "#tab3", "#tab4", "#tab5", "#tab6", "#tab7", "#tab8", "#tab9", "#tab10", "#tab1"}) {
        awaitCatalogue();
        visitTabs({tab});
    }
    stop("filters", {"#filter"}, "hide locked buildings");
    stop("empty", {"show my favourites only"}, "my favourites");
    press({"show my favourites only", "#close"});
    stop("search", {"#searchsmall"}, "SEARCH");
    escape();
    stop("card", {"#r1"}, "BUILD");
    stop("favourite", {"#favouriteoff"}, "#favouriteon");
    stop("rename", {"#renameoff"}, "building name");
    escape();
    while (!offers("UNLOCK")) press({"#right"});
    picture("locked");
    stop("unlock", {"UNLOCK"}, "or");
    stop("preview", {"#right", "#left", "PREVIEW"}, "#cancel");
    leave("#cancel");
}

TEST_F(GrandTour, SearchByTranslatedName) {
    options.language = "ru";
    startInTown();
    press({"#addBuilding", "#searchsmall"});
    drive().type("ПЕКАР");
    stop("found", {"SEARCH"}, "=пекарня");
    EXPECT_FALSE(offers("small house"));
}

TEST_F(GrandTour, Buildings) {
    startInMetropolis();
    const TilePos house = findBuilding("r1");
    for (const TilePos at : mapTiles) {
        if (game().city.map[at].building.spec == &game().catalogue.at("r1"))
            game().city.map.edit(at).building.upgrade = 2;
    }
    select(house);
    stop("selected", {}, "#info");
    stop("information", {"#info"}, "UPGRADE");
    visitTabs({"#right", "#right"});
    stop("upgrade", {"UPGRADE"}, "MAXIMUM");
    stop("upgradeAll", {"#close", "UPGRADE ALL"}, "MAXIMUM");
    escapeToCity();
    select(house);
    stop("copy", {"#copy"}, "#confirm");
    leave("#cancel");
    select(house);
    tapTile(house);
    stop("move", {}, "#store");
    stop("store", {"#store"}, "#confirm");
    stats().warehouse.init({}, 1);
    stats().warehouse.addBuildingToWarehouse("c1", 0);
    stop("full", {"#confirm"}, "you do not have enough space in your warehouse");
    press({"CLOSE"});
    leave("#cancel");
    select(house);
    stop("delete", {"#delete"}, "#cancel");
    leave("#cancel");
}

TEST_F(GrandTour, Trouble) {
    startInTown();
    const TilePos strandedHouse = stand("r8", {91, 109});
    game().simulation.reCalculateStats();
    drive().wait(5000);
    select(strandedHouse);
    stop("warning", {"#info"}, "FIX IT");
    escapeToCity();
    select(strandedHouse);
    stop("removal", {"#delete", "#confirm"}, "confirm removal");
    press({"NO"});
    leave("#cancel");

    stop("warehouse", {"#warehouse"}, "CLOSE");
    leave("CLOSE");
    stop("offline", {"#leaderboard"}, "no connection");
    leave("CLOSE");
    stop("exchange", {"#moneyPlate", "#gold"}, "SHOW ME");
    leave();
}

TEST_F(GrandTour, Treasury) {
    startInMetropolis();
    stats().warehouse.init({}, 8);
    for (const char* kind : {"r1", "r1", "r9", "c4", "i3", "d5"}) stats().warehouse.addBuildingToWarehouse(kind, 2);
    stop("warehouse", {"#warehouse"}, "#r1");
    stop("stack", {"#r1"}, "#back");
    stop("types", {"#back", "#filter"}, "commercial");
    stop("stored", {"commercial", "#c4"}, "BUILD");
    escapeToCity();

    stop("exchange", {"#moneyPlate"}, "#calculator");
    stop("keypad", {"#calculator", "=7", "=5"}, "#yes1");
    stop("question", {"#yes1", "EXCHANGE NOW"}, "exchange now?");
    press({"NO"});
    visitTabs({"#gold"});
    leave();
}

TEST_F(GrandTour, Tools) {
    startInTown();
    stop("picker", {"#addTransport"}, "#road");
    stop("road", {"#road"}, "#confirm");
    press({"#toolHelp"});
    pictureAfter(1000, "help");
    tapAt({480, 400});
    leave("#cancel");
    for (const std::string_view network : {"#highway", "#overpass", "#path", "#hyperloop", "#subway"}) {
        stop(network.substr(1), {"#addTransport", network}, "#confirm");
        leave("#cancel");
    }
    for (const std::string_view tool : {"#water", "#textures", "#bulldoze"}) {
        stop(tool.substr(1), {"#tools", tool}, "#cancel");
        leave("#cancel");
    }
    stop("trees", {"#tools", "#trees", "#density"}, "random");
    press({"random"});
    leave("#cancel");

    select(LandArea::of({113, 100}).padlock());
    stop("land", {}, "expand into this area?");
    leave();
}

TEST_F(GrandTour, Resizing) {
    options.size = {1280, 540};
    startInTown();
    press({"#statistics"});
    drive().resize({600, 800});
    stop("narrowed", {"TRANSPORT"}, "total");
    leave();
    EXPECT_EQ(game().ui.screen().size(), (Vec2{960, 1280})) << "the city has the whole window again";

    press({"#addTransport", "#road"});
    drive().resize({1280, 540});
    stop("widened", {}, "#piece0");
    leave("#cancel");
}

} // namespace
} // namespace bm
