/*
 * Checks the calendar, the parts of a time span and the reading of relative dates, mostly at the
 * edges where such code goes wrong.
 */
#include "engine/platform/time/DateTime.h"

#include "engine/platform/time/RelativeDate.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(DateTime, KnowsTheCalendar) {
  EXPECT_EQ(DateTime(1, 1, 1).Ticks, 0);
  EXPECT_EQ(DateTime(1970, 1, 1).Ticks, DateTime::kUnixEpochTicks);
  // A second has ten million ticks, so this is the last tick before the year 10000.
  EXPECT_EQ((DateTime(9999, 12, 31, 23, 59, 59) + TimeSpan{9'999'999}).Ticks, DateTime::kMaxTicks);
  DateTime leap(2024, 2, 29, 13, 5, 7);
  EXPECT_EQ(leap.Year() * 10000 + leap.Month() * 100 + leap.Day(), 20240229);
  EXPECT_EQ(leap.Hour() * 10000 + leap.Minute() * 100 + leap.Second(), 130507);
  EXPECT_EQ(leap.DayOfWeek(), DayOfWeek::Thursday);
  // A day that the target month lacks becomes that month's last day; the hour is kept.
  EXPECT_EQ(DateTime(2024, 1, 31, 8).AddMonths(1), DateTime(2024, 2, 29, 8));
  EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(-2), DateTime(2023, 11, 30));
  EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
}

TEST(TimeSpan, SplitsIntoPartsWithItsSign) {
  // 25 hours, 30 minutes and 5 seconds back. Each part is cut towards zero and carries the sign,
  // so Days() is -1 and not -2.
  TimeSpan span = TimeSpan::FromSeconds(-(25 * 3600 + 30 * 60 + 5));
  EXPECT_EQ(span.Days(), -1);
  EXPECT_EQ(span.Hours(), -1);
  EXPECT_EQ(span.Minutes(), -30);
  EXPECT_EQ(span.Seconds(), -5);
}

TEST(RelativeDate, CountsFromNowOrFromMidnight) {
  const DateTime noon(2026, 3, 1, 12);
  // An offset needs a sign and the full form, with days before a dot: midnight less 1.02:00:03 is
  // 21:59:57 two dates earlier. The whole text must match, so anything left over gives no date.
  struct {
    const char* text;
    std::optional<DateTime> date;
  } cases[] = {
      {"now", noon},
      {"today", DateTime(2026, 3, 1)},
      {"now+00:05:00", DateTime(2026, 3, 1, 12, 5)},
      {"now-36:00:00", DateTime(2026, 2, 28)},
      {"today-1.02:00:03", DateTime(2026, 2, 27, 21, 59, 57)},
      {"nowhere", {}},
      {"today 00:05:00", {}},
      {"now+5", {}},
      {"now+00:05:00 or so", {}},
      {"tomorrow", {}},
  };
  for (auto& c : cases) EXPECT_EQ(ReadRelativeDate(c.text, noon), c.date) << c.text;
}

}  // namespace
}  // namespace engine
