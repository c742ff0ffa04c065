/// A panel of the ring puzzle's levels, ten to a row.
#pragma once

#include "engine/display/group.hpp"

#include <functional>

namespace bm {
struct Ui;
}

namespace bm::rings {

/// The first open level that is tapped takes the panel away, and is then given to `onChoice`.
Group addLevelSelect(const Ui& ui, const Group& parent, std::function<void(int level)> onChoice);

} // namespace bm::rings
