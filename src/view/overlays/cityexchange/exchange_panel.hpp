/// One direction of the exchange: what is given, what is received, and the slider that chooses how much.
#pragma once

#include "city/actions/exchange.hpp"
#include "view/ui/widgets/slider.hpp"

#include <cstdint>
#include <functional>
#include <string>

namespace bm {

struct SceneContext;

struct ExchangePanelActions {
    std::function<void(const ExchangeQuote&)> exchange;
    std::function<void()> showStockExchange;
};

/// The offer is fixed when the panel is built, around the origin of its group.
class ExchangePanel {
public:
    ExchangePanel(SceneContext& scene, Group group, Currency receives, ExchangePanelActions actions);
    ExchangePanel(const ExchangePanel&) = delete;
    ExchangePanel& operator=(const ExchangePanel&) = delete;

    void showIfItGives(Currency currency) const { group_.setVisible(offer_.receives == currency); }

private:
    bool givesMoney() const { return offer_.receives == Currency::Money; }
    void addHeadings() const;
    Label addAmountBox(Currency currency) const;
    void addControls();
    void addLockNotices() const;
    void addStockExchangeNotice() const;
    void openKeypad();
    void choose(std::int64_t gold);

    SceneContext& scene_;
    Ui& ui_;
    const Group group_;
    const ExchangeOffer offer_;
    const ExchangePanelActions actions_;
    ExchangeQuote chosen_;
    Label gold_;
    Label money_;
    Slider slider_;
};

/// Translated: why an exchange for `receives` cannot be made.
std::string shortfallText(const Ui& ui, Currency receives, std::int64_t lacking);

} // namespace bm
