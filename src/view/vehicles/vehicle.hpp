/// What cars, pedestrians, boats and trains have in common: a place on a route, and a turn to move.
#pragma once

#include "base/coordinates.hpp"
#include "base/random.hpp"
#include "view/vehicles/routes/route.hpp"

#include <algorithm>
#include <cstddef>
#include <list>
#include <optional>
#include <utility>
#include <vector>

namespace bm {

struct BuildingSpec;

/// A stop, service, station or marina that has vehicles of its own.
struct Duty {
    TilePos anchor;
    const BuildingSpec* building = nullptr;
    TilePos start; ///< The tile from which they set out.

    /// An edit nearby may give it another start, which is nothing to those under way.
    bool operator==(const Duty& other) const { return anchor == other.anchor && building == other.building; }
};

/// The duties that are not among the others.
inline std::vector<Duty> without(std::vector<Duty> duties, const std::vector<Duty>& others) {
    std::erase_if(duties, [&](const Duty& duty) { return std::ranges::find(others, duty) != others.end(); });
    return duties;
}

struct VehicleSpawn {
    TilePos tile;
    /// Which of the tile's entry points it starts from, counted from 1. Any, if absent.
    std::optional<int> route;
    int carType = 0;
    TilePos duty; ///< The anchor of the building that it belongs to, if it does.
};

struct Vehicle {
    const Route* route = nullptr;
    int point = 1; ///< From 1. In a tunnel it is less, by the way that is left to the mouth.
    int speed = 1; ///< Points for each update.
    TilePos tile;
    Piece piece = 0; ///< The one that its route belongs to.
    Vec2 at;         ///< In map units, as of its last update.
    TilePos duty;    ///< As its spawn says.
    /// False once there was nowhere to put it. It is left out until the traffic is rebuilt.
    bool isValid = true;

    const PathPoint& pathPoint() const { return route->at(point); }
    TilePos nextTile() const { return neighbour(tile, route->exit); }

    void take(const Route& chosen, TilePos where, Piece ofPiece) {
        route = &chosen;
        tile = where;
        piece = ofPiece;
    }

    /// Moves on by its speed. True if that was past the end of its route: the excess carries over into the next.
    bool stepOffRoute() {
        point += speed;
        if (point <= route->length()) return false;
        point -= route->length();
        return true;
    }

    void settle() { at = gridToScreenXY(tile) + pathPoint().offset; }

    void settleAnywhere(Random& random) {
        point = random.between(1, route->length());
        settle();
    }
};

/// Vehicles dealt into groups, of which one moves in each frame: four groups from afar, two from close by.
/// A vehicle keeps its address for as long as it is in the fleet.
template <typename Member>
class Fleet {
public:
    using UpdateGroup = std::vector<Member*>;
    enum class Regrouping { None, Split, Joined };

    static constexpr int farGroups = 4;
    static constexpr int nearGroups = 2;

    Member& add(Member member) {
        UpdateGroup& group = groups_[members_.size() % groups_.size()];
        group.push_back(&members_.emplace_back(std::move(member)));
        return *group.back();
    }

    /// Removes those that belong to one of these, each after `farewell`.
    template <typename Farewell>
    void dismiss(const std::vector<Duty>& gone, Farewell farewell) {
        if (gone.empty()) return;
        const auto isDismissed = [&](const Member& member) {
            return std::ranges::find(gone, member.duty, &Duty::anchor) != gone.end();
        };
        for (UpdateGroup& group : groups_) {
            std::erase_if(group, [&](Member* member) {
                if (!isDismissed(*member)) return false;
                farewell(*member);
                return true;
            });
        }
        std::erase_if(members_, isDismissed);
    }

    int numGroups() const { return static_cast<int>(groups_.size()); }
    int size() const { return static_cast<int>(members_.size()); }
    auto begin() { return members_.begin(); }
    auto end() { return members_.end(); }
    auto begin() const { return members_.begin(); }
    auto end() const { return members_.end(); }

    const UpdateGroup& nextGroup() {
        groupIndex_ = (groupIndex_ + 1) % groups_.size();
        return groups_[groupIndex_];
    }

    /// Speeds change with the number of groups, so that nothing seems to. At the threshold itself nothing happens.
    Regrouping changeGroups(double zoom, double threshold) {
        if (numGroups() == nearGroups && zoom < threshold) {
            split();
            return Regrouping::Split;
        }
        if (numGroups() == farGroups && zoom > threshold) {
            join();
            return Regrouping::Joined;
        }
        return Regrouping::None;
    }

private:
    void split() {
        std::vector<UpdateGroup> halves(farGroups);
        for (std::size_t group = 0; group < groups_.size(); ++group) {
            for (std::size_t i = 0; i < groups_[group].size(); ++i) {
                halves[2 * group + (i + 1) % 2].push_back(groups_[group][i]);
            }
        }
        groups_ = std::move(halves);
        for (Member& member : members_) member.speed *= 2;
    }

    void join() {
        std::vector<UpdateGroup> pairs(nearGroups);
        for (std::size_t group = 0; group < groups_.size(); ++group) {
            pairs[group / 2].insert(pairs[group / 2].end(), groups_[group].begin(), groups_[group].end());
        }
        groups_ = std::move(pairs);
        for (Member& member : members_) member.speed /= 2;
    }

    std::list<Member> members_;
    std::vector<UpdateGroup> groups_{farGroups};
    std::size_t groupIndex_ = 0;
};

} // namespace bm
