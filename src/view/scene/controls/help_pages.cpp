#include "view/scene/controls/help_pages.hpp"

#include "base/enum_array.hpp"
#include "engine/system/device.hpp"
#include "engine/system/settings.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/ui.hpp"

namespace bm {

void openHelpPage(const SceneContext& scene, HelpPage page) {
    constexpr EnumArray<HelpPage, const char*> files{"help.htm", "FAQ.htm", "whatsnew.htm"};
    scene.ui.device.openUrl(scene.settings.websiteBaseUrl + "games/brindlemark3/" + files[page]);
}

} // namespace bm
