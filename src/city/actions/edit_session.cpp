#include "city/actions/edit_session.hpp"

#include "city/simulation/rebuilds.hpp"
#include "city/world/city.hpp"
#include "city/world/map_rebuild.hpp"

namespace bm {

EditSession::EditSession(City& city, UiMode mode) : city_(city) {
    city.screen.uiMode = mode;
    city.gameStats.settings.manualMode = false;
    city.uiMoves.clear();
}

void EditSession::tap(TilePos at) {
    if (!isOnMap(at)) return;
    if (city_.map.isTileLocked(at)) return refuse(at, "land is not unlocked yet");
    anchor_ = apply(at);
}

bool EditSession::commit() {
    if (!isAffordable()) {
        cancel();
        return false;
    }
    city_.uiMoves.settle();
    city_.gameStats.settings.manualMode = false;
    const bool changed = keep();
    if (changed) {
        rebuildBuildings(city_);
        rebuildWater(city_);
    }

    if (!city_.uiMoves.empty()) ++city_.gameStats.counters.otherDeeds;
    city_.screen.uiMode = {};
    city_.uiMoves.clear();
    tidyUp(true);
    return changed;
}

void EditSession::cancel() {
    redrawFromCache(city_);
    city_.screen.uiMode = {};
    tidyUp(false);
    city_.traffic->startPeople();
}

std::optional<TileRect> EditSession::blockTo(TilePos at) const {
    if (!anchor_ || *anchor_ == at) return {};
    return TileRect{{std::min(at.x, anchor_->x), std::min(at.y, anchor_->y)},
                    {std::max(at.x, anchor_->x), std::max(at.y, anchor_->y)}};
}

bool EditSession::isTooLarge(TileRect block, TilePos tapped) const {
    const bool tooLarge = (block.width() - 1) * (block.height() - 1) > blockLimit;
    if (tooLarge) refuse(tapped, "too many changes");
    return tooLarge;
}

void EditSession::refuse(TilePos at, std::string_view reason) const {
    city_.feedback->animateText(at, city_.language.translate(reason));
}

std::int64_t EditSession::countAdded() const {
    return std::ranges::count_if(city_.uiMoves.entries(), &Move::added);
}

} // namespace bm
