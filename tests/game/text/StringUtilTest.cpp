/*
 * Checks the helpers that turn keys, times and numbers into texts for the player, and those that
 * parse, pad, encode and compare texts. The tests with the fixture stop the clock at noon on 20
 * February 2026 and take their words from a small table, so the expected texts depend neither on
 * the machine nor on the game's own tables. The remaining tests call functions that need no such
 * setting.
 */
#include "game/text/StringUtil.h"

#include "engine/platform/time/Clock.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/NetworkManager.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/text/JaroWinklerDistance.h"
#include "game/text/Locale.h"
#include "game/text/PaddedString.h"
#include "tests/support/game/DesignTables.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using namespace engine;
using namespace StringUtil;
using testing::ElementsAre;

struct StringUtilTest : testing::Test {
  StringUtilTest() {
    Clock::TurnByHand(DateTime(2026, 2, 20, 12));
    Clock::SetTimeZone({});
    DataManager::Instance().Blackboard = std::make_shared<BehaviorTree::Blackboard>();
  }
  // Undoes the global state, including the scene that a test may have changed.
  ~StringUtilTest() override {
    DataManager::Instance().Blackboard = nullptr;
    GameManager::CurrentScene = SceneType::None;
    Clock::RunByItself();
  }
  static TimeSpan Span(int days, int hours, int minutes, int seconds) {
    return TimeSpan::FromSeconds(((days * 24. + hours) * 60 + minutes) * 60 + seconds);
  }

  // Time_JustNow is in both tables with different texts, which shows the table that was used. The
  // "(s)" in Time_MinutesAgo is resolved by number: "1 minute", but "59 minutes".
  DesignTables tables{{"L10N.UIString", R"texts({
      "Time_Sec": "s", "Time_Min": "m", "Time_Hour": "h", "Time_Day": "d", "Time_JustAgo": "just ago",
      "Time_JustNow": "now", "Element_Fire": "Fire", "LevLock": "Level {$0}", "Unit_Kilogram": "{$0} kg",
      "Time_MinutesAgo": "{$0} minute(s)", "Time_HoursAgo": "{$0} hours", "Time_DaysAgo": "{$0} days",
      "Time_WeeksAgo": "{$0} weeks", "Time_MonthsAgo": "{$0} months", "Time_YearsAgo": "{$0} years"})texts"},
                      {"L10N.AppUIString", R"({"Time_JustNow": "now, says the application"})"}};
};

TEST_F(StringUtilTest, LooksTextsUp) {
  EXPECT_EQ(GetUIString("Element_Fire"), "Fire");
  EXPECT_EQ(GetUIString("nowhere"), "nowhere");
  EXPECT_EQ(GetAppUIString("nowhere"), "nowhere");
  EXPECT_EQ(GetElementName("Inferno"), "Fire");
  EXPECT_EQ(GetElementName("inferno"), "");
  // The order matters: without the blackboard there is no level text, and once the storage is
  // reset even known keys give an empty text.
  DataManager::Instance().Blackboard = nullptr;
  EXPECT_EQ(GetLevel(3), "");
  BlueprintStorage::Instance().Reset();
  EXPECT_EQ(GetUIString("Element_Fire"), "");
}

TEST_F(StringUtilTest, WritesDurations) {
  // One minute exactly is still "60s" in the short forms; 61 seconds become "1m 1s". The colon
  // form has no days, so 4 days and 4 hours are 100 hours. The last form drops the seconds once a
  // day is reached: "3h 9s", but "4d 4h 5m".
  struct {
    TimeSpan span;
    std::string colons, brief, skipZero, veryBrief, full, withoutSeconds, dayOr24;
  } cases[] = {
      {{}, "00:00:00", "0s", "0s", "0s", "0s", "0s", "0s"},
      {-Span(0, 0, 1, 0), "00:-01:00", "-60s", "-60s", "-60s", "0s", "0s", "0s"},
      {Span(0, 0, 1, 0), "00:01:00", "60s", "60s", "60s", "1m", "1m", "1m"},
      {Span(0, 0, 1, 1), "00:01:01", "1m 1s", "1m 1s", "1m", "1m 1s", "1m", "1m 1s"},
      {Span(0, 0, 2, 0), "00:02:00", "2m 0s", "2m", "2m", "2m", "2m", "2m"},
      {Span(0, 3, 0, 9), "03:00:09", "3h 0m", "3h", "3h", "3h 9s", "3h", "3h 9s"},
      {Span(1, 0, 0, 0), "24:00:00", "1d", "1d", "1d", "1d", "1d", "1d"},
      {Span(1, 0, 0, 5), "24:00:05", "1d", "1d", "1d", "1d 5s", "1d", "1d"},
      {Span(4, 4, 5, 9), "100:05:09", "4d 4h", "4d 4h", "4d", "4d 4h 5m 9s", "4d 4h 5m", "4d 4h 5m"},
  };
  for (auto& c : cases) {
    EXPECT_EQ(GetColonTimeSpanString(c.span), c.colons);
    EXPECT_EQ(GetShortTimeSpanString(c.span), c.brief) << c.colons;
    EXPECT_EQ(GetShortTimeSpanString(c.span, true), c.skipZero) << c.colons;
    EXPECT_EQ(GetShortTimeSpanString(c.span, false, true), c.veryBrief) << c.colons;
    EXPECT_EQ(GetFullTimeSpanString(c.span), c.full) << c.colons;
    EXPECT_EQ(GetFullTimeSpanStringExceptSec(c.span), c.withoutSeconds) << c.colons;
    EXPECT_EQ(GetFullTimeSpanDayOr24String(c.span), c.dayOr24) << c.colons;
  }
}

