/*
 * Holds durations and points in time as one signed 64-bit tick count, so comparing and adding are
 * plain integer operations that need no calendar. Factories turn other units into ticks, accessors
 * derive the parts by division, and subtracting two dates gives a duration. Work with years,
 * months and days of the month is defined outside the header. The arithmetic checks neither
 * overflow nor the range of dates.
 */
#pragma once

#include <compare>
#include <cstdint>

namespace engine {

// A signed duration in ticks of 100 nanoseconds.
struct TimeSpan {
  static constexpr std::int64_t kTicksPerSecond = 10'000'000;

  std::int64_t Ticks = 0;

  // Cuts off what is smaller than a tick, toward zero. The other factories convert to seconds and
  // pass through here: FromMinutes(1.5) is 90 seconds, or 900,000,000 ticks.
  static constexpr TimeSpan FromSeconds(double seconds) {
    return {static_cast<std::int64_t>(seconds * kTicksPerSecond)};
  }
  static constexpr TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
  static constexpr TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
  static constexpr TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

  // The Total functions give the whole duration in one unit, with its fraction: 25 h 30 min has
  // TotalHours() 25.5, while Hours() is 1.
  constexpr double TotalSeconds() const { return static_cast<double>(Ticks) / kTicksPerSecond; }
  constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
  constexpr double TotalHours() const { return TotalSeconds() / 3600; }
  constexpr double TotalDays() const { return TotalSeconds() / 86400; }

  // The parts of the duration, each with its sign: 25 h 30 min has 1 day, 1 hour and 30 minutes.
  constexpr int Days() const { return static_cast<int>(Ticks / kTicksPerSecond / 86400); }
  // Integer division and % both round toward zero, so minus 90 minutes gives -1 here and -30 from
  // Minutes().
  constexpr int Hours() const { return static_cast<int>(Ticks / kTicksPerSecond / 3600 % 24); }
  constexpr int Minutes() const { return static_cast<int>(Ticks / kTicksPerSecond / 60 % 60); }
  constexpr int Seconds() const { return static_cast<int>(Ticks / kTicksPerSecond % 60); }

  constexpr auto operator<=>(const TimeSpan&) const = default;
  constexpr TimeSpan operator-() const { return {-Ticks}; }
  constexpr TimeSpan operator+(TimeSpan other) const { return {Ticks + other.Ticks}; }
  constexpr TimeSpan operator-(TimeSpan other) const { return {Ticks - other.Ticks}; }
  constexpr TimeSpan& operator+=(TimeSpan other) { return Ticks += other.Ticks, *this; }
  constexpr TimeSpan& operator-=(TimeSpan other) { return Ticks -= other.Ticks, *this; }
};

// DateTime::DayOfWeek() casts a remainder from 0 to 6 to this type, so Sunday must stay first and
// the order unchanged.
enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A point in time: ticks since the first moment of the year 1, in no particular time zone.
struct DateTime {
  static constexpr std::int64_t kMaxTicks = 3155378975999999999;
  static constexpr std::int64_t kUnixEpochTicks = 621355968000000000;

  std::int64_t Ticks = 0;

  constexpr DateTime() = default;
  constexpr explicit DateTime(std::int64_t ticks) : Ticks(ticks) {}
  // Throws std::out_of_range for a day or a time that does not exist.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  static constexpr DateTime FromUnixSeconds(std::int64_t seconds) {
    return DateTime(kUnixEpochTicks + seconds * TimeSpan::kTicksPerSecond);
  }
  // Drops the fraction toward zero: half a second before 1970 gives 0, not -1.
  constexpr std::int64_t ToUnixSeconds() const { return (Ticks - kUnixEpochTicks) / TimeSpan::kTicksPerSecond; }
  static constexpr DateTime MinValue() { return DateTime(); }
  static constexpr DateTime MaxValue() { return DateTime(kMaxTicks); }

  int Year() const;
  int Month() const;
  int Day() const;
  constexpr int Hour() const { return TimeOfDay().Hours(); }
  constexpr int Minute() const { return TimeOfDay().Minutes(); }
  constexpr int Second() const { return TimeOfDay().Seconds(); }
  constexpr engine::DayOfWeek DayOfWeek() const {
    // Day 0, 1 January of the year 1, is a Monday, hence the + 1. For 1 January 1970, day 719162,
    // 719163 % 7 is 4: Thursday.
    return static_cast<engine::DayOfWeek>((Ticks / (86400 * TimeSpan::kTicksPerSecond) + 1) % 7);
  }
  constexpr DateTime Date() const { return DateTime(Ticks - TimeOfDay().Ticks); }
  // Expects Ticks of 0 or more: a negative count leaves a negative remainder, and Date() would
  // then move up to the next midnight.
  constexpr TimeSpan TimeOfDay() const { return {Ticks % (86400 * TimeSpan::kTicksPerSecond)}; }

  constexpr DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
  constexpr DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
  constexpr DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
  constexpr DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
  // Returns the same day `months` later, or the last day of that month if the month is too short.
  DateTime AddMonths(int months) const;
  static int DaysInMonth(int year, int month);

  constexpr auto operator<=>(const DateTime&) const = default;
  constexpr DateTime operator+(TimeSpan span) const { return DateTime(Ticks + span.Ticks); }
  constexpr DateTime operator-(TimeSpan span) const { return DateTime(Ticks - span.Ticks); }
  constexpr TimeSpan operator-(DateTime other) const { return {Ticks - other.Ticks}; }
};

}  // namespace engine
