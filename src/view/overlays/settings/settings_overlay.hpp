/// The player's control panel. Every change acts at once, and all are saved as it closes.
#pragma once

#include "engine/display/scroll_view.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

#include <string>
#include <string_view>

namespace bm {

struct SceneContext;

class SettingsOverlay : public Overlay {
public:
    /// To `restore`, it offers only the e-mail link, the help and the language.
    SettingsOverlay(const SceneSetup& setup, const screens::Settings& request);

    void exitScene() override;

private:
    void createUI();
    void addChevronHint();

    /// Appends a section to the list. Its origin is its left edge, just below the heading.
    Group addSection(std::string heading, double height);
    void addAccountSection();
    void addNameSection();
    void addOptionsSection();
    void addAnimationSection();
    void addHelpSection();
    void addResetSection();
    void addPerspectiveSection();
    void addLanguageSection();

    /// What the account section says while the city is linked, and after.
    void showAccount() const;
    void secureCity();
    void chooseLanguage(std::string_view code);

    SceneContext& scene_;
    const bool isRestoring_;
    Rect listBounds_;
    Group content_;
    ScrollView list_;
    double listLength_ = 0;
    Label email_;
    Label rewardLine_;
    Button linkButton_;
    bool hasShownAnimationTip_ = false;
};

} // namespace bm
