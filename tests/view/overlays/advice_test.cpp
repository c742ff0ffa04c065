#include "view/overlays/cityadvisor/advice.hpp"

#include "base/language.hpp"
#include "city/state/game_stats.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Tone = AdviceTone;

auto says(std::string part, Tone tone = Tone::Plain) {
    return testing::FieldsAre(HasSubstr(std::move(part)), tone);
}

class AdviceTest : public testing::Test {
protected:
    Advice advice() const { return adviseOn(stats, language); }
    AdviceLines on(AdviceTopic topic) const { return advice().sections[topic]; }

    AdviceLines onEmployment(int residents, int commercial, int industrial) {
        totals.residential = residents;
        totals.commercial = commercial;
        totals.industrial = industrial;
        return on(AdviceTopic::Employment);
    }

    GameStats stats;
    CityTotals& totals = stats.totals;
    Language language;
};

TEST_F(AdviceTest, EmploymentGrowsMoreSeriousWithTheGap) {
    EXPECT_THAT(onEmployment(0, 0, 0), ElementsAre(says("you have no people")));
    EXPECT_THAT(onEmployment(100, 101, 0), ElementsAre(says("well done")));
    EXPECT_THAT(onEmployment(96, 50, 50), ElementsAre(says("homes"), says("4 more jobs")));
    EXPECT_THAT(onEmployment(95, 50, 50),
                ElementsAre(says("homes"), says("5 more jobs", Tone::Orange), says("5% of your", Tone::Orange)));
    EXPECT_THAT(onEmployment(120, 80, 20),
                ElementsAre(says("industrial"), says("20 people unemployed", Tone::Red), says("17%", Tone::Red)));
    EXPECT_THAT(onEmployment(100, 0, 0),
                ElementsAre(says("commercial"), says("100 people", Tone::Red), says("100%", Tone::Red)));
    EXPECT_EQ(advice().count(Tone::Red), 2);
}

TEST_F(AdviceTest, AResourceIsJudgedByWhatIsMadeAndBought) {
    const std::pair<double, AdviceLine> cases[] = {
        {0, {"you currently have no buildings that require power"}},
        {40, {"you have plenty of power to run your city. surplus is 60%"}},
        {50, {"you have enough power to run your city. surplus is 50%"}},
        {80, {"you have enough power to run your city. surplus is 19%"}},
        {89, {"you have enough power to run your city"}},
        {90, {"your city's power reserves are running low", Tone::Orange}},
        {100, {"your city's power reserves are running low", Tone::Orange}},
        {101, {"not enough power available to run your city", Tone::Red}},
    };
    stats.trade[Resource::Power].buying = 30;
    for (const auto& [required, line] : cases) {
        totals.resources[Resource::Power] = {.produced = 70, .required = required};
        EXPECT_THAT(on(AdviceTopic::Resources).front(), testing::FieldsAre(line.text, line.tone)) << required;
    }
}

TEST_F(AdviceTest, TheFirstShortageIsTheOneToFix) {
    totals.resources[Resource::Power] = {.produced = 10, .required = 10};
    EXPECT_EQ(advice().fixResource, std::nullopt);
    totals.resources[Resource::Water].required = 5;
    totals.resources[Resource::Food].required = 5;
    EXPECT_EQ(advice().fixResource, Resource::Water);
}

TEST_F(AdviceTest, PollutionIsWeighedAgainstEcology) {
    EXPECT_THAT(on(AdviceTopic::Pollution), ElementsAre(says("no pollution")));
    const std::pair<int, AdviceLine> cases[] = {
        {0, {"critical", Tone::Red}},
        {50, {"too high", Tone::Red}},
        {99, {"below average", Tone::Orange}},
        {100, {"is average"}},
        {300, {"is good"}},
        {301, {"very good"}},
    };
    totals.pollution = 100;
    for (const auto& [ecology, line] : cases) {
        totals.ecology = ecology;
        EXPECT_THAT(on(AdviceTopic::Pollution), ElementsAre(says(line.text, line.tone), says("improving"))) << ecology;
    }
}

TEST_F(AdviceTest, HappinessAndIncomeTurnAtTheirBounds) {
    const auto onHappiness = [&](double ratio) {
        totals.happinessRatio = ratio;
        return on(AdviceTopic::Happiness);
    };
    EXPECT_THAT(onHappiness(1.5), ElementsAre(says("maximum"), says("brilliantly")));
    EXPECT_THAT(onHappiness(0.99), ElementsAre(says("99%"), says("doing well")));
    EXPECT_THAT(onHappiness(0.8), ElementsAre(says("80%", Tone::Orange), says("are unhappy")));
    EXPECT_THAT(onHappiness(0.79), ElementsAre(says("79%", Tone::Red), says("seriously")));

    const auto onIncome = [&](double multiplier) {
        totals.incomeMultiplier = multiplier;
        return on(AdviceTopic::Income);
    };
    EXPECT_THAT(onIncome(0.95), ElementsAre(says("95%")));
    EXPECT_THAT(onIncome(0.8), ElementsAre(says("balance", Tone::Orange), says("80%")));
    EXPECT_THAT(onIncome(0.5), ElementsAre(says("balance", Tone::Red), says("50%")));
}

} // namespace
} // namespace bm
