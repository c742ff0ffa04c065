/*
 * Builds flat and solid shapes out of four-cornered faces that are handed to a `Model`. Most calls
 * narrow down to a few workers: boxes and pyramids go through `taper` to `hexahedron`, rods and
 * cones to `tube`, balls and domes to `cap`, hoops and lofts to `skin`. The outline helpers return
 * point lists for these workers; a closed outline leaves its last edge implied, whereas a line is
 * taken as it stands. Flat shapes on the ground share the layer count of the model: they read it
 * for their height, then raise it.
 */
#include "kit/solids.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

/// How far a flat thing is lifted: more for each one before it, and never as much as two centimetres.
Vec3 layerLift(const Model& model) {
    // With no layers the lift is 0.003, after 30 it is 0.003 + 0.014 * 0.5 = 0.010, and it nears
    // 0.017 without reaching it. The gaps between layers shrink as they pile up.
    return up * (0.003 + 0.014 * (1 - 1 / (1 + model.layers() / 30.0)));
}

int sidesFor(double radius) {
    // A radius of 0.24 gives 7 + 4 = 11 sides, a radius of 0 is held at 5, and from 1.2 upwards
    // the count stays at 40.
    return std::clamp(static_cast<int>(radius * 30) + 4, 5, 40);
}

Vec3 centreOf(const Points& points) {
    Vec3 sum;
    for (const Vec3& point : points) sum += point;
    // The mean of the points, not the centroid of the area, so crowded points pull it towards
    // them.
    return sum * (1.0 / points.size());
}

Corners cornersOf(const Rect& area) {
    // `hexahedron` pairs corners by index and `roundedOutline` turns its arc by 90 degrees per
    // corner, so both depend on this order.
    return {area.point(0, 0), area.point(1, 0), area.point(1, 1), area.point(0, 1)};
}

/// The part of an ellipsoid from `fromLatitude` to its north pole.
void cap(Model& model, Vec3 centre, Vec3 radii, double fromLatitude, const Material& material) {
    // A ball of radius 0.115 gets 7 faces around and 3 rows. A dome spends the same number of rows
    // on 90 degrees that a ball spends on 180.
    const int around = sidesFor(std::max({radii.x, radii.y, radii.z})), rows = std::max(3, around / 2);
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < around; ++column) {
            Corners corners, normals;
            for (int i = 0; i < 4; ++i) {
                // `i / 2` is an integer division: corners 0 and 1 take the lower latitude, 2 and 3
                // the upper. `rise.x` is then the radius of that circle and `rise.y` its height on
                // a unit ball.
                const Vec3 rise = polar(1, mix(fromLatitude, 90, (row + i / 2) / double(rows)));
                const Vec3 outward = polar(rise.x, 360.0 * (column + (i == 1 || i == 2)) / around, rise.y);
                corners[i] = centre + outward * radii;
                // Dividing by the radii, where the position multiplies by them, keeps the normal
                // square to a stretched ball. None of the radii may be zero.
                normals[i] = {outward.x / radii.x, outward.y / radii.y, outward.z / radii.z};
            }
            model.addSmoothFace(corners, normals, material);
        }
    }
}

enum class Sections { Open, Closed };

void skin(Model& model, const std::vector<Points>& sections, const Material& material, Sections kind) {
    const bool isClosed = kind == Sections::Closed;
    // The first section sets the column count for all of them, so the list must not be empty and
    // no section may be shorter than the first.
    const int rows = sections.size(), columns = sections.front().size();
    const auto point = [&](int row, int column) {
        // A closed section wraps, so column -1 is the last point; an open one stops at its ends.
        // Rows are clamped in both kinds.
        const int index = isClosed ? (column + columns) % columns : std::clamp(column, 0, columns - 1);
        return sections[std::clamp(row, 0, rows - 1)][index];
    };
    for (int row = 0; row + 1 < rows; ++row) {
        for (int column = 0; column < (isClosed ? columns : columns - 1); ++column) {
            Corners corners, normals;
            for (int i = 0; i < 4; ++i) {
                const int down = row + (i < 2), across = column + (i == 1 || i == 2);
                corners[i] = point(down, across);
                // The slope is taken between the neighbours on either side and depends on the grid
                // point alone, so faces that meet there share a normal and no edge shows. Where
                // the index is clamped, the point itself stands in for the missing neighbour.
                // Bottom-up sections in the order of `cornersOf` give normals that point outwards.
                normals[i] = unit(cross(point(down, across + 1) - point(down, across - 1),
                                        point(down + 1, across) - point(down - 1, across)));
            }
            model.addSmoothFace(corners, normals, material);
        }
    }
}

} // namespace

void quad(Model& model, const Corners& corners, const Material& material) {
    model.addFace(corners, material);
}

