#include "view/overlays/citystats/trade_dialog.hpp"

#include "view/overlays/citystats/figures/trading.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/render/tile_looks.hpp"
#include "view/ui/dialogs/keypad.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm::stats {
namespace {

constexpr Vec2 dialogSize{900, 460};
constexpr double sliderWidth = 670;
constexpr double sliderY = 165;
constexpr double boxesY = 96;
constexpr Vec2 boxSize{200, 72};

/// One half of the dialog.
struct Deal {
    bool isSale = false;
    std::string title;
    std::string caption;
    double limit = 0; ///< as the caption gives it
    double maximum = 0;
    double amount = 0;
    double shortfall = 0; ///< a smaller amount is shown in red
};

/// An amount with its price, and the slider and keypad that set it. The origin is the middle of its top edge.
class DealSection {
public:
    DealSection(const StatsContext& context, Resource resource, Deal deal)
        : context_(context), ui_(context.ui), resource_(resource), deal_(std::move(deal)) {}

    void build(const Group& section) {
        addHeading(section);
        const Group body = section.addGroup();
        body.setAlpha(isEnabled() ? 1 : 0.4);
        addBoxes(body);
        addCaptions(body);
        addSlider(section);
        if (isEnabled()) {
            addArrow(body);
            addKeypadButton(section);
        }
        setAmount(deal_.amount);
    }

    double amount() const { return deal_.amount; }

private:
    bool isEnabled() const { return deal_.maximum > 0; }
    double sliderValue() const { return divideOr(deal_.amount, deal_.maximum) * 100; }

    void setAmount(double amount) {
        deal_.amount = mclamp(amount, 0, deal_.maximum);
        amount_.setText(ui_.comma_value(deal_.amount));
        amount_.setColor(deal_.amount < deal_.shortfall ? warningRed : uiColour2);
        price_.setText(moneyText(ui_.language, deal_.amount * sellPrice(resource_)));
    }

    void addHeading(const Group& section) const {
        section.addRect({.at = {0, 27}, .size = {dialogSize.x, 46}, .color = uiColour4, .alpha = 0.75});
        addText(ui_, section,
                {.text = deal_.title,
                 .at = {0, 27},
                 .size = 28,
                 .color = lightened(uiColour2, 0.15),
                 .width = 700,
                 .font = Font::Heading,
                 .oneLine = true,
                 .alpha = isEnabled() ? 1 : 0.4});
    }

    Label addBox(const Group& body, double x) const {
        body.addRect({.at = {x, boxesY},
                      .size = boxSize,
                      .cornerRadius = 5,
                      .color = Color::grey(isEnabled() ? 0.2 : 0.4),
                      .stroke = {1, uiColour4}});
        return addText(ui_, body,
                       {.at = {x, boxesY}, .size = 32, .color = uiColour2, .width = boxSize.x - 20, .oneLine = true});
    }

    void addBoxes(const Group& body) {
        amount_ = addBox(body, -215);
        price_ = addBox(body, 215);
        const BuildingSpec& kind = context_.city.catalogue.at(suppliers[resource_]);
        const Group supplier = addBuildingPicture(context_.art, body, kind, {-378, boxesY + 44}, {100, 86});
        const Image money = ui_.assets.getImage(body, "money", {.at = {360, boxesY}, .size = Vec2{50, 50}});
        if (isEnabled()) return;

        setFill(supplier, {.effect = "colourise"});
        money.setEffect("colourise");
    }

    void addCaptions(const Group& body) const {
        const auto addCaption = [&](std::string text, Vec2 at, double width, const Color& color) {
            addText(ui_, body,
                    {.text = std::move(text), .at = at, .size = 16, .color = color, .width = width, .oneLine = true});
        };
        addCaption(deal_.caption, {0, boxesY - 12}, 200, captionGrey);
        addCaption(isEnabled() ? ui_.comma_value(deal_.limit) : ui_.translate({"none", "amount"}), {0, boxesY + 12},
                   200, uiColour1);
        addCaption(ui_.translate({"none", "amount"}), {-sliderWidth / 2, sliderY + 30}, 120, captionGrey);
        addCaption(ui_.translate("all"), {sliderWidth / 2, sliderY + 30}, 120, captionGrey);
    }