TEST_F(StringUtilTest, TellsHowLongAgo) {
  // Units are rounded down, and the cases sit at the borders: exactly one minute is still "now",
  // 30 days are 4 weeks, and 31 days are a month.
  struct {
    TimeSpan span;
    std::string text;
  } cases[] = {
      {Span(0, 0, 1, 0), "now"},         {Span(0, 0, 1, 1), "1 minute"},    {Span(0, 0, 59, 59), "59 minutes"},
      {Span(0, 1, 0, 0), "1 hours"},     {Span(0, 23, 59, 59), "23 hours"}, {Span(6, 23, 0, 0), "6 days"},
      {Span(7, 0, 0, 0), "1 weeks"},     {Span(30, 0, 0, 0), "4 weeks"},    {Span(31, 0, 0, 0), "1 months"},
      {Span(364, 0, 0, 0), "11 months"}, {Span(365, 0, 0, 0), "1 years"},
  };
  DateTime past(2026, 1, 1);
  for (auto& c : cases) EXPECT_EQ(GetPastTimeSpanString(past + c.span, past), c.text);
  // Two hours lie within the limit of three given here, so the text is "just ago" and not "2
  // hours".
  EXPECT_EQ(GetPastTimeSpanString(past + Span(0, 2, 0, 0), past, Span(0, 3, 0, 0)), "just ago");
  GameManager::CurrentScene = SceneType::FrontendMenu;
  EXPECT_EQ(GetPastTimeSpanString(past, past), "now, says the application");
}

TEST_F(StringUtilTest, TellsWhatIsLeftByTheClockOfTheServer) {
  NetworkManager::Instance().Diff = Span(0, 1, 0, 0);  // it is 11 o'clock on the server
  DateTime now(2026, 2, 20, 11);
  // Below a day every unit from the largest down is written, even a zero between; from a day on
  // only days and hours. With `true`, 150 days or more give an empty text.
  struct {
    TimeSpan span;
    std::string text;
  } cases[] = {
      {Span(0, 0, 0, 5), "5s"},    {Span(0, 0, 3, 0), "3m 0s"}, {Span(0, 2, 0, 4), "2h 0m 4s"},
      {Span(1, 0, 5, 0), "1d 0h"}, {-Span(0, 1, 2, 3), "-3s"},  {Span(149, 23, 0, 0), "149d 23h"},
      {Span(150, 0, 0, 0), ""},
  };
  for (auto& c : cases) EXPECT_EQ(GetStringRemainTime(now + c.span, true), c.text);
  EXPECT_EQ(GetStringRemainTime(now + Span(150, 0, 0, 0), false), "150d 0h");

  // From 11 o'clock on the 20th, 8 days and 13 hours of February are left, and only the days are
  // shown. Two days later the hours appear too.
  EXPECT_EQ(GetDaysInMonth(), "08D");
  Clock::Turn(2 * 86400);
  EXPECT_EQ(GetDaysInMonth(), "6d 13h");
  // The destructor does not reset this difference, so the test must.
  NetworkManager::Instance().Diff = {};
}

TEST_F(StringUtilTest, PutsNumbersIntoLabels) {
  EXPECT_EQ(GetLevel(12), "Level 12");
  struct {
    // Weights have at most three decimals, without trailing zeros.
    float weight;
    std::string text;
  } cases[] = {{0, "0 kg"}, {12.5f, "12.5 kg"}, {100, "100 kg"}, {1234.5678f, "1234.568 kg"}, {0.0004f, "0 kg"}};
  for (auto& c : cases) EXPECT_EQ(GetWeight(c.weight), c.text);
}

