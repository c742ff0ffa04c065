/// The picture of a vehicle, which exists only while it is shown.
#pragma once

#include "engine/display/group.hpp"
#include "view/vehicles/routes/route.hpp"

namespace bm {

inline constexpr int headingCount = 16;

/// A run of frames on a sheet, one for each heading.
struct Livery {
    const Sheet* sheet = nullptr;
    int firstFrame = 1;
    double scale = 1;
    BlendMode blend = BlendMode::Normal;

    Picture facing(int heading) const { return sheet->frame(firstFrame + heading - 1); }
};

class VehicleSprite {
public:
    VehicleSprite() = default;
    explicit VehicleSprite(const Livery& livery) : livery_(livery) {}

    bool isShown() const { return frame_ != 0; }

    /// `layer` is where it goes if it is not shown yet.
    void show(const Group& layer, Vec2 at, const PathPoint& point) {
        if (!isShown()) {
            image_ = layer.addImage(livery_.facing(point.frame), {.scale = livery_.scale});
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
