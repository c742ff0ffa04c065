/// What the advisor and the statistics both have to say about a city. All texts are translated.
#pragma once

#include <string>

namespace bm {

class Language;
struct CityTotals;

/// How serious a line is.
enum class AdviceTone { Plain, Orange, Red, Count };

struct AdviceLine {
    std::string text; ///< already translated
    AdviceTone tone = AdviceTone::Plain;

    bool operator==(const AdviceLine&) const = default;
};

/// For a city with as many jobs as people, which may be none.
std::string balancedEmploymentText(const Language& language, const CityTotals& totals);
/// The gap between jobs and people, as a rounded percentage of whichever there are more of.
double employmentGapPercent(const CityTotals& totals);
std::string employmentGapText(const Language& language, const CityTotals& totals);

/// For a city that has some pollution.
AdviceLine ecologyVerdict(const Language& language, const CityTotals& totals);
std::string ecologyHint(const Language& language);

std::string happinessRatingText(const Language& language, double happiness);
/// The caller says where unhappiness becomes serious.
std::string moodText(const Language& language, double happiness, bool isSerious);

AdviceTone incomeTone(double incomeMultiplier);
std::string incomeHint(const Language& language);
std::string incomeShareText(const Language& language, double incomeMultiplier);

} // namespace bm
