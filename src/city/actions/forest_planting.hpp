/// Planting trees by the tile or by the block. They are paid for together, with the commit.
#pragma once

#include "city/actions/edit_session.hpp"

#include <cstdint>
#include <vector>

namespace bm {

/// The numbers of the trees that a density of 1 to 4 draws from; one that is listed twice comes up twice as often.
std::vector<int> forestTrees(int forestMode);

class ForestPlanting : public EditSession {
public:
    explicit ForestPlanting(City& city) : EditSession(city, {Tool::Trees}) {}

    std::int64_t cost() const { return cost_; }
    bool isAffordable() const override;
    /// Not while the forest costs too much, nor straight after a block that was too large.
    bool canCommit() const { return canCommit_; }
    /// Not after a block that was too large, until there has been one that was not.
    bool canRegenerate() const { return canRegenerate_; }

    /// Draws every random tree of the session anew, at the present density.
    void regenerate();

private:
    Anchor apply(TilePos at) override;
    bool keep() override;

    void plantForest(TileRect area);
    /// A tile takes a fixed tree that fits its shore or its transport, or a random one, or none.
    void plantOn(TilePos at, const std::vector<int>& trees);
    const BuildingSpec* drawTree(const std::vector<int>& trees) const;
    void plant(TilePos at, const BuildingSpec& tree);
    void checkCost();

    TileRect selection_;
    std::int64_t cost_ = 0;
    bool canCommit_ = true;
    bool canRegenerate_ = true;
};

} // namespace bm
