/// The city's people, 1.2 metres tall.
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

struct Outfit {
    Hex top, trousers, skin, hair;
    bool hasSkirt = false;
    bool hasLongHair = false;
    Hex hat = 0, bag = 0; ///< 0 for none
};

/// Stands at the origin and faces +x. `stride` runs from 0 to 1 over two steps; at 0 the legs are together.
void figure(Model& model, const Outfit& outfit, double stride = 0);
/// Anybody, facing anywhere.
void person(Model& model, Vec3 base);
void crowd(Model& model, const Rect& area, int count);

} // namespace bm::baker
