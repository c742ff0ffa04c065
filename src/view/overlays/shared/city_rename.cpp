#include "view/overlays/shared/city_rename.hpp"

#include "city/online/online.hpp"
#include "city/state/game_stats.hpp"
#include "city/storage/city_storage.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/dialogs/text_entry.hpp"

namespace bm {

void askForCityName(SceneContext& scene, const Label& shownName) {
    std::string& cityName = scene.gameStats.identity.cityName;
    showTextEntry(scene.ui, shownName, {.title = "city name", .button = "RENAME", .text = cityName},
                  [&scene, &cityName, shownName](const std::string& name, bool /*accepted*/) {
                      if (name.empty() || name == cityName) return;
                      shownName.setText(name);
                      scene.online.log.logEvent("city name was " + cityName + " now " + name);
                      cityName = name;
                      ++scene.gameStats.counters.otherDeeds;
                      scene.storage.saveMap(saveAndUploadNow);
                  });
}

} // namespace bm
