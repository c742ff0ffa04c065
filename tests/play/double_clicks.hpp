/// Holds the game to this: a double click leads to the same screen as a single one.
#pragma once

namespace bm {

class Driver;

/// Presses the controls of each screen that it is shown, once and, from the same state, twice.
/// The game itself does not move on, for that happens in copies of the process.
///
/// At every screen it tries another control with another gap between the clicks.
/// With DOUBLE_CLICKS=all in the environment it tries every control with every gap.
class DoubleClicks {
public:
    /// Before the game starts: a copy lacks the threads of the GL driver, so there must be none.
    DoubleClicks();

    void tryOn(Driver& driver);

private:
    int screens_ = 0;
};

} // namespace bm
