/// The city's people, 1.2 metres tall.
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

namespace looks {
constexpr Hex fairSkin = 0xeab48c, tannedSkin = 0xc68a5c, darkSkin = 0x8a5a3a;
constexpr Hex brownHair = 0x54351f, blackHair = 0x201a18, blondHair = 0xd8b050;
constexpr Hex denim = 0x34466a, flannel = 0x3a3c44, khaki = 0xb89c70;
} // namespace looks

struct Outfit {
    Hex top;
    Hex trousers = looks::denim, skin = looks::fairSkin, hair = looks::brownHair;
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
