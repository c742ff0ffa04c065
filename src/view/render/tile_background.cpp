#include "view/render/tile_background.hpp"

#include "city/world/map_rebuild.hpp"
#include "city/world/water.hpp"
#include "view/render/heat_map_look.hpp"

namespace bm {

namespace {

using Part = TileBackground::Part;

constexpr EnumArray<Part, Group LayerStack::*> layerOf{
    &LayerStack::subway,   &LayerStack::landWater,  &LayerStack::land,    &LayerStack::path,
    &LayerStack::railway,  &LayerStack::railwayTop, &LayerStack::road,    &LayerStack::transportOverlay,
    &LayerStack::building, &LayerStack::overpass,   &LayerStack::building};

constexpr Piece platformAlongY = 49;
constexpr Piece platformAlongX = 50;
constexpr Piece subwayCrossing = 23;
constexpr PieceSet highwayBridgePieces = "105-110";
constexpr PieceSet roadBridgesAlongX = "102-104, 108-110";
constexpr double dimmedAlpha = 0.4;

constexpr bool isOneOf(Part part, std::initializer_list<Part> parts) {
    return std::find(parts.begin(), parts.end(), part) != parts.end();
}

/// The terrain's noise makes the land a little lighter here and darker there.
Color groundShade(const Tile& tile) {
    const double shade = std::floor(std::clamp(tile.noise + 0.4, 0.0, 1.0) * 100) / 100;
    return Color::grey(shade + (1 - shade) / 2);
}

Piece groundPiece(const CityMap& map, TilePos at) {
    const Tile& tile = map[at];
    const Piece piece = tile.isWater ? getWaterTileIndex(map, at) : landPiece;
    if (piece == 0 || !map.getTileStats(at).isStation) return piece;
    if (platformTrackAlongY.contains(tile.indexRailway())) return platformAlongY;
    return platformTrackAlongX.contains(tile.indexRailway()) ? platformAlongX : piece;
}

/// Empty within the map.
std::string_view edgeWord(TilePos at) {
    constexpr std::string_view words[3][3] = {
        {"north", "left", "west"}, {"up", "", "down"}, {"east", "right", "south"}};
    const auto place = [](int value, int last) { return value == 1 ? 0 : value == last ? 2 : 1; };
    return words[place(at.x, maxTilesX)][place(at.y, maxTilesY)];
}

} // namespace

std::optional<SpanArt> spanArtOf(const MapArt& art, const Tile& tile) {
    if (tile.indexBridge < firstSpanArt) return std::nullopt;
    const auto frame = [&](char family) {
        return art.bridges.frame(family + std::to_string(tile.indexBridge - firstSpanArt + 1));
    };
    if (tile.isRoad()) {
        const bool highway = isHighway(tile.indexRoad());
        const bool alongX = roadBridgesAlongX.contains(tile.indexRoad());
        return SpanArt{frame(highway ? 'd' : 's'), alongX, highway ? 12.5 : 0, Color::grey(alongX ? 0.9 : 1)};
    }
    if (tile.isPath()) return SpanArt{frame('p'), !footbridgeSpans.runsAlong(Side::Up, tile.indexPath()), -1.5, white};
    return std::nullopt;
}

TileBackground::TileBackground(const RenderContext& context, TilePos at) : context_(context), at_(at) {
    if (!isOnMap(at)) return;
    drawGround();
    if (tile().isPath()) drawPath();
    if (tile().isRoad()) drawRoad();
    drawSpan();
    if (tile().isRailway()) drawRailway();
    if (tile().isOverpass()) drawOverpass();
    drawSubway();

    if (!context_.isForSale(at)) return;
    for (const Part part : {Part::Path, Part::Road, Part::Span, Part::Railway, Part::RailwayTop, Part::Overpass}) {
        parts_[part].setColor(lockedShade);
    }
}

TileBackground::~TileBackground() {
    for (const Image& part : parts_) part.remove();
    heatTint_.remove();
}

Image TileBackground::lay(Part part, const Picture& picture, double drop, Vec2 size) {
    return add(part, picture, {.at = gridToScreenXY(at_) + Vec2{0, drop}, .size = size});
}

Image TileBackground::stand(Part part, const Picture& picture, double drop) {
    const Vec2 foot = gridToScreenXY(at_) + Vec2{0, tileH / 2 + drop};
    return add(part, picture, {.at = foot, .scale = artScale, .anchor = anchors::bottom});
}

Image TileBackground::add(Part part, const Picture& picture, const ImageOptions& options) {
    // A visited map may hold pieces for which there is no picture.
    if (!picture) return {};
    parts_[part] = context_.layers.hidden.addImage(picture, options);
    parts_[part].setZ(depthKey(at_, 1));
    return parts_[part];
}

void TileBackground::drawGround() {
    const CityMap& map = context_.city.map;
    const Piece piece = groundPiece(map, at_);
    if (piece == 0) return;

    lay(Part::Land, context_.art.groundBuffer.getTexture(tile().groundType).frame(piece)).setColor(groundShade(tile()));
    if (!tile().isWater) return;
    const Image foam = lay(Part::Foam, context_.art.foam.frame(std::to_string(piece)), 0, tileSize + Vec2{2, 2});
    if (map.isTileLocked(at_)) foam.setColor(lockedShade);
}

void TileBackground::drawPath() {
    const Piece piece = tile().indexPath();
    lay(Part::Path, context_.art.paths.frame(piece)).setAlpha(piece < footbridgeSpans.first ? 0.85 : 1);
}

void TileBackground::drawRoad() {
    MapArt& art = context_.art;
    const Piece piece = tile().indexRoad();
    const double drop = highwayBridgePieces.contains(piece) ? 5 : 0;
    stand(Part::Road, art.roads.frame(piece), drop);
    lay(Part::Mouth, art.groundBuffer.getExit(tile().groundType, piece)).setColor(groundShade(tile()));
    if (tile().isOverpass()) return;

    hasTrafficLights_ = trafficLightPieces.contains(piece);
    const bool isBuiltOn = tile().building && !tile().building.isTree();
    if (hasTrafficLights_) {
        stand(Part::Light, art.trafficLights.frame(isHighway(piece) ? 3 : 1));
    } else if (!tile().isRailway() && !isBuiltOn && tile().indexBridge < firstSpanArt) {
        drawLamps(piece, drop, 1);
    }
}

void TileBackground::drawSpan() {
    const auto art = spanArtOf(context_.art, tile());
    if (!art) return;
    const Image span = stand(Part::Span, art->picture, art->drop);
    span.setScale({art->mirrored ? -artScale : artScale, artScale});
    span.setColor(art->shade);
}

void TileBackground::drawRailway() {
    const Piece piece = tile().indexRailway();
    lay(Part::Railway, context_.art.railway.frame(piece), hyperloopOffsetY);
    const Image top = lay(Part::RailwayTop, context_.art.railwayTunnels.frame(piece), hyperloopOffsetY);
    if (railwayExits.contains(piece)) {
        top.setZ(top.z() - 1);
    } else {
        top.setAlpha(0.75);
    }
}

void TileBackground::drawOverpass() {
    stand(Part::Overpass, context_.art.roads.frame(tile().indexOverpass()));
    drawLamps(tile().indexOverpass(), 0, 0.85);
}

void TileBackground::drawSubway() {
    const Piece piece = tile().building.hasSubway() ? subwayCrossing : tile().indexSubway();
    if (piece > 0) lay(Part::Subway, context_.art.subway.frame(piece), subwayOffsetY);
}

void TileBackground::drawLamps(Piece piece, double drop, double alpha) {
    const Image lamps = stand(Part::Light, context_.art.lightsOf(piece), drop);
    lamps.setZ(lamps.z() + 1);
    lightAlpha_ = alpha;
}

void TileBackground::setPresence(Presence presence) {
    for (const Part part : enumValues<Part>()) {
        if (!parts_[part]) continue;
        if (presence == Presence::Portrait && isOneOf(part, {Part::Subway, Part::RailwayTop})) continue;
        const bool shown = part == Part::Light ? presence == Presence::Lit : presence != Presence::Hidden;
        context_.put(parts_[part], context_.layers.*layerOf[part], shown);
    }
    // Each mask costs a draw call, and from afar what it trims is less than a pixel wide.
    trimEdge(presence == Presence::Lit);
    if (presence != Presence::Hidden) return;
    heatTint_.remove();
    heatLayerShown_ = 0;
}

void TileBackground::trimEdge(bool trimmed) const {
    const std::string_view edge = edgeWord(at_);
    if (edge.empty()) return;
    const Mask mask{.picture = trimmed ? context_.art.edgeMask(edge) : Picture(), .scale = {artScale, artScale}};
    parts_[Part::Land].setMask(mask);
    parts_[Part::Foam].setMask(mask);
}

void TileBackground::applyLook(const GroundMarks& marks) {
    for (const Part part : enumValues<Part>()) {
        if (parts_[part] && part != Part::Subway) applyEffect(part, marks);
    }
    dimForTool();
    updateHeatTint();
    if (hasTrafficLights_ && marks.trafficLightFrame > 0) {
        parts_[Part::Light].setPicture(context_.art.trafficLights.frame(marks.trafficLightFrame));
    }
}

void TileBackground::applyEffect(Part part, const GroundMarks& marks) const {
    const Image& image = parts_[part];
    const ViewMode& mode = context_.mode;
    if (marks.isHighlighted && part == Part::Land) {
        image.setEffect("brightness", {{"intensity", 0.2}});
    } else if (marks.isBulldozed && !isOneOf(part, {Part::Land, Part::Foam, Part::RailwayTop})) {
        setFill(image, {"colouriseflat", {0.5, 0, 0}});
    } else if (mode.gridView) {
        // What lies on the ground is coloured by the land's tint above it; what stands over that needs its own.
        const bool isAboveTint = isOneOf(part, {Part::Span, Part::Railway, Part::RailwayTop, Part::Light});
        setFill(image, isAboveTint ? context_.heatAt(at_).wash() : Wash{"colourise"});
    } else {
        image.setEffect(mode.isSubwayView() ? "colouriseflat" : "");
    }
}

void TileBackground::dimForTool() const {
    if (!parts_[Part::Light] && !parts_[Part::Span]) return;
    const Tool tool = context_.mode.tool;
    const bool isInTheWay = (tile().isRoad() || tile().isOverpass()) && !tile().isTunnelExit();
    parts_[Part::Light].setAlpha(isInTheWay && (tool == Tool::Road || tool == Tool::Path) ? dimmedAlpha : lightAlpha_);
    parts_[Part::Span].setAlpha(isInTheWay && tool == Tool::Path ? dimmedAlpha : 1);
}

void TileBackground::updateHeatTint() {
    const int wanted = context_.mode.heatLayerOnShow();
    if (std::exchange(heatLayerShown_, wanted) == wanted) return;
    heatTint_.remove();
    heatTint_ = wanted > 0 ? addLandTint(context_, at_) : Group();
}

} // namespace bm
