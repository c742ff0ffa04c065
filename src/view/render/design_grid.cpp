#include "view/render/design_grid.hpp"

#include "base/coordinates.hpp"

namespace bm {

void addDesignGrid(const Group& layer) {
    const auto topCorner = [](int x, int y) { return gridToScreenXY(x, y) - Vec2{0, tileH / 2}; };
    for (int i = 1; i <= maxTilesX + 1; ++i) {
        const Stroke stroke = i % 5 == 1 ? Stroke{2, white} : Stroke{1, white.withAlpha(0.5)};
        layer.addLine({topCorner(i, 1), topCorner(i, maxTilesY + 1)}, stroke);
        layer.addLine({topCorner(1, i), topCorner(maxTilesX + 1, i)}, stroke);
    }
}

} // namespace bm
