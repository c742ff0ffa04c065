#include "view/overlays/shared/verdicts.hpp"

#include "base/language.hpp"
#include "city/simulation/city_rates.hpp"
#include "city/simulation/demand.hpp"
#include "city/state/game_stats.hpp"

namespace bm {

std::string balancedEmploymentText(const Language& language, const CityTotals& totals) {
    if (totals.residential > 0) return language.translate("well done. every person living in your city has a job");
    return language.translate("you have no people living in your city. you need to build residential, commercial "
                              "and industrial buildings so people can live and work here");
}

double employmentGapPercent(const CityTotals& totals) {
    return roundHalfUp(
        imbalancePercent(static_cast<double>(totals.residential), static_cast<double>(totals.totalJobs())));
}

std::string employmentGapText(const Language& language, const CityTotals& totals) {
    const double percent = employmentGapPercent(totals);
    return totals.balance() < 0 ? language.translate("<>% of your available jobs are vacant", percent)
                                : language.translate("<>% of your population do not have a job", percent);
}

AdviceLine ecologyVerdict(const Language& language, const CityTotals& totals) {
    const auto ecology = static_cast<double>(totals.ecology);
    const auto pollution = static_cast<double>(totals.pollution);
    if (ecology >= pollution) {
        const double lead = ecology / pollution - 1;
        if (lead > 2) return {language.translate("your ecology rating is very good and your pollution is very low")};
        if (lead > 1.3) return {language.translate("your ecology rating is good and your pollution is low")};
        return {language.translate("your ecology rating is average but your pollution will become a problem soon")};
    }
    if (ecology == 0 || pollution / ecology > 2) {
        return {language.translate("your pollution is critical and your ecology is far too low"), AdviceTone::Red};
    }
    if (pollution / ecology > worryingPollutionRatio) {
        return {language.translate("your pollution rating is too high and your ecology is low"), AdviceTone::Red};
    }
    return {language.translate("your pollution rating is below average and your ecology will become a problem soon"),
            AdviceTone::Orange};
}

std::string ecologyHint(const Language& language) {
    return language.translate("improving ecology and reducing pollution increases income and resident happiness");
}

std::string happinessRatingText(const Language& language, double happiness) {
    if (happiness >= bestFactor) return language.translate("you've reached maximum happiness");
    return language.translate("your happiness rating is <>%", roundToInt(happiness * 100));
}

std::string moodText(const Language& language, double happiness, bool isSerious) {
    if (happiness >= 1.2) {
        return language.translate("you're doing brilliantly and your citizens are very happy living in your city");
    }
    if (happiness >= 0.9) {
        return language.translate("you're doing well and your citizens are happy living in your city");
    }
    if (!isSerious) {
        return language.translate(
            "your citizens are unhappy living in your city.  you need increase your city's happiness");
    }
    return language.translate(
        "your citizens are seriously unhappy living in your city.  you really need increase your city's happiness");
}

AdviceTone incomeTone(double incomeMultiplier) {
    if (incomeMultiplier < worryingFactor) return AdviceTone::Red;
    return incomeMultiplier < 0.95 ? AdviceTone::Orange : AdviceTone::Plain;
}

std::string incomeHint(const Language& language) {
    return language.translate("balance employment and increase happiness to earn more income");
}

std::string incomeShareText(const Language& language, double incomeMultiplier) {
    return language.translate(
        "you will earn <>% of available income, based on your city's employment and happiness levels",
        floorToInt(incomeMultiplier * 100));
}

} // namespace bm
