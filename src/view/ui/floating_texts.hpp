/// Messages and earnings that rise from the map and fade.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace bm {

struct Ui;

class FloatingTexts {
public:
    /// `messageLayer` lies in map space. It may be cleared at any time.
    FloatingTexts(Ui& ui, Group messageLayer) : ui_(ui), layer_(std::move(messageLayer)) {}

    /// Over a tile, or over the map's origin if either coordinate is 0. The text is already translated.
    void animateText(TilePos tile, std::string text, std::optional<double> delayMs = {});
    /// Over a point of the ground, in map space.
    void animateTextAt(Vec2 point, std::string text);

    /// Over `point` (map space), or else over the tile.
    void showFare(int fare, TilePos tile, std::optional<Vec2> point = {});

private:
    double sizeForZoom(double smallest) const;
    Label takeRewardLabel();
    void floatUp(const DisplayObject& label, std::function<void()> onGone) const;

    Ui& ui_;
    Group layer_;
    std::vector<Label> rewardLabels_; ///< One that is hidden is free.
    Scope scope_;
};

} // namespace bm
