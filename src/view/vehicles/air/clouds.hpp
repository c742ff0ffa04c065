/// The clouds that drift over the map while the weather is on. They thin out as the camera comes down.
#pragma once

#include "view/vehicles/traffic_context.hpp"

namespace bm {

class Clouds {
public:
    explicit Clouds(const TrafficContext& traffic);

    /// In place of any that there are: one every five seconds, as many as the frame rate can bear.
    void addClouds();
    void removeClouds();
    void followZoom() const;

private:
    void addCloudAfter(double ms);
    void addCloud();

    const TrafficContext& traffic_;
    Sheet sheet_;
    bool hasClouds_ = false;
    Scope comingClouds_;
};

} // namespace bm
