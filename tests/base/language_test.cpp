#include "base/language.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

constexpr const char* germanPo = R"(msgid ""
msgstr "Language: de\n"

# A comment.
msgid "LAND AREA"
msgstr "Fläche"

msgid "level <> city "
"called \"<>\""
msgstr ""
"Level <> Stadt\n"
"\"<>\""

msgid "water"
msgstr "wasser"

msgctxt "by boat"
msgid "water"
msgstr "schifffahrt"

#, fuzzy
msgid "guessed"
msgstr "geraten"

msgid "not yet"
msgstr ""
)";

Language languageOf(std::string_view code) {
    Language language([](const std::string& wanted) { return wanted == "de" ? germanPo : ""; });
    language.setLanguage(code);
    return language;
}

TEST(Language, FillsPlaceholdersAndTakesItsCaseFromTheKey) {
    const Language english;
    EXPECT_EQ(english.translate("level <>", 0), "level 0");
    EXPECT_EQ(english.translate("<> DAYS", 3.0), "3 DAYS");
    EXPECT_EQ(english.translate("<>!", "my town"), "MY TOWN!");
    EXPECT_EQ(english.translate("<> and <>", std::string("Ärger")), "Ärger and <>");
    EXPECT_EQ(english.translate("a <>", "<>", 2, 3), "a 2");
    EXPECT_EQ(english.translate("Do you enjoy Brindlemark 3?"), "do you enjoy Brindlemark 3?");
}

TEST(Language, TranslatesFromAPoFileAndFallsBackToEnglish) {
    const Language german = languageOf("DE");
    EXPECT_EQ(german.getLanguage(), "de");
    EXPECT_EQ(german.translate("LAND AREA"), "FLäCHE");
    EXPECT_EQ(german.translate("level <> city called \"<>\"", 7, "Ulm"), "level 7 stadt\n\"ulm\"");
    EXPECT_EQ(german.translate(""), "");

    testing::internal::CaptureStderr();
    for (const char* key : {"guessed", "not yet", "city name"}) EXPECT_EQ(german.translate(key), key);
    Language().translate("english is never missing");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "missing city name\n");
}

TEST(Language, TellsTheMeaningsOfAWordApart) {
    const Language german = languageOf("de");
    EXPECT_EQ(german.translate("water"), "wasser");
    EXPECT_EQ(german.translate({"water", "by boat"}), "schifffahrt");
    EXPECT_EQ(german.translate({"water", "for plants"}), "wasser");
    EXPECT_EQ(Language().translate({"water", "by boat"}), "water");
    EXPECT_EQ(Language().translate({"<> DAYS", "of play"}, 3), "3 DAYS");
}

TEST(Language, JoinsSentencesAndLabelsWithTheMarksOfTheLanguage) {
    const Language english;
    EXPECT_EQ(english.joinSentences("well done!", "happiness is 97%"), "well done! happiness is 97%");
    EXPECT_EQ(english.joinSentences("happiness is low", "build a park", "  "), "happiness is low.  build a park");
    EXPECT_EQ(languageOf("ja").joinSentences("人手が不足", "住宅を増やす", "  "), "人手が不足。住宅を増やす");
    EXPECT_EQ(languageOf("ja").joinSentences("人手が不足。", "住宅を増やす"), "人手が不足。住宅を増やす");
    EXPECT_EQ(english.labelled("reward", "$50"), "reward: $50");
    EXPECT_EQ(languageOf("fr").labelled("récompense", "$50"), "récompense : $50");
}

TEST(Language, FollowsTheSystemsPreference) {
    const std::pair<const char*, const char*> cases[] = {{"pt_BR", "pt"}, {"in", "id"}, {"zh_CN", "en"},
                                                         {"JA", "ja"},    {"", "en"},   {"C", "en"}};
    for (const auto& [preference, code] : cases) EXPECT_EQ(languageForPreference(preference), code);
    EXPECT_TRUE(languageOf("ja").usesSystemFont());
    EXPECT_FALSE(languageOf("de").usesSystemFont());
}

TEST(Language, WritesNumbers) {
    const Language english;
    const std::pair<double, const char*> cases[] = {
        {0, ""},           {0.4, ""},         {-0.5, "-1"},   {1000, "1000"},
        {1001, "1,001"},   {9999.9, "9,999"}, {10000, "10k"}, {-12345, "-12.35k"},
        {999999, "1000k"}, {1500000, "1.5m"}, {2e12, "2t"},   {123456789012, "123.46b"},
    };
    for (const auto& [number, text] : cases) EXPECT_EQ(english.comma_value(number), text);
    EXPECT_EQ(english.comma_value(-0.0, Digits::Exact), "0");
    EXPECT_EQ(english.comma_value(-123456, Digits::Exact), "-123,456");
    EXPECT_EQ(languageOf("fr").comma_value(1234567, Digits::Exact), "1 234 567");
    EXPECT_EQ(languageOf("de").comma_value(2500), "2.500");

    const std::pair<int, const char*> ranks[] = {{1, "1st"},   {11, "11th"}, {42, "42nd"},
                                                 {53, "53rd"}, {99, "99th"}, {112, "112"}};
    for (const auto& [rank, text] : ranks) EXPECT_EQ(english.rank_value(rank), text);
}

TEST(Language, WritesDurations) {
    const Language english;
    const std::pair<double, const char*> waits[] = {{0, "immediate"},      {59, "under 1 min"}, {61, "1 min"},
                                                    {3720, "1 hr 2 mins"}, {7200, "2 hrs "},    {90000, "1 days "}};
    for (const auto& [seconds, text] : waits) EXPECT_EQ(english.convert_minutes(seconds), text);

    const std::pair<double, const char*> played[] = {
        {0, ""}, {30, "0 mins"}, {90, "1 min"}, {90000, "1 day,  1 hr,  "}, {172920, "2 days,  2 mins"}};
    for (const auto& [seconds, text] : played) EXPECT_EQ(english.getTimePlayed(seconds), text);
    EXPECT_EQ(languageOf("ja").getTimePlayed(93720), "1 day 2 hrs 2 mins");
}

} // namespace
} // namespace bm
