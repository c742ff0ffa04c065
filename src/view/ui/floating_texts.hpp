/// Messages and earnings that rise from the map and fade.
#pragma once

#include "base/tile_pos.hpp"
#include "city/actions/fares.hpp"
#include "engine/display/group.hpp"

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace bm {

struct City;
struct Ui;

class FloatingTexts {
public:
    /// `messageLayer` lies in map space. It may be cleared at any time.
    FloatingTexts(Ui& ui, City& city, Group messageLayer) : ui_(ui), city_(city), layer_(std::move(messageLayer)) {}

    /// Over a tile, or over the map's origin if either coordinate is 0. The text is already translated.
    void animateText(TilePos tile, std::string text, std::optional<double> delayMs = {});
    /// Over a point of the ground, in map space.
    void animateTextAt(Vec2 point, std::string text);

    /// Shows the fare that an arrival earns, if any, over `point` (map space), or else over the tile.
    void animateTransportationReward(TilePos tile, Earner vehicle, std::optional<Vec2> point = {});

private:
    double sizeForZoom(double smallest) const;
    Label takeRewardLabel();
    void floatUp(const DisplayObject& label, std::function<void()> onGone) const;

    Ui& ui_;
    City& city_;
    Group layer_;
    std::vector<Label> rewardLabels_; ///< One that is hidden is free.
    Fares fares_;
    Scope scope_;
};

} // namespace bm
