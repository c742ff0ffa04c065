// Offices, from two floors to the tallest towers.
#include "families/nature/ornaments.hpp"
#include "families/shared/towers.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

void smallOffice(Model& model) {
    townLot(model);
    flatBlock(model, {2, 3.5, 0, 9.5, 9.5, 6.5}, {panelled(cream), wide}, blue);
    // The lobby begins at x 11.5, exactly where the main block ends, and its front is at y 13.6
    // against 13, so it stands out by 0.6.
    const Box lobby{11.5, 5, 0, 4.5, 8.6, 8.4};
    roofClutter(model, officeBlock(model, lobby, {}).inset(0.5));
    addEntrance(model, lobby, blue);
}

void lawFirm(Model& model) {
    townLot(model);
    // The height is counted in storeys of the arched windows, plus 0.3 at the top, so it follows
    // if that glazing's storey changes.
    const Box body{2.2, 3, 0, 13, 10.5, 3 * arched.storey + 0.3};
    roofSign(model, flatBlock(model, body, {darkBrick, arched}).point(0.5, 0.92), 2.6, "gavel", navy);
    quoins(model, body);
    addEntrance(model, body, navy, 4);
}

void newspaperBuilding(Model& model) {
    townLot(model);
    const Box body{2.2, 3, 0, 13, 10.5, 6 * floorHeight + 0.3};
    const Rect roof = terraceBlock(model, body, {sandstone, {.width = 1.2, .bands = darkBrick}});
    pilasters(model, body, 4.2, brick, 0.7);
    addEntrance(model, body, navy, 4);
    addSign(model, body, 2.6, 2.6, "newspaper", navy);
    // The attic is derived from the roof that terraceBlock returns, so it stays centred and at the
    // right height when the body changes. The globe is placed on the attic's roof in the same way.
    const Box attic = roof.inset(2.4).tall(2 * floorHeight);
    ornaments::globe(model, terraceBlock(model, attic, {brick, sash}).centre() + up * 3.6, 2.4);
}

void insuranceTower(Model& model) {
    const Curtain curtain{.tint = 0x38508c, .frame = sandstone, .spandrel = 0.8, .finEvery = 3};
    Rect plan = usualPlan;
    // The podium is built here, and the height it returns lifts the copied plan, so the tower
    // starts on top of it. The shared usualPlan stays as it was.
    plan.z = towerPodium(model, curtain.tint).z;
    const Rect roof = officeBlock(model, plan.tall(11 * floorHeight), curtain);
    // The decking is raised by 0.05 so that it does not lie in the same plane as the roof.
    patch(model, roof.inset(0.3).raised(0.05), decking);
    for (const Vec3& corner : outlineOf(roof.inset(1.2))) bush(model, corner, 0.7, petals::rose);
    crowd(model, roof.inset(1.8), 9);
    // From here on coordinates are relative to the roof's centre and 3.6 times as large: the pole
    // of 2 becomes 7.2 high and the canopy's radius of 1.2 becomes 4.32. Anything placed in the
    // model's own coordinates has to come before this line.
    const auto enlarged = model.at(roof.centre(), 0, 3.6);
    cylinder(model, {}, 0.04, 2, chrome);
    ornaments::stripedCanvas(model, {}, {{1.2, 1.15}, {1, 1.5}, {0.55, 1.76}, {0, 1.85}}, red, 10);
}

void designStudio(Model& model) {
    townLot(model);
    // Three slabs are stacked at 0, 2.5 and 5.1, each shifted sideways from the one below, so
    // every base is the sum of the heights beneath it.
    terraceBlock(model, {2, 3, 0, 12, 10, 2.5}, {white, fullHeight, yellow});
    terraceBlock(model, {6, 2.5, 2.5, 10, 8.5, 2.6}, {ribbed(orange), fullHeight}, orange);
    roofSign(model,
             terraceBlock(model, {2.5, 3.5, 5.1, 8.5, 9.5, 2.6}, {ribbed(teal), fullHeight}, teal).point(0.5, 0.7), 2,
             "brush", pink);
    // The top slab reaches left to x 2.5 while the middle one begins at 6. These columns fill the
    // height from 2.5 to 5.1 and appear to carry the overhang.
    for (const double x : {2.9, 5.5}) cylinder(model, {x, 12.5, 2.5}, 0.15, 2.6, white);
    // The garden lies on the middle slab's roof at 5.1, to the right of the top slab, which ends
    // at x 11.
    roofGarden(model, {11.5, 3.2, 4, 7, 5.1});
}

