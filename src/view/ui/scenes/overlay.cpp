#include "view/ui/scenes/overlay.hpp"

namespace bm {

Overlay::Overlay(const SceneSetup& setup) : Scene(setup), root(view.addGroup()) {
    centrePopup(ui, root);
    ui.display.holdLayout(layoutHold);
}

void Overlay::close(const OverlayResult& result, OverlayRemoval removal) {
    if (ui.scenes.getScene(ui.scenes.activeScene()) == this) ui.scenes.hideOverlay(result, removal);
}

void Overlay::addShell(const ShellOptions& options) {
    createScreenLock(ui, root, options.dim);
    if (options.folderPanel) addFolderPanel(root, panelBounds().centre(), panelBounds().size());
    setHeading(options.heading, options.headingWidth);
    addCloseButton();
}

void Overlay::addCloseButton() {
    addCloseControl(ui, root, closeButtonPosition(ui.screen()), [this] { onCloseControl(); });
}

void Overlay::setHeading(std::string text, double width) {
    if (heading_) return heading_.setText(std::move(text));
    heading_ = addText(ui, root,
                       {.text = std::move(text),
                        .at = headingPosition,
                        .size = 32,
                        .color = uiColour2,
                        .width = width,
                        .font = Font::Heading,
                        .oneLine = true});
}

Rect Overlay::panelBounds() const {
    const Screen& screen = ui.screen();
    return {screen.left + 20, 85, screen.right() - 20, screen.height - 15};
}

void Overlay::addTabs(const std::vector<OverlayTab>& list, int selected, double fontSize) {
    TabStripOptions strip{.fontSize = fontSize, .selected = selected};
    for (const OverlayTab& tab : list) strip.tabs.push_back({.text = tab.label});
    tabs = TabStrip(ui, root, strip);

    pages = TabPages(root, {panelBounds().xMin, panelBounds().yMin});
    for (const OverlayTab& tab : list) pages.add(tab.build);

    const auto showTab = [this, list](int tab) {
        setHeading(list.at(tab).heading);
        pages.show(tab);
        if (list[tab].onShow) list[tab].onShow(pages.page(tab));
    };
    tabs.onSelect(showTab);
    tabs.onTouched([this] {
        if (!isWaiting_) waitNotice_.remove();
    });
    showTab(selected);
}

void Overlay::beginWait() {
    isWaiting_ = true;
    tabs.setLocked(true);
    waitNotice_.remove();
    waitNotice_ = addLoadingIndicator(ui, root);
}

void Overlay::endWait(WaitEnd end) {
    isWaiting_ = false;
    tabs.setLocked(false);
    const Timing fade{.time = 250, .easing = easing::inSine, .onComplete = [this, end] {
                          waitNotice_.remove();
                          if (end != WaitEnd::Found) showNothingFound(end);
                      }};
    waitNotice_.cancelTweens();
    waitNotice_.tweenTo({.alpha = 0}, fade);
}

void Overlay::showNothingFound(WaitEnd end) {
    // "nothing found" goes after a second; the rest stays.
    waitNotice_ = root.addGroup(root.toLocal(ui.screen().centre()));
    addEmptyMark(ui, waitNotice_, {0, -85});
    addNothingFoundNotice(ui, waitNotice_);
    if (end == WaitEnd::NoConnection) addNoConnectionNote(ui, waitNotice_, {0, 45});
}

} // namespace bm
