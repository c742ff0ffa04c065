/// The six kinds of transport network, to choose one to draw.
#pragma once

#include "view/ui/scenes/overlay.hpp"

namespace bm {

class TransportPicker : public Overlay {
public:
    explicit TransportPicker(const SceneSetup& setup);

private:
    Group addCard(const Group& panel, results::AddRoad::Kind kind, bool isOnOffer);
    void addSpotlight(Vec2 screenPoint) const;
};

} // namespace bm
