#include "view/vehicles/free_mover.hpp"

#include "view/render/motion.hpp"

namespace bm {

FreeMover::FreeMover(const TrafficContext& traffic, const Group& layer, std::string_view name)
    : traffic_(traffic), graphic_(layer.addGroup()) {
    graphic_.setName(name);
}

void FreeMover::travel(std::vector<TravelLeg> legs, std::function<void()> onArrival, Easing arrival) {
    queue_ = std::move(legs);
    onArrival_ = std::move(onArrival);
    arrival_ = arrival;
    takeLeg(0);
}

void FreeMover::takeLeg(std::size_t index) {
    if (index == queue_.size()) return std::exchange(onArrival_, {})();

    const TravelLeg& leg = queue_[index];
    face(leg.heading);
    addMotion(graphic_, {.to = leg.to,
                         .time = leg.time,
                         .easing = index + 1 == queue_.size() ? arrival_ : easing::linear,
                         .onComplete = [this, index] { takeLeg(index + 1); }});
}

void FreeMover::sortInto(const Group& layer, double z) {
    sortedAt_ = position();
    graphic_.setZ(z);
    layer.insertByZ(graphic_);
}

void FreeMover::keepSortedIn(const Group& layer) {
    constexpr Vec2 enough{4, 2};
    const Vec2 moved = position() - sortedAt_;
    if (std::abs(moved.x) >= enough.x || std::abs(moved.y) >= enough.y) sortInto(layer, depthAt(position()));
}

Image asShadow(Image image, double alpha) {
    image.setColor({0, 0, 0});
    image.setAlpha(alpha);
    image.setEffect("blur");
    return image;
}

} // namespace bm
