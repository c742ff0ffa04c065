/// A short explanation that any tap puts away.
#pragma once

#include "engine/display/group.hpp"

#include <string>

namespace bm {

struct Ui;

struct TipOptions {
    double dim = 0;
    bool isBelow = false; ///< its subject; otherwise above
};

/// It stands by `subject`, and ends with `parent`. The text is already translated.
void showTip(Ui& ui, const Group& parent, const DisplayObject& subject, std::string text,
             const TipOptions& options = {});

} // namespace bm
