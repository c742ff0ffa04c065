/*
 * Shows buildings as a pop-up list of bands, each a heading and then rows of up to twelve pictures
 * that lead to their building when clicked. Both entry points open an empty pop-up and have fill
 * replace all rows of its table. The banded list is filled once, the ranked one again for every
 * choice of a sort tab, with bands and bars made for that key. Rows and clicks refer to the
 * context after these functions have returned, so it has to outlive the pop-up.
 */
#include "view/overlays/citystats/building_list_popup.hpp"

#include "engine/display/table_view.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/list_parts.hpp"

namespace bm::stats {
namespace {

constexpr std::size_t picturesPerRow = 12;
constexpr double pictureRowHeight = 96;
constexpr double spacerHeight = 20;
constexpr double listTop = 64;

// The order is that of SortKey, so a new key needs its icon at the same place.
constexpr EnumArray<SortKey, std::string_view> sortIcons{
    "tabstrippeople",           "tabstripjobs",      "tabstripincome",   "tabstriphappinesspercent",
    "tabstrippollutionpercent", "tabstriphappiness", "tabstrippollution"};

/// The pop-up's origin is the top left corner of the folder panel, which it covers.
struct ListPopup {
    Group group;
    TableView list;
};

ListPopup openPopup(const StatsContext& context, const std::string& title) {
    Ui& ui = context.ui;
    const Rect page = wholePage(context);
    const Group popup = context.root.addGroup({context.panel.xMin, context.panel.yMin});
    const auto close = [&ui, popup] {
        // This second lock lies on top during the fade, so that another click can't reach the
        // buttons and pictures below.
        createScreenLock(ui, popup, 0);
        popup.fadeAway(150);
    };
    createScreenLock(ui, popup, 0, close);
    ui.scenes.holdInput(popup, close);

    popup.addRect({.at = page.centre(), .size = page.size(), .color = uiColour3});
    addSectionHeading(ui, popup, title, {16, listTop / 2}, 220);
    addIconButton(ui, popup, "close", {.at = {page.xMax - 30, listTop / 2}, .size = Vec2{44, 44}}, close);

    const Rect area{page.xMin + 3, listTop, page.xMax - 3, page.yMax};
    const TableView list(popup, area.centre(), area.size());
    addBottomFade(popup, area);
    return {popup, list};
}

void addHeader(const Ui& ui, const Group& row, double width, const std::string& label, std::size_t count) {
    // The count starts 10 beyond the measured end of the label, so the label has to be made first.
    const Label name = addListHeader(ui, row, width, label);

    addText(ui, row,
            {.text = buildingCountText(ui, count),
             .at = name.position() + Vec2{name.textWidth() + 10, 1},
             .size = 12,
             .color = uiColour6,
             .width = 0,
             .align = Align::Left,
             .font = Font::Bold});
}

// The measure fills the bar by its size alone: -0.4 gives 0.4, and 1.7 is held to 1. In a
// two-sided bar the sign comes back as the colour, red below zero and green from zero up.
void addBar(const Ui& ui, const Group& parent, Vec2 middle, double width, const BarStyle& style, double measure) {
    BarOptions bar{.at = middle - Vec2{width / 2, 0},
                   .size = {width, 8},
                   .scale = std::min(std::abs(measure), 1.0),
                   .time = 0,
                   .color = style.color,
                   .fillColor = Color::grey(0.1),
                   .transparent = true};
    // This bar gets the measure as it is, with its sign and without the limit of 1.
    if (style.kind == BarStyle::Kind::Happiness) {
        bar.scale = measure;
        newHappinessBar(ui, parent, bar);
        return;
    }
    if (style.kind == BarStyle::Kind::TwoSided) {
        bar.gradient = measure < 0 ? Gradient{{0.4, 0, 0}, {0.8, 0.1, 0.1}} : Gradient{{0, 0.35, 0}, {0.1, 0.7, 0.1}};
    }
    newCoverageBar(ui, parent, bar);
}

void addPictures(const StatsContext& context, const Group& row, double width, const BuildingList& buildings,
                 const BarStyle& bar) {
    // A slot is a twelfth of the width even in a row that isn't full, so pictures line up from row
    // to row and a short row stays empty on its right. In a width of 960, a slot takes 80 and its
    // picture 64.
    const Vec2 slotSize{width / picturesPerRow, pictureRowHeight};
    const double pictureWidth = slotSize.x * 0.8;
    Vec2 middle = slotSize / 2;
    for (const ListedBuilding& building : buildings) {
        const Group slot = row.addGroup(middle);
        addTouchArea(slot, {}, slotSize).setName("listed");
        addBuildingPicture(context.art, slot, *building.kind, {0, 32}, {pictureWidth, 76});
        // The slot's middle is 48 down the row, so the bar is centred at 88 and ends 4 above the
        // row's lower edge.
        if (bar.kind != BarStyle::Kind::None) addBar(context.ui, slot, {0, 40}, pictureWidth, bar, building.measure);
        // The click takes the building by value, since the list this loop walks may be gone by
        // then.
        onClick(slot, [&context, building] { context.gotoBuilding(building); });
        middle.x += slotSize.x;
    }
}

void fill(const StatsContext& context, const TableView& list, const std::vector<Band>& bands, const BarStyle& bar) {
    const double width = list.width();
    list.deleteAllRows();
    for (const Band& band : bands) {
        const std::size_t count = band.buildings.size();
        // The callbacks take what they need of a band by value, as the bands of a ranked list are
        // a temporary that ends with this call.
        list.addRow(listHeaderHeight, [&context, width, label = band.label, count](Group row) {
            addHeader(context.ui, row, width, label, count);
        });
        // Thirty buildings make rows of 12, 12 and 6. An empty band keeps its heading and spacer
        // but gets no pictures.
        for (std::size_t first = 0; first < count; first += picturesPerRow) {
            const ListedBuilding* const start = &band.buildings[first];
            const BuildingList some(start, start + std::min(picturesPerRow, count - first));
            list.addRow(pictureRowHeight,
                        [&context, width, some, bar](Group row) { addPictures(context, row, width, some, bar); });
        }
        list.addRow(spacerHeight, [](Group) {});
    }
    list.scrollTo(0);
}

Color jobsColor(BuildingType category) {
    switch (category) {
    case BuildingType::Residential: return {0, 1, 0};
    case BuildingType::Commercial: return commercialBlue;
    case BuildingType::Industrial: return industrialYellow;
    case BuildingType::Community: return {1, 0.4, 0};
    case BuildingType::Decorations: return {0, 0.3, 0};
    case BuildingType::Utilities: return {0.5, 0, 0.5};
    case BuildingType::Transport: return {0.8, 0, 0};
    default: return white;
    }
}

// Only the colour for jobs depends on the category. Keys without a case of their own share the
// two-sided bar.
BarStyle barFor(SortKey key, BuildingType category) {
    switch (key) {
    case SortKey::People: return {BarStyle::Kind::Plain, residentialGreen};
    case SortKey::Jobs: return {BarStyle::Kind::Plain, jobsColor(category)};
    case SortKey::Income: return {BarStyle::Kind::Plain, {0, 0.8, 0.8}};
    case SortKey::HappinessPercent: return {BarStyle::Kind::Happiness};
    default: return {BarStyle::Kind::TwoSided};
    }
}

TabStrip addSortTabs(const StatsContext& context, const Group& popup, const std::vector<SortKey>& keys) {
    constexpr double tabWidth = 78;
    constexpr double gap = 8;
    // No gap follows the last tab, so five tabs take 5 * 86 - 8 = 422.
    const double width = static_cast<double>(keys.size()) * (tabWidth + gap) - gap;
    // The strip grows to the left from a right end held 70 inside the panel, which leaves room for
    // the close button. reportsSameTab is what lets a second click on a tab reach sortBy and turn
    // the order round.
    TabStripOptions strip{.at = {context.panel.width() - 70 - width / 2, listTop / 2},
                          .width = width,
                          .height = 32,
                          .isTabStrip = false,
                          .gap = gap,
                          .reportsSameTab = true};
    for (const SortKey key : keys) strip.tabs.push_back({.icon = std::string(sortIcons[key]), .iconSize = {37.5, 25}});
    return {context.ui, popup, strip};
}

} // namespace

void showBandedBuildingList(const StatsContext& context, const std::string& title, const std::vector<Band>& bands,
                            const BarStyle& bar) {
    fill(context, openPopup(context, title).list, bands, bar);
}

void showRankedBuildingList(const StatsContext& context, BuildingType category,
                            const std::vector<RankedBuilding>& list) {
    // The key is empty at first, so the opening choice can't count as a repeat.
    struct Order {
        std::optional<SortKey> key;
        bool descending = false;
    };

    const ListPopup popup = openPopup(context, context.ui.translate(toText(category)));
    const std::vector<SortKey> keys = sortKeysFor(list, context.city.gameStats.settings.advancedMode);
    // The callback can't change its own captures, and copies of it would each have their own.
    // Behind the shared pointer, there is one order for all of them.
    const auto sortBy = [&context, category, list, keys, view = popup.list,
                         order = std::make_shared<Order>()](int tab) {
        const SortKey key = keys.at(tab);
        // The same key again turns the order round, while another key keeps the direction: people,
        // people, jobs gives descending as false, true, true.
        if (std::exchange(order->key, key) == key) order->descending = !order->descending;
        fill(context, view, rankedBands(context.ui.language, list, key, order->descending), barFor(key, category));
    };
    const auto firstTab = std::ranges::find(keys, firstSortKey(keys)) - keys.begin();
    // The table has no rows until this first choice fills it, so the callback has to be set
    // before.
    addSortTabs(context, popup.group, keys).onSelect(sortBy).choose(static_cast<int>(firstTab));
}

} // namespace bm::stats
