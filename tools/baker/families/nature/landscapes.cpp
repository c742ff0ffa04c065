// Rocks, hills, mountains and waters. They paint no lot: each rises out of whatever ground the city has.
#include "families/nature/ornaments.hpp"
#include "families/nature/relief.hpp"
#include "families/shared/furnishings.hpp"
#include "families/vehicles/boats.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace ornaments;
using namespace relief;

// Stands for no limit when given as a highest level, tree line or snow line: 1000 is far above the
// tallest summit here, 26.
constexpr double never = 1000;
constexpr Material turquoise(0x30b4c4, Pattern::Water), lava(0xff6a14, Pattern::Glow);

/// Raises the land, which sinks away towards the lot's edges, and returns its heights.
Heights land(Model& model, const Heights& shape, const Cover& cover) {
    shadowLot(model);
    // Copies `shape` and the extent, because the result is returned and called after this function
    // has ended.
    const Heights heights = [shape, extent = model.extent()](Vec3 point) {
        const double toEdge = std::min({point.x, point.y, extent - point.x, extent - point.y});
        // Land fades in over the 1.2 metres next to the edge and is then sunk by 0.08. A shape of
        // 2 gives 1.92 well inside, 0.92 at 0.6 from the edge, and -0.08 at the edge itself, just
        // below the ground. Levels used by the builders below allow for that 0.08.
        return shape(point) * smoothStep(0, 1.2, toEdge) - 0.08;
    };
    raiseLand(model, lotArea(model), 0.11, heights, cover);
    return heights;
}

/// A low, level sheet of ground with a wandering edge.
double apron(Vec3 point, Vec3 top, double radius) {
    // Full height out to 0.8 of the radius, then down to nothing at the rim.
    return top.z * smoothStep(1, 0.8, reach(point, top, radius, 0.15));
}

void firs(Model& model, const Heights& heights, int tries, double highest) {
    scatter(model, lotArea(model, 1.5), heights, tries, 0, highest, [&](Vec3 spot) {
        growTree(model, model.pick({species::spruce, species::fir, species::larch}), spot, model.random(0.38, 0.62));
    });
}

// The lower bound of -1 lets plants grow on the sunken surround too, and the lift of 0.1 brings
// them from -0.08 to just above the ground.
void brush(Model& model, const Heights& heights, int tries, double highest = never) {
    scatter(model, lotArea(model, 1.2), heights, tries, -1, highest,
            [&](Vec3 spot) { undergrowth(model, spot + up * 0.1); });
}

void desertPlants(Model& model, const Heights& heights, int tries) {
    scatter(model, lotArea(model, 1.2), heights, tries, 0, never, [&](Vec3 spot) {
        const auto frame = model.at(spot, -45, model.random(0.6, 1));
        if (model.chance(0.4)) return boulder(model, {}, 0.6, {0xb86c40, Pattern::Rock});
        if (model.chance(0.5)) return grassTuft(model, {}, 0.8, 0, 0x94a050);
        pipe(model, {{}, up * 1.7}, 0.17, 0x4c8c44);
        pipe(model, {{-0.45, 0, 1.3}, {-0.45, 0, 0.8}, {0.45, 0, 0.6}, {0.45, 0, 1.1}}, 0.12, 0x4c8c44);
    });
}

void boulders(Model& model) {
    shadowLot(model);
    for (const auto& [spot, radius] :
         {std::pair{Vec3{4, 4.6}, 2.3}, {{6.8, 5.4}, 1.5}, {{3.6, 7.4}, 1.3}, {{6, 7.8}, 0.8}, {{6.4, 2.6}, 0.8}})
        boulder(model, spot, radius);
    for (const Vec3& spot : regularOutline({5, 5.4}, 3.4, 7)) undergrowth(model, spot);
}

void meadow(Model& model) {
    shadowLot(model);
    for (int i = 0; i < 70; ++i)
        grassTuft(model, model.randomPoint(lotArea(model, 0.8)), 0.7, model.pick({0, 0xe83828, 0x6c8cf0}), 0x7cb03c);
    for (int i = 0; i < 32; ++i)
        wildFlowers(model, model.randomPoint(lotArea(model, 1.3)), 1.1,
                    model.pick({petals::cream, petals::yellow, 0xe83828, petals::lavender}));
}

