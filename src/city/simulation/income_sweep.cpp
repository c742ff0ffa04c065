#include "city/simulation/income_sweep.hpp"

#include "city/world/city.hpp"
#include "engine/system/event_loop.hpp"

#include <string>
#include <vector>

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

void IncomeSweep::logTakings() {
    const int tensOfLevels = (city_.gameStats.progress.level + 9) / 10;
    if (takings_.money <= tensOfLevels * notableMoney) takings_.money = 0;
    if (takings_ == Income{}) return;

    // A large city has takings in every round, which would soon fill the log.
    ActivityLog& log = city_.gameStats.messageLog;
    if (!log.takeBackIncome()) logged_ = {};
    logged_.money += takings_.money;
    logged_.gold += takings_.gold;

    const Language& language = city_.language;
    std::vector<std::string> amounts;
    if (logged_.money > 0) amounts.push_back("$" + language.comma_value(static_cast<double>(logged_.money)));
    if (logged_.gold > 0)
        amounts.push_back(language.translate("<> gold", language.comma_value(static_cast<double>(logged_.gold))));
    for (const std::string& amount : amounts) {
        log.logMessage(language.labelled(language.translate("collected"), amount), loop_.clock().unixSeconds(),
                       ActivityLog::Kind::Income);
    }
}

} // namespace bm
