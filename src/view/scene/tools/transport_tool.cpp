#include "view/scene/tools/transport_tool.hpp"

#include "city/state/game_stats.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/network_views.hpp"
#include "view/scene/tools/tool_banner.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/ui.hpp"

namespace bm {

TransportTool::TransportTool(SceneContext& scene, TransportKit kit)
    : EditTool(scene), drawing_(scene.city, kit.network, kit.firstChoice), guides_(scene),
      palette_(scene, openBar(), kit, [this](Piece piece) { choose(piece); }) {
    const ToolBanner& banner = *scene.tools->banner();
    banner.addSwitch(scene.ui.translate("manual mode"), scene.gameStats.settings.manualMode);
    banner.bottom().onFrame([this] { guides_.drawWhatIsInView(); });
    showNetworkView(scene, kit.network);
}

void TransportTool::choose(Piece piece) {
    drawing_.choose(piece);
    guides_.show(drawing_);
}

void TransportTool::show() {
    guides_.show(drawing_);
    if (palette_.selected() != drawing_.piece()) palette_.select(drawing_.piece());
}

void TransportTool::finish(bool wasKept) {
    const Network network = drawing_.network();
    guides_.clear();
    hideNetworkView(scene_, network);
    scene_.tools->done.emit(toolFor(network), wasKept);
}

} // namespace bm