TEST(Text, IsChangedForOtherUses) {
  EXPECT_EQ(ToJsonString("a\"b/c\\\n\x01 \x1f한"), "a\\\"b\\/c\\\\\\n\\u0001 \\u001F한");
  EXPECT_EQ(GetPureLetterString("[FF0000]Añ o[-]-1! [b]한[/b]["), "Año1한");
  EXPECT_EQ(GetShortHash("0123456789", 3), "012..789");
  EXPECT_EQ(GetShortHash("", 3), "");
  // A text shorter than the part to keep throws, while an empty one is returned as it is.
  EXPECT_THROW(GetShortHash("ab", 3), std::out_of_range);
  EXPECT_EQ(Base64Encoding("hé"), "aMOp");
  // The second argument replaces the encoder; its zero byte is encoded too and does not end the
  // text.
  EXPECT_EQ(Base64Encoding("h", [](std::string_view text) { return std::string(text) + '\0'; }), "aAA=");
  EXPECT_THAT(GetRandomHexNumber(7), testing::MatchesRegex("[0-9a-f]{7}"));
  // Twenty hexadecimal digits make an equal pair by chance practically impossible.
  EXPECT_NE(GetRandomHexNumber(20), GetRandomHexNumber(20));

  // A run of capitals counts as one word up to its last letter, which begins the next: "UIWidget"
  // gives "ui_widget". No underscore follows a digit.
  struct {
    std::string camel, snake;
  } cases[] = {{"gameData", "game_data"},  {"UIWidget", "ui_widget"},
               {"Slot2Data", "slot2data"}, {"ID", "id"},
               {"ÉtéÉté", "été_été"},      {"", ""}};
  for (auto& c : cases) EXPECT_EQ(GetLowerCaseString(c.camel), c.snake);
}

TEST(Text, KnowsKoreanEndings) {
  // Only the last character counts, so a trailing space gives false. Digits go by their Korean
  // reading: 7 (칠) ends in a consonant, 2 (이) does not.
  for (auto text : {"각", "한 각", "7", "total"}) EXPECT_TRUE(HasFinalConsonant(text)) << text;
  for (auto text : {"", "가", "2", "각 ", "a"}) EXPECT_FALSE(HasFinalConsonant(text)) << text;
}

TEST(ParseText, KeepsQuotedParametersWhole) {
  auto parse = [](std::string_view line) { return ParseText(line, ", ", '"'); };
  EXPECT_THAT(parse(R"(a, "b c",,d)"), ElementsAre("a", "b c", "d"));
  // A quote opens only at the start of a parameter and closes only before a separator or the end,
  // so the one in so"so stays.
  EXPECT_THAT(parse(R"(say "it's, so"so x" 5"4)"), ElementsAre("say", R"(it's, so"so x)", R"(5"4)"));
  EXPECT_THAT(parse("a,"), ElementsAre("a", ""));
  EXPECT_THAT(parse(R"("")"), ElementsAre(""));
  EXPECT_THAT(parse(""), ElementsAre());
}

TEST(PaddedString, FillsAColumn) {
  auto write = [](std::string_view format, std::string text) {
    // The format is only known at run time, so a bad one throws instead of failing to compile.
    return fmt::format(fmt::runtime(format), PaddedString(std::move(text)));
  };
  EXPECT_EQ(write("{:5}|", "ab"), "   ab|");
  EXPECT_EQ(write("{0:-5}|", "ab"), "ab   |");
  // A Hangul syllable takes two columns: 2 * 2 and one space fill the five.
  EXPECT_EQ(write("{0:-5}|", "한글"), "한글 |");
  EXPECT_EQ(write("{0:L5}", ""), "-----");
  EXPECT_EQ(write("{0:L-3}", "a"), "a--");
  EXPECT_EQ(write("{0:3}{0}", "long"), "longlong");
  EXPECT_THROW(write("{0:x}", "a"), fmt::format_error);
}

TEST(JaroWinkler, MeasuresHowAlikeTextsAre) {
  struct {
    std::string a, b;
    double proximity;
  } cases[] = {{"", "", 1},
               {"", "a", 0},
               {"a", "", 0},
               {"same", "same", 1},
               {"ab", "cd", 0},
               {"MARTHA", "MARHTA", 0.9611},
               {"DIXON", "DICKSONX", 0.8133},
               {"abcd", "ABCD", 0}};
  for (auto& c : cases) {
    EXPECT_NEAR(JaroWinklerDistance::proximity(c.a, c.b), c.proximity, 0.0001) << c.a << " " << c.b;
    EXPECT_NEAR(JaroWinklerDistance::distance(c.a, c.b), 1 - c.proximity, 0.0001);
  }
}

}  // namespace
