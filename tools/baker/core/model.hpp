/// A model under construction: its faces, the frame that new ones are placed in, and its own random source.
#pragma once

#include "core/material.hpp"

#include <array>
#include <functional>
#include <initializer_list>
#include <string_view>
#include <vector>

namespace bm::baker {

using Corners = std::array<Vec3, 4>;

enum class Shading { Flat, Bevelled, Smooth };

struct Face {
    Corners corners;
    Corners normals;
    Material material;
    Shading shading;
};

/// What a painter answers for one point. Where `cover` is below 1 the surface is that much see-through.
struct Paint {
    Colour colour;
    double cover = 1;
};
using Painter = std::function<Paint(Vec3)>;

/// A frame: where its origin and its three axes lie in the outermost one.
struct Transform {
    Vec3 origin, xAxis{1, 0, 0}, yAxis{0, 1, 0}, zAxis{0, 0, 1};

    Vec3 direction(Vec3 local) const { return xAxis * local.x + yAxis * local.y + zAxis * local.z; }
    Vec3 point(Vec3 local) const { return origin + direction(local); }
};

class Model {
public:
    /// While it lives, parts are placed in a frame of its own: `const auto frame = model.at({5, 5}, 90);`
    class [[nodiscard]] Placement {
    public:
        Placement(Model& model, const Transform& local);
        Placement(const Placement&) = delete;
        ~Placement() { model_.transform_ = outer_; }

    private:
        Model& model_;
        Transform outer_;
    };

    /// `seed` starts the random source; `tiles` is the side of the footprint.
    explicit Model(std::string_view seed, int tiles = 1);

    int tiles() const { return tiles_; }
    /// The side of the footprint in metres. The lot runs from (0, 0) at the back to (extent, extent) at the front.
    double extent() const { return tiles_ * tileMetres; }

    /// Moves the origin, then turns about z (from +x towards +y), then scales.
    Placement at(Vec3 origin, double degrees = 0, double scale = 1);
    /// Moves the origin and tips the frame about y: +x rises for a positive angle.
    Placement pitched(Vec3 origin, double degrees);
    /// Moves the origin and tips the frame about x: +y rises for a positive angle, and at 90 +z points to -y.
    Placement rolled(Vec3 origin, double degrees);
    /// Moves the origin and scales each axis by its own factor; a negative one mirrors.
    Placement stretched(Vec3 origin, Vec3 factors);

    double random(double low = 0, double high = 1);
    int randomIndex(int count) { return static_cast<int>(random() * count); }
    bool chance(double probability) { return random() < probability; }
    Vec3 randomDirection();
    Vec3 randomPoint(const Rect& area) { return area.point(random(), random()); }
    template <class T>
    T pick(std::initializer_list<T> choices) {
        return choices.begin()[randomIndex(choices.size())];
    }

    void addFace(const Corners& corners, const Material& material, Shading shading = Shading::Flat);
    void addSmoothFace(const Corners& corners, const Corners& normals, const Material& material);
    /// A material whose colour is a function of the point, in the model's outermost frame.
    Material paint(Painter painter, double gloss = 0);

    /// Counts the flat things laid so far, so that each can lie a little above the last.
    void addLayer() { ++layers_; }
    int layers() const { return layers_; }

    const std::vector<Face>& faces() const { return faces_; }
    const Painter& painter(const Material& material) const { return painters_[material.painter]; }

    /// Whatever lies at ground level is cut off at the footprint's edge, and shadows fade out towards it.
    bool cutsGround = false;
    /// If set, the camera sees only the points that it accepts. The rest still casts shadows.
    std::function<bool(Vec3)> shows;
    /// What is not shown still hides what lies behind it, as a neighbouring tile will.
    bool unshownHides = false;

private:
    std::vector<Face> faces_;
    std::vector<Painter> painters_;
    Transform transform_;
    int tiles_;
    int seed_ = 0;
    int draws_ = 0;
    int layers_ = 0;
};

} // namespace bm::baker