/// `tops` are summits; each hill is as wide as the lot lets it be.
Heights hills(Model& model, const Points& tops, int trees) {
    const double extent = model.extent();
    const Heights heights = land(
        model,
        [=](Vec3 point) {
            double height = 0;
            // `hypot` joins hills without a crease: where two both stand 3 high the land is 4.2,
            // and where one is 0 the other is unchanged. A top at {8, 22} on a lot 30 wide gets a
            // radius of 8, its distance to the nearest edge.
            for (const Vec3& top : tops)
                height = std::hypot(height, hill(point, top, std::min({top.x, top.y, extent - top.x, extent - top.y})));
            return height;
        },
        [](Vec3 point, double) {
            return blend(grass, {0x98b848, Pattern::Grass}, point.z * 0.35 * lumps(point, 3));
        });
    brush(model, heights, 6 * model.tiles());
    scatter(model, lotArea(model, 2), heights, trees, 0.1, never, [&](Vec3 spot) {
        growTree(model, model.pick({species::beech, species::oak, species::spruce, species::maple, species::birch}),
                 spot, model.random(0.6, 0.85));
    });
    return heights;
}

/// Hills with goats, flowers and outcrops on them.
void pasture(Model& model, const Points& tops, int trees) {
    const Heights heights = hills(model, tops, trees);
    // `tiles()` counts along one side, so its square scales the attempts with the area: 4 per tile
    // on a lot of 3 by 3 makes 36.
    const auto strew = [&](int perTile, const std::function<void(Vec3)>& place) {
        scatter(model, lotArea(model, 2), heights, perTile * model.tiles() * model.tiles(), 0.2, never, place);
    };
    strew(4, [&](Vec3 spot) { beast(model, spot, white, 0.8, 0.1); });
    strew(2, [&](Vec3 spot) { boulder(model, spot, model.random(0.5, 0.9)); });
    strew(9, [&](Vec3 spot) {
        wildFlowers(model, spot, 0.7, model.pick({petals::yellow, petals::cream, petals::lavender}));
    });
}

struct Summit {
    Vec3 top;
    double radius;
};

void mountains(Model& model, const std::vector<Summit>& summits, double treeLine, double snowLine) {
    const Heights heights = land(
        model,
        [=](Vec3 point) {
            double height = 0;
            // The highest peak wins, which leaves sharp valleys where two meet and keeps a summit
            // at its own height; `hypot`, as used for hills, would lift it.
            for (const auto& [top, radius] : summits) height = std::max(height, peak(point, top, radius));
            return height;
        },
        alpine(treeLine, snowLine));
    firs(model, heights, 9 * model.tiles() * model.tiles(), treeLine * 0.8);
    brush(model, heights, 8 * model.tiles(), 1);
}

void sandDune(Model& model) {
    const Heights heights = land(
        model,
        [](Vec3 point) {
            // Distance in x from a ridge line that winds by 1.1 either side of 5. The hill is
            // scaled down to nothing 3.85 away from it (1 / 0.26), and the kink of `abs` at zero
            // gives the crest its edge.
            const double crest = std::abs(point.x - 5 + 1.1 * std::sin(point.y * 0.8));
            return apron(point, {5, 5, 0.25}, 5.2) + hill(point, {5, 5, 3}, 5.4) * saturate(1 - crest * 0.26);
        },
        [](Vec3 point, double) {
            return sand.shaded(0.88 + 0.06 * std::sin(point.x * 9 + 3 * std::sin(point.y * 1.4)));
        });
    scatter(model, lotArea(model, 1), heights, 16, 0, 0.7,
            [&](Vec3 spot) { grassTuft(model, spot, 0.9, 0, 0x98a850); });
}

void marsh(Model& model) {
    const Heights heights = land(
        model,
        [](Vec3 point) {
            const double out = reach(point, {5, 5}, 5, 0.1);
            // The sheet at 0.18 ends up at 0.10 once `land` has sunk it, and this is the water
            // level that the cover, the pads and the duck rely on. Hummocks add 0.2; the term that
            // grows with `out` lets them close up into a bank near the rim.
            return apron(point, {5, 5, 0.18}, 5.3) +
                   0.2 * smoothStep(1, 0.9, out) * smoothStep(0.5, 0.62, lumps(point, 2) + smoothStep(0.6, 0.9, out));
        },
        [](Vec3 point, double) {
            // Water is whatever lies level at 0.10. Hummock tops at 0.30 and the rim below 0.085
            // turn to grass, so this band must follow any change to the sheet's height.
            return point.z > 0.085 && point.z < 0.11 ? Material(0x3c94a0, Pattern::Water)
                                                     : Material(0x648c38, Pattern::Grass);
        });
    scatter(model, lotArea(model, 1), heights, 50, 0.15, never, [&](Vec3 spot) {
        grassTuft(model, spot, model.random(0.7, 1.4), model.pick({0, 0x6c4024}));
    });
    lilyPads(model, {3.5, 3.5, 3, 3, 0.1}, 6);
    duck(model, {5.5, 6, 0.1});
}

