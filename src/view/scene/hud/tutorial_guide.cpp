#include "view/scene/hud/tutorial_guide.hpp"

#include "city/catalogue/tutorial_steps.hpp"
#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/scene/hud/tutorial_tasks.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/dialogs/text_entry.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/scenes/screens.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/button.hpp"
#include "view/ui/widgets/panels.hpp"
#include "view/ui/widgets/press.hpp"
#include "view/ui/widgets/text.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

/// Taps count only once a step has been up this long, so that a double tap cannot skip one.
constexpr double settleMs = 500;

/// A bar along the foot of the screen, whose chevron points at the button to the left of its origin.
Group addPointerBar(const Ui& ui, const Group& parent, Vec2 at, std::string text) {
    constexpr double height = 80;
    constexpr Color color = uiColour3.withAlpha(0.95);
    Group bar = parent.addGroup(at);
    bar.setName("pointerBar");
    bar.addRect({.at = {42, 0},
                 .size = {10, height}, // clear of the button, which must get its press
                 .gradient = Gradient{color, uiColour3Transparent, Gradient::Direction::Left},
                 .anchor = anchors::right});
    bar.addRect({.at = {42, 0}, .size = {ui.screen().width, height}, .color = color, .anchor = anchors::left});

    const Image chevron = ui.assets.getImage(bar, "chevrondown", {.at = {85, 0}, .scale = 0.25});
    chevron.setRotation(90);
    chevron.tweenTo({.x = 60, .alpha = 0}, {.time = 2000, .easing = easing::inExpo, .iterations = forever});

    addText(ui, bar,
            {.text = std::move(text),
             .at = {110, -2},
             .size = 26,
             .color = uiColour1,
             .width = 700,
             .align = Align::Left,
             .font = Font::Heading,
             .oneLine = true});
    bar.setAlpha(0);
    return bar;
}

/// Darkens the screen, except around the buttons in its bottom left corner.
void addSpotlight(const Screen& screen, const Group& parent) {
    const Shape shade =
        parent.addRect({.at = screen.centre(), .size = screen.size(), .color = black.withAlpha(0.4), .alpha = 0});
    shade.setEffect("iris", {{"centreX", 0.1},
                             {"centreY", 0.9},
                             {"aperture", 1},
                             {"aspectRatio", screen.width / screen.height},
                             {"smoothness", 0.15}});
    shade.fadeIn(250);
    shade.tweenEffect("aperture", 0.2, {.time = 250});
}

/// Shows that a tap turns the page.
void addNextMark(const Ui& ui, const Group& page) {
    const Image mark = ui.assets.getImage(page, "chevrondown", {.at = {640, 40}, .scale = 0.16, .color = uiColour4});
    mark.setRotation(-90);
    mark.tweenTo({.x = 648}, {.time = 1000, .easing = easing::continuousLoop, .iterations = forever});
}

void drawLink(const Ui& ui, const Group& link, std::string_view text) {
    const std::string& language = ui.gameStats.settings.language;
    const bool isWideScript = language == "ko" || language == "ja" || language == "ru";
    link.addRect({.size = {300, 50}, .cornerRadius = 5, .color = uiColour3.withAlpha(0.8)});
    ShadowedText(ui, link,
                 {.text = std::string(text),
                  .size = isWideScript ? 24.0 : 28.0,
                  .color = uiColour1,
                  .width = 280,
                  .font = Font::Heading,
                  .oneLine = true});
}

void revealButtons(const BottomBar& bar, int step) {
    bar.setAllVisible(false);
    bar.setVisible(HudButton::AddBuilding, step >= firstBuildingTask);
    bar.setVisible(HudButton::AddTransport, step >= transportTask);
    if (step == firstBuildingTask || step == transportTask) bar.fadeIn(buttonForTask(step));
}

/// The tutorial's last word, which lies over the other buttons until it, or the button, is touched.
void pointAtCatalogue(const Ui& ui, const BottomBar& buttons) {
    const Group bar = addPointerBar(ui, buttons.group(), {buttons.positionOf(HudButton::AddBuilding).x, 0},
                                    ui.translate("tap here to add buildings to your city"));
    bar.fadeIn(1000);
    const Shape overButton = addTouchArea(bar, {}, {iconSize, iconSize});
    bar.onTouch([bar, overButton](const Touch& touch) {
        if (touch.began()) {
            bar.cancelTweens();
            bar.fadeAway(500);
        }
        // The button that it points at must get its press.
        return !overButton.screenBounds().contains(touch.at);
    });
}

} // namespace

