#include "city/simulation/income_sweep.hpp"

#include "city/world/city.hpp"
#include "engine/system/event_loop.hpp"

namespace bm {
namespace {

/// Less than this for every ten levels is not worth a line in the activity log.
constexpr std::int64_t notableMoney = 5000;

} // namespace

bool IncomeSweep::advance() {
    constexpr int halfColumn = maxTilesY / 2;
    // A round begins and ends with a frame on the border ring, where there is nothing to collect.
    const int column = frame_ / 2;
    const int firstRow = frame_ % 2 == 0 ? halfColumn + 1 : 1;
    collectFrom({{column, firstRow}, {column, firstRow + halfColumn - 1}});
    ++frame_;
    if (column <= maxTilesX) return false;

    logTakings();
    frame_ = 1;
    takings_ = {};
    return true;
}

void IncomeSweep::collectFrom(TileRect tiles) {
    for (const TilePos at : tiles) {
        if (!city_.map[at].building.hasYield()) continue;

        loop_.protect([this, at] {
            const Income income = collectIncome(city_, at);
            takings_.money += income.money;
            takings_.gold += income.gold;
        });
    }
}

void IncomeSweep::logTakings() const {
    const Language& language = city_.language;
    const auto log = [&](const std::string& amount) {
        city_.gameStats.messageLog.logMessage(language.labelled(language.translate("collected"), amount),
                                              loop_.clock().unixSeconds());
    };

    const int tensOfLevels = (city_.gameStats.progress.level + 9) / 10;
    if (takings_.money > tensOfLevels * notableMoney)
        log("$" + language.comma_value(static_cast<double>(takings_.money)));
    if (takings_.gold > 0) log(language.translate("<> gold", language.comma_value(static_cast<double>(takings_.gold))));
}

} // namespace bm