/// Terraces of sinter round a vent in the middle of the lot, 0.8 metres up, where the game's jet starts.
void geyser(Model& model) {
    const Vec3 vent = middleOf(model);
    const double radius = model.extent() * 0.5;
    const Heights heights = land(
        model,
        [=](Vec3 point) {
            const double out = reach(point, vent, radius);
            double height = 0.14 * smoothStep(1, 0.9, out);
            // Each riser takes 0.03 of the radius, which makes it nearly sheer. With all three
            // climbed the ground is 0.14 + 0.75 - 0.08 = 0.81, close to the 0.8 where the steam
            // starts.
            for (const double edge : {0.78, 0.6, 0.44}) height += 0.25 * smoothStep(edge, edge - 0.03, out);
            return height;
        },
        [=](Vec3 point, double slope) {
            const double out = reach(point, vent, radius);
            if (out < 0.27) return blend({0x1c68b8, Pattern::Water}, {0x54d0c8, Pattern::Water}, out / 0.27);
            if (out < 0.4) return blend(0xe8cc48, 0xd87428, (out - 0.27) / 0.11);
            if (slope < 0.05 && out < 0.74 && lumps(point, 2.5, 5) > 0.58) return turquoise;
            return blend({0xccbc9c, Pattern::Rock}, {0xb88450, Pattern::Rock}, slope + lumps(point, 1.5) - 0.35);
        });
    for (const Vec3& spot : regularOutline(vent + up * 0.7, 0.6, 8)) boulder(model, spot, 0.4, stone);
    steam(model, vent + up * 0.8, 0.35 + 0.35 * model.tiles());
    firs(model, heights, 10 * model.tiles(), 0.08);
    brush(model, heights, 8 * model.tiles(), 0);
}

void mountainLake(Model& model) {
    // Static, so that the lambda without captures below can use it.
    static constexpr Vec3 lake{11.8, 11.8};
    const Cover banks = alpine(2.6, 6.5);
    const Heights heights = land(
        model,
        [](Vec3 point) {
            const double range = std::max({peak(point, {5.8, 5.8, 9}, 6.4), peak(point, {4.4, 12, 5.5}, 4.8),
                                           peak(point, {12.4, 4.4, 6.2}, 4.8)});
            // Inside the lake just the first apron counts, giving water at 0.3 - 0.08 = 0.22, the
            // level of the boat. The second factor rises from 0.95 to 1.3 of the lake's radius and
            // adds the mountains and another 0.3, so the flat shore stands at 0.52.
            return apron(point, {11, 11, 0.3}, 9.4) +
                   (range + apron(point, {11, 11, 0.3}, 9)) * smoothStep(0.95, 1.3, reach(point, lake, 5));
        },
        [=](Vec3 point, double slope) {
            const double out = reach(point, lake, 5);
            return out < 1      ? blend({0x1c78b4, Pattern::Water}, turquoise, out * out)
                   : out < 1.08 ? sand
                                : banks(point, slope);
        });
    scatter(model, lotArea(model, 1.5), heights, 60, 0.45, 2,
            [&](Vec3 spot) { conifer(model, spot, model.random(0.35, 0.55)); });
    rowingBoat(model, lake + up * 0.22, 130, red);
}

void mesa(Model& model) {
    desertPlants(model,
                 land(
                     model,
                     [](Vec3 point) {
                         return apron(point, {10, 10, 0.25}, 10.4) +
                                std::max(table(point, {8.6, 9, 7}, 8.4), table(point, {15.4, 14.6, 4.6}, 2.8));
                     },
                     strata),
                 26);
}

