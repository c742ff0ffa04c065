/// Owns the game's screens: the current scene, and at most one overlay above it.
#pragma once

#include "view/ui/scenes/scene.hpp"

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace bm {

struct SceneEffect;

struct SceneChange {
    std::string_view effect;    ///< without one the change is immediate
    std::optional<double> time; ///< ms; 500 for an effect without a time
};

enum class OverlayRemoval {
    Now,
    Delayed, ///< unseen at once, but removed a second later
};

/// A request is one of the structs of `screens`.
class SceneManager {
public:
    explicit SceneManager(Ui& ui);
    ~SceneManager();

    /// Registers a screen: `add<screens::CityInfo, CityInfoOverlay>(city, online)`. It is made with
    /// `(SceneSetup, request, needs...)`, or without the request if it takes none. The needs are kept by reference.
    template <typename Request, typename Made, typename... Needs>
    void add(Needs&... needs) {
        factories_[std::string(Request::name)] = [&needs...](const SceneSetup& setup, const std::any& request) {
            if constexpr (std::is_constructible_v<Made, const SceneSetup&, const Request&, Needs&...>) {
                const auto* given = std::any_cast<Request>(&request);
                return std::make_unique<Made>(setup, given ? *given : Request{}, needs...);
            } else {
                return std::make_unique<Made>(setup, needs...);
            }
        };
    }

    // Overlays.

    /// Tells the current scene at once, and builds the overlay 50 ms later. Ignored while another is pending or up.
    template <typename Request>
    requires requires { Request::name; }
    void showOverlay(Request request) { showOverlay(Request::name, std::move(request)); }
    /// Throws std::invalid_argument for a name that was never added.
    void showOverlay(std::string_view name, std::any request = {});

    /// Ends the overlay and hands the result to the current scene. Does nothing before the overlay is built.
    void hideOverlay(const OverlayResult& result, OverlayRemoval removal = OverlayRemoval::Now);
    void hideOverlay();

    /// From the request until the overlay is hidden.
    bool isOverlay() const { return !overlayName_.empty(); }
    /// The scene name of that overlay, or nothing.
    const std::string& activeScene() const { return overlayName_; }

    // What is on top.

    /// Whether anything lies over the current scene: an overlay, from the moment that it is asked for, or a dialog or
    /// a loading screen, to the end of its closing fade. The scene then takes no input and opens nothing unasked.
    bool isCovered() const { return isFrozen() || isUserInput(); }
    /// Whether it is covered wholly, so that nothing in it need move.
    bool isFrozen() const { return isOverlay() || still_.alive(); }
    /// Whether a dialog or a loading screen is up, over the scene or over the overlay.
    bool isUserInput() const;

    /// Until it ends, `dialog` covers the scene. While no other is drawn above it, Escape goes to it and to nobody
    /// else. A second call replaces `onEscape`.
    void holdInput(const DisplayObject& dialog, std::function<void()> onEscape = {});
    /// The scene is frozen for as long as this picture stands in for it.
    void freezeBehind(Owner still) { still_ = std::move(still); }

    // Full scenes.

    void gotoScene(std::string_view name, const SceneChange& change = {}, const std::any& request = {});
    /// Makes a scene without showing it.
    Scene& loadScene(std::string_view name, const std::any& request = {});
    /// Leaves the current scene and enters it again.
    void reloadScene();
    void removeScene(std::string_view name);
    /// Removes every scene that has been entered, except the current one.
    void purgeAll();
    /// The same, after hiding the overlay.
    void removeAll();
    /// Destroys every scene at once and tells none, for when the game ends before what its scenes refer to.
    void shutDown();

    /// A loaded scene or the overlay; null if there is none of that name.
    Scene* getScene(std::string_view name) const;
    const std::string& getCurrentSceneName() const { return current_; }
    const std::string& getPrevious() const { return previous_; }

    bool disableAutoPurge = false;
    bool purgeOnSceneChange = false;

private:
    using Factory = std::function<std::unique_ptr<Scene>(const SceneSetup&, const std::any&)>;

    struct InputHolder {
        DisplayObject dialog;
        std::function<void()> onEscape;
    };

    const Factory& factoryOf(std::string_view name) const;
    std::unique_ptr<Scene> make(std::string_view name, const std::any& request);
    void retire(std::unique_ptr<Scene> scene);
    Shape addBlocker() const;
    void blockTouches(bool blocked);

    void buildOverlay(const std::any& request);
    void endOverlay(const OverlayResult& result);
    void transitionIn(const SceneEffect& effect, double time, const Group& oldView);
    void finishChange(const Group& oldView);
    void reloadStep(int step);
    void purgeOldest();
    bool onKey(const Key& key);

    Ui& ui_;
    std::map<std::string, Factory, std::less<>> factories_;
    std::map<std::string, std::unique_ptr<Scene>, std::less<>> scenes_;
    std::vector<std::string> entered_; ///< least recently first
    std::string current_;
    std::string previous_;

    std::string overlayName_;
    std::unique_ptr<Scene> overlay_;
    std::vector<std::unique_ptr<Scene>> lingering_; ///< hidden overlays whose removal is delayed
    std::vector<std::unique_ptr<Scene>> retired_;   ///< removed; freed when the frame ends

    Group stage_;
    Shape changeBlocker_;
    Shape overlayBlocker_;
    std::vector<InputHolder> inputHolders_;
    Owner still_;
    bool isEscapeTaken_ = false;
    Scope change_;
    Scope scope_;
};

} // namespace bm
