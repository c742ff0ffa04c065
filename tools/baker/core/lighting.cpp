/*
 * Finds the colour and cover of a point that a camera ray has hit. shade() branches on the
 * material's pattern: special patterns get short formulas, and the rest go to shadeSolid(), which
 * adds sun, sky light from one bounce, a constant fill and a highlight. The dice choose one sun
 * ray and one bounce ray per call, so soft shadows appear when many calls are averaged. Results
 * are linear light that may exceed 1, which toneMapped() brings into display range.
 */
#include "core/lighting.hpp"

#include "core/noise.hpp"

namespace bm::baker {
namespace {

const Vec3 sunward = unit({-0.30, 0.70, 0.78});
constexpr Colour sunlight = Colour{1, 0.88, 0.66} * 1.33;
constexpr Colour fillLight{0.035, 0.035, 0.05};
constexpr double sunRadius = 0.055;
constexpr Colour shadowInk{0.002, 0.004, 0.012};
constexpr double shadowFadeMetres = 1.3;

Colour sky(Vec3 direction) {
    if (direction.z < 0) return {0.36, 0.36, 0.30};
    // The square root packs most of the change near the horizon: at z = 0.25 the mix is already
    // halfway.
    return mix({0.57, 0.59, 0.68}, {0.32, 0.43, 0.62}, std::sqrt(direction.z));
}

Vec3 pointOnDisc(Vec3 axis, double radiusShare, double angleShare) {
    const Vec3 side = perpendicular(axis);
    const float angle = 2 * pi * angleShare;
    // The square root spreads points evenly over the area: a share of 0.25 lands at radius 0.5,
    // which encloses a quarter of the disc. The axis must be a unit vector.
    return (side * std::cos(angle) + cross(axis, side) * std::sin(angle)) * std::sqrt(radiusShare);
}

Vec3 sunRay(const Dice& dice) {
    return unit(sunward + pointOnDisc(sunward, dice.sunRadius, dice.sunAngle) * sunRadius);
}

// Lifting an even disc onto the hemisphere gives unit rays that favour the normal in proportion to
// the cosine, so callers must not multiply by that cosine again.
Vec3 bounceRay(Vec3 normal, const Dice& dice) {
    return pointOnDisc(normal, dice.bounceRadius, dice.bounceAngle) + normal * std::sqrt(1 - dice.bounceRadius);
}

Colour saturated(Colour colour, double amount) {
    const double grey = dot(colour, {0.2126, 0.7152, 0.0722});
    return mix({grey, grey, grey}, colour, amount);
}

} // namespace

Paint Lighting::shade(const Hit& hit, const Dice& dice) const {
    const Material& material = hit.face->material;
    // 1 where the surface faces the camera, 0 at its outline and negative on the far side.
    const double facing = -dot(hit.normal, view_);
    switch (material.pattern) {
    case Pattern::Glow: return {material.colour * 1.25};
    case Pattern::ShadowCatcher: return shadeShadow(hit, dice);
    case Pattern::Steam: {
        const Colour light = Colour{0.66, 0.7, 0.8} + sunlight * (0.4 * saturate(dot(hit.normal, sunward) * 0.7 + 0.3));
        // Gloss acts as opacity here. The fourth power dissolves the outline: at a facing of 0.5
        // only a sixteenth of it is left.
        return {material.colour * light, facing > 0 ? std::pow(facing, 4) * material.gloss : 0};
    }
    case Pattern::Clear: {
        const double glint = highlight(hit.normal), rim = std::pow(1 - std::abs(facing), 3);
        return {mix(material.colour * (0.8 + 0.4 * saturate(dot(hit.normal, sunward))), {1.2, 1.2, 1.2}, glint),
                saturate(material.gloss + 0.4 * rim + 0.6 * glint)};
    }
    default: return shadeSolid(hit, dice);
    }
}

Paint Lighting::shadeShadow(const Hit& hit, const Dice& dice) const {
    // The catcher returns dark ink with a cover, not a darkened ground colour, so it can shade
    // whatever lies beneath. With both rays blocked the cover is 0.82 before the edge fade.
    const double shadow = scene_.isOpen(hit.point, sunRay(dice)) ? 0 : 0.42;
    const double contact = scene_.isOpen(hit.point, bounceRay(hit.normal, dice), 0.6) ? 0 : 0.4;
    return {shadowInk, (shadow + contact) * (1 - edgeFade(hit))};
}

Paint Lighting::shadeSolid(const Hit& hit, const Dice& dice) const {
    const Material& material = hit.face->material;
    const Paint surface = material.pattern == Pattern::Painted ? model_.painter(material)(hit.point)
                          : material.pattern == Pattern::Metal ? Paint{albedo(material, hit.point, hit.normal)}
                                                               : Paint{albedo(material, hit.point, hit.faceNormal)};
    // Painters may leave holes; returning here spares them the rays below.
    if (surface.cover <= 0) return surface;

    const bool isLeaf = material.pattern == Pattern::Leaf;
    const Vec3 toSun = sunRay(dice), toSky = bounceRay(isLeaf ? hit.faceNormal : hit.normal, dice);
    const double fade = edgeFade(hit);
    double sunFacing = dot(hit.normal, toSun);
    // In shadow the sun still counts by the edge fade, so ground 0.65 m from the lot's edge gets
    // half of it. Leaves are tested even when turned away, since they let light through.
    double sunSeen = (isLeaf || sunFacing > 0) && scene_.isOpen(hit.point, toSun) ? 1 : fade;
    Colour skylight = mix(ambient(hit.point, toSky, toSun), sky(toSky), fade);

    if (material.pattern == Pattern::Glass || material.pattern == Pattern::Curtain)
        return {glassColour(hit) * (Colour{0.36, 0.36, 0.36} + skylight * 0.85 + Colour{0.3, 0.3, 0.26} * sunSeen)};
    if (isLeaf) { // light passes through leaves
        sunFacing = sunFacing * 0.75 + 0.3;
        sunSeen = 0.25 + 0.75 * sunSeen;
        skylight += {0.08, 0.13, 0.14};
    }
    const Colour light = sunlight * (saturate(sunFacing) * sunSeen) + skylight + fillLight;
    // The glint follows sunSeen, so it disappears in shadow, and below it takes the colour of the
    // sun instead of the surface.
    const double glint = material.gloss > 0 ? material.gloss * sunSeen * highlight(hit.normal) : 0;
    return {surface.colour * light + sunlight * glint, surface.cover};
}

Colour Lighting::ambient(Vec3 point, Vec3 direction, Vec3 toSun) const {
    const auto hit = scene_.bounce(point, direction);
    if (!hit) return sky(direction);
    double sunFacing = saturate(dot(hit->normal, toSun));
    if (sunFacing > 0 && !scene_.isOpen(hit->point, toSun)) sunFacing = 0;
    // The constant stands in for all further bounces, which keeps this from recursing.
    const Colour bounced = hit->face->material.colour * (sunlight * sunFacing + Colour{0.34, 0.38, 0.46});
    // Near surfaces darken corners: the factor is 0.3 at contact, 0.6 at 0.8 m and 0.9 from 1.6 m
    // on.
    return saturated(bounced, 0.6) * (0.3 + 0.6 * smoothStep(0, 1.6, hit->distance));
}

/// From this camera a true mirror would show only the ground, so the sky in the glass is painted.
Colour Lighting::glassColour(const Hit& hit) const {
    const Material& material = hit.face->material;
    const double across = hit.point.x - hit.point.y, z = hit.point.z;
    // Hashing the face's index, not its address, gives a pane one tint that stays the same from
    // run to run.
    const double paneTint = hash(hit.face - model_.faces().data(), 5);
    double brightness = hit.faceNormal.y > hit.faceNormal.x ? 0.08 : -0.06;
    if (material.pattern == Pattern::Curtain) {
        const double cloud = smoothStep(0.4, 0.8, noise((across * 0.8 + z) * 0.17, 3.3));
        brightness += 0.13 + 0.45 * z / top_ + 0.42 * cloud + 0.17 * (paneTint - 0.5);
    } else {
        const double streak = fraction((across + z) * 0.6) < 0.25 ? 0.2 : 0;
        brightness += 0.08 + 0.4 * (1 - hit.downFace) + 0.3 * paneTint + streak;
    }
    brightness = saturate(brightness);
    // Both branches meet at 0.5 in the plain material colour. Below it the colour darkens, to 0.61
    // of itself at 0.25; above it up to 0.8 of the sky tint is mixed in.
    if (brightness < 0.5) return material.colour * mix(0.22, 1, brightness * 2);
    // A blue sky would turn gilded glass grey.
    const bool isGilded = material.colour.x > material.colour.z;
    return mix(material.colour, isGilded ? Colour{1, 0.8, 0.34} : Colour{0.66, 0.88, 1}, (brightness - 0.5) * 1.6);
}

/// A shadow cannot continue on the next tile, so it fades out before the lot ends.
double Lighting::edgeFade(const Hit& hit) const {
    const Vec3 point = hit.point;
    if (!model_.cutsGround || point.z > 0.13 || hit.faceNormal.z < 0.9) return 0;
    const double toEdge = std::min({point.x, point.y, model_.extent() - point.x, model_.extent() - point.y});
    // The limits are reversed on purpose: 1 at the edge or beyond it, 0 from 1.3 m inwards.
    return smoothStep(shadowFadeMetres, 0, toEdge);
}

double Lighting::highlight(Vec3 normal) const {
    // The peak lies where the normal halves the angle between sun and camera; 30 degrees away
    // about 0.02 is left.
    return std::pow(saturate(dot(normal, unit(sunward - view_))), 28);
}

Colour levelDaylight() {
    // sky() reads only z, and through its square root. Over the rays of bounceRay() that root
    // averages 0.8, the root of 0.64, so one call gives the mean sky light on open level ground.
    constexpr Vec3 meanSkyward{0, 0, 0.64};
    return sunlight * sunward.z + sky(meanSkyward) + fillLight;
}

Colour toneMapped(Colour light) {
    const auto curve = [](double value) {
        constexpr double shoulder = 0.7;
        // Values up to 0.7 pass unchanged and brighter ones bend towards 1 without reaching it:
        // 1.06 becomes about 0.93.
        if (value > shoulder) value = shoulder + (1 - shoulder) * std::tanh((value - shoulder) / 0.36);
        // Raising the saturation can push a channel below zero, and pow would turn that into NaN.
        value = std::pow(std::max(value, 0.0), 1 / 2.2);
        return mix(value, smoothStep(0, 1, value), 0.18);
    };
    light = saturated(light, 1.02);
    return {curve(light.x), curve(light.y), curve(light.z)};
}

} // namespace bm::baker