void rockArch(Model& model) {
    static constexpr Vec3 left{4.6, 12.5}, right{14.6, 7};
    desertPlants(model,
                 land(
                     model,
                     [](Vec3 point) {
                         return apron(point, {10, 10, 0.25}, 10.4) + table(point, left + up * 2.4, 4.2) +
                                table(point, right + up * 2, 4.2);
                     },
                     strata),
                 22);
    const Vec3 along = unit(right - left), across = cross(up, along);
    surface(
        model, 90, 28,
        [&](double share, double turn) {
            const Vec3 outward = along * -std::cos(pi * share) + up * std::sin(pi * share);
            // Half an ellipse 8.6 high. Its half-width of 5.7 is half the distance between the
            // feet (11.4), so it must change if they move apart.
            const Vec3 core = mix(left, right, 0.5) + outward * Vec3{5.7, 5.7, 8.6};
            const Vec3 skin = outward * std::cos(2 * pi * turn) + across * std::sin(2 * pi * turn);
            const Vec3 point = core + skin * (2.1 - 1.1 * std::sin(pi * share));
            // The noise is read from the position and not from `turn`, so the seam at turn 0 and 1
            // closes. Stretching z by 2.4 makes it change faster with height than sideways, which
            // reads as ledges.
            return point + skin * (0.9 * lumps({point.x + point.y * 0.6, point.z * 2.4}, 2) - 0.45);
        },
        model.paint([](Vec3 point) { return Paint{strata(point, 2).colour}; }));
}

void redCanyon(Model& model) {
    const auto fromRiver = [](Vec3 point) {
        return std::abs(point.x - point.y + 4 * std::sin((point.x + point.y) * 0.17));
    };
    const Heights heights = land(
        model,
        [=](Vec3 point) {
            const double out = fromRiver(point) + 2.5 * (lumps(point, 2.4) - 0.5);
            // Three steps of the full 7.5, with ledges at 1.5, 4.5 and 7.5: at `out` 5.5 the first
            // two are complete, (0.2 + 0.4) * 7.5 = 4.5.
            const double walls =
                0.2 * smoothStep(2, 4.4, out) + 0.4 * smoothStep(4.2, 4.9, out) + 0.4 * smoothStep(6, 6.6, out);
            return apron(point, {15, 15, 0.25}, 16.2) + std::min(7.5 * walls, table(point, {14.5, 14.5, 7.5}, 15.4));
        },
        [=](Vec3 point, double slope) {
            return fromRiver(point) < 1.5 && point.z > 0.1 ? turquoise : strata(point, slope);
        });
    scatter(model, lotArea(model, 2), heights, 14, 1, never, [&](Vec3 spot) { bush(model, spot, 0.4); });
    // Reporting -1 near the river puts those spots below the lower bound of `desertPlants`, which
    // is 0, so nothing is planted in the water.
    desertPlants(
        model, [&](Vec3 point) { return fromRiver(point) < 2 ? -1 : heights(point); }, 50);
}

void oasis(Model& model) {
    land(
        model,
        [](Vec3 point) {
            return apron(point, {10, 10, 0.25}, 10.4) + hill(point, {4.6, 8, 1.8}, 4) + hill(point, {10, 4, 1.5}, 3.6);
        },
        [](Vec3 point, double) {
            // The pond is not hollowed out but painted on the land. The palms at 5.6 / 4.4 = 1.27
            // stand where the grass begins to give way to sand.
            const double out = reach(point, {11, 11}, 4.4);
            return out < 1 ? blend(pondWater, {0x5cd0c8, Pattern::Water}, out * out)
                           : blend(grass, sand, smoothStep(1.2, 1.55, out));
        });
    for (const Vec3& spot : arc({11, 11, 0.1}, 5.6, 115, 345, 6)) palm(model, spot, model.random(1, 1.55));
    for (const Vec3& spot : regularOutline({11, 11, 0.15}, 5, 13)) undergrowth(model, spot);
}

