#include "view/scene/cities/visit.hpp"

#include "city/state/game_stats.hpp"
#include "city/storage/city_storage.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/ui.hpp"

namespace bm {

void Visit::begin(const LeaderboardEntry& city) {
    isOn_ = true;
    scene_.citySwitch->playGameNow();
    begun.emit(city);
}

void Visit::goHome() {
    const GameStats& own = scene_.gameStats;
    if (scene_.citySwitch->isCardUp() || own.view.gridView) return;
    scene_.citySwitch->hideCity({.name = own.identity.cityName,
                                 .population = static_cast<double>(own.totals.residential),
                                 .level = own.progress.level,
                                 .likes = static_cast<double>(own.social.myLikes),
                                 .rating = own.social.cityRating});
    isOn_ = false;
    ended.emit();
    scene_.ui.loop.after(scope_, 1000, [this] { scene_.storage.getMyMap(); });
}

} // namespace bm
