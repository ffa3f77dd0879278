/*
 * Converts between tick counts and calendar dates with std::chrono. Both directions go through
 * whole days since the year 1, shifted to the 1970 epoch that sys_days counts from. Month
 * arithmetic ends in the checking constructor.
 */
#include "engine/platform/time/DateTime.h"

#include <chrono>
#include <stdexcept>

namespace engine {
namespace {

using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr std::int64_t kTicksPerDay = 86400 * TimeSpan::kTicksPerSecond;
// Days from 1 January of the year 1 to 1 January 1970. Multiplied by kTicksPerDay it equals
// DateTime::kUnixEpochTicks, and the two must agree.
constexpr int kDaysToUnixEpoch = 719162;

year_month_day Calendar(DateTime time) {
  return sys_days(std::chrono::days(time.Ticks / kTicksPerDay - kDaysToUnixEpoch));
}

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
  year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
  if (year < 1 || year > 9999 || month < 1 || day < 1 || !date.ok() || hour < 0 || hour > 23 || minute < 0 ||
      minute > 59 || second < 0 || second > 59) {
    throw std::out_of_range("There is no such date and time.");
  }
  std::int64_t days = sys_days(date).time_since_epoch().count() + kDaysToUnixEpoch;
  Ticks = days * kTicksPerDay + ((hour * 60 + minute) * 60 + second) * TimeSpan::kTicksPerSecond;
}

int DateTime::Year() const { return static_cast<int>(Calendar(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).day())); }

DateTime DateTime::AddMonths(int months) const {
  // Counts months from year 0, with January as 0: 31 January 2024 plus 1 gives 24289, so year 2024
  // and February, where the day drops to 29. A result outside the years 1 to 9999 throws.
  int count = Year() * 12 + Month() - 1 + months;
  int year = count / 12, month = count % 12 + 1;
  return DateTime(year, month, std::min(Day(), DaysInMonth(year, month))) + TimeOfDay();
}

int DateTime::DaysInMonth(int year, int month) {
  auto last = std::chrono::year(year) / std::chrono::month(month) / std::chrono::last;
  return static_cast<int>(static_cast<unsigned>(last.day()));
}

}  // namespace engine
