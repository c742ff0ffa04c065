/// Tells the player that the saved city could neither be read nor restored.
#pragma once

namespace bm {

struct Ui;

void showNoCityCard(Ui& ui, bool isOnline);

} // namespace bm
