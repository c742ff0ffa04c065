/// How the prizes of the wheel and the buildings of the carousel are mixed.
#pragma once

#include "base/random.hpp"

#include <iterator>
#include <utility>

namespace bm {

/// Swaps every element with any one of the list. Unlike `Random::shuffle` it favours some orders, so a winner must be
/// drawn separately.
template <typename List>
void shuffleArray(List& list, Random& random) {
    for (auto i = std::size(list); i-- > 0;) std::swap(list[i], random.pick(list));
}

} // namespace bm
