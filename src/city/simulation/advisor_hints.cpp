#include "city/simulation/advisor_hints.hpp"

#include "base/numbers.hpp"
#include "city/simulation/city_rates.hpp"
#include "city/world/city.hpp"

#include <cmath>

namespace bm {
namespace {

constexpr int turnsBetweenHappiness = 10;
constexpr int turnsBetweenIncome = 5;
constexpr double healthyIncome = 0.95;
/// A gap between residents and jobs is worth a word from this many people, and this many percent, on.
constexpr int noticeableGap = 10;

constexpr std::string_view suggestedPark = "d38";
constexpr std::string_view suggestedWorkplace = "c166";
constexpr std::string_view suggestedHome = "r180";

using Hint = std::optional<GameMessage>;

struct Supply {
    double available;
    double required;
    double selling;
};

/// About the first resource whose supply `isWanting`.
template <class Test>
Hint resourceHint(const GameStats& gameStats, const Test& isWanting, const EnumArray<Resource, std::string>& texts) {
    for (const Resource resource : allResources) {
        const ResourceBalance& balance = gameStats.totals.resources[resource];
        const Trade& trade = gameStats.trade[resource];
        if (isWanting(Supply{balance.produced + trade.buying, balance.required, trade.selling})) {
            return GameMessage{texts[resource], needFor(resource)};
        }
    }
    return std::nullopt;
}

Hint missingResource(const GameStats& gameStats, const Language& language) {
    return resourceHint(gameStats, [](Supply supply) { return supply.available == 0; },
                        {language.translate("you have no power to run your city"),
                         language.translate("you have no water to run your city"),
                         language.translate("you have no food for your city"),
                         language.translate("you have no trash collection for your city")});
}

Hint missingAccess(const GameStats& gameStats, const Language& language) {
    if (gameStats.totals.buildingsWithoutRoads > 0) {
        return GameMessage{language.translate("there are buildings that need roads"), Need::Road};
    }
    if (gameStats.totals.buildingsWithoutRailway > 0) {
        return GameMessage{language.translate("there are buildings that need hyperloop"), Need::Railway};
    }
    return std::nullopt;
}

Hint shortResource(const GameStats& gameStats, const Language& language) {
    return resourceHint(gameStats, [](Supply supply) { return supply.required + supply.selling > supply.available; },
                        {language.translate("you do not have enough power to run your city"),
                         language.translate("you do not have enough water to run your city"),
                         language.translate("you do not have enough food to run your city"),
                         language.translate("you do not have enough trash collection to run your city")});
}

Hint lowResource(const GameStats& gameStats, const Language& language) {
    return resourceHint(gameStats,
                        [](Supply supply) { return 1 - divideOr(supply.required, supply.available) < safeMargin; },
                        {language.translate("you are running low on power for your city"),
                         language.translate("you are running low on water for your city"),
                         language.translate("you are running low on food for your city"),
                         language.translate("you are running low on trash collection for your city")});
}

GameMessage suggest(std::string_view building, std::string text) {
    return {std::move(text), SuggestedBuilding{std::string(building)}};
}

Hint pollution(const GameStats& gameStats, const Language& language) {
    if (gameStats.totals.pollution <= gameStats.totals.ecology) return std::nullopt;
    return suggest(suggestedPark, language.translate("there is too much pollution in your city"));
}

/// Negative when jobs outnumber residents.
double unemploymentPercent(const CityTotals& totals) {
    if (totals.totalJobs() == 0) return 100;
    return std::floor(divideOr(static_cast<double>(totals.balance()), static_cast<double>(totals.residential), -1) *
                      100);
}

Hint unemployment(const GameStats& gameStats, const Language& language) {
    const double percent = unemploymentPercent(gameStats.totals);
    if (gameStats.totals.balance() < noticeableGap || percent <= noticeableGap) return std::nullopt;
    if (percent <= 25) return suggest(suggestedWorkplace, language.translate("your city has low unemployment"));

    const std::string verdict = percent > 75   ? language.translate("your city has critical unemployment.")
                                : percent > 50 ? language.translate("your city has major unemployment.")
                                               : language.translate("your city has high unemployment.");
    return suggest(suggestedWorkplace, language.joinSentences(verdict, language.translate("add more jobs")));
}

Hint staffShortage(const GameStats& gameStats, const Language& language) {
    const double percent = -unemploymentPercent(gameStats.totals);
    if (-gameStats.totals.balance() < noticeableGap || percent <= noticeableGap) return std::nullopt;

    const std::string verdict = percent > 75   ? language.translate("your city is critically short staffed.")
                                : percent > 50 ? language.translate("your city is massively short staffed.")
                                : percent > 25 ? language.translate("your city is very short staffed.")
                                               : language.translate("your city is short staffed");
    return suggest(suggestedHome, language.joinSentences(verdict, language.translate("add more residents")));
}

/// The most pressing first.
constexpr std::array problems{missingResource, missingAccess, shortResource, lowResource,
                              pollution,       unemployment,  staffShortage};

std::string happinessText(double ratio, const Language& language) {
    const std::string figure = language.translate("city happiness is <>%", roundHalfUp(ratio * 100));
    if (ratio <= 0.6) return language.translate("city happiness is critically low");
    const std::string verdict = ratio > 0.95  ? language.translate("well done!")
                                : ratio > 0.8 ? language.translate("you need to increase happiness")
                                              : language.translate("you really need to increase happiness");
    return language.joinSentences(verdict, figure);
}

std::string pointerToAdvisor(const Language& language, Random& random) {
    const int roll = random.between(1, 5);
    if (roll == 5) return language.translate("city advisor explains how to fix it");
    if (roll >= 3) return language.translate("fix it using the city advisor");
    return language.translate("check your city advisor");
}

std::string incomeText(double multiplier, const Language& language, Random& random) {
    if (multiplier <= 0.6) {
        return language.translate("income is critical. balance your employment and increase happiness to earn more");
    }
    const std::string verdict =
        multiplier > 0.9   ? language.translate("income could be improved")
        : multiplier > 0.8 ? language.translate("income reduced because your city is unbalanced")
        : multiplier > 0.7 ? language.translate("income is low. balance your employment to increase income")
                           : language.translate("income is very low. balance your employment to boost income");
    return language.joinSentences(verdict, pointerToAdvisor(language, random));
}

} // namespace

std::optional<GameMessage> advisorHint(const City& city, int turn) {
    const CityTotals& totals = city.gameStats.totals;
    if (turn % turnsBetweenHappiness == 0) {
        return GameMessage{happinessText(totals.happinessRatio, city.language), MessageTopic::Happiness};
    }
    if (turn % turnsBetweenIncome == 0 && totals.incomeMultiplier < healthyIncome) {
        return GameMessage{incomeText(totals.incomeMultiplier, city.language, city.random), MessageTopic::Income};
    }
    for (const auto problem : problems) {
        if (Hint hint = problem(city.gameStats, city.language)) return hint;
    }
    return std::nullopt;
}

} // namespace bm