TutorialGuide::TutorialGuide(SceneContext& scene) : scene_(scene) {
    scene.citySwitch->arrived.connect(scope_, [this](MapArrival) { begin(); });
    scene.citySwitch->givenUp.connect(scope_, [this] { endTutorialNow(); });
    scene.tools->done.connect(scope_, [this](Tool tool, bool wasKept) { toolDone(tool, wasKept); });
}

void TutorialGuide::begin() {
    if (!scene_.gameStats.tutorial.firstLoad) return;
    scene_.hud->fadeBottomBar(0); // The tasks bring it in.
    showTutorialStep(1000);
}

void TutorialGuide::showTutorialStep(double delayMs) {
    if (!scene_.gameStats.tutorial.firstLoad) return;
    step_.reset();
    if (delayMs <= 0) return showOnceIdle();
    scene_.ui.loop.after(step_, delayMs, [this] { showOnceIdle(); });
}

void TutorialGuide::toolDone(Tool tool, bool wasKept) {
    if (!scene_.gameStats.tutorial.firstLoad) return;
    if (tool == Tool::Building) {
        scene_.hud->fadeBottomBar(0);
        return completeTask(500);
    }
    // A road is asked for, and the tutorial moves on even if the player thinks better of it.
    const bool isRoad = tool == Tool::Road || tool == Tool::Overpass;
    if (isRoad || (wasKept && tool != Tool::Subway)) completeTask(1000);
}

void TutorialGuide::completeTask(double delayMs) {
    Tutorial& tutorial = scene_.gameStats.tutorial;
    if (isTutorialTask(tutorial.step)) ++tutorial.step;
    showTutorialStep(delayMs);
}

void TutorialGuide::showOnceIdle() {
    if (scene_.isIdle()) return show();
    scene_.ui.loop.onFrame(step_, [this] {
        if (scene_.isIdle()) show();
    });
}

void TutorialGuide::show() {
    step_.reset();
    const int step = std::max(scene_.gameStats.tutorial.step, 1);
    scene_.layers.tutorial.clear();
    snapAlpha(scene_.layers.tutorial, 1);
    isTappable_ = false;
    if (step > lastTutorialStep()) return askForName();

    revealButtons(scene_.hud->bottom, step);
    isTutorialTask(step) ? showTask(step) : showExplanation(step);
    scene_.ui.loop.after(step_, settleMs, [this] { isTappable_ = true; });
    scene_.ui.display.resized.connect(step_, [this] { showTutorialStep(); });
    scene_.ui.loop.onFrame(step_, [this] { makeWayIfBusy(); });
}

/// A mere dialog leaves the step standing beneath it.
void TutorialGuide::makeWayIfBusy() {
    const bool isFrozen = scene_.ui.scenes.isFrozen();
    if (!isFrozen && scene_.city.screen.uiMode.isIdle()) return;
    isTappable_ = false;
    fadeTo(scene_.layers.tutorial, 0, isFrozen ? 0 : 200);
    showTutorialStep();
}

void TutorialGuide::showTask(int step) {
    const Ui& ui = scene_.ui;
    const Group& layer = scene_.layers.tutorial;
    addSpotlight(ui.screen(), layer);

    const Vec2 button = scene_.hud->bottom.positionOf(buttonForTask(step));
    const std::string text = step == transportTask ? ui.translate("tap here to add transportation to your city")
                                                   : ui.translate("tap here to add buildings to your city");
    const Group bar = addPointerBar(ui, layer, button, text);
    scene_.cameraControl->letDragFrom(bar); // A click on the words must not pick up a building behind them.
    bar.fadeIn(500);
    scene_.hud->fadeBottomBar(1, 150);
}

