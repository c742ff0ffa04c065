/// Walks the pedestrians along pavements and footpaths.
#pragma once

#include "view/vehicles/traffic_manager.hpp"

#include <string_view>
#include <vector>

namespace bm {

struct Person : Vehicle {
    Pavement side = Pavement::None;
    int character = 0;
    Sprite sprite;     ///< Dead while hidden.
    int direction = 0; ///< The one that the sprite shows.
};

class PeopleManager : public TrafficManager {
public:
    static constexpr std::string_view sheetFile = "images/assets/animations/people.png";

    PeopleManager(const TrafficContext& traffic, const std::vector<VehicleSpawn>& spawns);

    /// After an edit: moves those whose ground has changed, and walks on. It gives up at the first who cannot be
    /// placed. Returns the number of failures.
    int startPeople();

private:
    bool pickRoute(Person& person, TilePos tile, Side entry) const;
    bool putOn(Person& person, TilePos tile) const;
    bool respawn(Person& person) const;
    bool leaveTile(Person& person) const;

    void advance() override;
    void draw(Person& person) const;

    Sheet sheet_;
    Fleet<Person> people_;
};

} // namespace bm