void businessPark(Model& model) {
    townLot(model);
    // The three blocks leave the front right corner free, and the lawn, pool and willow below fill
    // it.
    for (const Box& body : {Box{2, 2, 0, 12, 8, 10.5}, {17, 2, 0, 8, 11, 8.4}, {2, 13.5, 0, 8.5, 9.5, 6.3}}) {
        roofClutter(model, officeBlock(model, body, {.tint = 0x2ca0a8, .spandrel = 0.8, .finEvery = 0}).inset(0.6));
        addEntrance(model, body, teal);
    }
    lawn(model, {13.5, 16, 12, 8});
    pool(model, {15, 17.5, 6, 5});
    willow(model, {23.3, 20});
}

void cityHotel(Model& model) {
    const Rect roof = setbackTower(model, {.plan = {2.6, 2.6, 11, 8, towerPodium(model, 0x3a90c8).z},
                                           .tiers = {8},
                                           .masonry = Facade{panelled(rose), wide}});
    roofSign(model, roof.point(0.5, 0.9), 2.6, "hotel", navy);
    // The tower takes its base from the podium, but this height is a plain number, so it has to be
    // adjusted by hand if the podium's height changes.
    pool(model, {3, 11.3, 10, 2.8, 4.25});
}

void broadcastingCentre(Model& model) {
    const Rect podium = towerPodium(model, 0x305890);
    const Rect roof = setbackTower(
        model, {.plan = {2.6, 2.6, 10, 8, podium.z}, .tiers = {7}, .curtain = {.tint = 0x305890, .spandrel = 0.8}});
    // Each section is as wide at its foot as the last one was at its top: 2.6 to 2, 2 to 1.4, 1.4
    // to 0.8 and 0.8 to 0.2, over 12 metres in all.
    for (int part = 0; part < 4; ++part)
        lattice(model, roof.centre() + up * (3 * part), roof.centre() + up * (3 * part + 3), 2.6 - 0.6 * part,
                2 - 0.6 * part, part % 2 ? white : red);
    for (const double x : {4.5, 8.0, 11.5}) satelliteDish(model, {x, 12.8, podium.z}, 1.3);
}

void cylinderTower(Model& model) {
    Vec3 base{8, 8.2, towerPodium(model, 0x2070c0).z};
    // Each drum returns the height of its top, which becomes the base of the next, so the list
    // runs from the bottom up and the helipad lands on the last. The outline ignores its share of
    // the height, which keeps the walls straight.
    for (const auto& [floors, radius] : {std::pair{13, 5.6}, {3, 4.6}, {1, 3.4}})
        base.z = shapedTower(model, base, floors, [radius](double) { return regularOutline({}, radius, 32); },
                             {.tint = 0x2070c0, .ribEvery = 4, .rib = 0.2});
    helipad(model, base, 3);
}

void bracedTower(Model& model) {
    const Box body = Rect{3, 3, 10, 10, towerPodium(model, 0x284868).z}.tall(18 * floorHeight);
    const Rect roof = officeBlock(model, body, {.tint = 0x284868, .frame = dark, .finEvery = 0});
    onWalls(model, body, [&](const Wall& wall) {
        const double rise = wall.height / 4;
        // The points are ordered so that the closed path draws both diagonals and the two upright
        // sides, but no horizontal bars. The 10 is the width of the body's walls and must change
        // with it.
        for (int i = 0; i < 4; ++i)
            pipe(model,
                 closed({{0, 0.2, i * rise}, {10, 0.2, (i + 1) * rise}, {10, 0.2, i * rise}, {0, 0.2, (i + 1) * rise}}),
                 0.26, white);
    });
    roofClutter(model, roof.inset(0.6));
    for (const double share : {0.25, 0.75}) antenna(model, roof.point(share, 1 - share), 7);
}

void tradeCentre(Model& model) {
    const double z = towerPodium(model, 0x4898c8).z;
    const Curtain curtain{.tint = 0x4898c8, .frame = steel, .finEvery = 2};
    setbackTower(model, {.plan = {2.6, 2.6, 11, 11, z}, .tiers = {16, 3}, .curtain = curtain, .crown = Crown::Mast});
    setbackTower(model, {.plan = {15, 4, 8.5, 9, z}, .tiers = {12}, .curtain = curtain, .crown = Crown::Helipad});
    setbackTower(model, {.plan = {4, 15, 9, 8.5, z}, .tiers = {8}, .curtain = curtain, .crown = Crown::Garden});
    // The three towers occupy the other corners of the podium. With a radius of 4 the dome spans x
    // 14.5 to 22.5 and y 15 to 23, clear of them all.
    ribbedDome(model, {18.5, 19, z}, 4, 3.2, glass);
}

