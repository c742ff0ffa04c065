/*
 * Lays the ground of a lot and furnishes its edges, with the front at the high end of y. For
 * townLot, furnishFront sets a random row of plots along the front and plantSide adds a green
 * strip on the right, which retailLot uses too. worksLot deals out its own front plots, and
 * parkLot places everything from the lot's extent. gardenPlot and streetPlot use fixed coordinates
 * that suit a single tile.
 */
#include "families/shared/grounds.hpp"

namespace bm::baker {

using namespace paints;

namespace {

/// Furnishes a plot 7 metres wide and 3.3 deep from the origin.
using Plot = void (*)(Model&);
// furnishFront spaces the plots by these sizes, but some plots also have positions written out to
// match, such as the fountain at 3.5, half the width. Change them together.
constexpr double plotWidth = 7, plotDepth = 3.3;

void bedAndTree(Model& model) {
    lawn(model, {0, 0, plotWidth, plotDepth});
    anyTree(model, {1.4, 1.7}, 0.75);
    flowerBed(model, {3.2, 0.9, 3, 1.5});
}

void parkedCars(Model& model) {
    parking(model, {}, 4);
}

void pavementCafe(Model& model) {
    const Material cloth = brightPaint(model);
    patch(model, {0, 0, plotWidth, plotDepth}, decking);
    for (const Vec3& spot : spaced({0, 1.6}, {plotWidth, 1.6}, 3)) parasol(model, spot, cloth);
    crowd(model, {0, 2.6, plotWidth, 0.6}, 2);
}

void fountainCourt(Model& model) {
    fountain(model, {3.5, 1.6}, 1.5);
    for (const double x : {0.8, 6.2}) {
        planter(model, {x, 2.7});
        bench(model, {x, 1});
    }
}

void shrubbery(Model& model) {
    lawn(model, {0, 0, plotWidth, plotDepth});
    hedge(model, {0.3, 2.5, 6.4, 0.5}, 0.5);
    for (const Vec3& spot : spaced({0, 1.2}, {4.5, 1.2}, 3))
        bush(model, spot, 0.55, model.pick({petals::rose, 0xffffff, petals::yellow}));
    tree(model, {5.7, 1.3}, 0.7, model.pick({Foliage::Blossom, Foliage::Lime, Foliage::Autumn}));
}

void stackedGoods(Model& model) {
    container(model, {2.3, 1.6});
    crates(model, {4.9, 0.7});
}

/// Fills the front with plots, no two alike side by side, and leaves a way in between them.
void furnishFront(Model& model, std::initializer_list<Plot> plots) {
    const int count = model.tiles();
    // Needs at least two tiles, because the space left over is shared among count - 1 gaps. Two
    // tiles with an extent of 20 leave 20 - 1.4 - 14 = 4.6 metres for the one gap.
    const double gap = (model.extent() - 1.4 - count * plotWidth) / (count - 1), y = model.extent() - plotDepth - 0.5;
    int choice = model.randomIndex(plots.size());
    for (int i = 0; i < count; ++i) {
        const auto frame = model.at({0.7 + i * (plotWidth + gap), y});
        // The step runs from 1 to one less than the number of plots, so the remainder below can't
        // repeat the previous plot. With five plots, a choice of 3 and a step of 4 gives 7, which
        // is plot 2. The list must hold at least two plots.
        choice += 1 + model.randomIndex(plots.size() - 1);
        plots.begin()[choice % plots.size()](model);
        if (i == 0) continue;
        // This is still in the plot's own frame, so the gap to its left has negative x. The crowd
        // keeps 0.7 metres clear of the plots on both sides.
        crowd(model, {0.7 - gap, -0.3, gap - 1.4, plotDepth}, 3);
        lampPost(model, {-0.4, plotDepth - 0.2});
    }
}

void plantSide(Model& model) {
    const double extent = model.extent();
    lawn(model, {extent - 2.9, 0.7, 2.3, extent - 5.4});
    treeRow(model, {extent - 1.9, 0.7}, {extent - 1.9, extent - 5}, model.tiles() + 1, 0.75);
}

} // namespace

void townLot(Model& model) {
    lot(model, model.pick({paving, pavement, warmPaving}));
    furnishFront(model, {bedAndTree, parkedCars, pavementCafe, fountainCourt, shrubbery});
    plantSide(model);
}

void parkLot(Model& model) {
    const double extent = model.extent(), gate = (extent - 2) / 2;
    lot(model, mown);
    patch(model, {gate - 1.2, extent / 2, 2.4, extent / 2}, paving);
    hedge(model, {0.3, 0.3, extent - 0.6, 0.5});
    for (const double x : {0.3, extent - 0.8}) hedge(model, {x, 0.8, 0.5, extent - 1.6});
    // The two front hedges stop 1.4 metres either side of the gate's centre, leaving 0.2 beyond
    // each edge of the path. With an extent of 20 the gate is at 9, and the hedges cover 0.3 to
    // 7.6 and 10.4 to 19.7.
    hedge(model, {0.3, extent - 0.8, gate - 1.7, 0.5}, 0.5);
    hedge(model, {gate + 1.4, extent - 0.8, extent - gate - 1.7, 0.5}, 0.5);
    for (const double x : {gate - 4.8, gate + 1.8}) flowerBed(model, {x, extent - 2.7, 3, 1.3});
    for (const double x : {2.2, extent - 2.8}) anyTree(model, {x, extent - 2.5}, 0.8);
    treeRow(model, {extent - 2.3, 1}, {extent - 2.3, extent - 5}, model.tiles(), 0.9);
    crowd(model, {gate - 0.9, extent - 3, 1.8, 2.5}, model.tiles());
}

void retailLot(Model& model) {
    const double extent = model.extent();
    lot(model, asphalt);
    patch(model, {0.2, 0.2, extent - 0.4, extent - 5.2}, pavement);
    parking(model, {1, extent - 3.7}, (extent - 4) / 1.7);
    plantSide(model);
    lampPost(model, {0.6, extent - 0.8});
    crowd(model, {2, extent - 5.3, extent - 6, 1}, 2 * model.tiles());
}

void worksLot(Model& model, Load load) {
    const double extent = model.extent();
    yard(model);
    patch(model, {0.3, extent - 4.6, extent - 0.6, 4.4}, asphalt);
    const int count = model.tiles(), lorryPlot = model.randomIndex(count);
    for (int i = 0; i < count; ++i) {
        const auto frame = model.at({1 + i * tileMetres, extent - plotDepth - 0.6});
        if (i == lorryPlot) {
            truck(model, {3, 1.6}, 0, model.pick({0x2f80c0, 0xd8392c, 0xf5be2a, 0x2f9a56}), 0xf4f0e6, load);
            barrels(model, {6, 0.6}, 4);
        } else {
            (i + lorryPlot) % 2 && model.chance(0.6) ? stackedGoods(model) : parkedCars(model);
        }
        person(model, {8, 2.4});
    }
    lawn(model, {extent - 2.4, 0.8, 1.7, extent - 6});
    for (const Vec3& spot : spaced({extent - 1.6, 1}, {extent - 1.6, extent - 5.5}, count + 1))
        conifer(model, spot, 0.6);
}

void gardenPlot(Model& model, double doorX) {
    lot(model, mown);
    if (model.chance(0.5)) {
        picketFence(model, threeSides(model));
    } else {
        hedge(model, {0.3, 0.3, 9.4, 0.5});
        for (const double x : {0.3, 9.2}) hedge(model, {x, 0.8, 0.5, 8.8}, 0.55);
    }
    patch(model, {doorX - 0.5, 5, 1, 4.8}, paving);
    // The bed ends 0.4 metres short of the path, so doorX must be above 2 for it to have any
    // width. A doorX of 4 gives a bed from 1.1 to 3.1 and a path from 3.5 to 4.5.
    flowerBed(model, {1.1, 8.2, doorX - 2, 1});
    patch(model, {7.3, 5.8, 1.8, 4}, paving);
    car(model, {8.2, 8}, 90);
    bush(model, {(doorX + 7.7) / 2, 8.8}, 0.45, 0xffffff);
    anyTree(model, {8.4, 1.8}, 0.8);
}

void streetPlot(Model& model) {
    lot(model, model.pick({paving, pavement, warmPaving}));
    for (const double y : {1.8, 4.2, 6.6}) planter(model, {9.2, y});
    crowd(model, {3.8, 8, 2, 1.4}, 2);
}

} // namespace bm::baker
