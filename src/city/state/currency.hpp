/// The two things that the player pays with.
#pragma once

namespace bm {

enum class Currency { Money, Gold };

} // namespace bm
