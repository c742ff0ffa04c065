/// The exchange, where gold buys money and money buys gold.
#pragma once

#include "view/overlays/cityexchange/exchange_panel.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

#include <memory>
#include <vector>

namespace bm {

class ExchangeOverlay : public Overlay {
public:
    ExchangeOverlay(const SceneSetup& setup, const screens::CityExchange& request);

private:
    void showExchangePanel(Currency shown);
    bool warnIfShort(const ExchangeQuote& quote);
    void askToExchange(const ExchangeQuote& quote);
    void carryOut(const ExchangeQuote& quote);

    SceneContext& scene_;
    Group selector_;
    std::vector<std::unique_ptr<ExchangePanel>> panels_;
};

} // namespace bm
