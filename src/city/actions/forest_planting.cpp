#include "city/actions/forest_planting.hpp"

#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"
#include "city/world/edge_trees.hpp"
#include "city/world/water.hpp"

namespace bm {
namespace {

constexpr int lowTrees[] = {1,  2,  3,  4,  5,  6,  7,  8,   9,   21,  22,  23,  24,  25,
                            25, 25, 26, 27, 28, 29, 30, 101, 102, 103, 104, 105, 106, 107};
constexpr int mediumTrees[] = {15, 16, 17, 18, 18, 18, 19, 20, 25, 25, 25, 31, 32, 33,  33,  33,
                               34, 34, 34, 34, 35, 36, 37, 38, 39, 40, 40, 40, 40, 108, 109, 110};
constexpr int highTrees[] = {41, 42, 43, 44, 45, 46, 47, 48, 49, 50, 51, 52, 53, 54, 55, 56, 57, 58, 59, 60, 75,
                             76, 79, 80, 83, 84, 86, 88, 93, 96, 95, 96, 95, 96, 95, 97, 97, 97, 94, 94, 94};

/// The corners of a bay and the bends of a channel leave room for one of four trees on the bank.
constexpr TurnedPieces wideShores[] = {{7}, {16}};

/// Empty where none fits.
std::string fixedTreeFor(const CityMap& map, TilePos at) {
    if (!map[at].isWater) {
        const std::vector<std::string> vergeTrees = getTree(map, at);
        return vergeTrees.empty() ? "" : vergeTrees.front();
    }
    const Piece shore = getWaterTileIndex(map, at);
    for (const TurnedPieces shores : wideShores) {
        if (shores.contains(shore) && !map[at].hasSurfaceTransport()) {
            return treeName(firstShoreTree + shore - shores.first);
        }
    }
    return "";
}

} // namespace

std::vector<int> forestTrees(int forestMode) {
    using Trees = std::span<const int>;
    const Trees mixedMedium = Trees(mediumTrees).subspan(1);
    const std::vector<Trees> densities[PlayerSettings::forestModes] = {
        {lowTrees}, {mediumTrees}, {highTrees}, {highTrees, mixedMedium, mixedMedium, lowTrees, lowTrees}};

    std::vector<int> trees;
    for (const Trees part : densities[std::clamp(forestMode, 1, PlayerSettings::forestModes) - 1]) {
        trees.insert(trees.end(), part.begin(), part.end());
    }
    return trees;
}

bool ForestPlanting::isAffordable() const {
    return cost_ <= city_.gameStats.wallet.getMoney();
}

EditSession::Anchor ForestPlanting::apply(TilePos at) {
    const std::optional<TileRect> block = blockTo(at);
    if (!block) {
        plantForest({at, at});
        return at;
    }
    canCommit_ = canRegenerate_ = !isTooLarge(*block, at);
    if (!canCommit_) return anchor();
    plantForest(*block);
    return {};
}

void ForestPlanting::plantForest(TileRect area) {
    selection_ = area;
    const std::vector<int> trees = forestTrees(city_.gameStats.settings.forestMode);
    for (const TilePos at : area) plantOn(at, trees);
    checkCost();
}

void ForestPlanting::plantOn(TilePos at, const std::vector<int>& trees) {
    const CityMap& map = city_.map;
    if (map.isTileLocked(at) || map[at].building || map.isTileBuiltOn(at)) return;

    const bool isBare = !map[at].isWater && !map[at].hasSurfaceTransport();
    const BuildingSpec* tree = isBare ? drawTree(trees) : city_.catalogue.getBuilding(fixedTreeFor(map, at));
    if (!tree) return;
    addMoveToCache(city_, at, {.added = true, .treeIndex = isBare ? nullptr : tree});
    plant(at, *tree);
}

const BuildingSpec* ForestPlanting::drawTree(const std::vector<int>& trees) const {
    return &city_.catalogue.at(treeName(city_.random.pick(trees)));
}

void ForestPlanting::plant(TilePos at, const BuildingSpec& tree) {
    putBuilding(city_, at, tree);
    cost_ += tree.price;
}

void ForestPlanting::regenerate() {
    const std::vector<int> trees = forestTrees(city_.gameStats.settings.forestMode);
    cost_ = 0;
    for (const Move& move : city_.uiMoves.entries()) {
        city_.listener->animate(move.at, TileEffect::Burst, 0);
        plant(move.at, move.treeIndex ? *move.treeIndex : *drawTree(trees));
    }
    checkCost();
}

void ForestPlanting::checkCost() {
    if (cost_ > 0) canCommit_ = isAffordable();
}

bool ForestPlanting::keep() {
    GameStats& gameStats = city_.gameStats;
    gameStats.counters.totalTexturesChanged += countAdded();
    if (cost_ == 0) return true;

    gameStats.wallet.add(Currency::Money, -cost_);
    const auto cost = static_cast<double>(cost_);
    TypeTotals& decorations = gameStats.counters.byType[BuildingType::Decorations];
    decorations.spent += cost;
    decorations.buildings += countAdded();

    const TilePos middle{(selection_.first.x + selection_.last.x) / 2, (selection_.first.y + selection_.last.y) / 2};
    city_.feedback->animateText(middle, "-$" + city_.language.comma_value(cost));
    return true;
}

} // namespace bm
