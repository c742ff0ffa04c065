/// An effect is compiled when it is first drawn, which can cost that frame half its time. This does it beforehand.
#pragma once

#include <string_view>

namespace bm {

class Display;

/// For one picture, and for many that lie on different pages; not for a masked object.
void precompileEffect(Display& display, std::string_view name);

} // namespace bm
