#include "view/vehicles/road/people_manager.hpp"

#include "engine/display/texture_cache.hpp"
#include "view/vehicles/routes/route_tables.hpp"

namespace bm {
namespace {

constexpr Vec2 drawMargin{200, 250};

constexpr int characters = 10;
constexpr int directions = 8;
constexpr int framesPerStride = 11;
constexpr double strideMs = 1250;
constexpr double spriteScale = 0.4;

/// The footpaths onto which somebody may turn from a road's pavement, by their direction of travel.
struct FootpathTurns {
    PieceSet fromRight, fromLeft;
};
constexpr EnumArray<Side, FootpathTurns> footpathTurns{{{
    {"2, 6, 9, 13, 16, 17, 23-25", "4, 6, 10, 13, 16, 17, 23-25"}, // up
    {"3, 5, 10, 14, 19, 20, 23-25", "1, 5, 7, 14, 19, 20, 23-25"}, // right
    {"4, 6, 7, 11, 17, 18, 23-25", "2, 6, 8, 11, 17, 18, 23-25"},  // down
    {"1, 5, 8, 12, 21, 22, 23-25", "3, 5, 9, 12, 21, 22, 23-25"},  // left
}}};

/// A route that leaves a road needs a footpath to leave it by.
bool leadsSomewhere(const Route& route, Side entry, const TransportMarks& marks) {
    if (route.onto != Pavement::None || marks.pathTile > footpathOffset) return true;
    switch (route.from) {
    case Pavement::Right: return footpathTurns[entry].fromRight.contains(marks.indexPath);
    case Pavement::Left: return footpathTurns[entry].fromLeft.contains(marks.indexPath);
    case Pavement::None: break;
    }
    return connectsFrom(Network::Path, opposite(route.exit), marks.indexPath);
}

void hide(Person& person) {
    if (std::exchange(person.direction, 0) != 0) std::exchange(person.sprite, {}).remove();
}

} // namespace

PeopleManager::PeopleManager(const TrafficContext& traffic, const std::vector<VehicleSpawn>& spawns)
    : TrafficManager(traffic, {traffic.layers.people}, drawMargin),
      sheet_(traffic.ui.display.textures().sheet(sheetFile)) {
    for (const VehicleSpawn& spawn : spawns) {
        Person person{{.speed = people_.numGroups()}};
        person.character = traffic.random.between(0, characters - 1);
        if (!putOn(person, spawn.tile)) continue;
        person.settleAnywhere(traffic.random);
        people_.add(std::move(person));
    }
    if (!spawns.empty()) run();
}

bool PeopleManager::pickRoute(Person& person, TilePos tile, Side entry) const {
    const TransportMarks& marks = traffic_.marksAt(tile);
    const RouteList* routes = marks.isValidForPerson ? peopleRoutes().find(marks.pathTile, entry) : nullptr;
    if (!routes) return false;

    // Each route that suits is as likely as the others.
    const Route* chosen = &routes->front();
    int suitable = 0;
    for (const Route& route : *routes) {
        const bool startsHere =
            route.from == person.side || route.from == Pavement::None || person.side == Pavement::None;
        if (startsHere && leadsSomewhere(route, entry, marks) && traffic_.random.oneIn(++suitable)) chosen = &route;
    }
    person.take(*chosen, tile, marks.pathTile);
    person.side = chosen->onto;
    return true;
}

bool PeopleManager::putOn(Person& person, TilePos tile) const {
    const Piece piece = traffic_.marksAt(tile).pathTile;
    const TileRoutes* routes = peopleRoutes().find(piece);
    if (!routes) return false;

    // On a road they start on a pavement, not in the middle of crossing it.
    std::vector<Side> entries = routes->entryPoints;
    if (piece <= footpathOffset) {
        std::erase_if(entries, [&](Side entry) { return routes->routes[entry].front().from == Pavement::None; });
    }
    person.side = Pavement::None;
    return pickRoute(person, tile, traffic_.random.pick(entries));
}

bool PeopleManager::respawn(Person& person) const {
    hide(person);
    const auto tile = findRespawnTile([this](TilePos at) { return traffic_.marksAt(at).isValidForPerson; });
    person.isValid = tile && putOn(person, *tile);
    return person.isValid;
}

bool PeopleManager::leaveTile(Person& person) const {
    const Side exit = person.route->exit;
    const TilePos next = person.nextTile();
    if (traffic_.marksAt(next).isValidForPerson && !isAtEdgeOfView(person)) return pickRoute(person, next, exit);

    // Turning back on the same pavement puts it on the other hand.
    person.side = person.side == Pavement::Left ? Pavement::Right : Pavement::Left;
    return pickRoute(person, person.tile, opposite(exit));
}

int PeopleManager::startPeople() {
    stop();
    for (Person& person : people_) {
        if (person.isValid && traffic_.marksAt(person.tile).pathTile == person.piece) continue;
        // Where one finds no place, the search is hopeless for the rest.
        if (!respawn(person)) return 1;
        person.settleAnywhere(traffic_.random);
    }
    run();
    return 0;
}

void PeopleManager::advance() {
    for (Person* person : people_.nextGroup()) {
        if (!isInDrawRect(*person)) hide(*person);
        if (!person->isValid || !isInView(*person)) continue;

        if (person->stepOffRoute() && !leaveTile(*person) && !respawn(*person)) continue;
        person->settle();
        if (isInDrawRect(*person)) draw(*person);
    }
}

void PeopleManager::draw(Person& person) const {
    const int direction = person.pathPoint().frame;
    if (direction != person.direction) {
        const int first = (person.character * directions + direction - 1) * framesPerStride + 1;
        SpriteSequence walk = SpriteSequence::run(first, framesPerStride, strideMs);
        if (person.sprite) {
            person.sprite.setSequence(std::move(walk));
        } else {
            person.sprite = traffic_.layers.people.addSprite(sheet_, std::move(walk), {.scale = spriteScale});
            // Or a crowd that comes into view would march in step.
            person.sprite.setFrame(person.point % framesPerStride + 1);
        }
        person.sprite.play();
        person.direction = direction;
    }
    person.sprite.setPosition(person.at);
}

} // namespace bm