void triangle(Model& model, Vec3 first, Vec3 second, Vec3 third, const Material& material) {
    // Faces have four corners, so the third is given twice.
    model.addFace({first, second, third, third}, material);
}

void polygon(Model& model, const Points& outline, const Material& material) {
    const Vec3 centre = centreOf(outline);
    // One triangle per edge, fanned about the mean point; the modulo adds the edge from the last
    // point back to the first.
    for (std::size_t i = 0; i < outline.size(); ++i)
        triangle(model, outline[i], outline[(i + 1) % outline.size()], centre, material);
}

void patch(Model& model, const Rect& area, const Material& material) {
    // The lift has to be read before `addLayer`, which moves the next flat shape higher.
    quad(model, cornersOf(area.raised(layerLift(model).z)), material);
    model.addLayer();
}

void disc(Model& model, Vec3 centre, double radius, const Material& material) {
    polygon(model, regularOutline(centre + layerLift(model), radius, 2 * sidesFor(radius)), material);
    model.addLayer();
}

void stripe(Model& model, const Points& line, double width, const Material& material) {
    const auto sideAt = [&](std::size_t i) {
        // At the first and last point one of these differences is zero, so `unit` has to stay
        // finite for a zero vector.
        const Vec3 before = unit(line[i] - line[i == 0 ? 0 : i - 1]);
        const Vec3 after = unit(line[std::min(i + 1, line.size() - 1)] - line[i]);
        const Vec3 along = unit(before + after);
        // The half width is stretched at a bend so that both bands keep their width: a right angle
        // divides by 0.707, which gives 1.41 half widths. The floor of 0.3 limits the spike of a
        // sharp turn to 3.3 half widths.
        return unit(cross(up, along)) * (width / 2 / std::max({dot(along, before), dot(along, after), 0.3}));
    };
    for (std::size_t i = 1; i < line.size(); ++i) {
        // The layer count does not change inside the loop, so the whole stripe lies at one lift
        // and counts as one layer.
        const Vec3 from = line[i - 1] + layerLift(model), to = line[i] + layerLift(model);
        quad(model, {from - sideAt(i - 1), to - sideAt(i), to + sideAt(i), from + sideAt(i - 1)}, material);
    }
    model.addLayer();
}

void box(Model& model, const Box& shape, const Material& material) {
    taper(model, shape, 0, 0, material, material);
}

void box(Model& model, const Box& shape, const Material& sides, const Material& top) {
    taper(model, shape, 0, 0, sides, top);
}

void hexahedron(Model& model, const Corners& bottom, const Corners& top, const Material& sides, const Material& lid) {
    // Corner `i` of the bottom must lie under corner `i` of the top, or the sides come out
    // twisted.
    for (int i = 0; i < 4; ++i)
        model.addFace({top[i], top[(i + 1) % 4], bottom[(i + 1) % 4], bottom[i]}, sides, Shading::Bevelled);
    model.addFace(top, lid, Shading::Bevelled);
    model.addFace(bottom, sides);
}

void taper(Model& model, const Box& shape, double insetX, double insetY, const Material& sides, const Material& top) {
    // An inset of more than half the width or depth would turn the lid inside out.
    const Rect lid{shape.x + insetX, shape.y + insetY, shape.width - 2 * insetX, shape.depth - 2 * insetY,
                   shape.top().z};
    hexahedron(model, cornersOf(shape.base()), cornersOf(lid), sides, top);
}

void pyramid(Model& model, const Box& shape, const Material& material) {
    // Leaves a lid of 0.01 by 0.01 instead of a point: a width of 2 has an inset of 0.995, and 2 -
    // 1.99 = 0.01.
    taper(model, shape, shape.width / 2 - 0.005, shape.depth / 2 - 0.005, material, material);
}

void rim(Model& model, const Box& shape, double thickness, const Material& material) {
    const auto [x, y, z, width, depth, height] = shape;
    // These two walls run the full width; the other two fit between them, so the corners are not
    // built twice.
    for (const double edge : {y, y + depth - thickness}) box(model, {x, edge, z, width, thickness, height}, material);
    for (const double edge : {x, x + width - thickness})
        box(model, {edge, y + thickness, z, thickness, depth - 2 * thickness, height}, material);
}

void extrude(Model& model, const Points& outline, Vec3 offset, const Material& sides, const Material& ends) {
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vec3 from = outline[i], to = outline[(i + 1) % outline.size()];
        quad(model, {from + offset, to + offset, to, from}, sides);
    }
    polygon(model, outline, ends);
    polygon(model, moved(outline, offset), ends);
}

void prism(Model& model, const Points& outline, double height, const Material& sides, const Material& top) {
    // `extrude` uses its last material for both ends, so the underside gets `top` as well.
    extrude(model, outline, up * height, sides, top);
}

