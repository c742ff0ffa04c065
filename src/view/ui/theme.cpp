#include "view/ui/theme.hpp"

namespace bm {

Gradient getGradientFill(const Color& color, Gradient::Direction direction, double amount) {
    constexpr double depth = 0.2;
    return {lightened(color, -depth), lightened(color, depth * (std::abs(amount) - 1)), direction};
}

double cornerOffset(const Screen& screen) {
    if (screen.width > 1150) return 50;
    return screen.width >= 1050 ? 40 : 20;
}

Vec2 closeButtonPosition(const Screen& screen) {
    constexpr double flushWithPanel = 59;
    return {screen.right() - std::max(cornerOffset(screen) + 20, flushWithPanel), 22};
}

} // namespace bm
