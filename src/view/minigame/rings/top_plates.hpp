/// The two plates in the ring puzzle's top corners: the moves left and the level.
#pragma once

#include "engine/display/group.hpp"

#include <string>

namespace bm {
struct Ui;
}

namespace bm::rings {

class TopPlates {
public:
    TopPlates(const Ui& ui, const Group& parent);

    void layOut() const;
    void slideIn(int level, int moves) const;
    void slideOut(double ms) const;
    /// With a short swell.
    void showMoves(int moves) const;

private:
    struct Plate {
        Group group;
        Label number;
    };
    Plate addPlate(std::string caption) const;

    const Ui& ui_;
    Group edge_; ///< at the top of the screen
    Group slider_;
    Plate movesRemaining_;
    Plate level_;
};

} // namespace bm::rings
