/// The bulldozer: taps only select, and the commit clears the transport and the trees. Buildings always stay.
#pragma once

#include "city/actions/bulldoze_marks.hpp"
#include "city/actions/edit_session.hpp"

#include <optional>
#include <vector>

namespace bm {

struct Building;
struct Tile;

/// A tree that was bought with gold is spared.
bool isFreeTree(const Building& building);
bool canBulldoze(const Tile& tile);

class Bulldozing : public EditSession {
public:
    explicit Bulldozing(City& city) : EditSession(city, {Tool::Bulldoze}) {}

    const std::optional<TileRect>& selection() const { return selection_; }
    const std::vector<BulldozeMark>& marks() const { return marks_; }
    /// Whether a commit would clear anything.
    bool hasWork() const;

private:
    Anchor apply(TilePos at) override;
    bool keep() override;
    void tidyUp(bool wasKept) override;

    void select(std::optional<TileRect> selection);
    void clear(const BulldozeMark& mark);

    std::optional<TileRect> selection_;
    std::vector<BulldozeMark> marks_;
    bool hasStoppedTraffic_ = false;
};

} // namespace bm
