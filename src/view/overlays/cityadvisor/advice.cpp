#include "view/overlays/cityadvisor/advice.hpp"

#include "base/language.hpp"
#include "base/numbers.hpp"
#include "city/state/game_stats.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

using Tone = AdviceTone;

constexpr double greatestHappiness = 1.5;

struct ResourceTexts {
    std::string_view unneeded;
    std::string_view shortage;
    std::string_view notEnough;
    std::string_view runningLow;
    std::string_view plenty;
    std::string_view enough;
};

// translatable
constexpr EnumArray<Resource, ResourceTexts> resourceTexts{
    ResourceTexts{"you currently have no buildings that require power",
                  "massive power shortage! your city has no power available",
                  "not enough power available to run your city", "your city's power reserves are running low",
                  "you have plenty of power to run your city", "you have enough power to run your city"},
    ResourceTexts{"you currently have no buildings that require water",
                  "massive water shortage! your city has no water available",
                  "not enough water available to run your city", "your city's water reserves are running low",
                  "you have plenty of water to run your city", "you have enough water to run your city"},
    ResourceTexts{"you currently have no buildings that require food",
                  "massive food shortage! your city has no food supply available",
                  "not enough food supply available to run your city", "your city's food supply is running low",
                  "you have plenty of food to run your city", "you have enough food to run your city"},
    ResourceTexts{"you currently have no buildings that require trash collection",
                  "massive trash shortage! your city has no trash collection service available",
                  "not enough trash collection available to run your city",
                  "your city's trash collection services are running low",
                  "you have plenty of trash collection to run your city",
                  "you have enough trash collection to run your city"},
};

AdviceLine onBalancedEmployment(const CityTotals& totals, const Language& language) {
    if (totals.residential > 0) return {language.translate("well done. every person living in your city has a job")};
    return {language.translate("you have no people living in your city. you need to build residential, commercial "
                               "and industrial buildings so people can live and work here")};
}

AdviceLines onEmployment(const CityTotals& totals, const Language& language) {
    const double gap = std::abs(static_cast<double>(totals.balance()));
    if (gap <= 1) return {onBalancedEmployment(totals, language)};

    const auto larger = static_cast<double>(std::max(totals.residential, totals.totalJobs()));
    const double percent = roundHalfUp(divideOr(gap, larger) * 100);
    const Tone tone = percent >= 10 ? Tone::Red : percent >= 5 ? Tone::Orange : Tone::Plain;
    const std::string people = language.comma_value(gap);
    const std::string share = language.comma_value(percent);

    AdviceLines lines;
    if (totals.balance() < 0) {
        lines = {{language.translate("build or upgrade homes to attract more residents")},
                 {language.translate("there are <> more jobs than people", people), tone},
                 {language.translate("<>% of your available jobs are vacant", share), tone}};
    } else {
        const bool lacksIndustry = totals.commercial > 3 * totals.industrial;
        lines = {{lacksIndustry ? language.translate("build or upgrade industrial buildings to increase jobs")
                                : language.translate("build or upgrade commercial buildings to create more jobs")},
                 {language.translate("there are <> people unemployed", people), tone},
                 {language.translate("<>% of your population do not have a job", share), tone}};
    }
    // So small a share is not worth a line.
    if (tone == Tone::Plain) lines.pop_back();
    return lines;
}

AdviceLine onResource(const GameStats& gameStats, Resource resource, const Language& language) {
    const ResourceTexts& texts = resourceTexts[resource];
    const double required = gameStats.totals.resources[resource].required;
    const double available = gameStats.totals.resources[resource].produced + gameStats.trade[resource].buying;
    if (required == 0) return {language.translate(texts.unneeded)};
    if (available == 0) return {language.translate(texts.shortage), Tone::Red};
    if (available < required) return {language.translate(texts.notEnough), Tone::Red};

    const double surplus = 1 - required / available;
    if (surplus < 0.1) return {language.translate(texts.runningLow), Tone::Orange};

    std::string text = language.translate(surplus > 0.5 ? texts.plenty : texts.enough);
    const int percent = floorToInt(surplus * 100);
    if (percent > 10) text += ". " + language.translate("surplus is <>%", percent);
    return {std::move(text)};
}