void spiralTower(Model& model) {
    const Vec3 base{8, 8.2, towerPodium(model, 0x20a098).z};
    // The share of the height sets both taper and twist: halfway up the radius is 5.1 and the plan
    // has turned by 100 degrees.
    const auto plan = [](double share) { return facetedPlan(6.3 - 2.4 * share, 5, 200 * share, 4); };
    // The crown's 4 by 4 plan is centred on 8, 8.2 like the base, and takes its height from the
    // tower, which is therefore built first.
    towerCrown(model, {6, 6.2, 4, 4, shapedTower(model, base, 21, plan, {.tint = 0x20a098, .ribEvery = 4, .rib = 0.3})},
               Crown::Mast);
}

void crystalTower(Model& model) {
    const double z = towerPodium(model, 0x68b8e0, white).z;
    const auto shard = [&](Vec3 base, int floors, double radius) {
        shapedTower(
            model, base, floors,
            [=](double share) { return facetedPlan(radius * std::min(1 - 0.4 * share, 4.01 - 4 * share), 6, 20, 4); },
            {.tint = 0x68b8e0, .band = 0.08, .ribEvery = 4, .rib = 0.2});
    };
    shard({11, 11, z}, 27, 8.5);
    shard({19.5, 8, z}, 15, 4.6);
    shard({8.5, 19.5, z}, 11, 4.6);
    roofGarden(model, {16, 16, 7, 7, z});
}

void gatewayBuilding(Model& model) {
    const double z = towerPodium(model, 0x3078b8, white).z;
    const Curtain curtain{.tint = 0x3078b8, .finEvery = 6};
    for (const double x : {2.5, 17.0}) glassBlock(model, {x, 6, z, 6.5, 11, 14 * floorHeight}, curtain);
    // The bridge starts where the two legs end, at 14 floors, and its width of 21 spans from the
    // left side of one to the right side of the other.
    const Rect roof = officeBlock(model, {2.5, 6, z + 14 * floorHeight, 21, 11, 4 * floorHeight}, curtain);
    for (const double x : {8.6, 16.6}) box(model, {x, 5.8, z, 0.8, 11.6, 14 * floorHeight}, gold);
    // The lintel runs from 8.6 to 17.4, the outer sides of the two gold uprights, and starts where
    // they stop, so the three make one frame round the opening.
    box(model, {8.6, 5.8, z + 14 * floorHeight, 8.8, 11.6, 0.8}, gold);
    helipad(model, roof.point(0.25, 0.5), 4);
    roofGarden(model, {14, 7, 8.5, 9, roof.z});
    poolside(model, {5, 19, 16, 3, z});
}

void bulletTower(Model& model) {
    const Vec3 base{13, 13, towerPodium(model, 0x206898, white).z};
    constexpr int floors = 24;
    // The tower is widest, about 8.2, at a share of 0.3, and narrows to about 7.4 at the foot and
    // 0.58 at the top. With 1.005 in place of 1 the root stays above zero there, and the cone of
    // 0.7 covers the end.
    const auto radius = [](double share) { return 8.2 * std::sqrt(1.005 - std::pow((share - 0.3) / 0.7, 2)); };
    const double top =
        shapedTower(model, base, floors, [&](double share) { return regularOutline({}, radius(share), 36); },
                    {.tint = 0x206898, .frame = steel, .rib = 0.03});
    // The strands go in pairs from 8 starting points 45 degrees apart, one turning each way. At
    // 7.5 degrees a floor they make half a turn in 24 floors, and the extra 0.1 of radius keeps
    // them outside the glass.
    for (int strand = 0; strand < 16; ++strand) {
        Points helix;
        for (int i = 0; i <= floors; ++i)
            helix.push_back(base + polar(radius(double(i) / floors) + 0.1,
                                         strand / 2 * 45 + (strand % 2 ? 7.5 : -7.5) * i, i * floorHeight));
        pipe(model, helix, 0.16, white);
    }
    cone(model, {base.x, base.y, top}, 0.7, 2, chrome);
}

