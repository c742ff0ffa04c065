#include "view/overlays/shared/city_visit.hpp"

#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/state/game_stats.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/scenes/overlay.hpp"

namespace bm {
namespace {

void fetchCity(Overlay& overlay, const LeaderboardEntry& city) {
    SceneContext& scene = cityScene(overlay.ui);
    const auto giveUp = [&overlay, &scene] {
        overlay.close(results::Visit{});
        scene.online.link.showNoConnection();
    };
    if (!scene.online.link.isOnline()) return giveUp();
    scene.storage.getMap(overlay.scope, city.deviceID, [&overlay, &scene, city, giveUp](bool isOnShow) {
        if (!isOnShow) return giveUp();
        ++scene.gameStats.counters.citiesVisited;
        scene.simulation.reCalculateStatsFull(overlay.scope, [&overlay, city] { overlay.close(results::Visit{city}); });
    });
}

} // namespace

void visitCity(Overlay& overlay, const LeaderboardEntry& city) {
    SceneContext& scene = cityScene(overlay.ui);
    if (scene.citySwitch->isCardUp()) return;
    if (!scene.online.link.isOnline()) {
        return msgbox(overlay.ui, "error", "you must be connected to the internet to view other cities");
    }
    scene.storage.leaveHome();
    const auto leave = [&overlay, visit = Owner(overlay.scope), mapOnShow = Owner(scene.city.map.scope())] {
        if (visit.alive() && mapOnShow.alive()) overlay.close(results::Visit{});
    };
    scene.citySwitch->hideCity({.name = city.name,
                                .population = static_cast<double>(city.residential),
                                .level = city.level,
                                .likes = static_cast<double>(city.likes),
                                .rating = city.cityRating},
                               leave);
    overlay.view.tweenTo({.alpha = 0}, {.time = 100, .onComplete = [&overlay, city] { fetchCity(overlay, city); }});
}

} // namespace bm
