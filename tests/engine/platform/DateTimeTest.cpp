#include "engine/platform/time/DateTime.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(DateTime, KnowsTheCalendar) {
  EXPECT_EQ(DateTime(1, 1, 1).Ticks, 0);
  EXPECT_EQ(DateTime(1970, 1, 1).Ticks, DateTime::kUnixEpochTicks);
  EXPECT_EQ((DateTime(9999, 12, 31, 23, 59, 59) + TimeSpan{9'999'999}).Ticks, DateTime::kMaxTicks);
  DateTime leap(2024, 2, 29, 13, 5, 7);
  EXPECT_EQ(leap.Year() * 10000 + leap.Month() * 100 + leap.Day(), 20240229);
  EXPECT_EQ(leap.Hour() * 10000 + leap.Minute() * 100 + leap.Second(), 130507);
  EXPECT_EQ(leap.DayOfWeek(), DayOfWeek::Thursday);
  EXPECT_EQ(leap.DayOfYear(), 60);
  EXPECT_EQ(DateTime(2024, 1, 31, 8).AddMonths(1), DateTime(2024, 2, 29, 8));
  EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(-2), DateTime(2023, 11, 30));
  EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
}

TEST(TimeSpan, SplitsIntoPartsWithItsSign) {
  TimeSpan span = TimeSpan::FromSeconds(-(25 * 3600 + 30 * 60 + 5));
  EXPECT_EQ(span.Days(), -1);
  EXPECT_EQ(span.Hours(), -1);
  EXPECT_EQ(span.Minutes(), -30);
  EXPECT_EQ(span.Seconds(), -5);
}

}  // namespace
}  // namespace engine
