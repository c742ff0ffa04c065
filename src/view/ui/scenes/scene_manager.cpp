#include "view/ui/scenes/scene_manager.hpp"

#include "base/log.hpp"
#include "view/ui/scenes/overlay_result.hpp"
#include "view/ui/scenes/scene_effects.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/panels.hpp"

#include <algorithm>
#include <iterator>
#include <stdexcept>

namespace bm {
namespace {

/// Time for the scene below to take its picture before the overlay covers it.
constexpr double overlayDelayMs = 50;
constexpr double overlayFadeMs = 100;
constexpr double delayedRemovalMs = 1000;
constexpr double defaultChangeMs = 500;

/// Of two objects, the one with the greater list is drawn later. A removed one has the least.
std::vector<std::ptrdiff_t> drawingOrder(const DisplayObject& object) {
    const Group parent = object.parent();
    if (!parent) return {};
    const std::vector<DisplayObject> siblings = parent.children();
    std::vector<std::ptrdiff_t> places = drawingOrder(parent);
    places.push_back(std::ranges::find(siblings, object) - siblings.begin());
    return places;
}

} // namespace

SceneManager::SceneManager(Ui& ui) : ui_(ui), stage_(ui.display.stage().addGroup()) {
    ui.display.input().keyPressed.connect(scope_, [this](const Key& key) { return onKey(key); });
    ui.loop.lowMemory.connect(scope_, [this] { purgeOldest(); });
    ui.loop.on(FramePhase::Cleanup, scope_, [this] { std::exchange(retired_, {}); });
}

SceneManager::~SceneManager() {
    shutDown();
}

void SceneManager::shutDown() {
    scope_.reset();
    change_.reset();
    overlay_.reset();
    lingering_.clear();
    retired_.clear();
    std::exchange(scenes_, {});
    stage_.remove();
}

const SceneManager::Factory& SceneManager::factoryOf(std::string_view name) const {
    const auto found = factories_.find(name);
    if (found == factories_.end()) throw std::invalid_argument("no scene is called " + std::string(name));
    return found->second;
}

std::unique_ptr<Scene> SceneManager::make(std::string_view name, const std::any& request) {
    const Factory& factory = factoryOf(name);
    const Group view = stage_.addGroup();
    try {
        return factory({ui_, view}, request);
    } catch (...) {
        view.remove();
        throw;
    }
}

void SceneManager::retire(std::unique_ptr<Scene> scene) {
    Scene& leaving = *retired_.emplace_back(std::move(scene));
    ui_.loop.protect([&] { leaving.destroyScene(); });
    leaving.scope.reset();
    leaving.view.remove();
}

Shape SceneManager::addBlocker() const {
    ui_.display.input().takeTouches();
    Shape blocker = addTouchArea(stage_, ui_.screen().centre(), ui_.screen().size() * 3);
    blocker.swallowTouches();
    return blocker;
}

void SceneManager::blockTouches(bool blocked) {
    changeBlocker_.remove();
    if (blocked) changeBlocker_ = addBlocker();
}

Scene* SceneManager::getScene(std::string_view name) const {
    if (overlay_ && name == overlayName_) return overlay_.get();
    const auto found = scenes_.find(name);
    return found == scenes_.end() ? nullptr : found->second.get();
}

// Overlays.

void SceneManager::showOverlay(std::string_view name, std::any request) {
    factoryOf(name);
    if (isOverlay()) return;

    overlayName_ = name;
    overlayBlocker_ = addBlocker();
    ui_.loop.after(scope_, overlayDelayMs, [this, request = std::move(request)] { buildOverlay(request); });
    if (Scene* below = getScene(current_)) below->overlayBegan(name);
}

void SceneManager::buildOverlay(const std::any& request) {
    // An overlay that cannot be built ends at once, or the city would stay frozen behind nothing.
    if (!ui_.loop.protect([&] { overlay_ = make(overlayName_, request); })) return endOverlay({});

    Scene& overlay = *overlay_;
    blockTouches(true);
    overlay.view.setAlpha(0);
    overlay.view.fadeIn(overlayFadeMs);
    ui_.loop.after(overlay.scope, overlayFadeMs, [this, &overlay] {
        blockTouches(false);
        overlay.enterScene();
        logLine("showing {}", overlayName_);
    });
    overlay.willEnterScene();
}

void SceneManager::hideOverlay() {
    hideOverlay({});
}

void SceneManager::hideOverlay(const OverlayResult& result, OverlayRemoval removal) {
    if (!overlay_) return;
    std::unique_ptr<Scene> overlay = std::move(overlay_);
    ui_.loop.protect([&] {
        overlay->exitScene();
        overlay->didExitScene();
    });

    if (removal == OverlayRemoval::Now) {
        retire(std::move(overlay));
    } else {
        overlay->scope.reset();
        overlay->view.setVisible(false);
        lingering_.push_back(std::move(overlay));
        ui_.loop.after(scope_, delayedRemovalMs, [this] {
            retire(std::move(lingering_.front()));
            lingering_.erase(lingering_.begin());
        });
    }
    endOverlay(result);
}

void SceneManager::endOverlay(const OverlayResult& result) {
    overlayBlocker_.remove();
    blockTouches(false);
    const std::string name = std::exchange(overlayName_, {});
    if (Scene* below = getScene(current_)) below->overlayEnded(name, result);
}

// What is on top.

void SceneManager::holdInput(const DisplayObject& dialog, std::function<void()> onEscape) {
    std::erase_if(inputHolders_, [&](const InputHolder& holder) { return !holder.dialog || holder.dialog == dialog; });
    inputHolders_.push_back({dialog, std::move(onEscape)});
}

bool SceneManager::isUserInput() const {
    return std::any_of(inputHolders_.begin(), inputHolders_.end(),
                       [](const InputHolder& holder) { return holder.dialog.alive(); });
}

bool SceneManager::onKey(const Key& key) {
    if (key.name != "escape") return false;
    // The rest of a press that closed a dialog must not reach the screen below it.
    if (!key.down) return std::exchange(isEscapeTaken_, false);
    if (key.isRepeat) return isEscapeTaken_ || isUserInput();

    isEscapeTaken_ = isUserInput();
    if (!isEscapeTaken_) return false;
    const InputHolder topmost =
        std::ranges::max(inputHolders_, {}, [](const InputHolder& holder) { return drawingOrder(holder.dialog); });
    if (topmost.onEscape) topmost.onEscape();
    return true;
}

// Full scenes.

Scene& SceneManager::loadScene(std::string_view name, const std::any& request) {
    if (const auto found = scenes_.find(name); found != scenes_.end()) return *found->second;

    std::unique_ptr<Scene> scene = make(name, request);
    scene->view.setVisible(false);
    scene->view.toBack();
    return *(scenes_[std::string(name)] = std::move(scene));
}

void SceneManager::gotoScene(std::string_view name, const SceneChange& change, const std::any& request) {
    hideOverlay();
    if (name == current_) return reloadScene();

    const bool hasEffect = !change.effect.empty();
    const SceneEffect& effect = sceneEffect(hasEffect ? change.effect : "crossFade");
    const double time = hasEffect ? change.time.value_or(defaultChangeMs) : 0;
    factoryOf(name);

    Group oldView;
    if (Scene* old = getScene(current_)) {
        old->exitScene();
        oldView = old->view;
    }
    previous_ = std::exchange(current_, name);
    change_.reset();

    const Group view = loadScene(current_, request).view;
    view.cancelTweens();
    view.setVisible(false);
    effect.in.applyTo(view);
    effect.sceneAbove ? view.toFront() : view.toBack();
    blockTouches(true);

    oldView.cancelTweens();
    oldView.tweenTo(effect.out.goal(), {.time = time, .easing = effect.easing});
    if (effect.concurrent || !oldView) return transitionIn(effect, time, oldView);
    ui_.loop.after(change_, time, [this, &effect, time, oldView] { transitionIn(effect, time, oldView); });
}

void SceneManager::transitionIn(const SceneEffect& effect, double time, const Group& oldView) {
    if (Scene* old = getScene(previous_)) old->didExitScene();
    Scene* scene = getScene(current_);
    if (!scene) return blockTouches(false);

    if (effect.hideOnOut) oldView.setVisible(false);
    scene->view.setVisible(true);
    scene->view.tweenTo(ScenePose().goal(), {.time = time, .easing = effect.easing});
    ui_.loop.after(change_, time, [this, oldView] { finishChange(oldView); });
    scene->willEnterScene();
}

void SceneManager::finishChange(const Group& oldView) {
    blockTouches(false);
    oldView.setVisible(false);
    std::erase(entered_, current_);
    entered_.push_back(current_);
    if (Scene* scene = getScene(current_)) scene->enterScene();
    if (purgeOnSceneChange) purgeAll();
}

void SceneManager::reloadScene() {
    if (current_.empty()) return;
    hideOverlay();
    if (Scene* scene = getScene(current_)) scene->exitScene();
    reloadStep(0);
}

void SceneManager::reloadStep(int step) {
    static constexpr std::array events{&Scene::didExitScene, &Scene::willEnterScene, &Scene::enterScene};
    if (step == std::ssize(events)) return;
    ui_.loop.after(change_, 1, [this, step] {
        Scene& scene = loadScene(current_);
        scene.view.setVisible(true);
        reloadStep(step + 1);
        (scene.*events[step])();
    });
}

void SceneManager::removeScene(std::string_view name) {
    const auto found = scenes_.find(name);
    if (found == scenes_.end()) return;
    auto entry = scenes_.extract(found);
    std::erase(entered_, entry.key());
    retire(std::move(entry.mapped()));
}

void SceneManager::purgeAll() {
    const std::vector<std::string> latestFirst(entered_.rbegin(), entered_.rend());
    for (const std::string& name : latestFirst) {
        if (name != current_) removeScene(name);
    }
}

void SceneManager::removeAll() {
    hideOverlay();
    purgeAll();
}

void SceneManager::purgeOldest() {
    if (!disableAutoPurge && entered_.size() > 2 && entered_.front() != current_) removeScene(entered_.front());
}

} // namespace bm
