/*
 * Turns a model's faces into Embree ray trees and answers what a ray meets first, or whether
 * anything stops it. The constructor sorts pointers to the faces into two lists and builds a tree
 * from each, so the model must outlive the scene. A query passes a tree together with its own
 * list, because the index Embree reports is a position in that list.
 */
#include "core/scene.hpp"

#include <embree3/rtcore.h>

#include <numeric>

namespace bm::baker {
namespace {

constexpr double surfaceLift = 0.004;
constexpr double bevelWidth = 0.07;

RTCRay makeRay(Vec3 from, Vec3 direction, double reach) {
    return {from.x, from.y, from.z, 0, direction.x, direction.y, direction.z, 0, reach, ~0u, 0, 0};
}

bool stopsLight(const Face& face) {
    const Pattern pattern = face.material.pattern;
    return pattern != Pattern::Steam && pattern != Pattern::Clear && pattern != Pattern::ShadowCatcher;
}

/// Edges are rounded in the shading only, which is enough to catch the light.
Vec3 bevelTilt(Vec3 edge, double share) {
    // The bevel takes at most a quarter of the edge at either end: an edge 0.2 long gets 0.05, so
    // a share of 0.2, which is 0.04 along, tilts backwards. An edge of no length passes neither
    // test and is never handed to unit.
    const double span = length(edge), width = std::min(bevelWidth, span / 4);
    if (share * span < width) return unit(edge) * -0.8;
    return (1 - share) * span < width ? unit(edge) * 0.8 : Vec3{};
}

Vec3 shadingNormal(const Face& face, Vec3 faceNormal, double across, double down) {
    const Corners &corners = face.corners, &normals = face.normals;
    switch (face.shading) {
    case Shading::Smooth: {
        const Vec3 normal = unit(mix(mix(normals[0], normals[1], across), mix(normals[3], normals[2], across), down));
        // A blended normal that points away from the ray's side is turned round, except on leaves
        // and steam, which keep theirs.
        const bool isInside = face.material.pattern != Pattern::Leaf && face.material.pattern != Pattern::Steam &&
                              dot(normal, faceNormal) < 0;
        return isInside ? -normal : normal;
    }
    case Shading::Bevelled:
        return unit(faceNormal + bevelTilt(corners[1] - corners[0], across) + bevelTilt(corners[3] - corners[0], down));
    default: return faceNormal;
    }
}

} // namespace

// One building thread keeps the tree, and with it the choice between coincident faces, the same in every bake.
Scene::Scene(const Model& model) : device_(rtcNewDevice("threads=1")) {
    for (const Face& face : model.faces()) {
        faces_.push_back(&face);
        if (stopsLight(face)) solidFaces_.push_back(&face);
    }
    everything_ = build(faces_);
    // When every face stops light, both members share one tree, which is why the destructor
    // compares them before releasing.
    solid_ = solidFaces_.size() == faces_.size() ? everything_ : build(solidFaces_);
}

Scene::~Scene() {
    if (solid_ != everything_) rtcReleaseScene(solid_);
    rtcReleaseScene(everything_);
    rtcReleaseDevice(device_);
}

RTCScene Scene::build(const Faces& faces) const {
    RTCScene scene = rtcNewScene(device_);
    if (!faces.empty()) {
        RTCGeometry quads = rtcNewGeometry(device_, RTC_GEOMETRY_TYPE_QUAD);
        auto* coordinate = static_cast<float*>(rtcSetNewGeometryBuffer(
            quads, RTC_BUFFER_TYPE_VERTEX, 0, RTC_FORMAT_FLOAT3, 3 * sizeof(float), 4 * faces.size()));
        for (const Face* face : faces)
            for (const Vec3& corner : face->corners)
                for (const double value : {corner.x, corner.y, corner.z}) *coordinate++ = value;
        auto* indices = static_cast<unsigned*>(rtcSetNewGeometryBuffer(
            quads, RTC_BUFFER_TYPE_INDEX, 0, RTC_FORMAT_UINT4, 4 * sizeof(unsigned), faces.size()));
        // Corners are not shared between faces: face i owns vertices 4i to 4i + 3, so the
        // primitive number of a hit is also the face's place in the list.
        std::iota(indices, indices + 4 * faces.size(), 0u);
        rtcCommitGeometry(quads);
        rtcAttachGeometry(scene, quads);
        rtcReleaseGeometry(quads);
    }
    rtcCommitScene(scene);
    return scene;
}

bool Scene::isOpen(Vec3 from, Vec3 direction, double reach) const {
    RTCIntersectContext context;
    rtcInitIntersectContext(&context);
    RTCRay ray = makeRay(from, direction, reach);
    rtcOccluded1(solid_, &context, &ray);
    // Embree sets tfar to minus infinity when something is in the way and leaves it alone
    // otherwise.
    return ray.tfar >= 0;
}

std::optional<Hit> Scene::intersect(RTCScene scene, const Faces& faces, Vec3 from, Vec3 direction) {
    RTCIntersectContext context;
    rtcInitIntersectContext(&context);
    RTCRayHit query{makeRay(from, direction, 1e4), {}};
    // A miss leaves this id untouched, so it must be invalid beforehand for the test after the
    // call to work.
    query.hit.geomID = RTC_INVALID_GEOMETRY_ID;
    rtcIntersect1(scene, &context, &query);
    if (query.hit.geomID == RTC_INVALID_GEOMETRY_ID) return std::nullopt;

    const Face& face = *faces[query.hit.primID];
    Vec3 faceNormal = unit({query.hit.Ng_x, query.hit.Ng_y, query.hit.Ng_z});
    if (dot(faceNormal, direction) > 0) faceNormal = -faceNormal;
    return Hit{&face,
               from + direction * query.ray.tfar + faceNormal * surfaceLift,
               shadingNormal(face, faceNormal, query.hit.u, query.hit.v),
               faceNormal,
               query.hit.v,
               query.ray.tfar};
}

} // namespace bm::baker
