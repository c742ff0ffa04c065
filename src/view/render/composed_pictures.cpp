#include "view/render/composed_pictures.hpp"

#include "city/world/city.hpp"
#include "engine/display/display.hpp"
#include "view/render/map_art.hpp"

#include <fmt/core.h>

namespace bm {

namespace {

// All offsets here are in pixels, from the middle of the picture.

constexpr int carModels = 26;

constexpr Vec2 m69Bays[] = {{135, 45}, {119, 53}, {100, 61}, {86, 69}, {70, 77}, {53, 85}, {37, 94}, {22, 103}};
constexpr Vec2 m70SideBays[] = {{133, 11}, {148, 19}};
constexpr Vec2 m70Bays[] = {{90, 42}, {75, 50}, {58, 59}, {41, 67}, {25, 75}};
constexpr Vec2 m71Bays[] = {{149, 15}, {133, 23}, {116, 32}, {100, 40}, {82, 49}, {65, 57}, {49, 66}};
constexpr Vec2 backBays[] = {{10, -38}, {-8, -30}, {-24, -22}, {-41, -14}, {-56, -6}, {-73, 4}};
constexpr Vec2 frontBays[] = {{74, -5}, {57, 3}, {42, 11}, {25, 19}, {8, 27}, {-9, 35}};

struct ParkingRow {
    std::string_view carPark;
    std::span<const Vec2> bays;
    int direction;
    Vec2 shift = {};
};

constexpr ParkingRow parkingRows[] = {
    {"m69", m69Bays, 1},
    {"m70", m70SideBays, 5},
    {"m70", m70Bays, 1},
    {"m71", m71Bays, 1},
    {"m72", backBays, 1},
    {"m72", frontBays, 9},
    {"m73", backBays, 1, {0, -50}},
    {"m73", frontBays, 9, {0, -50}},
    {"m73", backBays, 1, {100, 0}},
    {"m73", frontBays, 9, {100, 0}},
    {"m73", backBays, 1, {-100, 0}},
    {"m73", frontBays, 9, {-100, 0}},
    {"m73", backBays, 1, {0, 50}},
    {"m73", frontBays, 9, {0, 50}},
};

/// The empty stand is followed in the catalogue by one row for each kind of aeroplane.
struct Stand {
    int emptyNumber;
    int view;
    Vec2 at;
    double scale;
};

constexpr Stand stands[] = {{55, 2, {-20, -4}, 0.7}, {68, 3, {-28, -14}, 0.68}};
constexpr int aeroplaneKinds = 12;

/// Draws whatever `decorate` adds to a group over the picture of the building `base`.
template <typename Decorate>
Picture compose(MapArt& art, std::string_view base, const Decorate& decorate) {
    const PngInfo row = art.city.catalogue.getPngInfo(base);
    const Vec2 size = Vec2{1.0 * row.width, 1.0 * row.height} / artScale;

    const Group canvas = art.display.offstage().addGroup();
    canvas.addImage(art.display.textures().picture(fmt::format("images/assets/day/{}.png", base)), {.size = size});
    decorate(canvas);
    Picture picture = art.display.snapshot(canvas, Rect::around({}, size), 1);
    canvas.remove();
    return picture;
}

void parkCars(MapArt& art, const Group& canvas, std::string_view carPark) {
    Random& random = art.city.random;
    for (const ParkingRow& row : parkingRows) {
        if (row.carPark != carPark) continue;
        for (const Vec2 bay : row.bays) {
            if (random.oneIn(4)) continue;
            const Picture car = art.cars.frame(fmt::format("car_{}_{}", random.between(1, carModels), row.direction));
            canvas.addImage(car, {.at = bay + row.shift});
        }
    }
}

} // namespace

std::optional<Picture> composePicture(MapArt& art, std::string_view name) {
    if (isBuildingAFlag(name)) {
        return compose(art, "df1", [&](const Group& canvas) {
            canvas.addImage(art.icon(name), {.at = {1, -46}, .scale = 0.8, .anchor = anchors::left});
        });
    }
    if (const std::string_view carPark = name.substr(0, 3); isBuildingACarpark(carPark)) {
        return compose(art, carPark, [&](const Group& canvas) { parkCars(art, canvas, carPark); });
    }
    for (const Stand& stand : stands) {
        const int kind = numberInName(name) - stand.emptyNumber;
        if (!name.starts_with("rw") || kind < 1 || kind > aeroplaneKinds) continue;
        return compose(art, fmt::format("rw{}", stand.emptyNumber), [&](const Group& canvas) {
            const Picture aeroplane = art.planes.frame(fmt::format("landingplane_{}_{}", kind, stand.view));
            canvas.addImage(aeroplane, {.at = stand.at, .scale = stand.scale});
        });
    }
    return std::nullopt;
}

} // namespace bm