AdviceLine rateEcology(double ecology, double pollution, const Language& language) {
    if (ecology >= pollution) {
        const double lead = ecology / pollution - 1;
        if (lead > 2) return {language.translate("your ecology rating is very good and your pollution is very low")};
        if (lead > 1.3) return {language.translate("your ecology rating is good and your pollution is low")};
        return {language.translate("your ecology rating is average but your pollution will become a problem soon")};
    }
    if (ecology == 0 || pollution / ecology > 2) {
        return {language.translate("your pollution is critical and your ecology is far too low"), Tone::Red};
    }
    if (pollution / ecology > 1.3) {
        return {language.translate("your pollution rating is too high and your ecology is low"), Tone::Red};
    }
    return {language.translate("your pollution rating is below average and your ecology will become a problem soon"),
            Tone::Orange};
}

AdviceLines onPollution(const CityTotals& totals, const Language& language) {
    if (totals.pollution == 0) return {{language.translate("you have no pollution!")}};
    return {rateEcology(static_cast<double>(totals.ecology), static_cast<double>(totals.pollution), language),
            {language.translate("improving ecology and reducing pollution increases income and resident happiness")}};
}

std::string describeMood(double happiness, const Language& language) {
    if (happiness >= 1.2) {
        return language.translate("you're doing brilliantly and your citizens are very happy living in your city");
    }
    if (happiness >= 0.9) {
        return language.translate("you're doing well and your citizens are happy living in your city");
    }
    if (happiness >= 0.8) {
        return language.translate(
            "your citizens are unhappy living in your city.  you need increase your city's happiness");
    }
    return language.translate(
        "your citizens are seriously unhappy living in your city.  you really need increase your city's happiness");
}

AdviceLines onHappiness(double happiness, const Language& language) {
    std::string rating = happiness == greatestHappiness
                             ? language.translate("you've reached maximum happiness")
                             : language.translate("your happiness rating is <>%", roundToInt(happiness * 100));
    const Tone tone = happiness >= 0.99 ? Tone::Plain : happiness >= 0.8 ? Tone::Orange : Tone::Red;
    return {{std::move(rating), tone}, {describeMood(happiness, language)}};
}

AdviceLines onIncome(double multiplier, const Language& language) {
    AdviceLines lines;
    if (multiplier < 0.95) {
        lines.push_back({language.translate("balance employment and increase happiness to earn more income"),
                         multiplier < 0.8 ? Tone::Red : Tone::Orange});
    }
    lines.push_back({language.translate(
        "you will earn <>% of available income, based on your city's employment and happiness levels",
        floorToInt(multiplier * 100))});
    return lines;
}

} // namespace

int Advice::count(AdviceTone tone) const {
    int total = 0;
    for (const AdviceLines& lines : sections) {
        total += static_cast<int>(std::ranges::count(lines, tone, &AdviceLine::tone));
    }
    return total;
}

Advice adviseOn(const GameStats& gameStats, const Language& language) {
    const CityTotals& totals = gameStats.totals;
    Advice advice{.happiness = std::min(totals.happinessRatio, greatestHappiness)};
    advice.sections[AdviceTopic::Employment] = onEmployment(totals, language);
    for (const Resource resource : allResources) {
        AdviceLine line = onResource(gameStats, resource, language);
        if (line.tone == Tone::Red && !advice.fixResource) advice.fixResource = resource;
        advice.sections[AdviceTopic::Resources].push_back(std::move(line));
    }
    advice.sections[AdviceTopic::Pollution] = onPollution(totals, language);
    advice.sections[AdviceTopic::Happiness] = onHappiness(advice.happiness, language);
    advice.sections[AdviceTopic::Income] = onIncome(totals.incomeMultiplier, language);
    return advice;
}

} // namespace bm
