/*
 * Collects faces in the coordinates of the outermost frame, whatever frame they were described in.
 * Each placement composes its own frame with the current one and puts the old one back when it is
 * destroyed, so placements have to end in the reverse order of their creation. Random numbers come
 * from the seed and a running count of draws.
 */
#include "core/model.hpp"

#include "core/noise.hpp"

#include <utility>

namespace bm::baker {

Model::Placement::Placement(Model& model, const Transform& local) : model_(model), outer_(model.transform_) {
    // The local frame is expressed through the saved outer one, so nested placements add up.
    model.transform_ = {outer_.point(local.origin), outer_.direction(local.xAxis), outer_.direction(local.yAxis),
                        outer_.direction(local.zAxis)};
}

Model::Model(std::string_view seed, int tiles) : tiles_(tiles) {
    // The mask keeps the seed within 23 bits, so the next multiplication by 131 still fits in an
    // int.
    for (const char letter : seed) seed_ = (seed_ * 131 + letter) & 0x7fffff;
}

Model::Placement Model::at(Vec3 origin, double degrees, double scale) {
    return {*this, {origin, polar(scale, degrees), polar(scale, degrees + 90), up * scale}};
}

Model::Placement Model::pitched(Vec3 origin, double degrees) {
    const Vec3 turn = polar(1, degrees);
    // At 90 degrees local +x points up and local +z points to -x.
    return {*this, {origin, {turn.x, 0, turn.y}, {0, 1, 0}, {-turn.y, 0, turn.x}}};
}

Model::Placement Model::rolled(Vec3 origin, double degrees) {
    const Vec3 turn = polar(1, degrees);
    return {*this, {origin, {1, 0, 0}, {0, turn.x, turn.y}, {0, -turn.y, turn.x}}};
}

Model::Placement Model::stretched(Vec3 origin, Vec3 factors) {
    return {*this, {origin, {factors.x, 0, 0}, {0, factors.y, 0}, {0, 0, factors.z}}};
}

double Model::random(double low, double high) {
    // An additional draw anywhere shifts all later ones of the same model, and so changes its
    // look.
    return mix(low, high, hash(seed_, draws_++, 91));
}

Vec3 Model::randomDirection() {
    // Equal bands of height on a sphere have equal areas, so an even z and an even angle spread
    // the directions evenly.
    const double z = random(-1, 1);
    return polar(std::sqrt(1 - z * z), random(0, 360), z);
}

void Model::addFace(const Corners& corners, const Material& material, Shading shading) {
    Face& face = faces_.emplace_back(Face{.material = material, .shading = shading});
    for (int i = 0; i < 4; ++i) face.corners[i] = transform_.point(corners[i]);
}

void Model::addSmoothFace(const Corners& corners, const Corners& normals, const Material& material) {
    addFace(corners, material, Shading::Smooth);
    // A normal shrinks along an axis that was stretched.
    const auto inverse = [](Vec3 axis) { return axis * (1 / dot(axis, axis)); };
    // Dividing an axis by its squared length inverts its scale but keeps its direction: a factor
    // of 2 becomes 0.5. This needs perpendicular axes, none of them of length zero.
    const Transform forNormals{{}, inverse(transform_.xAxis), inverse(transform_.yAxis), inverse(transform_.zAxis)};
    for (int i = 0; i < 4; ++i) faces_.back().normals[i] = unit(forNormals.direction(normals[i]));
}

Material Model::paint(Painter painter, double gloss) {
    Material material(0x808080, Pattern::Painted, gloss);
    // Taken before the push, the size is the index of the new painter, which has a meaning only in
    // this model.
    material.painter = painters_.size();
    painters_.push_back(std::move(painter));
    return material;
}

} // namespace bm::baker
