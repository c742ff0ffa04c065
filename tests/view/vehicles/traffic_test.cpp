#include "city/simulation/rebuilds.hpp"
#include "support/test_gates.hpp"
#include "support/test_map_view.hpp"
#include "view/vehicles/air/flight_plans.hpp"
#include "view/vehicles/road/road_population.hpp"
#include "view/vehicles/traffic.hpp"

#include <gtest/gtest.h>

#include <algorithm>
#include <iterator>
#include <set>
#include <utility>

namespace bm {
namespace {

struct TrafficTest : testing::Test, TestMapView {
    TrafficTest() { gameStats.view.avgFPS = 60; }
    ~TrafficTest() override { EXPECT_EQ(loop.errorCount(), 0); }

    void start() {
        rebuildWholeMap(city);
        traffic.enableAllAnimations();
        runFor(300);
    }

    /// What the next reward pays; 0 if none comes in time.
    std::int64_t nextReward(double limitMs) {
        const auto before = gameStats.wallet.getMoney();
        runUntil([&] { return gameStats.wallet.getMoney() != before; }, limitMs);
        return gameStats.wallet.getMoney() - before;
    }

    void drawStreets() { draw({"   r   ", "rrrrrrr", "r  r  r", "rrrrrrr", "r  r  r", "rrrrrrr"}); }
    /// Straight roads side by side, of a hundred tiles each.
    void layRoads(int count) {
        for (const TilePos at : TileRect{{51, 51}, {150, 50 + count}}) map.edit(at).setPiece(Network::Road, 6);
    }
    std::vector<VehicleSpawn> planCarsAnew() {
        const TrafficContext context{view, texts, fares};
        return planCars(context, findCarDemand(context));
    }
    void drawLake() { draw(TextPicture(9, "~~~~~~~~~~~~")); }
    /// Where the pictures of the traffic are.
    std::vector<Vec2> findTraffic() const {
        std::vector<Vec2> places;
        for (const Group& layer : {layers.car, layers.carOverpass, layers.people, layers.train, layers.boat}) {
            for (const DisplayObject& picture : layer.children()) places.push_back(picture.position());
        }
        return places;
    }
    const Fleet<Car>& cars() { return traffic.roads.carManager()->cars(); }