/// The game's spray rises from the foot of the fall, in the middle of the lot.
void waterfall(Model& model) {
    static constexpr Vec3 basin{12, 12};
    const auto isStream = [](Vec3 point) {
        return std::abs(point.x - point.y) < 1.7 && point.x + point.y > 9 && point.x < basin.x;
    };
    const Cover banks = alpine(never, never);
    const Heights heights = land(
        model,
        [=](Vec3 point) {
            // The basin bites into the cliff: nothing is left within 0.9 of its radius, and full
            // height returns at 1.2.
            const double cliff = table(point, {8, 8, 7.5}, 9.4) * smoothStep(0.9, 1.2, reach(point, basin, 3.9, 0.15));
            return apron(point, {11, 11, 0.3}, 9.4) + cliff * (isStream(point) ? 0.93 : 1);
        },
        [=](Vec3 point, double slope) {
            // Steep stretches of the stream are the fall. The noise varies quickly across the
            // stream and slowly with height, which draws it out into upright streaks.
            if (isStream(point) && slope > 0.8)
                return blend({0x6cc0e4, Pattern::Glow}, {0xe4f0f4, Pattern::Glow},
                             noise((point.x - point.y) * 4, point.z * 0.3));
            return isStream(point) || reach(point, basin, 3.9, 0.15) < 0.95 ? turquoise : banks(point, slope);
        });
    for (int i = 0; i < 26; ++i)
        ball(model, Vec3{10, 10, 0.5} + model.randomDirection() * Vec3{1.1, 1.1, 0.5}, 0.6, spray);
    firs(
        model,
        [&](Vec3 point) {
            return std::abs(point.x - point.y) < 3.6 || length(point - basin) < 4.6 ? -1 : heights(point);
        },
        60, never);
    for (const Vec3& spot : arc(basin + up * 0.2, 4.1, -20, 110, 8)) boulder(model, spot, model.random(0.3, 0.7));
}

void glacier(Model& model) {
    const auto ice = [](Vec3 point) {
        const double down = point.x + point.y, across = std::abs(point.x - point.y + 2 * std::sin(down * 0.2));
        // Three fades multiplied: the sides, the snout near `down` 40 and the head between 10 and
        // 16. The square of `across` rounds the snout, which at 4 off the centre line ends 1.6
        // earlier.
        const double body = smoothStep(7.5, 5.5, across) *
                            smoothStep(41, 40, down + across * across * 0.1 + 3 * crests(point, 1.6)) *
                            smoothStep(10, 16, down);
        // The surface drops by 0.16 for each unit of `down`: before the crevasses it is 6.04 at 16
        // and 2.2 at 40, where the snout breaks off within about one unit.
        return body * (8.6 - down * 0.16 + 0.6 * crests({down * 2, across * 0.6}, 3.5));
    };
    const auto range = [](Vec3 point) {
        return std::max({peak(point, {8, 8, 16}, 8.6), peak(point, {7.4, 18, 12}, 8), peak(point, {18, 7.4, 13}, 8)});
    };
    const Cover slopes = alpine(1.2, 5);
    land(
        model,
        [=](Vec3 point) {
            return apron(point, {17, 17, 0.25}, 13) + std::max(ice(point), range(point));
        },
        [=](Vec3 point, double slope) {
            // Must compare the same two surfaces as the shape does. The margin of 0.02 keeps bare
            // ground, where both are 0, from being painted as ice.
            if (ice(point) > range(point) + 0.02) return blend(0xe4f0f8, 0x58b8e4, smoothStep(0.4, 2.2, slope));
            return reach(point, {21.5, 21.5}, 5.6) < 1 && point.z > 0.1 ? turquoise : slopes(point, slope);
        });
    for (int i = 0; i < 9; ++i)
        boulder(model, Vec3{22.4, 22.4, 0.15} + polar(model.random(0.5, 3), i * 40), model.random(0.3, 0.8), 0xdceef8);
    for (const Vec3 spot : Points{{14, 26.5}, {12, 27.4}, {26.6, 14}, {27.4, 11.6}}) conifer(model, spot, 0.55);
}

enum class Crater { Lava, Lake };

