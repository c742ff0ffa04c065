#include "view/overlays/citystats/figures/overview.hpp"

#include "city/simulation/demand.hpp"
#include "view/overlays/shared/verdicts.hpp"

#include <cmath>

namespace bm::stats {
namespace {

/// What is left of a bar when nothing is to spare, but nothing is lacking either.
constexpr double sliver = 0.001;

Trend demandTrend(double have, double wanted) {
    if (have == 0) return wanted > 0 ? Trend::Up : Trend::Steady;
    const double percentShort = (wanted - have) / have * 100;
    if (percentShort > 1) return Trend::Up;
    return percentShort < -1 ? Trend::Down : Trend::Steady;
}

JobShare shareWithin(int percent, int lowest, int highest) {
    if (percent < lowest) return {percent, Trend::Up};
    return {percent, percent > highest ? Trend::Down : Trend::Steady};
}

constexpr std::string_view wideGap = "  ";

double vacancies(const CityTotals& totals) {
    return -static_cast<double>(totals.balance());
}

std::string balanceAdvice(const Language& language, const CityTotals& totals) {
    const std::string amount = language.comma_value(std::abs(vacancies(totals)));
    if (vacancies(totals) > 1) return language.translate("you have <> more jobs than people in your city", amount);
    if (vacancies(totals) < -1) return language.translate("you have <> people unemployed in your city", amount);
    return "";
}

// translatable
std::string_view whatToBuild(const CityTotals& totals) {
    if (vacancies(totals) > 0) {
        return "you need to build some new residential buildings to attract more people into your city or upgrade your "
               "existing ones";
    }
    return totals.commercial > 2 * totals.industrial
               ? "you need to build some new industrial buildings or upgrade your existing ones"
               : "you need to build some new commercial buildings or upgrade your existing ones";
}

std::string populationAdvice(const Language& language, const CityTotals& totals) {
    std::string imbalance = balanceAdvice(language, totals);
    if (imbalance.empty()) return balancedEmploymentText(language, totals);

    constexpr double worthMentioning = 5;
    if (employmentGapPercent(totals) >= worthMentioning) {
        imbalance = language.joinSentences(imbalance, employmentGapText(language, totals));
    }
    return language.joinSentences(imbalance, language.translate(whatToBuild(totals)), wideGap);
}

std::string happinessAdvice(const Language& language, const CityTotals& totals) {
    const double ratio = totals.happinessRatio;
    return language.joinSentences(happinessRatingText(language, ratio), moodText(language, ratio, ratio <= 0.7),
                                  wideGap);
}

std::string utilitiesAdvice(const Language& language, const CityTotals& totals) {
    if (totals.pollution == 0) return language.translate("you have no pollution!");
    if (totals.pollution == totals.ecology) return ecologyHint(language);
    return language.joinSentences(ecologyVerdict(language, totals).text, ecologyHint(language), wideGap);
}

} // namespace

EnumArray<Zone, ZoneDemand> zoneDemand(const CityTotals& totals) {
    const auto residents = static_cast<double>(totals.residential);
    const auto everyone = static_cast<double>(totals.residential + totals.totalJobs());
    const auto zone = [everyone](std::int64_t count, double sixths, double target, double barFill) {
        const auto have = static_cast<double>(count);
        return ZoneDemand{have, target, barFill, demandTrend(have, sixths / 6 * everyone)};
    };
    const double commercialTarget = roundHalfUp(residents * balancedSixths.commercial / balancedSixths.residential);
    return {zone(totals.residential, balancedSixths.residential, residents, totals.demand.residential),
            zone(totals.commercial, balancedSixths.commercial, commercialTarget, totals.demand.commercial),
            zone(totals.industrial, balancedSixths.industrial, residents - commercialTarget, totals.demand.industrial)};
}

Supply resourceSupply(const GameStats& gameStats, Resource resource) {
    const ResourceBalance& balance = gameStats.totals.resources[resource];
    const Trade& trade = gameStats.trade[resource];
    const double total = balance.produced + trade.buying;
    if (balance.required > total) return {.used = balance.required, .total = total, .isShort = true};

    const double spare = balance.produced == 0 ? 0 : 1 - divideOr(balance.required + trade.selling, total, 1);
    return {.used = balance.required, .total = total, .spareShare = spare > 0 ? spare : sliver};
}

Supply ecologySupply(const CityTotals& totals) {
    const auto pollution = static_cast<double>(totals.pollution);
    const auto ecology = static_cast<double>(totals.ecology);
    const double spare = 1 - divideOr(pollution, ecology, 1);
    return {.used = pollution, .total = ecology, .spareShare = spare > 0 ? spare : sliver, .isShort = spare <= 0};
}

std::optional<std::array<JobShare, 2>> jobShares(const CityTotals& totals) {
    if (totals.totalJobs() <= 0) return std::nullopt;
    const int commercial =
        floorToInt(static_cast<double>(totals.commercial) / static_cast<double>(totals.totalJobs()) * 100);
    return std::array{shareWithin(commercial, 63, 69), shareWithin(100 - commercial, 30, 36)};
}

std::vector<double> dailyValues(const History& history, Series series, double lowest, double highest) {
    std::vector<double> values;
    for (int daysAgo = History::daysKept - 1; daysAgo >= 0; --daysAgo) {
        values.push_back(mclamp(history.at(series, daysAgo), lowest, highest));
    }
    return values;
}

std::string cityAdvice(const Language& language, const CityTotals& totals, AdviceTopic topic) {
    constexpr std::array advisers{populationAdvice, happinessAdvice, utilitiesAdvice, balanceAdvice};
    return advisers[static_cast<std::size_t>(topic)](language, totals);
}

} // namespace bm::stats
