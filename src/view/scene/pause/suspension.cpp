#include "view/scene/pause/suspension.hpp"

#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "engine/system/device.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/scene_context.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/ui/ui.hpp"

namespace bm {

Suspension::Suspension(SceneContext& scene) : scene_(scene) {
    scene.ui.loop.suspended.connect(scope_, [this] { onSuspend(); });
    scene.ui.loop.resumed.connect(scope_, [this] { onResume(); });
}

void Suspension::onSuspend() {
    scene_.cameraControl->setKeyZoom(0);
    waking_.cancel();
    if (!scene_.gameStats.gates.loaded || isAsleep_) return;

    scene_.placement->cancelPlacement();
    scene_.ui.sfx.onSuspend();
    isAsleep_ = true;
    scene_.city.traffic->suspend();
    scene_.storage.saveMap(saveAndUploadNow);
}

void Suspension::onResume() {
    constexpr double wakeDelayMs = 200;
    if (!isAsleep_ || waking_.active()) return;
    waking_ = scene_.ui.loop.after(scope_, wakeDelayMs, [this] { wake(); });
}

void Suspension::wake() {
    isAsleep_ = false;
    scene_.city.traffic->resume();
    ++scene_.gameStats.identity.resumeCount;
    scene_.ui.sfx.onResume();

    Online& online = scene_.online;
    if (online.link.testConnection()) online.cloud.getTime();
    online.cloud.getLastDevice(scope_, [this](const LastDevice& last) { warnOfNewerSave(last); });
}

void Suspension::warnOfNewerSave(const LastDevice& last) const {
    const bool isElsewhere = last.device != getDeviceModel(scene_.ui.device.facts());
    if (!isElsewhere || last.level <= scene_.gameStats.progress.level) return;
    scene_.storage.yieldToNewerSave(last.device, last.gameTime, last.level);
}

} // namespace bm
