#include "view/scene/suspension.hpp"

#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr double wakeDelayMs = 200;
/// After a sleep the network takes a moment to come back.
constexpr double reconnectMs = 5000;

} // namespace

Suspension::Suspension(SceneContext& scene) : scene_(scene) {
    scene.ui.loop.suspended.connect(scope_, [this] { onSuspend(); });
    scene.ui.loop.resumed.connect(scope_, [this] { onResume(); });
    scene.ui.loop.slept.connect(scope_, [this] { onSlept(); });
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
    if (!isAsleep_ || waking_.active()) return;
    waking_ = scene_.ui.loop.after(scope_, wakeDelayMs, [this] { wake(); });
}

/// A closed lid puts no window away.
void Suspension::onSlept() {
    if (!scene_.gameStats.gates.loaded || isAsleep_) return;
    scene_.storage.checkServerCopy();
    waking_ = scene_.ui.loop.after(scope_, reconnectMs, [this] { catchUp(); });
}

void Suspension::wake() {
    isAsleep_ = false;
    scene_.city.traffic->resume();
    ++scene_.gameStats.identity.resumeCount;
    scene_.ui.sfx.onResume();

    catchUp();
}

/// The server's clock is right, and another device may have played on.
void Suspension::catchUp() const {
    Online& online = scene_.online;
    if (online.link.testConnection()) online.cloud.getTime(scope_);
    scene_.storage.checkServerCopy();
}

} // namespace bm
