#include "view/overlays/cityadvisor/advice.hpp"

#include "base/language.hpp"
#include "base/numbers.hpp"
#include "city/simulation/city_rates.hpp"
#include "city/state/game_stats.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

using Tone = AdviceTone;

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

AdviceLines onEmployment(const CityTotals& totals, const Language& language) {
    const double gap = std::abs(static_cast<double>(totals.balance()));
    if (gap <= 1) return {{balancedEmploymentText(language, totals)}};

    const double percent = employmentGapPercent(totals);
    const Tone tone = percent >= worryingImbalancePercent ? Tone::Red : percent >= 5 ? Tone::Orange : Tone::Plain;
    const std::string people = language.comma_value(gap);

    AdviceLines lines;
    if (totals.balance() < 0) {
        lines = {{language.translate("build or upgrade homes to attract more residents")},
                 {language.translate("there are <> more jobs than people", people), tone}};
    } else {
        const bool lacksIndustry = totals.commercial > 3 * totals.industrial;
        lines = {{lacksIndustry ? language.translate("build or upgrade industrial buildings to increase jobs")
                                : language.translate("build or upgrade commercial buildings to create more jobs")},
                 {language.translate("there are <> people unemployed", people), tone}};
    }
    if (tone != Tone::Plain) lines.push_back({employmentGapText(language, totals), tone});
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
    if (surplus < safeMargin) return {language.translate(texts.runningLow), Tone::Orange};

    std::string text = language.translate(surplus > 0.5 ? texts.plenty : texts.enough);
    const int percent = floorToInt(surplus * 100);
    if (percent > 10) text = language.joinSentences(text, language.translate("surplus is <>%", percent));
    return {std::move(text)};
}

AdviceLines onPollution(const CityTotals& totals, const Language& language) {
    if (totals.pollution == 0) return {{language.translate("you have no pollution!")}};
    return {ecologyVerdict(language, totals), {ecologyHint(language)}};
}

AdviceLines onHappiness(double happiness, const Language& language) {
    const Tone tone = happiness >= 0.99 ? Tone::Plain : happiness >= worryingFactor ? Tone::Orange : Tone::Red;
    return {{happinessRatingText(language, happiness), tone}, {moodText(language, happiness, tone == Tone::Red)}};
}

AdviceLines onIncome(double multiplier, const Language& language) {
    AdviceLines lines;
    if (const Tone tone = incomeTone(multiplier); tone != Tone::Plain) lines.push_back({incomeHint(language), tone});
    lines.push_back({incomeShareText(language, multiplier)});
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
    Advice advice{.happiness = totals.happinessRatio};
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
