/*
 * Writes a date by cutting the pattern into runs of one repeated letter and replacing each run on
 * its own. The run's letter chooses the part of the date and its length the width or form. The
 * long date and the separator depend on the current locale's language.
 */
#include "game/text/DateFormat.h"

#include "game/text/Locale.h"

#include <fmt/format.h>

namespace {

constexpr std::string_view kMonthNames[] = {"January", "February", "March",     "April",   "May",      "June",
                                            "July",    "August",   "September", "October", "November", "December"};

constexpr std::pair<Language, std::string_view> kLongDates[] = {
    {Language::en, "MMMM d, yyyy"},   {Language::ko, "yyyy년 M월 d일"}, {Language::ja, "yyyy年M月d日"},
    {Language::zh_s, "yyyy年M月d日"}, {Language::zh_t, "yyyy年M月d日"}, {Language::de, "d.M.yyyy"}};

// Languages without an entry in the table get day, month and year, with "/" still to be replaced
// by their separator.
std::string_view LongDatePattern() {
  for (auto& [language, pattern] : kLongDates) {
    if (language == Locale::Current().GetLanguage()) return pattern;
  }
  return "d/M/yyyy";
}

std::string_view DateSeparator() {
  switch (Locale::Current().GetLanguage()) {
    case Language::de:
      return ".";
    case Language::ko:
      return "-";
    default:
      return "/";
  }
}

std::string DatePart(engine::DateTime time, std::string_view letters) {
  // The run's length is the minimum width: day 5 gives "5" for "d" and "05" for "dd".
  auto digits = [&](int number) { return fmt::format("{:0{}}", number, letters.size()); };
  switch (letters[0]) {
    case 'y':
      return digits(letters.size() > 2 ? time.Year() : time.Year() % 100);
    case 'M':
      return letters.size() > 2 ? std::string(kMonthNames[time.Month() - 1]) : digits(time.Month());
    case 'd':
      return digits(time.Day());
    case 'H':
      return digits(time.Hour());
    case 'h':
      // Maps 0 to 12 and 13 to 1: (0 + 11) % 12 + 1 = 12, and (13 + 11) % 12 + 1 = 1.
      return digits((time.Hour() + 11) % 12 + 1);
    case 'm':
      return digits(time.Minute());
    case 's':
      return digits(time.Second());
    case 't':
      return time.Hour() < 12 ? "AM" : "PM";
    case '/':
      return std::string(DateSeparator());
    default:
      return std::string(letters);
  }
}

}  // namespace

std::string FormatDate(engine::DateTime time, std::string_view pattern) {
  if (pattern == "D") pattern = LongDatePattern();
  std::string text;
  while (!pattern.empty()) {
    // If the rest of the pattern is one single run, the search finds nothing and substr() takes
    // everything.
    std::string_view letters = pattern.substr(0, pattern.find_first_not_of(pattern[0]));
    text += DatePart(time, letters);
    pattern.remove_prefix(letters.size());
  }
  return text;
}
