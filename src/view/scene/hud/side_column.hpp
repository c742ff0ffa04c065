/// The reward buttons at the right edge: free gold, the bonus building and the daily bonus.
#pragma once

#include "view/ui/widgets/text.hpp"

#include <functional>
#include <string_view>
#include <vector>

namespace bm {

struct SceneContext;

/// It builds itself once the tutorial is over. Until then its operations do nothing.
class SideColumn {
public:
    SideColumn(SceneContext& scene, const Group& bottomBar);

    /// Once a second: the countdown moves, free gold follows the supply of ads, and a daily bonus that is not due goes.
    void tick() const;
    /// The bonus building has its button for as long as there are any left.
    void followCity() const;

    void followScreen() const;

private:
    void buildAfterTutorial(double delayMs);
    Group addButton(std::string_view name, std::function<void()> action) const;
    Image addRedDot(const Group& button) const;
    void addFreeGold();
    void addBonusBuilding();
    void addDailyBonus();
    void hideFreeGold() const;
    /// False while the column is not built.
    bool offerDailyBonus() const;
    void withdrawDailyBonus() const;
    void showCountdown() const;

    SceneContext& scene_;
    Group group_;
    Group freeGold_;
    Group bonusBuilding_;
    Image bonusReadyDot_;
    ShadowedText countdown_;
    Group dailyBonus_;
    std::vector<Emitter> sparkles_;
};

} // namespace bm
