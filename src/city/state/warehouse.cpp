#include "city/state/warehouse.hpp"

#include "base/log.hpp"

#include <algorithm>
#include <cstddef>
#include <iterator>
#include <utility>

namespace bm {
namespace {

auto hasRoomFor(std::string_view name) {
    return [name](const WarehouseSlot& slot) { return slot.building == name && slot.count() < maxWarehouseDepth; };
}

} // namespace

void Warehouse::init(std::vector<WarehouseSlot> slots, int capacity) {
    items_ = std::move(slots);
    std::erase_if(items_, [](const WarehouseSlot& slot) { return slot.building.empty() || slot.values.empty(); });
    setCapacity(capacity);
    compress();
}

void Warehouse::reset() {
    *this = {};
}

void Warehouse::setCapacity(int capacity) {
    capacity_ = std::clamp(capacity, 1, maxWarehouseSpace);
}

int Warehouse::getCountOfBuildings() const {
    int copies = 0;
    for (const WarehouseSlot& slot : items_) copies += slot.count();
    return copies;
}

int Warehouse::getCountOfBuilding(std::string_view name) const {
    int copies = 0;
    for (const WarehouseSlot& slot : items_) copies += slot.building == name ? slot.count() : 0;
    return copies;
}

WarehouseUsage Warehouse::getUsage() const {
    const int used = static_cast<int>(items_.size());
    return {.percent = used * 100 / capacity_, .freeSlots = capacity_ - used};
}

bool Warehouse::hasCapacity(std::string_view name) const {
    return hasFreeSlot() || std::any_of(items_.begin(), items_.end(), hasRoomFor(name));
}

bool Warehouse::addBuildingToWarehouse(std::string_view name, int upgrade) {
    if (!hasCapacity(name)) return false;
    if (const auto slot = std::find_if(items_.begin(), items_.end(), hasRoomFor(name)); slot != items_.end()) {
        slot->values.push_back(upgrade);
        logLine("warehouse new variant {}, level = {}", name, upgrade);
    } else {
        items_.push_back({.building = std::string(name), .values = {upgrade}});
        logLine("warehouse new building {}, level = {}", name, upgrade);
    }
    return true;
}

void Warehouse::removeBuildingFromWarehouse(std::string_view name, int slot, int index) {
    logLine("warehouse remove {}, slot {}, copy {}", name, slot + 1, index + 1);
    if (slot < 0 || slot >= std::ssize(items_) || items_[slot].building != name) return;
    std::vector<int>& values = items_[slot].values;
    values.erase(values.begin() + std::clamp(index, 0, items_[slot].count() - 1));
    if (values.empty()) items_.erase(items_.begin() + slot);
    compress();
}

void Warehouse::beginMove() {
    beforeMove_ = items_;
}

void Warehouse::endMove(bool succeeded) {
    if (!succeeded && beforeMove_) items_ = std::move(*beforeMove_);
    beforeMove_.reset();
}

bool Warehouse::hasFreeSlot() const {
    return std::ssize(items_) < capacity_;
}

/// Merges slots of one building into the earliest of them, as long as the copies fit.
void Warehouse::compress() {
    for (std::size_t i = 0; i < items_.size(); ++i) {
        for (std::size_t later = items_.size() - 1; later > i; --later) {
            WarehouseSlot& target = items_[i];
            const WarehouseSlot& source = items_[later];
            if (source.building == target.building && target.count() + source.count() <= maxWarehouseDepth) {
                logLine("warehouse compressing, adding {} {} to slot {}", source.count(), target.building, i + 1);
                target.values.insert(target.values.end(), source.values.begin(), source.values.end());
                items_.erase(items_.begin() + static_cast<std::ptrdiff_t>(later));
            }
        }
    }
}

} // namespace bm
