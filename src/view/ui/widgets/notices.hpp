/// What a list shows while it waits, and when nothing came.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct Ui;

/// A ring that turns until it is removed.
Image addSpinner(const Ui& ui, const Group& parent);

/// That ring over "loading, please wait...", in the middle of the screen, until it is removed.
Group addLoadingIndicator(const Ui& ui, const Group& parent);

/// A faint sign on a list that has no rows, so that it does not look as if it had failed to load.
Image addEmptyMark(const Ui& ui, const Group& parent, Vec2 at = {});

/// "no connection", on a page that lacks what the server was asked for.
Label addNoConnectionNote(const Ui& ui, const Group& parent, Vec2 at);

/// "nothing found" on a faded bar in the middle of the screen. It goes after a second.
Group addNothingFoundNotice(const Ui& ui, const Group& parent);

} // namespace bm