void beam(Model& model, Vec3 from, Vec3 to, double width, double height, const Material& material) {
    const Vec3 along = unit(to - from), level = cross(along, up);
    // A vertical beam has no level direction of its own, so x is used: its width then lies along x
    // and its height along y.
    const Vec3 sideways = length(level) > 1e-6 ? unit(level) : Vec3{1, 0, 0};
    const Vec3 side = sideways * (width / 2), lift = cross(sideways, along) * (height / 2);
    const auto face = [&](Vec3 shift) {
        return Corners{from - side + shift, to - side + shift, to + side + shift, from + side + shift};
    };
    hexahedron(model, face(-lift), face(lift), material, material);
}

void stairs(Model& model, const Box& shape, int steps, const Material& material) {
    const double rise = shape.height / steps;
    // Each step is a full layer resting on the one below. With 3 steps in a depth of 3 the layers
    // are 3, 2 and 1 deep.
    for (int i = 0; i < steps; ++i)
        box(model, {shape.x, shape.y, shape.z + i * rise, shape.width, shape.depth * (steps - i) / steps, rise},
            material);
}

void tube(Model& model, Vec3 from, Vec3 to, double fromRadius, double toRadius, const Material& material, int sides) {
    if (sides == 0) sides = sidesFor(std::max(fromRadius, toRadius));
    const Vec3 axis = unit(to - from), side = perpendicular(axis), other = cross(axis, side);
    // Tilts the normals towards the narrow end: a cone as high as its radius leans by 45 degrees.
    // The tiny addend avoids a division by zero when both ends coincide.
    const Vec3 slope = axis * ((fromRadius - toRadius) / (length(to - from) + 1e-9));
    const auto spoke = [&](int i) {
        const Vec3 turn = polar(1, 360.0 * i / sides);
        return side * turn.x + other * turn.y;
    };
    for (int i = 0; i < sides; ++i) {
        const Vec3 first = spoke(i), second = spoke(i + 1);
        model.addSmoothFace(
            {to + first * toRadius, to + second * toRadius, from + second * fromRadius, from + first * fromRadius},
            {first + slope, second + slope, second + slope, first + slope}, material);
    }
}

void rod(Model& model, Vec3 from, Vec3 to, double radius, const Material& material, int sides) {
    // The ends are closed by cones one millimetre high. Their normals lean almost wholly along the
    // axis, so they shade as flat discs, and the equal radius gives them the same side count as
    // the shaft.
    const Vec3 bulge = unit(to - from) * 0.001;
    tube(model, from, to, radius, radius, material, sides);
    tube(model, to, to + bulge, radius, 0, material, sides);
    tube(model, from, from - bulge, radius, 0, material, sides);
}

void cylinder(Model& model, Vec3 base, double radius, double height, const Material& material) {
    rod(model, base, base + up * height, radius, material);
}

void cone(Model& model, Vec3 base, double radius, double height, const Material& material) {
    // Nothing closes the base, so it should stand on or in something.
    tube(model, base, base + up * height, radius, 0, material);
}

void ball(Model& model, Vec3 centre, double radius, const Material& material) {
    cap(model, centre, {radius, radius, radius}, -90, material);
}

void ellipsoid(Model& model, Vec3 centre, Vec3 radii, const Material& material) {
    cap(model, centre, radii, -90, material);
}

void dome(Model& model, Vec3 base, double radius, double height, const Material& material) {
    cap(model, base, {radius, radius, height}, 0, material);
}

void ring(Model& model, Vec3 centre, double radius, double thickness, const Material& material) {
    const auto place = [&](double around, double through) {
        // `thickness` is the radius of the round section, so the hoop is twice that from top to
        // bottom. `section.x` leads away from the middle and `section.y` upwards.
        const Vec3 section = polar(thickness, 360 * through);
        return centre + polar(radius + section.x, 360 * around, section.y);
    };
    surface(model, sidesFor(radius) + 8, sidesFor(thickness) + 1, place, material);
}

void pipe(Model& model, const Points& line, double radius, const Material& material) {
    for (std::size_t i = 0; i < line.size(); ++i) {
        // The balls fill the wedges between tubes at a bend and also close both ends, which reach
        // one radius past the line.
        ball(model, line[i], radius, material);
        if (i > 0) tube(model, line[i - 1], line[i], radius, radius, material);
    }
}

