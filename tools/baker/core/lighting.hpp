/// The city's daylight: a warm sun, a blue sky and one bounce.
#pragma once

#include "core/scene.hpp"

namespace bm::baker {

/// Four numbers in [0, 1) that choose one sample's point on the sun and its bounce.
struct Dice {
    double sunRadius, sunAngle, bounceRadius, bounceAngle;
};

class Lighting {
public:
    /// `view` is the direction in which the camera looks, `top` the height of the model.
    Lighting(const Model& model, const Scene& scene, Vec3 view, double top)
        : model_(model), scene_(scene), view_(view), top_(top) {}

    /// One sample of the light that leaves a point for the camera, and of how much it hides of what lies behind.
    Paint shade(const Hit& hit, const Dice& dice) const;

private:
    Paint shadeSolid(const Hit& hit, const Dice& dice) const;
    Paint shadeShadow(const Hit& hit, const Dice& dice) const;
    Colour ambient(Vec3 point, Vec3 direction, Vec3 toSun) const;
    Colour glassColour(const Hit& hit) const;
    double edgeFade(const Hit& hit) const;
    double highlight(Vec3 normal) const;

    const Model& model_;
    const Scene& scene_;
    Vec3 view_;
    double top_;
};

/// The light that falls on open, level ground.
Colour levelDaylight();

/// From linear light to the shares of 1 that are stored in a picture.
Colour toneMapped(Colour light);

} // namespace bm::baker
