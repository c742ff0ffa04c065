/*
 * Turns outlines into vertices and triangles for a Painter, as fills or strokes, and tests whether
 * a point lies inside one. Both kinds of drawing drop repeated points first, then shift vertices
 * along mitres so that colour fades out over one pixel at the edge. Fills also make the outline
 * clockwise, which the later steps rely on. Triangles name vertices by numbers worked out from the
 * point's index, so the order of the vertex calls must match that arithmetic.
 */
#include "engine/display/tessellation.hpp"

#include <numeric>

namespace bm {

namespace {

constexpr double longestMitre = 3;

// With y pointing down, this is positive if `b` is clockwise from `a`: right (1, 0) and down (0,
// 1) give 1.
double cross(Vec2 a, Vec2 b) {
    return a.x * b.y - a.y * b.x;
}

/// Without the points that repeat their predecessor, which have no direction.
std::vector<Vec2> distinctPoints(std::span<const Vec2> outline, Ends ends) {
    // Every edge needs a length, since mitre divides by it. Points count as one if their
    // differences in x and y add up to less than 0.01.
    const auto coincide = [](Vec2 a, Vec2 b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) < 0.01; };
    std::vector<Vec2> points(outline.begin(), outline.end());
    points.erase(std::unique(points.begin(), points.end(), coincide), points.end());
    while (ends == Ends::Joined && points.size() > 1 && coincide(points.front(), points.back())) points.pop_back();
    return points;
}

/// Moving point `i` by this moves both of its edges one unit to their left, which is outwards on a clockwise outline.
Vec2 mitre(const std::vector<Vec2>& points, std::size_t i, Ends ends) {
    const std::size_t count = points.size();
    const auto leftOf = [&](std::size_t edge) {
        // An edge to the right, (10, 0), gives (0, -1), which is up.
        const Vec2 along = points[(edge + 1) % count] - points[edge];
        return Vec2{along.y, -along.x} / along.length();
    };
    // The ends of an open line have one edge each, so their shift is square to it.
    if (ends == Ends::Open && i == 0) return leftOf(0);
    if (ends == Ends::Open && i == count - 1) return leftOf(i - 1);
    const Vec2 mean = (leftOf((i + count - 1) % count) + leftOf(i)) / 2;
    // At a right angle the sides (0, -1) and (1, 0) have the mean (0.5, -0.5) with the square 0.5,
    // which gives (1, -1): one unit out from both edges. The lower bound keeps a sharp corner from
    // reaching further than `longestMitre`, and avoids a division by zero where the line folds
    // straight back.
    return mean / std::max(mean.x * mean.x + mean.y * mean.y, 1 / (longestMitre * longestMitre));
}

void makeClockwise(std::vector<Vec2>& points) {
    double area = 0;
    // Adds up twice the signed area, of which only the sign matters: the square (0, 0), (1, 0),
    // (1, 1), (0, 1) gives 2 and is clockwise.
    for (std::size_t i = 0; i < points.size(); ++i) area += cross(points[i], points[(i + 1) % points.size()]);
    if (area < 0) std::reverse(points.begin(), points.end());
}

// Expects a clockwise outline, where a corner that turns left is a dent. The small tolerance lets
// points on a straight line pass despite rounding.
bool isConvex(const std::vector<Vec2>& points) {
    const std::size_t count = points.size();
    for (std::size_t i = 0; i < count; ++i)
        if (cross(points[(i + 1) % count] - points[i], points[(i + 2) % count] - points[i]) < -1e-6) return false;
    return true;
}

/// Cuts corners off a clockwise polygon until it is used up. Point i is vertex i * `stride`.
void clipEars(Painter& painter, const std::vector<Vec2>& points, std::uint32_t stride) {
    std::vector<std::uint32_t> left(points.size());
    std::iota(left.begin(), left.end(), 0);
    // `tries` starts again after each cut. If a whole round finds no corner to cut, as can happen
    // when the outline crosses itself, the loop gives up instead of running forever.
    for (std::size_t i = 0, tries = 0; left.size() >= 3 && tries <= left.size(); ++tries) {
        const std::uint32_t a = left[i % left.size()], b = left[(i + 1) % left.size()], c = left[(i + 2) % left.size()];
        const auto leftOf = [&](std::uint32_t from, std::uint32_t to, std::uint32_t point) {
            return cross(points[to] - points[from], points[point] - points[from]);
        };
        // A point on the cut from `c` to `a` blocks it as well, while one on the two outer edges
        // does not.
        const auto intrudes = [&](std::uint32_t p) {
            return p != a && p != b && p != c && leftOf(a, b, p) > 0 && leftOf(b, c, p) > 0 && leftOf(c, a, p) >= 0;
        };
        if (leftOf(a, b, c) >= 0 && std::none_of(left.begin(), left.end(), intrudes)) {
            painter.triangle(a * stride, b * stride, c * stride);
            // Only the tip `b` goes; `a` and `c` stay as neighbours, so n points give n - 2
            // triangles.
            std::erase(left, b);
            tries = 0;
        } else {
            ++i;
        }
    }
}

double along(Gradient::Direction direction, Vec2 inBox) {
    switch (direction) {
    case Gradient::Direction::Down: return inBox.y;
    case Gradient::Direction::Up: return 1 - inBox.y;
    case Gradient::Direction::Right: return inBox.x;
    case Gradient::Direction::Left: return 1 - inBox.x;
    }
    return 0;
}

} // namespace

