/// Hears the city's rules, which know nothing of the screen, and passes each piece of news to the part that shows it.
#pragma once

#include "base/enum_array.hpp"
#include "city/online/online_listener.hpp"
#include "city/simulation/simulation_listener.hpp"
#include "city/storage/storage_listener.hpp"
#include "city/world/feedback.hpp"
#include "view/scene/weather_roll.hpp"
#include "view/ui/widgets/bars.hpp"

#include <cstdint>
#include <string>
#include <string_view>

namespace bm {

struct SceneContext;

class SceneListener : Feedback, SimulationListener, StorageListener, OnlineListener {
public:
    /// Attaches itself in all four roles.
    explicit SceneListener(SceneContext& scene);

private:
    // Feedback
    void play(Sound sound) override;
    void animateText(TilePos tile, const std::string& text) override;
    bool isShowing(TilePos tile) const override;

    // SimulationListener
    void ticked() override;
    void liveTicked() override;
    bool canOverlay() const override;
    void levelGained(const LevelReward& reward) override;
    void levelProgressChanged(double progress) override;
    void demandChanged() override;
    void achievementPaid(const AchievementReward& reward) override;
    void idleTicked() override;
    void showMessage(const GameMessage& message) override;
    void askForRating() override;
    void firstCollectionEnded() override;
    void advisorWarningChanged(bool isWarning) override;
    void cityRecalculated() override;
    void fullRecalculationBegan() override;
    void fullRecalculationProgressed(double fraction) override;
    void fullRecalculationEnded() override;

    // StorageListener
    void showSaveIcon(SaveIcon icon) override;
    void showSaveFailure() override;
    void showLoadingStatus(std::string_view text) override;
    void showNoCityWarning(bool mayComeBack) override;
    void showUnreadableSaveNotice() override;
    void showOldVersionNotice() override;
    void showNewerSaveNotice(std::string_view device, std::string_view date, int level) override;
    void resetBegan() override;
    void takeoverBegan() override;
    void takeoverFailed() override;
    void mapReady(MapArrival arrival) override;

    // OnlineListener
    void msgbox(std::string_view title, std::string_view text) override;
    void showUploadFailure() override;
    void showNewVisits(std::int64_t count) override;

    /// In the message bar, for longer than other messages.
    void warn(const std::string& text) const;

    SceneContext& scene_;
    EnumArray<Sound, std::int64_t> nextFrame_; ///< The first in which each sound may be played again.
    WeatherRoll weatherRoll_;
    LoadingBar loadingBar_;
    Task ratePrompt_;
    Scope scope_;
};

} // namespace bm
