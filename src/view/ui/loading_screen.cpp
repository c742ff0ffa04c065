#include "view/ui/loading_screen.hpp"

#include "view/ui/kit.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

Label addLine(const Ui& ui, const Group& parent, std::string text, double y, double size) {
    return addText(
        ui, parent,
        {.text = std::move(text), .at = {0, y}, .size = size, .width = 800, .font = Font::Heading, .oneLine = true});
}

} // namespace

Image addCityPainting(const Ui& ui, const Group& parent) {
    const Picture picture = ui.display.textures().picture("images/loading.jpg");
    if (!picture) return {};
    Image painting = parent.addImage(picture);
    const auto coverScreen = [painting, size = picture.size(), &screen = ui.display.screen()] {
        constexpr double overscan = 1.05;
        painting.setScale(overscan * std::max(screen.width / size.x, screen.height / size.y));
    };
    coverScreen();
    ui.display.resized.connect(painting, coverScreen);
    return painting;
}

Group LoadingScreen::open(double fadeMs) {
    group_.remove();
    group_ = ui_.display.stage().addGroup(ui_.screen().centre());
    group_.setAlpha(0);
    group_.fadeIn(fadeMs);
    return group_;
}

void LoadingScreen::showPicture(std::string status) {
    const Group group = open(500);
    const Screen& screen = ui_.screen();
    createScreenLock(ui_, group, 1);
    addCityPainting(ui_, group);

    const double bottom = screen.height / 2;
    for (const double y : {bottom - 20, bottom - 130}) addFadedBar(group, {.at = {0, y}, .size = {screen.width, 40}});
    addLine(ui_, group, fmt::format("v{}   -   {}", buildNumber, buildCode), bottom - 20, 28);
    status_ = addLine(ui_, group, std::move(status), bottom - 132, 28);
}

void LoadingScreen::showCurtain(std::string status) {
    const Group group = open(200);
    createScreenLock(ui_, group, 1);
    status_ = addLine(ui_, group, std::move(status), 0, 28);
}

void LoadingScreen::showCard(std::string status) {
    const Group group = open(250);
    createScreenLock(ui_, group, 0.3);
    addFadedBar(group, {.size = {ui_.screen().width + 200, 40}});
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
