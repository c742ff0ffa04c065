#include "city/catalogue/bonus_buildings.hpp"

namespace bm {
namespace {

// Each pool is a few levels ahead of where a player usually is when it comes up.
constexpr std::array<BonusPool, bonusBuildingCount> pools{{
    {"r50", "r61", "r44", "c35", "c36", "i11", "g6", "d34"},
    {"r62", "r63", "r180", "c37", "c38", "i12", "cse3", "d33"},
    {"r64", "r51", "c40", "c162", "i15", "g9", "cm7", "d35"},
    {"r65", "r52", "c166", "c43", "i17", "g10", "cm9", "d36"},
    {"r67", "r68", "c44", "c164", "i18", "g11", "cm12", "d39"},
    {"r181", "r69", "c46", "c167", "i24", "csh3", "cm14", "d44"},
    {"r183", "r55", "c168", "c163", "i31", "g13", "cm10", "d41"},
    {"r184", "r70", "c169", "c50", "i25", "g15", "cse5", "d46"},
    {"r186", "r72", "c170", "c48", "i32", "g17", "cm15", "d43"},
    {"r187", "r56", "c171", "r73", "i33", "g111", "cm16", "d47"},
}};

} // namespace

std::span<const BonusPool, bonusBuildingCount> bonusBuildings() {
    return pools;
}

} // namespace bm
