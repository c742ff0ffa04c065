/// The ring puzzle's hundred levels on one scrolling page, five to a row.
#pragma once

#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

#include <functional>

namespace bm::rings {

class LevelList : public Overlay {
public:
    LevelList(const SceneSetup& setup, const screens::RingLevels& request);

private:
    void addEntry(const Group& page, int level);
    void addEdges();
    void choose(int level);

    std::function<void(int level)> onChoice_;
    int reached_;
};

} // namespace bm::rings
