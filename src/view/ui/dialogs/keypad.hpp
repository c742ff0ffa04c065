/// A keypad for typing a whole number in place of dragging a slider.
#pragma once

#include "engine/display/group.hpp"

#include <cstdint>
#include <functional>
#include <string>

namespace bm {

struct Ui;

struct KeypadOptions {
    std::int64_t maximum = 0;
    std::string prefix; ///< with "$" the number counts millions
};

/// `onDone` is called only for the tick key, which is named "yes1", and for Enter.
Group showKeypad(Ui& ui, Owner owner, const KeypadOptions& options, std::function<void(std::int64_t)> onDone);

} // namespace bm