    FloatingTexts texts{ui, layers.message};
    Fares fares;
    Traffic traffic{view, texts};
    TrafficTotals& totals = gameStats.traffic;
};

TEST_F(TrafficTest, PeopleComeWithTheZoomAndGoWithTheCars) {
    drawStreets();
    start();
    EXPECT_GT(layers.car.childCount(), 0);
    EXPECT_GT(layers.people.childCount(), 0);

    for (const double zoom : {0.9, 1.0}) {
        view.camera.setZoom(zoom);
        runFrames();
        EXPECT_EQ(layers.people.isVisible(), zoom >= 1);
    }
    traffic.stopCars();
    const Vec2 stoppedAt = cars().begin()->at;
    runFrames(8);
    EXPECT_EQ(cars().begin()->at, stoppedAt);
    EXPECT_EQ(layers.car.alpha(), 0);
    EXPECT_FALSE(layers.people.isVisible());
}

TEST_F(TrafficTest, EveryRoadTileIsAPlaceForCarsUnlessDetailOrPublicTransportTakesIt) {
    using enum TransportKind;
    const struct {
        int roads;
        Detail detail;
        int residents, seatsOfEachKind;
        int places, placesLeft;
    } cases[] = {
        {1, Detail::High, 1000, 0, 100, 100},      {1, Detail::Medium, 1000, 0, 50, 50},
        {1, Detail::High, 1000, 55, 100, 84},      {1, Detail::High, 1000, 5000, 100, 70},
        {1, Detail::High, 0, 5000, 100, 100},      {60, Detail::High, 1000, 0, 5000, 5000},
        {60, Detail::Medium, 1000, 0, 2500, 2500},
    };
    for (const auto& [roads, detail, residents, seats, places, placesLeft] : cases) {
        layRoads(roads);
        gameStats.settings.detail = detail;
        gameStats.totals.residential = residents;
        for (const TransportKind kind : {Buses, Train, Subway, Airports})
            gameStats.totals.transportCapacity[kind] = seats;

        std::set<TilePos> taken;
        for (const VehicleSpawn& spawn : planCarsAnew()) taken.insert(spawn.tile);
        EXPECT_EQ(std::ssize(taken), placesLeft);
        EXPECT_EQ(totals.maxCars, places);
        EXPECT_EQ(totals.maxCarsAdjusted, placesLeft);
        EXPECT_EQ(totals.carsRemovedByPublicTransport, places - placesLeft);
    }
}

TEST_F(TrafficTest, HalfThePlacesGetTwoCarsAndJobsBringTrucksToATenth) {
    layRoads(50);
    gameStats.totals.residential = 1000;
    for (const auto& [jobs, percent] : {std::pair{0, 0}, {50, 5}, {900, 10}}) {
        gameStats.totals.industrial = jobs;
        planCarsAnew();
        // Of 101 equal chances, those up to the percentage give a truck and the last 51 a second car.
        const double trucks = 5000.0 * (percent + 1) / 101;
        EXPECT_NEAR(totals.totalTrucks, trucks, 80) << jobs;
        EXPECT_NEAR(totals.totalCars, 5000 - trucks + 5000.0 * 51 / 101, 170) << jobs;
    }
}

TEST_F(TrafficTest, AServiceAndABusStopTakeAPlaceEachAndAllThatIsCountedDrives) {
    draw({"rrrrrrrrrrrr", "", "rrrrrrrrrrrr"});
    build("csp1", at(2, 1));
    build("m1", at(8, 0));
    start();
    EXPECT_EQ(totals.maxCars, 20 - 2) << "dead ends are no places";
    EXPECT_EQ(totals.totalSpecialCars, 2);
    EXPECT_EQ(std::ranges::count(cars(), 27, &Car::carType), 1) << "one police car, though it has two streets";
    EXPECT_EQ(std::distance(cars().begin(), cars().end()), totals.totalCars + totals.totalTrucks + 1 + 2);
}

TEST_F(TrafficTest, VehiclesComeAndGoWithTheirStopsServicesAndStreets) {
    draw({"rrrrrrrrrrrr", "", "rrrrrrrrrrrr"});
    start();
    const Car& other = *cars().begin();
    const auto count = [this](int type) { return std::ranges::count(cars(), type, &Car::carType); };

    build("m1", at(8, 0));
    build("csp1", at(2, 1));
    traffic.followCity();
    EXPECT_EQ(count(car_types::bus), 2);
    EXPECT_EQ(count(car_types::police), 1);
    EXPECT_EQ(totals.totalBuses, 2);

    for (const TilePos gone : {at(8, 0), at(2, 1)}) removeBuilding(city, gone);
    rebuildBuildings(city);
    traffic.followCity();
    EXPECT_EQ(count(car_types::bus) + count(car_types::police), 0);
    EXPECT_EQ(&other, &*cars().begin()) << "the others drive on";

    const int before = totals.totalCars + totals.totalTrucks;
    layRoads(1);
    rebuildTransportation(city);
    traffic.startCars();
    EXPECT_GT(totals.totalCars + totals.totalTrucks, before + 50);
}

TEST_F(TrafficTest, NothingInViewVanishesAtAnEditElsewhere) {
    layRoads(30);
    for (int y = 60; y <= 95; ++y) {
        map.edit({103, y}).setPiece(Network::Overpass, straights.along(Side::Up) + overpassOffset);
    }
    for (int x = 51; x <= 150; ++x) {
        map.edit({x, 82}).setPiece(Network::Railway, straights.along(Side::Left));
        for (int y = 86; y <= 95; ++y) map.edit({x, y}).isWater = true;
    }
    const struct {
        std::string_view kind;
        TilePos near, far;
    } cases[] = {{"m1", {100, 80}, {140, 80}},
                 {"csp1", {97, 81}, {143, 81}},
                 {"m15", {100, 84}, {140, 84}},
                 {"m68", {100, 90}, {140, 90}}};
    for (const auto& each : cases) build(each.kind, each.near);
    view.camera.centreOn({100, 82});

    const auto countVanished = [this](const std::function<void()>& edit) {
        const std::vector<Vec2> before = findTraffic();
        EXPECT_GT(before.size(), 60u);
        edit();
        rebuildBuildings(city);
        rebuildTransportation(city);
        traffic.checkBoats();
        traffic.enableSpeedboats();
        traffic.startCars();
        traffic.startTrains();
        traffic.followCity();
        const std::vector<Vec2> after = findTraffic();
        return std::ranges::count_if(before, [&](Vec2 at) { return std::ranges::count(after, at) == 0; });
    };
    for (const Detail detail : {Detail::High, Detail::Medium}) {
        gameStats.settings.detail = detail;
        start();
        runFor(5000);
        for (const auto& [kind, near, far] : cases) {
            EXPECT_EQ(countVanished([&] { build(kind, far); }), 0) << kind;
            EXPECT_EQ(countVanished([&] { removeBuilding(city, far); }), 0) << kind;
        }
        EXPECT_EQ(countVanished([&] { map.edit({140, 70}).layers = {}; }), 0);
    }
}

TEST_F(TrafficTest, CarsQueueAtRedUntilTheLightsChange) {
    drawStreets();
    const TilePos crossing = at(3, 3);
    map.edit(crossing).setPiece(Network::Road, 33);
    start();

    // The traffic along x has the first green.
    std::set<const Car*> waiting;
    for (int frame = 0; frame < 700; ++frame) {
        runFrames();
        for (const Car& car : cars()) {
            if (!car.trafficLightPause) continue;
            waiting.insert(&car);
            EXPECT_EQ(car.tile.x, crossing.x);
        }
    }
    EXPECT_GT(waiting.size(), 1u);
    for (const Car* car : waiting) EXPECT_TRUE(car->trafficLightPause);
    runFrames(120);
    for (const Car* car : waiting) EXPECT_FALSE(car->trafficLightPause);
}

TEST_F(TrafficTest, AViewThatIsLeftAloneKeepsItsTraffic) {
    for (int x = 40; x <= 160; ++x) {
        for (const Network network : {Network::Road, Network::Subway}) {
            map.edit({x, 100}).setPiece(network, straights.along(Side::Left));
        }
        map.edit({x, 102}).setPiece(Network::Railway, straights.along(Side::Left));
    }
    for (int x = 96; x <= 104; x += 4) {
        build("m62", {x, 99});
        build("m15", {x, 101});
    }
    gameStats.view.avgFPS = 15; // Too few for traffic out of view.
    view.camera.setZoom(0.7);
    view.camera.centreOn({100, 100});
    start();
    traffic.enableSubway();
    runFor(3000);
    for (const Group& layer : {layers.car, layers.train, layers.subwayTrain}) {
        const int before = layer.childCount();
        ASSERT_GT(before, 10) << layer.name();
        runFor(60'000);
        EXPECT_GT(layer.childCount(), before / 2) << layer.name();
    }
}

TEST_F(TrafficTest, ATollEarnsOnlyAtHome) {
    drawStreets();
    build("m13", at(1, 3));
    start();
    EXPECT_EQ(nextReward(30'000), 10);
    TestGates::set(gameStats.gates.myMap, false);
    EXPECT_EQ(nextReward(20'000), 0);
}

TEST_F(TrafficTest, ABusPullsOverAtItsStopAndEarnsAFare) {
    draw({"rrrrrrr"});
    build("m1", at(3, 0));
    start();
    EXPECT_EQ(totals.totalBuses, 2);
    EXPECT_GT(nextReward(60'000), 0);

    const auto isBusAtKerb = [](const Car& car) {
        return car.carType == car_types::bus && car.pathPoint().marks.pause;
    };
    EXPECT_TRUE(runUntil([&] { return std::ranges::any_of(cars(), isBusAtKerb); }, 2000));
}

TEST_F(TrafficTest, CarsCrossRampsOnTheUpperLayerAndTunnelsUnseen) {
    drawPieces(Network::Road, {"2 6 6 . . . 6 6 94 . . 92 6 6 4"});
    drawPieces(Network::Overpass, {". . . 112 116 114"});
    start();

    std::set<int> columns;
    for (int frame = 0; frame < 2000; ++frame) {
        runFrames();
        for (const Car& car : cars()) {
            ASSERT_TRUE(car.isValid);
            columns.insert(car.tile.x - origin.x);
            ASSERT_FALSE(car.piece > overpassOffset && car.drawnOn == RoadLayer::Road);
            ASSERT_FALSE(car.point < 1 && car.sprite.isShown());
        }
    }
    EXPECT_EQ(columns, (std::set{0, 1, 2, 3, 4, 5, 6, 7, 8, 11, 12, 13, 14}));
}

TEST_F(TrafficTest, TakingTheNetworksFromUnderTheTrafficHarmsNothing) {
    draw({"rrrrrrr", "=======", "", "", "", "", "ppppppp"});
    build("m15", at(3, 1 + catalogue.at("m15").size));
    start();
    ASSERT_GT(layers.train.childCount(), 0);

    for (const TilePos tile : TileRect{at(0, 0), at(6, 6)}) map.edit(tile).layers = {};
    rebuildTransportation(city);
    runFor(12'000);
    for (const Group& layer : {layers.car, layers.people, layers.train}) EXPECT_EQ(layer.childCount(), 0);
    traffic.startCars();
    traffic.startTrains();
    runFor(200);
    EXPECT_EQ(cars().size(), 0);
}

TEST_F(TrafficTest, AStationHasTwoTrainsThatStopAndPay) {
    draw({"=========="});
    build("m15", at(5, catalogue.at("m15").size));
    start();
    EXPECT_EQ(layers.train.childCount(), 2 * (1 + 7));
    EXPECT_EQ(layers.train.alpha(), 0);
    EXPECT_EQ(nextReward(60'000), 20);
    EXPECT_EQ(layers.train.alpha(), 1);
}

TEST_F(TrafficTest, TrainsComeAndGoWithTheirStationsAndTrack) {
    const TilePos station = at(5, catalogue.at("m15").size);
    build("m15", station);
    start();
    EXPECT_EQ(totals.totalHyperloopTrains, 0);

    const auto editTrack = [&](const std::function<void()>& edit) {
        traffic.stopTrains();
        edit();
        rebuildTransportation(city);
        traffic.startTrains();
        return traffic.rails.trainManager()->trains().size();
    };
    EXPECT_EQ(editTrack([&] { draw({"===================="}); }), 2);
    build("m15", at(15, -1));
    traffic.followCity();
    EXPECT_EQ(totals.totalHyperloopTrains, 4);

    removeBuilding(city, station);
    rebuildBuildings(city);
    traffic.followCity();
    EXPECT_EQ(totals.totalHyperloopTrains, 2);
}

TEST_F(TrafficTest, TrainsPassThroughATunnelUnseen) {
    drawPieces(Network::Railway, {"2 6 6 6 6 33 . . 31 6 4"});
    build("m15", at(3, catalogue.at("m15").size));
    start();

    std::set<int> columns;
    for (int frame = 0; frame < 1500; ++frame) {
        runFrames();
        for (const Train& train : traffic.rails.trainManager()->trains()) {
            columns.insert(train.tile.x - origin.x);
            ASSERT_FALSE(train.isInTunnel() && train.engine.isShown());
        }
    }
    EXPECT_EQ(columns, (std::set{0, 1, 2, 3, 4, 5, 8, 9, 10}));
}

TEST_F(TrafficTest, TheSubwayViewHasOnlyItsOwnTrainsEvenJustAfterAStart) {
    draw({"ssssssss", "", "", "", "rrrrrrrr"});
    build("m62", at(4, catalogue.at("m62").size));
    rebuildWholeMap(city);
    traffic.enableAllAnimations();
    traffic.disableAllAnimations();
    runFor(500);
    EXPECT_FALSE(gameStats.gates.canAnimate);

    beginSession(Tool::Subway);
    traffic.enableSubway();
    runFor(500);
    EXPECT_EQ(layers.subwayTrain.childCount(), 2 * (1 + 8));
    for (const Group& layer : {layers.car, layers.people, layers.plane}) EXPECT_EQ(layer.childCount(), 0);
}

TEST_F(TrafficTest, AMarinaHasEightSpeedboatsOrFour) {
    drawLake();
    build("m68", at(6, 5));
    start();
    EXPECT_EQ(traffic.water.boatManager()->boats().size(), 8);
    gameStats.settings.detail = Detail::Medium;
    start();
    EXPECT_EQ(totals.totalSpeedBoats, 4);
}

TEST_F(TrafficTest, APortHasOneShipWhichComesHomeAndPays) {
    drawLake();
    start();
    build("m92", at(6, 8));
    rebuildTransportation(city);
    traffic.checkBoats();
    traffic.enableBoatsAt(at(6, 8));
    ASSERT_EQ(totals.cargoShips, 1);

    const Vec2 berth = traffic.water.ships().front()->position();
    EXPECT_EQ(nextReward(1'500'000), 250);
    EXPECT_LT((traffic.water.ships().front()->position() - berth).length(), 1e-6);
}

TEST_F(TrafficTest, APlaneLandsPaysAndFreesItsRunway) {
    const int length = 5;
    for (int i = 0; i < length; ++i) build("rw2", at(3 + i, 5));
    start();
    ASSERT_EQ(totals.aeroplanes, 13);
    EXPECT_EQ(nextReward(200'000), 1000);

    const Runway& runway = map.sites.validRunways.front();
    runFor(5900);
    EXPECT_FALSE(traffic.air.isFree(runway));
    EXPECT_TRUE(runUntil([&] { return traffic.air.isFree(runway); }, 14'200));

    map.sites.validRunways.clear();
    traffic.checkAeroplanes();
    EXPECT_EQ(totals.aeroplanes, 12);
}

TEST_F(TrafficTest, DronesFlyALoopAndPay) {
    build("m20", at(5, 5));
    start();
    EXPECT_EQ(totals.drones, 4);
    EXPECT_EQ(nextReward(400'000), 5);

    for (int heading = 1; heading <= headingCount; ++heading) {
        const TravelLeg last = planDroneFlight(random, {7, 9}, heading, 2000).back();
        EXPECT_EQ(last.to, (Vec2{7, 9}));
        EXPECT_EQ(last.heading, heading);
    }
}

TEST_F(TrafficTest, TheBalloonPaysOnce) {
    traffic.balloon.scheduleLaunches();
    ASSERT_TRUE(runUntil([&] { return layers.balloon.childCount() > 0; }, 8 * 60'000 + 100));
    runFor(2000);
    const DisplayObject picture = Group::from(layers.balloon.children().front()).children().back();
    view.camera.setPan(view.camera.pan() + Vec2{480, 270} - picture.screenBounds().centre());

    const auto before = gameStats.wallet.getGold();
    tap({480, 270});
    tap({480, 270});
    EXPECT_EQ(gameStats.wallet.getGold(), before + 1);
}

TEST_F(TrafficTest, SwitchingTheWeatherOffAndOnDoesNotDoubleTheClouds) {
    gameStats.view.avgFPS = 18;
    view.camera.setZoom(0.85);
    traffic.addClouds();
    runFor(6000);
    traffic.removeClouds();
    traffic.addClouds();
    runFor(40'000);
    EXPECT_EQ(layers.cloud.childCount(), 6);
    EXPECT_NEAR(layers.cloud.alpha(), 0.5, 1e-9);
}

} // namespace
} // namespace bm
