#include "view/overlays/cityexchange/exchange_panel.hpp"

#include "city/world/city.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/dialogs/keypad.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

constexpr double panelWidth = 740;
constexpr Vec2 boxSize{250, 116};
constexpr double boxX = 195;
constexpr double boxesY = -42;
constexpr double sliderWidth = 580;
constexpr double sliderY = 76;
constexpr double footY = 158;

} // namespace

ExchangePanel::ExchangePanel(SceneContext& scene, Group group, Currency receives, ExchangePanelActions actions)
    : scene_(scene), ui_(scene.ui), group_(std::move(group)), offer_(exchangeOffer(scene.city, receives)),
      actions_(std::move(actions)) {
    addHeadings();
    gold_ = addAmountBox(Currency::Gold);
    money_ = addAmountBox(Currency::Money);

    slider_ =
        newSlider(ui_, group_, {.at = {0, sliderY}, .width = sliderWidth, .value = 0, .enabled = offer_.mostGold > 0});
    slider_.onChange([this](const SliderEvent& event) {
        choose(floorToInt64(event.value / 100 * static_cast<double>(offer_.mostGold)));
    });
    const auto addEndWord = [this](std::string word, double x) {
        addText(ui_, group_,
                {.text = std::move(word), .at = {x, sliderY - 34}, .size = 16, .color = uiColour2, .width = 120});
    };
    addEndWord(ui_.translate({"none", "amount"}), -sliderWidth / 2);
    addEndWord(ui_.translate("all"), sliderWidth / 2);

    offer_.isLocked() ? addLockNotices() : addControls();
}

void ExchangePanel::addHeadings() const {
    const Wallet& wallet = ui_.gameStats.wallet;
    const std::string title =
        givesMoney() ? ui_.translate("running low on money?") : ui_.translate("running low on gold?");
    const std::string offer = givesMoney() ? ui_.translate("you can exchange your gold for money")
                                           : ui_.translate("you can exchange your money for gold");
    const Currency given = givesMoney() ? Currency::Gold : Currency::Money;
    const std::string means = fundsText(ui_.language, wallet.get(given), given);
    addText(ui_, group_,
            {.text = title, .at = {0, -174}, .size = 36, .width = panelWidth, .font = Font::Heading, .oneLine = true});
    addText(ui_, group_,
            {.text = ui_.language.joinSentences(offer, ui_.translate("you have <>", means), "  "),
             .at = {0, -134},
             .size = 18,
             .color = uiColour2,
             .width = panelWidth,
             .oneLine = true});
}

Label ExchangePanel::addAmountBox(Currency currency) const {
    const Group box = group_.addGroup({currency == offer_.receives ? boxX : -boxX, boxesY});
    if (offer_.isLocked()) box.setAlpha(0.5);
    addWell(box, {}, boxSize);
    ui_.assets.getImage(box, currencyIcon(currency), {.at = {-76, 0}, .size = Vec2{72, 72}});
    return addText(ui_, box, {.at = {42, 0}, .size = 36, .width = 146, .font = Font::Bold, .oneLine = true});
}

void ExchangePanel::addControls() {
    const bool isPossible = offer_.mostGold > 0;
    const std::string rate = givesMoney() ? "x " + ui_.comma_value(offer_.rate) + " =" : ui_.translate("/ 1 mil =");
    addText(ui_, group_,
            {.text = rate, .at = {0, boxesY}, .size = 24, .color = uiColour2, .width = 128, .oneLine = true});
    newButton(ui_, group_,
              {.text = ui_.translate("EXCHANGE NOW"),
               .at = {0, footY},
               .size = {240, 50},
               .fontSize = 17,
               .isPurchase = true,
               .disabled = !isPossible})
        .onRelease([this] { actions_.exchange(chosen_); });
    choose(0);

    if (isPossible) {
        addIconButton(ui_, group_, "calculator", {.at = {sliderWidth / 2 + 58, sliderY}, .scale = 0.5},
                      [this] { openKeypad(); });
    } else {
        const std::int64_t lacking = offer_.rate - ui_.gameStats.wallet.getMoney();
        addWarningBar(ui_, group_, {0, boxesY}, panelWidth, shortfallText(ui_, offer_.receives, lacking));
    }
}

void ExchangePanel::addLockNotices() const {
    ui_.assets.getImage(group_, "padlock", {.at = {0, boxesY}, .scale = 1.2});
    if (offer_.lacksLevel) {
        addWarningBar(ui_, group_, {0, sliderY}, panelWidth,
                      ui_.translate("this exchange is not available until you reach level <>", levelForBuyingGold));
    }
    if (offer_.lacksStockExchange) addStockExchangeNotice();
}

void ExchangePanel::addStockExchangeNotice() const {
    constexpr Vec2 pictureAt{-290, -4};
    const Group strip = group_.addGroup({0, footY});
    addWell(strip, {}, {panelWidth, 84});

    const Image sunburst = ui_.assets.getImage(strip, "sunburst", {.at = pictureAt, .scale = 0.55});
    sunburst.tweenTo({.rotation = 360}, {.time = 10'000, .iterations = forever});
    sunburst.animate({.time = 4000, .iterations = forever},
                     [sunburst](double share) { sunburst.setAlpha(0.5 + std::abs(share - 0.5)); });
    addFittedBuilding(scene_.art, strip, Rect::around(pictureAt, {110, 84}),
                      scene_.city.catalogue.at(stockExchangeName));

    addText(ui_, strip,
            {.text = ui_.translate("a stock exchange is required"),
             .at = {-25, 0},
             .size = 22,
             .color = warningRed,
             .width = 370,
             .oneLine = true});
    newButton(ui_, strip, {.text = ui_.translate("SHOW ME"), .at = {262, 0}}).onRelease(actions_.showStockExchange);
}

void ExchangePanel::openKeypad() {
    showKeypad(ui_, group_, {.maximum = offer_.mostGold, .prefix = givesMoney() ? "" : "$"}, [this](std::int64_t gold) {
        choose(gold);
        slider_.setValue(divideOr(static_cast<double>(chosen_.gold), static_cast<double>(offer_.mostGold)) * 100);
    });
}

void ExchangePanel::choose(std::int64_t gold) {
    chosen_ = offer_.quote(gold);
    gold_.setText(ui_.comma_value(chosen_.gold));
    money_.setText(moneyText(ui_.language, chosen_.money));
}

std::string shortfallText(const Ui& ui, Currency receives, std::int64_t lacking) {
    if (receives == Currency::Money) return ui.translate("you do not have enough gold to perform this exchange");
    return ui.translate("you do not have enough money to do this.  you need another $<>", ui.comma_value(lacking));
}

} // namespace bm