Pixel Shading::colorAt(Vec2 inBox) const {
    if (!gradient) return Pixel::of(color);
    // The ends are mixed with their colour already multiplied by alpha, so that a transparent end
    // does not tint the blend. Halfway from opaque red to transparent black, red and alpha are
    // both 0.5, and the division below gives full red at half alpha.
    const auto premultiplied = [this](const Color& end) {
        const double alpha = end.a * color.a;
        return Color{end.r * color.r * alpha, end.g * color.g * alpha, end.b * color.b * alpha, alpha};
    };
    const Color blend = mix(premultiplied(gradient->from), premultiplied(gradient->to),
                            std::clamp(along(gradient->direction, inBox), 0.0, 1.0));
    // At alpha 0 there is no colour to recover, and dividing would fail.
    return blend.a > 0 ? Pixel::of({blend.r / blend.a, blend.g / blend.a, blend.b / blend.a, blend.a}) : Pixel{};
}

std::vector<Vec2> roundedOutline(const Rect& box, double radius, double pixelsPerUnit) {
    radius = std::min({radius, std::abs(box.width()) / 2, std::abs(box.height()) / 2});
    // Written this way round so that a radius that is not a number gives plain corners too, like
    // zero or a negative one.
    if (!(radius > 0)) return {{box.xMin, box.yMin}, {box.xMax, box.yMin}, {box.xMax, box.yMax}, {box.xMin, box.yMax}};

    // The root keeps the gap between chord and arc about equal at all sizes: a radius of 16 pixels
    // gets 8 steps per corner, and none gets more than 48.
    const int steps = static_cast<int>(std::min(48.0, 2 + 1.5 * std::sqrt(radius * pixelsPerUnit)));
    const Rect centres{box.xMin + radius, box.yMin + radius, box.xMax - radius, box.yMax - radius};
    std::vector<Vec2> outline;
    double startAngle = 180;
    // With radius 0 the call returns the four corners clockwise from the top left, here the
    // centres of the arcs. The first arc runs from 180 degrees, left, to 270, up, and each next
    // one starts where the last stopped.
    for (Vec2 centre : roundedOutline(centres, 0, 0)) {
        for (int step = 0; step <= steps; ++step) {
            const double angle = radians(startAngle + 90.0 * step / steps);
            outline.push_back(centre + Vec2{std::cos(angle), std::sin(angle)} * radius);
        }
        startAngle += 90;
    }
    return outline;
}

