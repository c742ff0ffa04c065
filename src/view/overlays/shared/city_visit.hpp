/// Leaves a list of cities for one of them.
#pragma once

namespace bm {

class Overlay;
struct LeaderboardEntry;

/// Saves the player's own city, fetches the other behind a loading card, and ends the overlay with `results::Visit`.
/// Until the other has come, Escape leads back. While offline it only says so, and while a visit is on its way it does
/// nothing.
void visitCity(Overlay& overlay, const LeaderboardEntry& city);

} // namespace bm
