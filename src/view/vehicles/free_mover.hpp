/// What ships, aeroplanes and drones have in common: they plan their own way, and keep moving behind overlays.
#pragma once

#include "view/vehicles/headings.hpp"
#include "view/vehicles/traffic_context.hpp"

#include <algorithm>
#include <cstddef>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

namespace bm {

/// Its graphic stands on the ground, and owns all its timers and tweens: they end with the mover, or with the map.
class FreeMover {
public:
    FreeMover(const FreeMover&) = delete;
    FreeMover& operator=(const FreeMover&) = delete;
    virtual ~FreeMover() { graphic_.remove(); }

    Vec2 position() const { return graphic_.position(); }

protected:
    FreeMover(const TrafficContext& traffic, const Group& layer, std::string_view name);

    virtual void face(int heading) = 0;

    /// Along the legs in turn; the last one ends with `arrival`.
    void travel(std::vector<TravelLeg> legs, std::function<void()> onArrival, Easing arrival = easing::linear);

    void sortInto(const Group& layer, double z);
    /// Sorts it by where it stands, if it has moved enough to matter.
    void keepSortedIn(const Group& layer);

    const TrafficContext& traffic_;
    Group graphic_;

private:
    void takeLeg(std::size_t index);

    std::vector<TravelLeg> queue_;
    std::function<void()> onArrival_;
    Easing arrival_ = easing::linear;
    Vec2 sortedAt_;
};

/// Blackens and softens the picture of something that flies.
Image asShadow(Image image, double alpha);

/// Whether it was made for that port, as the port now stands.
inline bool isSamePort(const Port& a, const Port& b) {
    return a.anchor == b.anchor && a.mirrored == b.mirrored;
}

template <typename Mover>
using Movers = std::vector<std::unique_ptr<Mover>>;

template <typename Mover>
bool isServed(const Port& port, const Movers<Mover>& movers) {
    return std::ranges::any_of(movers, [&](const auto& each) { return isSamePort(each->port(), port); });
}

/// Destroys those whose port has gone, moved or been mirrored, and returns how many they were.
template <typename Mover>
std::size_t removeHomeless(Movers<Mover>& movers, const std::vector<Port>& ports) {
    return std::erase_if(movers, [&](const auto& each) {
        return std::ranges::none_of(ports, [&](const Port& port) { return isSamePort(each->port(), port); });
    });
}

} // namespace bm
