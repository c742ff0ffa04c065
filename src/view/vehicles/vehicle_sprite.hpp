/// The picture of a vehicle, which exists only while it is shown.
#pragma once

#include "engine/display/group.hpp"
#include "view/vehicles/headings.hpp"
#include "view/vehicles/routes/route.hpp"

#include <cstdint>
#include <string>
#include <utility>

namespace bm {

/// A run of frames on a sheet, one for each heading.
struct Livery {
    const Sheet* sheet = nullptr;
    int firstFrame = 1;
    double scale = 1;
    BlendMode blend = BlendMode::Normal;

    Picture facing(int heading) const { return sheet->frame(firstFrame + heading - 1); }

    /// The run whose first frame is called `name` and "_1".
    static Livery named(const Sheet& sheet, const std::string& name, double scale) {
        return {&sheet, sheet.numberOf(name + "_1"), scale};
    }
    Image addTo(const Group& parent, int heading) const { return parent.addImage(facing(heading), {.scale = scale}); }
};

class VehicleSprite {
public:
    VehicleSprite() = default;
    explicit VehicleSprite(const Livery& livery) : livery_(livery) {}

    bool isShown() const { return frame_ != 0; }

    /// `layer` is where it goes if it is not shown yet.
    void show(const Group& layer, Vec2 at, const PathPoint& point) {
        if (!isShown()) {
            image_ = livery_.addTo(layer, point.frame);
            image_.setBlendMode(livery_.blend);
            angle_ = 0;
        } else if (point.frame != frame_) {
            image_.setPicture(livery_.facing(point.frame));
        }
        if (point.angle != angle_) image_.setRotation(point.angle);
        frame_ = point.frame;
        angle_ = point.angle;
        image_.setPosition(at);
        image_.setZ(at.y);
    }

    void hide() {
        if (!isShown()) return;
        std::exchange(image_, {}).remove();
        frame_ = 0;
    }

private:
    Livery livery_;
    Image image_;
    std::uint8_t frame_ = 0;
    std::int8_t angle_ = 0;
};

} // namespace bm