    void addSlider(const Group& section) {
        slider_ = newSlider(ui_, section,
                            {.at = {0, sliderY}, .width = sliderWidth, .value = sliderValue(), .enabled = isEnabled()});
        slider_.onChange(
            [this](const SliderEvent& event) { setAmount(roundHalfUp(event.value / 100 * deal_.maximum)); });
    }

    /// It runs away from the building for a sale, and towards it for a purchase.
    void addArrow(const Group& body) const {
        const double direction = deal_.isSale ? 1 : -1;
        const Image arrow = ui_.assets.getImage(body, "uparrow",
                                                {.at = {-250 - 50 * direction, boxesY},
                                                 .size = Vec2{26, 26},
                                                 .color = deal_.isSale ? Color{0, 0.6, 0} : Color{0.6, 0, 0, 0.6}});
        arrow.setRotation(90 * direction);
        arrow.tweenTo({.x = arrow.x() + 100 * direction}, {.time = 2000, .iterations = forever});
        arrow.tweenTo({.alpha = 0}, {.time = 2000, .easing = easing::inExpo, .iterations = forever});
        amount_.toFront();
    }

    void addKeypadButton(const Group& section) {
        const auto onTyped = [this](std::int64_t typed) {
            setAmount(static_cast<double>(typed));
            slider_.setValue(sliderValue());
        };
        addIconButton(ui_, section, "calculator", {.at = {398, sliderY}, .scale = 0.4},
                      [&ui = ui_, section, maximum = floorToInt64(deal_.maximum), onTyped] {
                          showKeypad(ui, section, {.maximum = maximum}, onTyped);
                      })
            .setName(deal_.isSale ? "sellKeypad" : "buyKeypad");
    }

    const StatsContext& context_;
    Ui& ui_;
    Resource resource_;
    Deal deal_;
    Label amount_;
    Label price_;
    Slider slider_;
};

} // namespace

void showTradeDialog(const StatsContext& context, Resource resource) {
    Ui& ui = context.ui;
    const Popup popup(ui, {.size = dialogSize, .dim = 0.6, .parent = context.root, .isDark = true});
    const Group sections = popup.addGroup({0, -dialogSize.y / 2});
    popup.insertAt(popup.childCount() - 2, sections); // Under the close icon.
    const auto addSection = [&](double top, Deal deal) {
        const Group place = sections.addGroup({0, top});
        auto section = attachState(place, DealSection(context, resource, std::move(deal)));
        section->build(place);
        return section;
    };

    const TradeRow row = tradeRowOf(context.city.gameStats, resource);
    const std::string name = ui.translate(toText(resource));
    const auto sale = addSection(0, {.isSale = true,
                                     .title = ui.translate("sell your <> ?", name),
                                     .caption = ui.translate("can sell"),
                                     .limit = row.surplus,
                                     .maximum = row.sellingMax,
                                     .amount = row.selling.value_or(TradeShare{}).amount});
    const auto purchase = addSection(218, {.title = ui.translate("buy your <> ?", name),
                                           .caption = ui.translate("can purchase"),
                                           .limit = row.buyingMax,
                                           .maximum = row.buyingMax,
                                           .amount = row.buying.value_or(TradeShare{}).amount,
                                           .shortfall = -row.surplus});

    newButton(ui, popup,
              {.text = ui.translate("CONFIRM"), .at = {0, dialogSize.y / 2}, .size = {220, 50}, .fontSize = 16})
        .onRelease([&context, popup, resource, sale, purchase] {
            if (popup.close()) context.confirmTrade(resource, sale->amount(), purchase->amount());
        });
}

} // namespace bm::stats
