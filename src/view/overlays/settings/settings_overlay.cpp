#include "view/overlays/settings/settings_overlay.hpp"

#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "engine/system/device.hpp"
#include "engine/system/settings.hpp"
#include "view/overlays/settings/email_entry.hpp"
#include "view/overlays/settings/option_switches.hpp"
#include "view/overlays/settings/perspective_band.hpp"
#include "view/overlays/settings/reset_wizard.hpp"
#include "view/overlays/settings/tip.hpp"
#include "view/overlays/shared/city_rename.hpp"
#include "view/overlays/shared/list_parts.hpp"
#include "view/scene/cities/city_link.hpp"
#include "view/scene/controls/help_pages.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/hud/hud.hpp"

namespace bm {
namespace {

constexpr double sectionWidth = 860;
constexpr double headingHeight = 52;
constexpr int columns = 3;
constexpr double columnWidth = 290;
constexpr double optionHeight = 44;
constexpr double buttonWidth = 200;
constexpr double fieldX = 130;

struct LanguageChoice {
    std::string_view code;
    std::string_view name; ///< in that language
};

constexpr LanguageChoice languages[] = {
    {"en", "english"},    {"de", "deutsch"},   {"es", "español"}, {"fr", "français"},
    {"it", "italiano"},   {"id", "indonesia"}, {"ja", "日本語"},  {"ko", "한국어"},
    {"nl", "nederlands"}, {"pt", "português"}, {"ru", "русский"},
};

constexpr EnumArray<HelpPage, std::string_view> helpIcons{"buttonviewquestion", "buttonviewinformation",
                                                          "buttonviewlog"};

Label addLine(const Ui& ui, const Group& section, std::string text, Vec2 at, double width,
              const Color& color = uiColour1) {
    return addText(ui, section,
                   {.text = std::move(text),
                    .at = at,
                    .size = 18,
                    .color = color,
                    .width = width,
                    .align = Align::Left,
                    .oneLine = true});
}

/// A label, and a value in a dark field. Returns the value.
Label addField(const Ui& ui, const Group& section, std::string label, std::string value) {
    constexpr Vec2 size{sectionWidth - fieldX - buttonWidth - 20, 40};
    addLine(ui, section, std::move(label), {0, 24}, fieldX - 12);
    addPanel(section, {.at = {fieldX + size.x / 2, 24}, .size = size});
    return addLine(ui, section, std::move(value), {fieldX + 14, 24}, size.x - 28);
}

/// At the section's right end.
Button addButton(const Ui& ui, const Group& section, ButtonOptions options) {
    options.at = {sectionWidth - buttonWidth / 2, 24};
    options.size.x = buttonWidth;
    return newButton(ui, section, options);
}

/// In the grid of options, which fills row by row.
Checkbox addOption(const Ui& ui, const Group& section, int index, std::string text, bool checked = false) {
    const int row = index / columns;
    const Vec2 at{18 + index % columns * columnWidth, (row + 0.5) * optionHeight};
    return {ui, section, {.text = std::move(text), .at = at, .checked = checked, .fontSize = 18, .textWidth = 230}};
}

} // namespace

SettingsOverlay::SettingsOverlay(const SceneSetup& setup, const screens::Settings& request)
    : Overlay(setup), scene_(cityScene(ui)), isRestoring_(request.restore) {
    addShell({.folderPanel = false});
    Rect panel = panelBounds();
    panel.yMin = 48;
    addPanel(root, {.at = panel.centre(), .size = panel.size(), .cornerRadius = 10, .color = uiColour3})
        .setStroke({2, uiColour4});
    listBounds_ = Rect::around(panel.centre(), panel.size() - Vec2{16, 4});
    content_ = root.addGroup();
    createUI();
    scene_.cityLink->changed.connect(scope, [this] { showAccount(); });
    if (isRestoring_) return;
    addBottomFade(root, listBounds_);
    addChevronHint();
}

void SettingsOverlay::exitScene() {
    scene_.storage.saveData();
}

void SettingsOverlay::createUI() {
    setHeading(isRestoring_ ? ui.translate("welcome back!") : ui.translate("game settings"));
    content_.clear();
    list_ = ScrollView(content_, {.at = listBounds_.centre(), .size = listBounds_.size()});
    listLength_ = 0;

    addAccountSection();
    if (!isRestoring_) {
        addNameSection();
        addOptionsSection();
        addAnimationSection();
    }
    addHelpSection();
    if (!isRestoring_) {
        addResetSection();
        addPerspectiveSection();
    }
    addLanguageSection();
    list_.setContentLength(listLength_ + (isRestoring_ ? 0 : 30));
}

void SettingsOverlay::addChevronHint() {
    constexpr Vec2 arrowSize{70, 24}; // The options beside it can be clicked, too.
    const Group chevron = getChevron(
        ui, content_,
        {.at = {listBounds_.centre().x, listBounds_.yMax - 22}, .touchSize = arrowSize, .noBackground = true});
    onClick(chevron, [this, chevron] {
        chevron.remove();
        list_.scrollTo(list_.endOffset(), 200);
    });
    chevron.after(3000, [chevron] { chevron.fadeAway(1000); });
    list_.onScroll([chevron](ScrollEvent event) {
        if (event == ScrollEvent::Moved) chevron.remove();
    });
}

Group SettingsOverlay::addSection(std::string heading, double height) {
    Group section = list_.content().addGroup({(listBounds_.width() - sectionWidth) / 2, listLength_ + headingHeight});
    if (listLength_ > 0) addSeparator(section, {0, -headingHeight}, sectionWidth);
    addSectionHeading(ui, section, std::move(heading), {0, -24});
    listLength_ += headingHeight + height;
    return section;
}

void SettingsOverlay::addAccountSection() {
    const Group section =
        addSection(isRestoring_ ? ui.translate("restore your city") : ui.translate("secure your city"), 92);
    email_ = addField(ui, section, ui.translate("email"), "");
    if (ui.gameStats.account.email.empty()) {
        rewardLine_ = addText(ui, section,
                              {.text = ui.translate("get 25 gold for securing your city!"),
                               .at = {sectionWidth, -22},
                               .size = 18,
                               .color = activeColour,
                               .width = 440,
                               .align = Align::Right,
                               .oneLine = true});
    }
    linkButton_ = addButton(ui, section,
                            {.text = isRestoring_ ? ui.translate("RESTORE CITY") : ui.translate("SECURE NOW"),
                             .isPurchase = true})
                      .onRelease([this] { secureCity(); });
    addLine(ui, section,
            isRestoring_ ? ui.translate("enter your email to restore your previous saved city")
                         : ui.translate("connect your email to secure your current city or restore a previous city"),
            {fieldX, 66}, sectionWidth - fieldX, uiColour2)
        .setFontSize(16);
    showAccount();
}

void SettingsOverlay::showAccount() const {
    const std::string& address = ui.gameStats.account.email;
    const bool isLinking = scene_.cityLink->isLinking();
    linkButton_.setActive(!isLinking);
    if (!address.empty()) rewardLine_.fadeAway(500);
    email_.setColor(address.empty() && !isLinking ? warningRed : uiColour1);
    if (isLinking) return email_.setText(ui.translate("loading, please wait..."));
    email_.setText(address.empty() ? ui.translate("not connected") : address);
}

void SettingsOverlay::secureCity() {
    if (!scene_.online.link.testConnection()) {
        return msgbox(ui, "no connection", "you must be connected to the internet to secure your city");
    }
    showEmailEntry(ui, root, scene_.online, [this](const std::string& address) {
        if (address.empty()) return;
        scene_.cityLink->linkEmail(address, isRestoring_ ? CityLink::Aim::Restore : CityLink::Aim::Secure);
    });
}

void SettingsOverlay::addNameSection() {
    const Group section = addSection(ui.translate("name your city"), 64);
    const Label name = addField(ui, section, ui.translate("city name"), ui.gameStats.identity.cityName);
    addButton(ui, section, {ui.translate("rename")}).onRelease([this, name] { askForCityName(scene_, name); });
}

void SettingsOverlay::addOptionsSection() {
    const std::vector<OptionSwitch> options = optionSwitches(scene_);
    const int rows = (static_cast<int>(options.size()) + columns - 1) / columns;
    const Group section = addSection(ui.translate("game settings"), rows * optionHeight + 14);
    GameStats& stats = ui.gameStats;
    for (int i = 0; i < std::ssize(options); ++i) {
        const OptionSwitch& option = options[i];
        addOption(ui, section, i, option.label, stats.settings.*option.field).onToggle([&stats, option](bool isOn) {
            stats.settings.*option.field = isOn;
            ++stats.counters.otherDeeds;
            if (option.apply) option.apply(isOn);
        });
    }
}

void SettingsOverlay::addAnimationSection() {
    static constexpr std::array levels{Detail::High, Detail::Medium, Detail::Off};
    const Group section = addSection(ui.translate("animation level"), optionHeight + 14);
    const std::vector boxes{addOption(ui, section, 0, ui.translate("maximum")),
                            addOption(ui, section, 1, ui.translate("minimum")),
                            addOption(ui, section, 2, ui.translate("off"))};
    Detail& detail = ui.gameStats.settings.detail;
    const auto chosen = static_cast<int>(std::ranges::find(levels, detail) - levels.begin());
    makeRadioGroup(boxes, chosen, [this, &detail, offBox = boxes.back()](int index) {
        const bool isSwitchedOff = levels[index] == Detail::Off && detail != Detail::Off;
        if (isSwitchedOff && !std::exchange(hasShownAnimationTip_, true)) {
            showTip(ui, root, offBox, ui.translate("this will disable all the animations in your city"));
        }
        scene_.city.traffic->disableAllAnimations();
        detail = levels[index];
        ++ui.gameStats.counters.otherDeeds;
        scene_.city.traffic->enableAllAnimations();
    });
}

void SettingsOverlay::addHelpSection() {
    const Group section = addSection(ui.translate("need help?"), 72);
    Vec2 at{28, 26};
    for (const HelpPage page : enumValues<HelpPage>()) {
        addIconButton(ui, section, helpIcons[page], {.at = at, .size = Vec2{56, 56}},
                      [this, page] { openHelpPage(scene_, page); });
        at.x += 80;
    }
    const Group privacy = addUnderlinedText(ui, section,
                                            {.text = ui.translate("read our privacy policy\n& terms of service"),
                                             .at = {440, 14},
                                             .size = 16,
                                             .width = 360});
    onClick(privacy, [this] { ui.device.openUrl(scene_.settings.websiteBaseUrl + "privacy.htm"); });
    addButton(ui, section, {ui.translate("contact support")}).onRelease([this] { scene_.online.support.show(); });
}

void SettingsOverlay::addResetSection() {
    const Group section = addSection(ui.translate("reset your game?"), 66);
    addText(ui, section,
            {.text = ui.translate("this will remove your current city and generate a new landscape.  the game will "
                                  "guide you through the options"),
             .at = {0, 24},
             .size = 18,
             .color = uiColour1,
             .width = sectionWidth - buttonWidth - 30,
             .align = Align::Left,
             .height = 52});
    addButton(ui, section, {ui.translate("reset city...")}).onRelease([this] {
        showResetWizard(scene_.art, root, [this](const results::Reset& reset) { close(reset); });
    });
}

void SettingsOverlay::addPerspectiveSection() {
    const Group section = addSection(ui.translate("perspective"), 112);
    addPerspectiveBand(scene_, section, root, {sectionWidth / 2, 48}, sectionWidth);
}

void SettingsOverlay::addLanguageSection() {
    constexpr Vec2 flagSize{64, 48};
    constexpr double spacing = (sectionWidth - flagSize.x - 10) / (std::size(languages) - 1);
    const Group section = addSection(ui.translate("language"), 104);
    addLine(ui, section, ui.translate("language"), {0, 14}, fieldX - 12);
    Vec2 at{flagSize.x / 2 + 5, 64};
    for (const LanguageChoice& choice : languages) {
        if (choice.code == ui.language.getLanguage()) {
            addLine(ui, section, std::string(choice.name), {fieldX, 14}, 300, activeColour);
            section.addRect({.at = at,
                             .size = flagSize + Vec2{8, 8},
                             .cornerRadius = 7,
                             .color = transparent,
                             .stroke = {3, activeColour}});
        }
        addIconButton(ui, section, "flag_" + std::string(choice.code), {.at = at, .size = flagSize},
                      [this, code = choice.code] { chooseLanguage(code); });
        at.x += spacing;
    }
}

void SettingsOverlay::chooseLanguage(std::string_view code) {
    ui.gameStats.settings.language = ui.language.setLanguage(code);
    ++ui.gameStats.counters.otherDeeds;
    createUI();
    scene_.hud->updateOnLanguageChange();
}

} // namespace bm
