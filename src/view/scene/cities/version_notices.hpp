/// The panels that tell the player about the version of the game and of the save.
#pragma once

#include "engine/system/scope.hpp"

#include <functional>
#include <string_view>

namespace bm {

struct SceneContext;

class VersionNotices {
public:
    explicit VersionNotices(SceneContext& scene) : scene_(scene) {}

    /// These two wait until the city is loaded, and show once in a run. The second is shown even after the first,
    /// which it otherwise replaces.
    void showGameUpdatedNotice();
    void showOldVersionNotice();
    /// Another device has played further.
    void showNewerSaveNotice(std::string_view model, std::string_view date, int level) const;
    /// The saved city could neither be read nor restored. It waits until the stand-in is on show.
    void showNoCityWarning(bool mayComeBack);
    /// A file of the saved city is left alone, and nothing is saved. It waits likewise.
    void showUnreadableSaveNotice();

private:
    void onceLoaded(std::function<void()> show);

    SceneContext& scene_;
    bool shownUpgradeMessage_ = false;
    bool shownOldVersionNotice_ = false;
    Scope scope_;
};

} // namespace bm
