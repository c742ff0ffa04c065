#include "view/render/building_graphic.hpp"

#include "city/catalogue/kernels.hpp"
#include "city/simulation/needs.hpp"
#include "city/world/map_rebuild.hpp"
#include "engine/display/display.hpp"
#include "engine/system/event_loop.hpp"
#include "view/render/building_effects.hpp"
#include "view/render/building_parts.hpp"
#include "view/render/heat_map_look.hpp"

namespace bm {

namespace {

constexpr EnumArray<Need, std::string_view> warningIcons{
    "popupnoroad", "popupnorail", "popupnofreshwater", "popupnopower", "popupnowater", "popupnofood", "popupnotrash"};

constexpr double warnedShade = 0.35;
constexpr double burningShade = 0.5;
constexpr Color footprintGrey = Color::grey(0.4);
/// A padlock's shade lies flat on its five tiles by five, behind all that stands on them.
constexpr double padlockSetBack = 4 * tileH;
constexpr double inFrontOfAll = 1e9;

/// All animations start on a whole second, so that the lights of a runway flash together.
double untilNextSecond(const EventLoop& loop) {
    return 1000 - std::fmod(loop.nowMs(), 1000);
}

double alphaOf(EyeLook look) {
    switch (look) {
    case EyeLook::HalfTree: return 0.5;
    case EyeLook::Colored: return 0;
    case EyeLook::Faded: return 0.3;
    default: return 1;
    }
}

} // namespace

BuildingGraphic::BuildingGraphic(const RenderContext& context, TilePos anchor)
    : context_(context), anchor_(anchor), kind_(*building().spec),
      textureReference_(context.art.textureBuffer.pickVariant(kind_)), group_(context.layers.hidden.addGroup()) {
    MapArt& art = context.art;
    const Picture picture = art.textureBuffer.getTexture(textureReference_);
    image_ = group_.addImage(picture, {.at = {0, tileH / 2}, .size = pictureSize(kind_), .anchor = anchors::bottom});
    if (kind_.isPadlock()) {
        standingPadlock_ = context.layers.hidden.addImage(
            art.standingPadlock, {.at = footprintCentre() + Vec2{0, tileH / 2}, .anchor = anchors::bottom});
        standingPadlock_.setZ(depthKey(anchor_, 1));
    } else {
        image_.setHitMask(picture);
        image_.countEveryClick(); // The first selects it, and the second picks it up.
        image_.onTouch([this](const Touch& touch) {
            return takesTouches() && context_.view.buildingTouched.offer(anchor_, touch);
        });
    }

    animation_ = getBuildingAnimation(art, group_, kind_, building().mirrorBuilding);
    animation_.play(untilNextSecond(art.display.loop()));
    if (BuildingEffects::areNeeded(building()))
        effects_ = std::make_unique<BuildingEffects>(context, building(), group_);
    place();
}

BuildingGraphic::~BuildingGraphic() {
    group_.remove();
    diamond_.remove();
    badge_.remove();
    standingPadlock_.remove();
}

Vec2 BuildingGraphic::footprintCentre() const {
    return gridToScreenXY(anchor_) - Vec2{0, (kind_.size - 1) * tileH / 2};
}

bool BuildingGraphic::takesTouches() const {
    return isDragged() || (!context_.isForSale(anchor_) && eyeLook_ != EyeLook::Faded);
}

void BuildingGraphic::setPresence(Presence presence) {
    const LayerStack& layers = context_.layers;
    const bool shown = presence != Presence::Hidden;
    const bool liesFlat = (kind_.isRunway || kind_.isTaxiway) && presence != Presence::Portrait;
    context_.put(group_, liesFlat ? layers.road : layers.building, shown);
    context_.put(standingPadlock_, layers.building, shown && presence != Presence::Portrait);
    context_.put(diamond_, layers.eyeTool, shown);
    context_.put(badge_, layers.eyeToolLevel, shown);

    if (std::exchange(presence_, presence) == Presence::Hidden) isFresh_ = true;
    switchEffects();
}

void BuildingGraphic::applyLook(const BuildingMarks& marks, bool isLandHighlighted) {
    place();
    animation_.setVisible(!marks.isAnimationHidden);
    updateWarning();
    updateEyeLook();
    updateEffects();
    updateShade(isLandHighlighted);
    updateFade(marks);
    updateLevelBar();
    updateWash(marks.tint);
    isFresh_ = false;
}

void BuildingGraphic::place() const {
    const bool dragged = isDragged();
    const bool mirrored = dragged ? context_.mode.drag->mirrored : building().mirrorBuilding;
    group_.setPosition(gridToScreenXY(dragged ? context_.mode.drag->at : anchor_));
    group_.setScale({mirrored ? -1.0 : 1.0, 1});
    warningIcon_.setScale(group_.scale());

    const double depth = kind_.isPadlock() ? depthKey(anchor_, 1) - padlockSetBack : depthKey(anchor_, kind_.size);
    group_.setZ(dragged ? inFrontOfAll : depth);
    group_.setVisible(!dragged && !(kind_.isPadlock() && presence_ == Presence::Portrait));
    group_.setHitTestable(dragged);
}

void BuildingGraphic::updateWarning() {
    const bool warns = building().warningDisplayed && !building().activeBuilding && context_.city.gameStats.gates.myMap;
    const std::optional<Need> need = warns ? warnedNeed(building()) : std::nullopt;
    const std::string_view warning = need ? warningIcons[*need] : "";
    if (std::exchange(warning_, warning) == warning) return;

    warningIcon_.remove();
    if (!need) return;
    warningIcon_ = group_.addImage(context_.art.icon(warning),
                                   {.at = {0, -kind_.height - tileH / 2}, .size = Vec2{60, 60}, .alpha = 0});
    warningIcon_.setName(warning);
    // Mirrored twice, it reads the right way round.
    warningIcon_.setScale(group_.scale());
    warningIcon_.tweenTo({.alpha = 1}, {.time = 500, .delay = 500, .easing = easing::inSine});
    setFill(warningIcon_, eyeLook_ == EyeLook::Faded ? Wash{} : wash_);
}

void BuildingGraphic::updateEyeLook() {
    const ViewMode& mode = context_.mode;
    const bool isBeingPlanted = mode.tool == Tool::Trees && context_.city.uiMoves.isInCache(anchor_);
    const bool applies = mode.eyeTool && !context_.city.map.isTileLocked(anchor_) && !isDragged() && !isBeingPlanted;
    const EyeLook look = applies ? eyeLookOf(kind_, mode.eyeToolCategory) : EyeLook::Plain;
    if (std::exchange(eyeLook_, look) != look) {
        for (const DisplayObject& child : group_.children()) {
            if (child != warningIcon_) child.setAlpha(alphaOf(look));
        }
    }
    updateBadge();
}

void BuildingGraphic::updateBadge() {
    const bool isWanted = eyeLook_ != EyeLook::Plain && !context_.mode.eyeToolCategory && building().upgrade > 0;
    if (!isWanted) return badge_.remove();

    const Picture number = context_.art.icon(std::to_string(building().upgrade));
    if (badge_.picture() == number) return;
    badge_.remove();
    badge_ =
        context_.layers.eyeToolLevel.addImage(number, {.at = footprintCentre(), .scale = kind_.isTree() ? 0.4 : 0.45});
}

void BuildingGraphic::updateEffects() {
    const bool burns = building().isOnFire;
    if (burns && !effects_) effects_ = std::make_unique<BuildingEffects>(context_, building(), group_);
    if (!effects_) return;

    const ViewMode& mode = context_.mode;
    effects_->fitToZoom();
    if (!burns) {
        effects_->putOutFire();
    } else if (!effects_->isBurning() && !mode.gridView) {
        effects_->startFire();
    }
    switchEffects();

    const bool isNatural = mode.isNatural() && !mode.eyeTool;
    const bool hasReturned = !std::exchange(wasNatural_, isNatural) && isNatural;
    if ((isFresh_ || hasReturned) && presence_ != Presence::Portrait) effects_->runEmitterSoon();
}

void BuildingGraphic::switchEffects() const {
    if (!effects_) return;
    const ViewMode& mode = context_.mode;
    const bool isLive = presence_ != Presence::Hidden && presence_ != Presence::Portrait;
    effects_->switchEmitters(isLive && mode.emittersOn && mode.hasDetail && mode.isNatural() &&
                             eyeLook_ == EyeLook::Plain);
    effects_->switchFire(isLive && !mode.gridView);
    effects_->showRocket(presence_ != Presence::Portrait);
}

void BuildingGraphic::updateShade(bool isLandHighlighted) {
    double shade = 1;
    if (building().isOnFire) {
        shade = burningShade;
    } else if (!warning_.empty()) {
        shade = warnedShade;
    } else if (context_.isForSale(anchor_) && !kind_.isPadlock() && !isLandHighlighted) {
        shade = lockedShade.r;
    }
    const double before = std::exchange(shade_, shade);
    if (before == shade) return;

    std::optional<Timing> timing;
    if (shade == warnedShade) {
        timing = {.time = 500, .delay = 1000};
    } else if (before == warnedShade || before == burningShade) {
        timing = {.time = before == burningShade ? 3000.0 : 500.0};
    }
    const std::array<Shape, 2> shaded{image_, animation_};
    for (std::size_t i = 0; i < shaded.size(); ++i) {
        shading_[i].cancel();
        if (timing && !isFresh_) {
            shading_[i] = shaded[i].tweenTo({.color = Color::grey(shade)}, *timing);
        } else {
            shaded[i].setColor(Color::grey(shade));
        }
    }
}

std::optional<double> BuildingGraphic::toolFade() const {
    const ViewMode& mode = context_.mode;
    if (mode.eyeTool || kind_.isTree() || kind_.isPadlock() || tile().isRoad() || tile().isRailway() || isDragged()) {
        return std::nullopt;
    }
    if (mode.drag && mode.drag->fadesNeighbours) {
        const TileRect near = footprint(anchor_, kind_.size).clippedTo(tilesAround(mode.drag->at, buildingAlphaReach));
        const TilePos offset = near.last - mode.drag->at;
        if (!near.empty()) return buildingAlpha(offset.x, offset.y);
    }
    if (mode.buildingAlpha < 1 && !context_.city.map.isTileLocked(anchor_)) return mode.buildingAlpha;
    return std::nullopt;
}

void BuildingGraphic::updateFade(const BuildingMarks& marks) {
    const ViewMode& mode = context_.mode;
    const std::optional<double> fade = toolFade();
    group_.setAlpha(marks.alpha ? *marks.alpha : fade.value_or(1));
    standingPadlock_.setAlpha(group_.alpha());

    const bool toolWantsFootprint = fade && (mode.showsFootprints || mode.drag) && !kind_.isLandscape();
    const bool eyeWantsFootprint = eyeLook_ == EyeLook::Faded && !kind_.onRoad;
    if (eyeLook_ == EyeLook::Colored) {
        showDiamond(eyeToolColor(kind_.type));
    } else if ((toolWantsFootprint || eyeWantsFootprint) && !tile().isWater) {
        showDiamond(footprintGrey);
    } else {
        showDiamond(std::nullopt);
    }
}

void BuildingGraphic::showDiamond(std::optional<Color> color) {
    if (!color) return diamond_.remove();
    if (!diamond_) {
        const Vec2 half = tileSize * kind_.size / 2;
        const Picture squares = context_.art.icon("eyetoolgrid" + std::to_string(std::min(kind_.size, 3)));
        diamond_ =
            context_.layers.eyeTool.addImage(squares, {.at = footprintCentre(), .size = half * 2, .alpha = 0.75});
        diamond_.setCornerOffsets({{{half.x, 0}, {0, half.y}, {-half.x, 0}, {0, -half.y}}});
        diamond_.onTouch([this](const Touch& touch) {
            return eyeLook_ == EyeLook::Colored && context_.view.diamondTouched.offer(anchor_, touch);
        });
    }
    diamond_.setColor(*color);
}

void BuildingGraphic::updateLevelBar() {
    const int wanted = context_.mode.heatLayerOnShow();
    if (std::exchange(heatLayerShown_, wanted) == wanted) return;
    levelBar_.remove();
    levelBar_ = wanted > 0 ? addLevelBar(context_, anchor_, group_) : Image();
}

void BuildingGraphic::updateWash(Tint tint) {
    const ViewMode& mode = context_.mode;
    Wash wash;
    if (tint != Tint::Clear) {
        wash = Wash::of(tint);
    } else if (mode.gridView) {
        wash = context_.heatAt(anchor_).wash();
    } else if (mode.isSubwayView()) {
        wash = {"colouriseflat"};
    } else if (eyeLook_ == EyeLook::Faded) {
        wash = {"eyetool"};
    }
    if (std::exchange(wash_, wash) == wash) return;

    setFill(group_, wash);
    setFill(standingPadlock_, wash);
    setFill(levelBar_, {});
    if (eyeLook_ == EyeLook::Faded) setFill(warningIcon_, {});
}

} // namespace bm
