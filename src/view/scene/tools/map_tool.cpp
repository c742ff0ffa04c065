#include "view/scene/tools/map_tool.hpp"

#include "city/actions/edit_session.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/tool_banner.hpp"
#include "view/scene/tools/tools.hpp"

namespace bm {

ToolBanner& MapTool::openBar() {
    ToolBanner& banner = scene_.tools->showToolBanner();
    banner.addButton("cancel", "closetop", [this] { cancel(); });
    yesButton_ = banner.addButton("confirm", "yes", [this] { confirm(); });
    return banner;
}

void EditTool::tap(TilePos at) {
    session().tap(at);
    show();
}

void EditTool::confirm() {
    if (!session().isAffordable()) return show(); // Trade has gone on since the last tap.
    if (session().commit()) scene_.simulation.reCalculateStats();
    finish(true);
    scene_.tools->close();
    scene_.storage.saveMap();
}

void EditTool::cancel() {
    session().cancel();
    finish(false);
    scene_.tools->close();
}

} // namespace bm