void TutorialGuide::showExplanation(int step) {
    scene_.tools->hideOverlays(); // A building's pop-up would lie beneath the page, out of reach.

    const Ui& ui = scene_.ui;
    const Screen& screen = ui.screen();
    const Group sheet = scene_.layers.tutorial.addGroup();
    const bool isLast = step == lastTutorialStep();
    onClick(createScreenLock(ui, sheet, 0.3), [this] { next(); });

    const Group page = sheet.addGroup({screen.left + 135, screen.centre().y});
    TextureCache& textures = ui.display.textures();
    page.addImage(textures.picture("images/tutorialpopup.png"), {.at = {405, -55}, .size = Vec2{575, 280}});
    page.addImage(textures.picture("images/tutorial.png"),
                  {.at = {12, screen.height / 2 + 150}, .scale = 0.65, .anchor = anchors::bottom});

    const Label speech = addText(ui, page,
                                 {.text = ui.translate(tutorialSteps()[step - 1]),
                                  .at = {412, -62},
                                  .size = 26,
                                  .color = Color::grey(0.3),
                                  .width = 420,
                                  .font = Font::Heading,
                                  .height = 180});
    speech.setEffect("linearWipe", {{"progress", 0}, {"downwards", 1}});
    speech.tweenEffect("progress", 1, {.time = 1000});

    if (isLast) return addRenameButton(page);
    addLinks(page);
    addNextMark(ui, page);

    // The guide comes back after each task.
    if (step % stepsPerTask == 1) {
        sheet.setAlpha(0);
        sheet.tweenTo({.alpha = 1}, {.time = settleMs, .easing = easing::inSine});
    }
}

void TutorialGuide::addRenameButton(const Group& page) {
    const Button rename =
        newButton(scene_.ui, page, {.text = scene_.ui.translate("RENAME"), .at = {412, 35}, .size = {170, 42}});
    rename.onRelease([this] {
        if (isTappable_) askForName();
    });
    rename.setAlpha(0);
    rename.tweenTo({.alpha = 1}, {.time = 250, .delay = 1500});
}

void TutorialGuide::addLinks(const Group& page) {
    const Ui& ui = scene_.ui;
    const Screen& screen = ui.screen();
    const double y = screen.height / 2 - 30;
    addLink(page, ui.translate("skip the tutorial"), {screen.width - 297, y}, [this] {
        finish();
        scene_.online.log.logEvent("player skipped tutorial");
    });
    addLink(page, ui.translate("played before?"), {screen.width / 2 - 145, y}, [this] {
        scene_.online.log.logEvent("player pressed played before");
        scene_.ui.scenes.showOverlay(screens::Settings{.restore = true});
    });
}

void TutorialGuide::addLink(const Group& page, std::string_view text, Vec2 at, std::function<void()> action) {
    const Group link = page.addGroup(at);
    drawLink(scene_.ui, link, text);
    onClick(link, [this, action = std::move(action)] {
        if (isTappable_) action();
    });
    link.setAlpha(0);
    link.tweenTo({.alpha = 1}, {.time = 500, .delay = settleMs});
}

void TutorialGuide::next() {
    if (!std::exchange(isTappable_, false)) return;
    ++scene_.gameStats.tutorial.step;
    showTutorialStep(300);
}

void TutorialGuide::askForName() {
    step_.reset();
    isTappable_ = false;
    const TextEntryOptions box{
        .title = "city name", .button = "RENAME", .text = scene_.gameStats.identity.cityName, .modal = true};
    showTextEntry(scene_.ui, step_, box, [this](const std::string& name, bool /*accepted*/) {
        std::string& cityName = scene_.gameStats.identity.cityName;
        if (!name.empty() && name != cityName) {
            scene_.online.log.logEvent(fmt::format("city name was {} now {}", cityName, name));
            cityName = name;
        }
        finish();
    });
}

void TutorialGuide::finish() {
    markFinished();
    scene_.simulation.setHintCountdown(10);
    scene_.storage.saveMap();

    pointAtCatalogue(scene_.ui, scene_.hud->bottom);

    const Group& layer = scene_.layers.tutorial;
    layer.fadeOut(500);
    scene_.ui.loop.after(scope_, 500, [this, layer] {
        layer.clear();
        scene_.hud->bottom.setAllVisible(true);
        scene_.hud->fadeBottomBar(0);
        if (scene_.city.screen.uiMode.isIdle()) scene_.hud->fadeBottomBar(1, 250);
        scene_.simulation.reCalculateStats();
    });
}

void TutorialGuide::endTutorialNow() {
    if (!scene_.gameStats.tutorial.firstLoad) return;
    markFinished();
    scene_.layers.tutorial.clear();
    scene_.layers.tutorial.setAlpha(0);
    scene_.hud->bottom.setAllVisible(true);
    scene_.hud->fadeBottomBar(1);
}

void TutorialGuide::markFinished() {
    step_.reset();
    isTappable_ = false;
    scene_.gameStats.tutorial = {.firstLoad = false, .step = lastTutorialStep()};
    scene_.ui.memory.buildingMenu = {};
    scene_.ui.sfx.startMusic();
    scene_.online.ads.init();
}

} // namespace bm
