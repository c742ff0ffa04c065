#include "view/ui/loading_screen.hpp"

#include "base/constants.hpp"
#include "view/ui/kit.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

Label addLine(const Ui& ui, const Group& parent, std::string text, double y, double size) {
    return addText(
        ui, parent,
        {.text = std::move(text), .at = {0, y}, .size = size, .width = 800, .font = Font::Heading, .oneLine = true});
}

void addBarAcrossScreen(const Ui& ui, const Group& parent, double y, double overhang = 0) {
    const Group holder = parent.addGroup({0, y});
    followScreen(ui, holder, [holder, overhang, &screen = ui.display.screen()] {
        holder.clear();
        addFadedBar(holder, {.size = {screen.width + 2 * overhang, 40}, .alpha = 0.9});
    });
}

} // namespace

Image addCityPainting(const Ui& ui, const Group& parent) {
    const Picture picture = ui.display.textures().picture("images/loading.jpg");
    if (!picture) return {};
    Image painting = parent.addImage(picture);
    followScreen(ui, painting, [painting, size = picture.size(), &screen = ui.display.screen()] {
        constexpr double overscan = 1.05;
        painting.setScale(overscan * std::max(screen.width / size.x, screen.height / size.y));
    });
    return painting;
}

Group LoadingScreen::open(double fadeMs) {
    group_.remove();
    group_ = ui_.display.stage().addGroup(ui_.screen().centre());
    group_.setAlpha(0);
    group_.setHitTestable(true); // It shields the screen from its first, unseen frame.
    group_.fadeIn(fadeMs);
    ui_.scenes.holdInput(group_);
    return group_;
}

void LoadingScreen::showPicture(std::string status) {
    const Group group = open(500);
    createScreenLock(ui_, group, 1);
    addCityPainting(ui_, group);

    const Group footer = group.addGroup();
    followScreen(ui_, footer, [footer, &screen = ui_.display.screen()] { footer.setPosition({0, screen.height / 2}); });
    for (const double y : {-20, -130}) addBarAcrossScreen(ui_, footer, y);
    addLine(ui_, footer, fmt::format("v{}   -   {}", buildNumber, buildCode), -20, 28);
    status_ = addLine(ui_, footer, std::move(status), -132, 28);
}

void LoadingScreen::showCurtain(std::string status) {
    const Group group = open(200);
    createScreenLock(ui_, group, 1);
    status_ = addLine(ui_, group, std::move(status), 0, 28);
}

void LoadingScreen::showCard(std::string status) {
    const Group group = open(250);
    createScreenLock(ui_, group, 0.3);
    addBarAcrossScreen(ui_, group, 0, 100);
    status_ = addLine(ui_, group, std::move(status), 0, 24);
}

void LoadingScreen::showLoadingStatus(std::string status) {
    status_.setText(std::move(status));
    status_.setAlpha(0);
    status_.fadeIn(50);
}

void LoadingScreen::fadeAway(double ms) {
    group_.cancelTweens();
    std::exchange(group_, {}).fadeAway(ms);
    status_ = {};
}

} // namespace bm