void worldFinanceTower(Model& model) {
    const double z = towerPodium(model, 0x2880c8, white).z;
    constexpr int floors[9] = {21, 24, 16, 18, 27, 12, 9, 14, 6};
    for (int i = 0; i < 9; ++i) {
        // The index is split into column and row: 5 gives column 2 and row 1, so x 16 and y 10.
        // Towers of 5.9 on a grid of 6 leave 0.1 between them, so their walls do not coincide.
        const Rect roof = officeBlock(model, {4 + i % 3 * 6, 4 + i / 3 * 6, z, 5.9, 5.9, floors[i] * floorHeight},
                                      {.tint = 0x2880c8, .frame = cream, .finEvery = 5});
        // Index 4 is the middle tower, at 27 floors the tallest, and gets the spire. The odd ones
        // beside it get machinery, the corners gardens.
        towerCrown(model, roof, i == 4 ? Crown::Spire : i % 2 ? Crown::Machinery : Crown::Garden);
    }
}

void stockExchange(Model& model) {
    townLot(model);
    setbackTower(
        model,
        {.plan = {6, 2, 15, 9}, .tiers = {10, 2}, .curtain = {.tint = 0x207860, .frame = gold}, .crown = Crown::Mast});
    const Box hall{2, 9, 0, 23, 12, 8.5};
    const Rect roof = terraceBlock(model, hall, {marble, arched});
    addPortico(model, hall, 15, 6.5, gold);
    cornice(model, hall, 8, gold, 0.3);
    // The sign is lifted by 2 to stand on the marble plinth built next, which rises from 8.5 to
    // 10.5.
    roofSign(model, roof.point(0.5, 0.45) + up * 2, 4.5, "trending_up", green);
    box(model, {9.5, 11, 8.5, 8, 4, 2}, marble);
    for (const double x : {3.5, 23.5}) statue(model, {x, 23.5}, 1.4, gold);
}

void techCampus(Model& model) {
    parkLot(model);
    const Vec3 centre{18.5, 18.5};
    for (int floor = 0; floor < 3; ++floor) {
        // The profile goes up the outer wall at 15, across, and down the inner wall at 10, so the
        // turned shape is a ring round an open court. The white slabs that follow reach 0.6 and
        // 0.5 further to shade the glass.
        lathe(model, centre + up * (floor * floorHeight), {{15, 0}, {15, 1.9}, {10, 1.9}, {10, 0}},
              {0x3898c8, Pattern::Curtain}, 64);
        lathe(model, centre + up * (floor * floorHeight + 1.8), {{15.6, 0}, {15.6, 0.3}, {9.5, 0.3}, {9.5, 0}}, white,
              64);
    }
    for (int degrees = 0; degrees < 360; degrees += 10) {
        // The turned frame lasts for one pass of the loop. Were it kept, the next angle would be
        // added to it and the panels and columns would drift out of place.
        const auto frame = model.at(centre, degrees);
        box(model, {10.8, -0.8, 6.3, 3.6, 1.6, 0.15}, panelled(navy));
        for (const double radius : {9.95, 15.05}) cylinder(model, {radius}, 0.08, 6, white);
    }
    disc(model, centre, 4.5, paving);
    fountain(model, centre, 2.8);
    for (const Vec3& spot : regularOutline(centre, 7, 9)) anyTree(model, spot);
}

} // namespace

void addOffices(Family& family) {
    family.building("c53", techCampus);
    family.building("c160", smallOffice);
    family.building("c161", lawFirm);
    family.building("c162", designStudio);
    family.building("c163", businessPark);
    family.building("c164", cityHotel);
    family.building("c165", newspaperBuilding);
    // The tower is passed as data and handed on to towerOnPodium, so a plain variant needs an
    // entry here and no function of its own.
    family.building("c166", towerOnPodium, SetbackTower{.plan = usualPlan, .tiers = {8, 2}, .crown = Crown::Mast});
    family.building("c167", insuranceTower);
    family.building("c168", broadcastingCentre);
    family.building("c169", towerOnPodium,
                    SetbackTower{.plan = usualPlan,
                                 .tiers = {10, 3, 1},
                                 .curtain = {.tint = 0x209868, .frame = cream},
                                 .crown = Crown::Pyramid});
    family.building("c170", towerOnPodium,
                    SetbackTower{.plan = usualPlan,
                                 .tiers = {7, 5, 3},
                                 .setback = 1,
                                 .masonry = Facade{granite, sash},
                                 .crown = Crown::Spire});
    family.building("c171", cylinderTower);
    family.building("c172", bracedTower);
    family.building("c173", tradeCentre);
    family.building("c174", spiralTower);
    family.building("c175", crystalTower);
    family.building("c176", gatewayBuilding);
    family.building("c177", bulletTower);
    family.building("c178", worldFinanceTower);
    family.building("c184", stockExchange);
}

} // namespace bm::baker
