/// The one place where screens are tied to their scene names and handed what they use.
#pragma once

namespace bm {

class Game;

void addScreens(Game& game);

} // namespace bm
