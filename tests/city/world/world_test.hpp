/// The fixture of the world's tests: a test city, and a tap of a transport tool.
#pragma once

#include "support/test_city.hpp"

#include <gmock/gmock.h>

namespace bm {

struct WorldTest : testing::Test, TestCity {
    using TestCity::TestCity;

    void tap(Network network, TilePos where, Piece piece) {
        addPiece(city, network, where, piece);
        redrawPiece(city, network, where);
        redrawSurrounding(city, network, where);
    }
};

} // namespace bm
