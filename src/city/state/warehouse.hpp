/// The store of buildings taken off the map, kept at their upgrade levels.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

inline constexpr int maxWarehouseSpace = 200;
inline constexpr int maxWarehouseDepth = 10;

/// Copies of one kind of building.
struct WarehouseSlot {
    std::string building;
    /// The upgrade level of each copy, in the order they came in.
    std::vector<int> values;

    int count() const { return static_cast<int>(values.size()); }
    bool operator==(const WarehouseSlot&) const = default;
};

struct WarehouseUsage {
    int percent = 0;
    int freeSlots = 0;
};

/// Slots and copies are addressed by their position in `getBuildings()` and in `values`, counted from 0.
class Warehouse {
public:
    /// Replaces the contents by saved ones, leaving out slots without a name or without copies.
    void init(std::vector<WarehouseSlot> slots, int capacity);
    /// No slots, capacity 1.
    void reset();

    /// The number of slots that the player owns, 1 to `maxWarehouseSpace`.
    int capacity() const { return capacity_; }
    void setCapacity(int capacity);

    const std::vector<WarehouseSlot>& getBuildings() const { return items_; }
    int getCountOfBuildings() const;
    int getCountOfBuilding(std::string_view name) const;
    WarehouseUsage getUsage() const;
    bool hasCapacity(std::string_view name) const;

    /// False, and nothing changes, when there is no room.
    bool addBuildingToWarehouse(std::string_view name, int upgrade);
    /// Takes one copy out, if that slot holds that building. Later slots may move up or merge.
    void removeBuildingFromWarehouse(std::string_view name, int slot, int index = 0);

    /// Several buildings go in together or not at all: `endMove(false)` undoes everything since `beginMove`.
    void beginMove();
    void endMove(bool succeeded);

private:
    bool hasFreeSlot() const;
    void compress();

    std::vector<WarehouseSlot> items_;
    int capacity_ = 1;
    std::optional<std::vector<WarehouseSlot>> beforeMove_;
};

} // namespace bm
