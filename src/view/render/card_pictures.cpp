#include "view/render/card_pictures.hpp"

#include "city/world/city.hpp"
#include "city/world/water.hpp"
#include "view/render/building_parts.hpp"
#include "view/render/drone_pads.hpp"
#include "view/render/map_art.hpp"

#include <fmt/core.h>

namespace bm {

namespace {

constexpr Color cardShade = Color::grey(0.9);
/// From the bottom corner of a tile to its centre.
constexpr Vec2 upToCentre{0, -tileH / 2};

struct MooredShip {
    std::string_view building;
    std::string_view frame;
    Vec2 atInTiles;
};

constexpr MooredShip mooredShips[] = {
    {"m92", "ship_3_5", {0.2, -1.8}},     {"m93", "ship_4_1", {-0.125, -1.7}},  {"m94", "ship_3_13", {-0.15, -1.3}},
    {"m95", "ship_4_9", {0.25, -1.25}},   {"m104", "ship_1_1", {-0.7, -1.3}},   {"m104", "ship_1_1", {0.25, -2.25}},
    {"m105", "ship_1_9", {-0.2, -0.875}}, {"m105", "ship_1_9", {0.75, -1.825}},
};

/// Trees numbered from `firstTree` on fit these pieces in turn.
struct EdgeTrees {
    int firstTree;
    Network network;
    std::span<const Piece> pieces;
};

constexpr Piece curves[] = {9, 10, 7, 8};
constexpr Piece tracks[] = {28, 5, 9, 12, 6, 29, 27, 26, 9};
constexpr Piece mouths[] = {91, 92, 93, 94, 95, 96, 97, 98};
constexpr EdgeTrees edgeTrees[] = {
    {11, Network::Road, curves}, {131, Network::Railway, tracks}, {140, Network::Road, mouths}};

Group addTileDiamond(const Group& parent, int size, const Picture& picture, Vec2 tilePicture) {
    Group diamond = parent.addGroup();
    for (const TilePos cell : TileRect{{1, 1}, {size, size}}) {
        const Vec2 at{(cell.x - cell.y) * tileW / 2, (cell.x + cell.y - size - 1) * tileH / 2};
        diamond.addImage(picture, {.at = at, .size = tilePicture, .color = cardShade});
    }
    return diamond;
}

void addBase(MapArt& art, const Group& card, const BuildingSpec& kind, std::optional<TilePos> tile) {
    Group base;
    if (kind.isTree() || kind.onRoad || kind.needsBase) {
        base = drawGroundPolygon(art, card, kind.size, tile ? art.city.map[*tile].groundType : 0);
    } else if (kind.onWater) {
        base = drawWaterPolygon(art, card, kind.size);
    }
    base.setPosition(upToCentre * kind.size);
    if (kind.roadPiece > 0)
        card.addImage(art.roads.frame(kind.roadPiece), {.scale = artScale, .anchor = anchors::bottom});
}

void addPieceUnderTree(MapArt& art, const Group& card, std::string_view tree) {
    const auto add = [&](const Picture& picture, double y, double alpha) {
        card.addImage(picture, {.at = {0, y}, .scale = artScale, .anchor = anchors::bottom, .alpha = alpha});
    };
    const int number = numberInName(tree);
    if (isBuildingAPathTree(tree)) return add(art.paths.frame(number), 0, 0.85);

    for (const auto& [firstTree, network, pieces] : edgeTrees) {
        if (number < firstTree || number >= firstTree + std::ssize(pieces)) continue;
        const Piece piece = pieces[static_cast<std::size_t>(number - firstTree)];
        if (network == Network::Railway) {
            add(art.railway.frame(piece), hyperloopOffsetY, 0.85);
            add(art.railwayTunnels.frame(piece), hyperloopOffsetY, 0.75);
        } else {
            add(art.roads.frame(piece), 0, 0.85);
            add(art.groundBuffer.getExit(0, piece), 0, 1);
        }
    }
}

/// A turbine's blades turn on a card too, but balloons and rockets are part of the picture.
std::string textureNameOf(const BuildingSpec& kind, const std::string& variant) {
    std::string whole = getBuildingPNGName(kind.name);
    if (whole != kind.name && !isBuildingATurbine(kind.name)) return whole;
    return variant.empty() ? kind.name : variant;
}

void hover(const Image& drone, Random& random, double rise, double delay = 0) {
    drone.tweenTo({.y = -rise, .relative = true},
                  {.time = 1.0 * random.between(2500, 5000),
                   .delay = delay,
                   .easing = easing::inOutSine,
                   .onComplete = [drone, &random, rise] { hover(drone, random, -rise); }});
}

void addDrones(MapArt& art, const Group& card, std::string_view building, bool mirror) {
    constexpr int models = 5;
    constexpr int directions = 16;
    Random& random = art.city.random;
    for (const DronePadRow& pad : dronePadRows) {
        if (pad.port != building) continue;
        // Directions are mirrored about the third.
        const int direction = mirror ? (directions + 5 - pad.heading) % directions + 1 : pad.heading;
        const Picture picture = art.planes.frame(fmt::format("drone_{}_{}", random.between(1, models), direction));
        const Image drone = card.addImage(picture, {.at = pad.offset - Vec2{0, pad.cardLift}});
        drone.setScale({mirror ? -0.4 : 0.4, 0.4});
        hover(drone, random, 3, random.between(0, 1000));
    }
}

void addShips(MapArt& art, const Group& card, std::string_view building) {
    for (const auto& [port, frame, at] : mooredShips) {
        if (port == building)
            card.addImage(art.boats.frame(frame), {.at = {at.x * tileW, at.y * tileH}, .scale = 0.45});
    }
}

void addEmitter(const Group& card, const BuildingSpec& kind, const BuildingImageOptions& options) {
    const Emitter emitter = getBuildingEmitter(card, kind, options.mirror);
    emitter.moveBy(upToCentre);
    const bool isLargeEnough = isOneOf(kind.emitter, {"waterfall", "volcano"});
    scaleParticles(emitter, isLargeEnough ? std::min(options.emitterScale, 1.0) : options.emitterScale);
}

Image addRoadPiece(MapArt& art, const Group& group, Piece piece) {
    const auto stand = [&](const Picture& picture, double alpha = 1) {
        return group.addImage(picture,
                              {.at = -upToCentre, .scale = artScale, .anchor = anchors::bottom, .alpha = alpha});
    };
    Image road = stand(art.roads.frame(piece));
    if (const Picture lights = art.lightsOf(piece)) stand(lights, 0.8);
    if (trafficLightPieces.contains(piece)) stand(art.trafficLights.frame(isHighway(piece) ? 3 : 1));
    if (const Picture mouth = art.groundBuffer.getExit(0, piece)) stand(mouth).setColor(cardShade);
    return road;
}

Image addRailwayPiece(MapArt& art, const Group& group, Piece piece) {
    constexpr Vec2 raised{0, hyperloopOffsetY};
    Image track = group.addImage(art.railway.frame(piece), {.at = raised, .size = tileSize});
    // A tunnel's mouth is drawn twice, which makes it nearly solid.
    for (int i = 0; i < (railwayExits.contains(piece) ? 2 : 1); ++i) {
        group.addImage(art.railwayTunnels.frame(piece), {.at = raised, .size = tileSize, .alpha = 0.75});
    }
    return track;
}

Image addPiece(MapArt& art, const Group& group, Network network, Piece piece) {
    if (piece == 0) return group.addImage(art.icon("bulldozer"), {.scale = 0.3});
    switch (network) {
    case Network::Railway: return addRailwayPiece(art, group, piece);
    case Network::Path: return group.addImage(art.paths.frame(piece), {.size = tileSize});
    case Network::Subway: return group.addImage(art.subway.frame(piece), {.size = tileSize});
    default: return addRoadPiece(art, group, piece);
    }
}

Image addPieceBase(MapArt& art, const Group& group, PieceBase base) {
    if (base == PieceBase::None) return {};
    if (base == PieceBase::Highlight) return group.addImage(art.icon("heatmap"), {.size = tileSize});
    return group.addImage(art.groundBuffer.getTexture().frame(landPiece), {.size = tileSize, .color = cardShade});
}

} // namespace

BuildingImage getBuildingImage(MapArt& art, const Group& parent, const BuildingSpec& kind,
                               const BuildingImageOptions& options) {
    const PlayerSettings& settings = art.city.gameStats.settings;
    const Group card = parent.addGroup();
    card.setScale({1, settings.yScaleOffset});

    addBase(art, card, kind, options.tile);
    if (options.withTransport && kind.isTree()) addPieceUnderTree(art, card, kind.name);

    const Picture picture = art.textureBuffer.getTexture(textureNameOf(kind, options.textureName));
    picture.preloadNow();
    const Image image = card.addImage(picture, {.size = pictureSize(kind), .anchor = anchors::bottom});
    image.setEffect(kind.shader);

    const Sprite animation = getBuildingAnimation(art, card, kind, options.mirror);
    animation.moveBy(upToCentre);
    animation.play();

    if (settings.detail != Detail::Off && !options.noEmitter) addEmitter(card, kind, options);
    addDrones(art, card, kind.name, options.mirror);
    addShips(art, card, kind.name);
    return {card, image, kind.height * settings.yScaleOffset};
}

TransportImage getTransportImage(MapArt& art, const Group& parent, Network network, Piece piece, PieceBase base) {
    TransportImage result{.group = parent.addGroup()};
    if (base != PieceBase::Highlight) result.group.setScale({1, art.city.gameStats.settings.yScaleOffset});

    const bool isUnderground = network == Network::Subway;
    if (!isUnderground || piece == 0) result.base = addPieceBase(art, result.group, base);
    if (isUnderground) {
        result.base.setEffect("colourise");
        result.base.setColor(Color::grey(0.75));
    }
    result.piece = addPiece(art, result.group, network, piece);
    return result;
}

Group drawGroundPolygon(MapArt& art, const Group& parent, int size, int groundType) {
    return addTileDiamond(parent, size, art.groundBuffer.getTexture(groundType).frame(landPiece), tileSize);
}

Group drawWaterPolygon(MapArt& art, const Group& parent, int size) {
    return addTileDiamond(parent, size, art.waterTile, tileSize * 1.1);
}

} // namespace bm