void fillOutline(Painter& painter, const Paint& paint, std::span<const Vec2> outline, const Shading& shading,
                 Edge edge) {
    const bool smooth = edge == Edge::Smooth;
    std::vector<Vec2> points = distinctPoints(outline, Ends::Joined);
    if (points.size() < 3) return;
    makeClockwise(points);

    painter.beginMesh(paint);
    const auto count = static_cast<std::uint32_t>(points.size());
    // A smooth point has two vertices, the inner one even and the outer one odd; a hard one has a
    // single vertex.
    const std::uint32_t stride = smooth ? 2 : 1;
    for (std::uint32_t i = 0; i < count; ++i) {
        const Vec2 halfPixel = smooth ? mitre(points, i, Ends::Joined) / 2 : Vec2{};
        const Vec2 inBox = shading.pixelToBox.point(points[i] - halfPixel);
        const Vec2 uv = shading.boxToImage.point(inBox);
        painter.vertex(points[i] - halfPixel, uv, shading.colorAt(inBox));
        if (!smooth) continue;
        // The outer vertex is transparent and repeats the inner one's `uv`, so the fading edge
        // does not read beyond the image.
        painter.vertex(points[i] + halfPixel, uv, {});
        const std::uint32_t next = (i + 1) % count;
        // The next point's vertices are added in the following round; the last point joins up with
        // vertices 0 and 1.
        painter.quad(2 * i, 2 * i + 1, 2 * next + 1, 2 * next);
    }

    if (!isConvex(points)) return clipEars(painter, points, stride);
    // A fan from the first point covers only convex outlines; 5 points give 3 triangles.
    for (std::uint32_t i = 1; i + 1 < count; ++i) painter.triangle(0, i * stride, (i + 1) * stride);
}

void strokeOutline(Painter& painter, const Paint& paint, std::span<const Vec2> outline, Ends ends, double width,
                   const Color& color) {
    const std::vector<Vec2> points = distinctPoints(outline, ends);
    if (points.size() < 2) return;

    // A line thinner than a pixel is drawn one pixel wide, and fainter.
    const Pixel ink = Pixel::of(color.withAlpha(color.a * std::min(width, 1.0)));
    // Half the width of the solid middle. A width of 5 gives 2, so the profile is solid from -2 to
    // 2 and fades out at -3 and 3; a width of 1 gives 0 and leaves just the two fades.
    const double core = (std::max(width, 1.0) - 1) / 2;
    const std::array<std::pair<double, Pixel>, 4> profile{{{-core - 1, {}}, {-core, ink}, {core, ink}, {core + 1, {}}}};

    painter.beginMesh(paint);
    const auto count = static_cast<std::uint32_t>(points.size());
    for (std::uint32_t i = 0; i < count; ++i) {
        const Vec2 side = mitre(points, i, ends);
        for (const auto& [offset, shade] : profile) painter.vertex(points[i] + side * offset, {0.5, 0.5}, shade);
        // The last point of an open line has no next edge, whereas a joined one wraps round to
        // point 0.
        if (ends == Ends::Open && i + 1 == count) break;
        const std::uint32_t here = 4 * i;
        const std::uint32_t next = 4 * ((i + 1) % count);
        // Four vertices across make three bands: a fade, the solid middle and another fade.
        for (std::uint32_t band = 0; band < 3; ++band)
            painter.quad(here + band, here + band + 1, next + band + 1, next + band);
    }
}

bool outlineContains(std::span<const Vec2> outline, Vec2 point) {
    bool inside = false;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vec2 a = outline[i];
        const Vec2 b = outline[(i + 1) % outline.size()];
        // Counts the edges crossed on the way right from the point; an odd number means inside.
        // From (5, 5) in a square from 0 to 10 only the right edge is crossed. Comparing both ends
        // with `>` counts a shared corner once and skips level edges, which would divide by zero.
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (point.y - a.y) * (b.x - a.x) / (b.y - a.y))
            inside = !inside;
    }
    return inside;
}

} // namespace bm
