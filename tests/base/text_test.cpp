#include "base/text.hpp"

#include "base/utf8.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using testing::ElementsAre;

TEST(Text, SplitKeepsEmptyFields) {
    EXPECT_THAT(split("1,,3;", ",;"), ElementsAre("1", "", "3", ""));
    EXPECT_THAT(split("", ","), ElementsAre(""));
}

TEST(Text, TrimsAndReplaces) {
    EXPECT_EQ(trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(trim("  "), "");
    EXPECT_EQ(replaceAll("a&b&", "&", "&&"), "a&&b&&");
    EXPECT_EQ(replaceAll("ab", "", "x"), "ab");
}

TEST(Text, FormEncodingSparesOnlyLettersAndDigits) {
    EXPECT_EQ(urlEncode("a 1-._~\né"), "a+1%2D%2E%5F%7E%0D%0A%C3%A9");
}

TEST(Utf8, CountsCharactersAndSurvivesBadBytes) {
    EXPECT_EQ(utf8::left("Москва", 3), "Мос");
    EXPECT_EQ(utf8::lowerCase("МОСКВА Ä"), "москва ä");
    EXPECT_THAT(utf8::characters("a\xFF東\xE6"), ElementsAre("a", "\xFF", "東", "\xE6"));
    EXPECT_EQ(utf8::lowerCase("A\xFF"), "a\uFFFD");
}

TEST(Utf8, ATextThatIsMoreThanTwoFifthsChineseOrJapaneseBreaksAnywhere) {
    EXPECT_TRUE(utf8::breaksAnywhere("東京ab"));
    EXPECT_FALSE(utf8::breaksAnywhere("東京abc"));
    EXPECT_FALSE(utf8::breaksAnywhere("서울 시장"));
    EXPECT_FALSE(utf8::breaksAnywhere(""));
}

} // namespace
} // namespace bm