void lathe(Model& model, Vec3 base, const std::vector<LathePoint>& profile, const Material& material, int sides) {
    constexpr int mostFacets = 12;
    constexpr double creaseCosine = 0.8;
    // A profile of fewer than two points draws nothing. The ends stay open unless the profile
    // begins or ends at radius 0.
    const int spans = profile.size() - 1;
    // Normals are kept as (outward, 0, upward).
    const auto spanNormal = [&](int span) {
        // The slope of the span turned by a right angle: going from radius 1 to 0.5 over a height
        // of 1 gives (1, 0, 0.5) before scaling.
        return unit({profile[span + 1].z - profile[span].z, 0, profile[span].radius - profile[span + 1].radius});
    };
    const auto blended = [&](int span, int neighbour) {
        const Vec3 own = spanNormal(span), other = spanNormal(std::clamp(neighbour, 0, spans - 1));
        // Spans that meet at less than about 37 degrees share a blended normal and look round; a
        // sharper bend keeps its crease. At the ends the neighbour is the span itself, which
        // leaves the direction as it was.
        return dot(own, other) > creaseCosine ? own + other : own;
    };
    for (int span = 0; span < spans; ++span) {
        for (int side = 0; side < sides; ++side) {
            Corners corners, normals;
            for (int i = 0; i < 4; ++i) {
                const bool isUpper = i < 2;
                // The half step puts the corners of a four-sided shape at 45, 135, 225 and 315
                // degrees, so its faces look along the axes.
                const double degrees = 360 * (side + (i == 1 || i == 2) + 0.5) / sides;
                const Vec3 normal = blended(span, isUpper ? span + 1 : span - 1);
                corners[i] = base + polar(profile[span + isUpper].radius, degrees, profile[span + isUpper].z);
                normals[i] = polar(normal.x, degrees, normal.z);
            }
            if (sides <= mostFacets)
                model.addFace(corners, material);
            else
                model.addSmoothFace(corners, normals, material);
        }
    }
}

void loft(Model& model, const std::vector<Points>& sections, const Material& material) {
    skin(model, sections, material, Sections::Closed);
}

void openLoft(Model& model, const std::vector<Points>& sections, const Material& material) {
    skin(model, sections, material, Sections::Open);
}

void surface(Model& model, int stepsU, int stepsV, const std::function<Vec3(double, double)>& place,
             const Material& material) {
    // One row and one column more than the steps, as both borders are included; both step counts
    // must be at least 1.
    std::vector<Points> sections(stepsV + 1);
    for (int row = 0; row <= stepsV; ++row)
        for (int column = 0; column <= stepsU; ++column)
            sections[row].push_back(place(double(column) / stepsU, double(row) / stepsV));
    openLoft(model, sections, material);
}

Points outlineOf(const Rect& area) {
    const Corners corners = cornersOf(area);
    return {corners.begin(), corners.end()};
}

Points roundedOutline(const Rect& area, double radius) {
    Points outline;
    double degrees = 180;
    for (const Vec3& centre : cornersOf(area.inset(radius))) {
        // Yields 5 points per corner, or 9 for a radius above 1, so sections meant for one `loft`
        // must keep to the same side of that limit.
        for (const Vec3& point : arc(centre, radius, degrees, degrees + 90, radius > 1 ? 8 : 4))
            outline.push_back(point);
        degrees += 90;
    }
    return outline;
}

Points regularOutline(Vec3 centre, double radius, int sides, double startDegrees) {
    Points outline = arc(centre, radius, startDegrees, startDegrees + 360, sides);
    // A full turn ends where it began; the repeated point would give `polygon` and `loft` an edge
    // without length.
    outline.pop_back();
    return outline;
}

Points ellipseOutline(Vec3 centre, double radiusX, double radiusY, int sides) {
    Points outline = regularOutline({}, 1, sides);
    for (Vec3& point : outline) point = centre + point * Vec3{radiusX, radiusY};
    return outline;
}

Points arc(Vec3 centre, double radius, double fromDegrees, double toDegrees, int steps) {
    Points line;
    for (int i = 0; i <= steps; ++i)
        line.push_back(centre + polar(radius, mix(fromDegrees, toDegrees, double(i) / steps)));
    return line;
}

Points bezier(Vec3 from, Vec3 control, Vec3 to, int steps) {
    Points line;
    for (int i = 0; i <= steps; ++i) {
        const double share = double(i) / steps;
        // Mixing twice gives a quadratic curve: halfway along it is a quarter `from`, half
        // `control` and a quarter `to`.
        line.push_back(mix(mix(from, control, share), mix(control, to, share), share));
    }
    return line;
}

Points spaced(Vec3 from, Vec3 to, int count) {
    Points points;
    // Neither end is included: a count of 2 gives the points at 0.25 and 0.75.
    for (int i = 0; i < count; ++i) points.push_back(mix(from, to, (i + 0.5) / count));
    return points;
}

Points moved(Points points, Vec3 offset) {
    for (Vec3& point : points) point += offset;
    return points;
}

Points closed(Points outline) {
    outline.push_back(outline.front());
    return outline;
}

} // namespace bm::baker
