#include "base/numbers.hpp"

#include "base/perlin_noise.hpp"
#include "base/random.hpp"

#include <gmock/gmock.h>

#include <algorithm>
#include <climits>
#include <cmath>
#include <set>

namespace bm {
namespace {

TEST(Numbers, ConversionsAreDefinedForEveryDouble) {
    EXPECT_EQ(floorToInt(-0.5), -1);
    EXPECT_EQ(roundToInt(-2.5), -2);
    EXPECT_EQ(floorToInt(NAN), 0);
    EXPECT_EQ(floorToInt(-INFINITY), INT_MIN);
    EXPECT_EQ(floorToInt64(1e33), INT64_MAX);
    EXPECT_EQ(mclamp(5, 10, 0), 10);
    EXPECT_EQ(floorMod(-1, 60), 59);
}

TEST(Numbers, OnlyAWholeTextIsANumber) {
    EXPECT_EQ(parseNumber(" -1.5e2 "), -150);
    EXPECT_EQ(parseInt("+12.0"), 12);
    for (const char* text : {"", " ", "12x", "nan", "inf", "1e999", "+-1", "1,5"})
        EXPECT_FALSE(parseNumber(text)) << text;
    for (const char* text : {"1.5", "3000000000"}) EXPECT_FALSE(parseInt(text)) << text;
}

TEST(Numbers, PlainTextHasNoNoise) {
    EXPECT_EQ(numberText(1e15), "1000000000000000");
    EXPECT_EQ(numberText(0.1 + 0.2), "0.3");
    EXPECT_EQ(numberText(-0.0), "0");
}

TEST(Random, ReachesBothBoundsAndRepeatsFromItsSeed) {
    Random random(7);
    std::set<int> seen;
    for (int i = 0; i < 200; ++i) seen.insert(random.between(-1, 2));
    EXPECT_THAT(seen, testing::ElementsAre(-1, 0, 1, 2));
    random.reseed(7);
    EXPECT_EQ(random.between(INT_MIN, INT_MAX), Random(7).between(INT_MIN, INT_MAX));
}

TEST(PerlinNoise, IsSmoothButNotFlatAtWholePointsAndChangesWithItsSeed) {
    const PerlinNoise noise(1);
    double highest = 0;
    for (int x = 1; x <= 200; ++x) {
        EXPECT_NEAR(noise.at(x, x), noise.at(x + 1, x), 0.2);
        highest = std::max(highest, std::abs(noise.at(x, x)));
    }
    EXPECT_GT(highest, 0.2);
    EXPECT_NE(noise.at(10, 10), PerlinNoise(2).at(10, 10));
}

} // namespace
} // namespace bm