/// The game's smoke leaves the crater of the live one, 15.5 metres above the middle of its lot.
void volcano(Model& model, double height, Crater filling) {
    const bool isLive = filling == Crater::Lava;
    const Vec3 centre = middleOf(model);
    const double radius = centre.x, crater = 0.18, floor = height * 0.9;
    const Cover dormant = alpine(height * 0.6, never);
    const Heights heights = land(
        model,
        [=](Vec3 point) {
            // `rise` runs from 0 at the foot to 1 at the crater's rim: `out` 0.59 gives 0.41 /
            // 0.82 = 0.5.
            const double out = reach(point, centre, radius, 0.1), rise = saturate((1 - out) / (1 - crater));
            const double gullies = crests(unit(point - centre) * 9 + point * 0.25, 2.6) - 0.75;
            // The power makes the slope steepen towards the top. At `rise` 0.5 a height of 16.5
            // gives 16.5 * (0.2 + 0.13) = 5.5 before the gullies.
            const double flank =
                height * (0.4 * rise + 0.6 * std::pow(rise, 2.2)) + gullies * 1.7 * std::min(rise * 3, 0.9);
            return mix(flank, floor, smoothStep(crater, crater * 0.68, out));
        },
        [=](Vec3 point, double slope) {
            // Needs the same arguments to `reach` as the shape, or the filling would not line up
            // with the hollow. The floor is flat within 0.68 of the crater, so 0.72 just meets its
            // wall.
            if (reach(point, centre, radius, 0.1) < crater * 0.72)
                return isLive ? blend(lava, {0xffc830, Pattern::Glow}, lumps(point, 1)) : turquoise;
            if (!isLive) return dormant(point, slope);
            const double bearing = headingOf(point - centre) + 26 * (lumps(point, 3.5) - 0.5);
            for (const auto& [course, end] : {std::pair{8.0, 4.0}, {52.0, 1.2}, {100.0, 6.0}}) {
                // Turns the angle into a length along the circle, so a stream stays 1 metre wide
                // all the way down: 6 from the centre, 4 degrees off is 0.42 and still lava.
                const double off =
                    radians(std::abs(bearing - course)) * std::hypot(point.x - centre.x, point.y - centre.y);
                if (point.z > end && off < 0.5)
                    return blend({0xffb828, Pattern::Glow}, {0xe03c10, Pattern::Glow}, off * 2);
            }
            return blend(grass, blend({0x6c5c54, Pattern::Rock}, {0x443c40, Pattern::Rock}, point.z / height),
                         smoothStep(0.4, 2.2, point.z * 2 * lumps(point, 3)));
        });
    firs(model, heights, 90, isLive ? 0.9 : 3.5);
}

} // namespace

// Arguments after the builder are handed to it after the model, in order, so l4 gets a tree line
// of 0.6 and no snow. The lists name their type because bare braces have none to deduce.
void addLandscapes(Family& family) {
    using Summits = std::vector<Summit>;
    family.building("l1", boulders);
    family.building("l2", meadow);
    family.building("l3", pasture, Points{{5, 5, 2.3}}, 1);
    family.building("l4", mountains, Summits{{{4.4, 4.8, 5}, 4.4}, {{6.8, 6.2, 3}, 3}}, 0.6, never);
    family.building("l5", sandDune);
    family.building("l6", marsh);
    for (const char* code : {"l7", "l12", "l22"}) family.building(code, geyser);
    family.building("l8", pasture, Points{{9.4, 9.4, 4.8}, {14, 14, 1.6}}, 4);
    family.building("l9", hills, Points{{10, 10, 5}}, 42);
    family.building("l10", mountains, Summits{{{8.5, 8.5, 12}, 7.6}, {{13.4, 9, 7.5}, 5.6}, {{8, 14, 6}, 5.6}}, 1.8,
                    never);
    family.building("l11", mountainLake);
    family.building("l13", mesa);
    family.building("l14", rockArch);
    family.building("l15", oasis);
    family.building("l16", waterfall);
    family.building("l17", pasture, Points{{10, 10, 5.4}, {8, 22, 3.6}, {21.5, 8.5, 4}, {21, 21, 3}}, 18);
    family.building("l18", mountains, Summits{{{14, 14, 16}, 14.5}, {{21, 12, 8}, 8.5}, {{11, 21, 7}, 8.5}}, 4.5,
                    never);
    family.building("l19", mountains, Summits{{{14, 14, 20}, 14.5}, {{10, 20, 12}, 9.5}, {{21, 16, 9}, 8.5}}, 3, 8);
    family.building("l20", redCanyon);
    family.building("l21", glacier);
    family.building("l23", mountains,
                    Summits{{{18, 18, 26}, 19}, {{12, 27, 17}, 12.5}, {{28, 14, 19}, 12}, {{28, 28, 9}, 11.5}}, 4.5,
                    11.5);
    family.building("l240", volcano, 16.5, Crater::Lava);
    family.building("l241", volcano, 11, Crater::Lake);
}

} // namespace bm::baker
