/*
 * Turns a short text into a date by choosing a starting point, the given moment or its midnight,
 * and moving it by an optional signed span. With "today-2.12:00:00", any time on 10 May gives noon
 * on 7 May.
 */
#include "engine/platform/time/RelativeDate.h"

#include <cstdio>
#include <string>

namespace engine {
namespace {

// Reads a time span: "4.12:00:00" is four and a half days. The days may be absent.
std::optional<TimeSpan> ReadSpan(const std::string& text) {
  int days = 0, hours = 0, minutes = 0, seconds = 0, end = 0;
  if (std::sscanf(text.c_str(), "%d.%d:%d:%d%n", &days, &hours, &minutes, &seconds, &end) != 4) {
    // For "12:00:00" the first attempt has already stored 12 as the days, so they are reset.
    days = 0;
    if (std::sscanf(text.c_str(), "%d:%d:%d%n", &hours, &minutes, &seconds, &end) != 3) return std::nullopt;
  }
  // %n stored how many characters were read; a difference means that something follows the span.
  if (static_cast<std::size_t>(end) != text.size()) return std::nullopt;
  return TimeSpan::FromSeconds(((days * 24.0 + hours) * 60 + minutes) * 60 + seconds);
}

}  // namespace

std::optional<DateTime> ReadRelativeDate(std::string_view text, DateTime now) {
  bool isDay = text.starts_with("today");
  if (!isDay && !text.starts_with("now")) return std::nullopt;
  DateTime start = isDay ? now.Date() : now;
  text.remove_prefix(isDay ? 5 : 3);
  if (text.empty()) return start;
  if (text[0] != '+' && text[0] != '-') return std::nullopt;
  std::optional<TimeSpan> distance = ReadSpan(std::string(text.substr(1)));
  if (!distance) return std::nullopt;
  return text[0] == '-' ? start - *distance : start + *distance;
}

}  // namespace engine
