#include "view/overlays/citystats/page_parts.hpp"

#include "view/overlays/shared/card_parts.hpp"

namespace bm::stats {
namespace {

constexpr double frameWidth = 2;
/// The part of the page's width that a table beside a pie takes.
constexpr double tableShare = 0.46;

} // namespace

Label addTitle(const Ui& ui, const Group& page, std::string text, Vec2 at, double width, Align align) {
    return addText(ui, page,
                   {.text = std::move(text),
                    .at = at,
                    .size = 28,
                    .color = accentInk,
                    .width = width,
                    .align = align,
                    .font = Font::Heading,
                    .oneLine = true});
}

Rect wholePage(const StatsContext& context) {
    return {frameWidth, frameWidth, context.panel.width() - frameWidth, context.panel.height() - frameWidth};
}

Rect tableBesidePie(const StatsContext& context) {
    Rect area = wholePage(context);
    area.xMax = context.panel.width() * tableShare;
    return area;
}

Vec2 pieBesideTable(const StatsContext& context) {
    return {context.panel.width() * (1 + tableShare) / 2, (context.panel.height() + topBandHeight) / 2};
}

Group addBuildingPicture(MapArt& art, const Group& parent, const BuildingSpec& kind, Vec2 foot, Vec2 box) {
    Group picture = addFittedBuilding(art, parent, Rect::around(foot, box), kind, {.noEmitter = true});
    picture.setY(foot.y);
    return picture;
}

Popup showExplanation(const StatsContext& context, std::string title, Vec2 size) {
    Popup popup(context.ui, {.title = std::move(title),
                             .size = size,
                             .dim = 0.6,
                             .closesFromOutside = true,
                             .parent = context.root,
                             .isDark = true});
    onClick(addTouchArea(popup, {}, size), [popup] { popup.close(); });
    popup.addButton(context.ui.translate("CLOSE")).onRelease([popup] { popup.close(); });
    return popup;
}

void showBullets(const StatsContext& context, std::string title, double width, const std::vector<Bullet>& bullets) {
    constexpr double lineHeight = 50;
    const double height = 100 + lineHeight * static_cast<double>(bullets.size());
    const Popup popup = showExplanation(context, std::move(title), {width, height});

    Vec2 at{30 - width / 2, 84 - height / 2};
    for (const Bullet& bullet : bullets) {
        popup.addCircle({.at = at, .radius = 3, .color = bullet.color});
        addText(context.ui, popup,
                {.text = bullet.text,
                 .at = at + Vec2{16, 0},
                 .size = 16,
                 .color = bullet.color,
                 .width = width - 70,
                 .align = Align::Left,
                 .height = lineHeight - 6});
        at.y += lineHeight;
    }
}

} // namespace bm::stats
