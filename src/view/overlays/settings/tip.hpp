/// A short explanation that any tap puts away.
#pragma once

#include "engine/display/group.hpp"

#include <string>

namespace bm {

struct Ui;

/// It stands above `subject`, and ends with `parent`. The text is already translated.
void showTip(Ui& ui, const Group& parent, const DisplayObject& subject, std::string text, double dim = 0);

} // namespace bm
