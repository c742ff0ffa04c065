/// A finished model made ready for rays.
#pragma once

#include "core/model.hpp"

#include <optional>
#include <vector>

struct RTCDeviceTy;
struct RTCSceneTy;

namespace bm::baker {

struct Hit {
    const Face* face;
    Vec3 point;      ///< lifted a little off the face
    Vec3 normal;     ///< for shading
    Vec3 faceNormal; ///< turned towards the ray
    double downFace; ///< 0 at the face's first edge, 1 at the opposite one
    double distance;
};

class Scene {
public:
    explicit Scene(const Model& model);
    Scene(const Scene&) = delete;
    ~Scene();

    /// The first face of any kind along the ray.
    std::optional<Hit> look(Vec3 from, Vec3 direction) const { return intersect(everything_, faces_, from, direction); }
    /// The first face that stops light.
    std::optional<Hit> bounce(Vec3 from, Vec3 direction) const {
        return intersect(solid_, solidFaces_, from, direction);
    }
    bool isOpen(Vec3 from, Vec3 direction, double reach = 1e4) const;

private:
    using Faces = std::vector<const Face*>;

    RTCSceneTy* build(const Faces& faces) const;
    static std::optional<Hit> intersect(RTCSceneTy* scene, const Faces& faces, Vec3 from, Vec3 direction);

    RTCDeviceTy* device_;
    Faces faces_, solidFaces_;
    RTCSceneTy* everything_;
    RTCSceneTy* solid_;
};

} // namespace bm::baker
