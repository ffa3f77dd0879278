/*
 * Builds texts for the interface from keys, numbers and time spans, and holds helpers that take
 * texts apart or encode them. A key is looked up in one of two storages; if parameters come with
 * it, the text then passes through CountWords() and the blackboard, which must exist by then. The
 * functions for time spans split a span into numbers and append units that are looked up in the
 * same way. Functions that judge characters decode the text first, while the JSON and splitting
 * functions work on single bytes.
 */
#include "game/text/StringUtil.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/platform/time/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/widgets/Markup.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/design/AppBlueprintStorage.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Random.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/text/GoogleTransUtils.h"
#include "game/text/Locale.h"
#include "game/text/NumberExtensions.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

using engine::DateTime;
using engine::TimeSpan;
namespace Unicode = engine::Unicode;

namespace StringUtil {
namespace {

constexpr char32_t HANGUL_UNICODE_START = 0xAC00, HANGUL_UNICODE_END = 0xD7AF;
constexpr std::u32string_view ascCharsHasFinal = U"lmnrLMNR01367890";

using Parameter = std::optional<std::string>;

// "{$0} hour(s) ago" becomes "{$0} hour ago" for one, and "{$0} hours ago" for any other number.
std::string CountWords(std::string text, std::initializer_list<const Parameter*> parameters) {
  constexpr std::string_view kEnding = "(s)", kNumber = "{$";
  for (std::size_t at = 0; (at = text.find(kEnding, at)) != text.npos;) {
    std::size_t number = text.rfind(kNumber, at);
    // The digit behind the nearest "{$" before the ending is the index of the parameter that
    // decides. Without such a placeholder the index is out of range, which gives the plural.
    auto which = number == text.npos ? parameters.size() : static_cast<std::size_t>(text[number + 2] - '0');
    // An empty optional is not equal to "1", so it gives the plural too.
    bool isOne = which < parameters.size() && **(parameters.begin() + which) == "1";
    text.replace(at, kEnding.size(), isOne ? "" : "s");
  }
  return text;
}

std::string Fill(const std::string& text, const Parameter& param1, const Parameter& param2, const Parameter& param3,
                 const Parameter& param4) {
  // The endings have to be settled before the parameters are filled in: CountWords() needs the
  // placeholders, and a player's name that contains "(s)" must stay as it is.
  return DataManager::Instance().Blackboard->GetStringFromExpr(CountWords(text, {&param1, &param2, &param3, &param4}),
                                                               param1, param2, param3, param4);
}

// A number with its unit, as in "5m".
struct Part {
  int number;
  std::string_view unit;
};
constexpr std::string_view kDay = "Time_Day", kHour = "Time_Hour", kMinute = "Time_Min", kSecond = "Time_Sec";

std::string Write(Part part) { return std::to_string(part.number) + GetUIString(part.unit); }

std::string WritePresent(std::initializer_list<Part> parts) {
  std::string text;
  for (Part part : parts) {
    // The blank depends on what is already written, not on the position in the list, so parts that
    // are left out leave no gap: 1 day, 0 hours and 5 minutes give two parts with one blank.
    if (part.number > 0) text += (text.empty() ? "" : " ") + Write(part);
  }
  // If no part is above zero, the text is zero seconds, even for callers that pass no seconds.
  return text.empty() ? Write({0, kSecond}) : text;
}

}  // namespace

std::string GetUIString(std::string_view stringID) { return BlueprintStorage::Instance().GetUIString(stringID); }

std::string GetUIString(std::string_view stringID, const Parameter& param1, const Parameter& param2,
                        const Parameter& param3, const Parameter& param4) {
  // Fill() uses the blackboard without a check, so the result is empty as long as there is none.
  if (!DataManager::Instance().Blackboard) return {};
  return Fill(GetUIString(stringID), param1, param2, param3, param4);
}

std::string GetAppUIString(std::string_view stringID) { return AppBlueprintStorage::Instance().GetUIString(stringID); }

std::string GetAppUIString(std::string_view stringID, const Parameter& param1, const Parameter& param2,
                           const Parameter& param3, const Parameter& param4) {
  if (!DataManager::Instance().Blackboard) return {};
  return Fill(GetAppUIString(stringID), param1, param2, param3, param4);
}

std::string GetLevel(int level) { return GetUIString("LevLock", std::to_string(level)); }

std::string GetWeight(float weightInKg) { return GetUIString("Unit_Kilogram", ToNumberString(weightInKg, "0.###")); }

std::string GetElementName(std::string_view metaData) {
  constexpr struct {
    std::string_view metaData, key;
  } elements[] = {
      {"Plasma", "Element_Thunder"},   {"Inferno", "Element_Fire"},      {"Gaia", "Element_Rock"},
      {"Green Queen", "Element_Wood"}, {"Saint Flare", "Element_Light"}, {"Black Stardust", "Element_Dark"},
      {"Aquarium", "Element_Water"},
  };
  for (auto& element : elements) {
    if (element.metaData == metaData) return GetUIString(element.key);
  }
  return {};
}

std::string GetColonTimeSpanString(TimeSpan ts) {
  // The hours are the total, while minutes and seconds are remainders. A span of 4 days, 4 hours,
  // 5 minutes and 9 seconds therefore gives 100:05:09.
  return ToNumberString(static_cast<std::int64_t>(ts.TotalHours()), "D2") + ":" + ToNumberString(ts.Minutes(), "D2") +
         ":" + ToNumberString(ts.Seconds(), "D2");
}

std::string GetShortTimeSpanString(TimeSpan ts, bool skipZero, bool veryShort) {
  // Exactly one minute still counts as 60 seconds. Negative spans end here as well, so the code
  // below only sees spans above a minute.
  if (ts.TotalSeconds() <= 60) {
    // If a server leaves out a date, the time span is thousands of years, which would not fit into an int.
    constexpr double kLongAgo = std::numeric_limits<int>::min();
    return Write({static_cast<int>(std::max(ts.TotalSeconds(), kLongAgo)), kSecond});
  }
  Part large, small;
  if (ts.TotalHours() < 1) {
    large = {ts.Minutes(), kMinute}, small = {ts.Seconds(), kSecond};
  } else if (ts.TotalDays() < 1) {
    large = {ts.Hours(), kHour}, small = {ts.Minutes(), kMinute};
  } else {
    large = {ts.Days(), kDay}, small = {ts.Hours(), kHour};
    // From a day on, zero hours are left out whatever the caller asks for: two full days give only
    // the days, but a full hour gives "1" hour and "0" minutes unless skipZero is set.
    skipZero = true;
  }
  bool isAlone = veryShort || (skipZero && small.number == 0);
  return isAlone ? Write(large) : Write(large) + " " + Write(small);
}

std::string GetFullTimeSpanString(TimeSpan ts) {
  return WritePresent({{ts.Days(), kDay}, {ts.Hours(), kHour}, {ts.Minutes(), kMinute}, {ts.Seconds(), kSecond}});
}

std::string GetFullTimeSpanStringExceptSec(TimeSpan ts) {
  return WritePresent({{ts.Days(), kDay}, {ts.Hours(), kHour}, {ts.Minutes(), kMinute}});
}

std::string GetFullTimeSpanDayOr24String(TimeSpan ts) {
  if (ts.TotalHours() >= 24) return GetFullTimeSpanStringExceptSec(ts);
  return WritePresent({{ts.Hours(), kHour}, {ts.Minutes(), kMinute}, {ts.Seconds(), kSecond}});
}

std::string GetPastTimeSpanString(DateTime now, DateTime past, TimeSpan minTime) {
  bool isFrontend = GameManager::CurrentScene == SceneType::FrontendMenu;
  // Picks the storage by the scene. A text without a count takes the overload that needs no
  // blackboard.
  auto write = [&](std::string_view key, const Parameter& count = {}) {
    if (!count) return isFrontend ? GetAppUIString(key) : GetUIString(key);
    return isFrontend ? GetAppUIString(key, count) : GetUIString(key, count);
  };
  TimeSpan span = now - past;
  // This comes before the test for a minute, so a caller's minTime takes precedence. The default
  // is the smallest possible span, and no span is below it.
  if (span < minTime) return write("Time_JustAgo");
  if (span.TotalSeconds() <= 60) return write("Time_JustNow");

  constexpr double minute = 60, hour = 60 * minute, day = 24 * hour;
  // The limits must rise, because the first one above the age is taken. The infinite one at the
  // end stops the search. Each limit is at least as large as the next row's unit, so the count
  // does not fall to zero.
  constexpr struct {
    double below, unit;
    std::string_view key;
  } ages[] = {
      {hour, minute, "Time_MinutesAgo"},       {day, hour, "Time_HoursAgo"},
      {7 * day, day, "Time_DaysAgo"},          {31 * day, 7 * day, "Time_WeeksAgo"},
      {365 * day, 31 * day, "Time_MonthsAgo"}, {std::numeric_limits<double>::infinity(), 365 * day, "Time_YearsAgo"},
  };
  double seconds = span.TotalSeconds();
  auto age = ages;
  while (seconds >= age->below) ++age;
  // The fraction is cut off: 10 days are 864000 seconds, which divided by the 604800 of a week
  // gives 1.
  return write(age->key, std::to_string(static_cast<int>(seconds / age->unit)));
}

std::string GetStringRemainTime(DateTime time, bool isOverCheck) {
  TimeSpan span = time - ServerNow();
  if (isOverCheck && span.Days() > 149) return {};
  if (span.Days() >= 1) return Write({span.Days(), kDay}) + " " + Write({span.Hours(), kHour});
  std::string text;
  if (span.Hours() > 0) text = Write({span.Hours(), kHour}) + " ";
  // Zero minutes are written if hours stand before them, as in 2 hours, 0 minutes and 5 seconds.
  if (span.Hours() > 0 || span.Minutes() > 0) text += Write({span.Minutes(), kMinute}) + " ";
  return text + Write({span.Seconds(), kSecond});
}

std::string GetDaysInMonth() {
  DateTime now = ServerNow();
  // Today is not counted: on January 10 this is 31 - 10 = 21.
  int daysLeft = DateTime::DaysInMonth(now.Year(), now.Month()) - now.Day();
  if (daysLeft >= 7) return ToNumberString(daysLeft, "D2") + "D";
  // Counts down to the start of the next month, which includes the rest of today. On January 25 at
  // noon, 6 days and 12 hours are left.
  return GetStringRemainTime(DateTime(now.Year(), now.Month(), 1).AddMonths(1), false);
}

std::string ToJsonString(std::string_view s) {
  // Both strings must keep the same order, because a character's place in the first selects its
  // letter in the second. A line feed has place 5 in both and becomes a backslash and "n".
  constexpr std::string_view escaped = "\"\\/\b\t\n\f\r", letters = "\"\\/btnfr";
  std::string text;
  for (char c : s) {
    if (std::size_t place = escaped.find(c); place != std::string_view::npos) {
      text += {'\\', letters[place]};
    } else if (static_cast<unsigned char>(c) < 0x20) {
      // Writes the other control characters as four hexadecimal digits, such as 001F for 0x1F. The
      // comparison is unsigned, as bytes from 0x80 on could otherwise be negative and end up here
      // instead of being copied.
      text += fmt::format("\\u{:04X}", static_cast<int>(c));
    } else {
      text += c;
    }
  }
  return text;
}

std::string GetLowerCaseString(std::string_view str) {
  using Unicode::Kind;
  std::u32string characters = Unicode::Decode(str), text;
  Kind previous = Kind::Other;
  for (std::size_t i = 0; i < characters.size(); ++i) {
    Kind kind = Unicode::KindOf(characters[i]);
    if (kind == Kind::UpperCase) {
      // The last one of several capitals belongs to the next word.
      bool endsCapitals = i + 1 < characters.size() && Unicode::KindOf(characters[i + 1]) != Kind::UpperCase;
      // In "UIWidget" the "I" gets no underscore because another capital follows, but the "W" does
      // because a small letter follows. A capital at the very end stays with those before it, so
      // "PlayerID" becomes "player_id".
      if (previous == Kind::LowerCase || (previous == Kind::UpperCase && endsCapitals)) text += U'_';
    }
    text += Unicode::ToLower(characters[i]);
    previous = kind;
  }
  return Unicode::Encode(text);
}

std::string GetPureLetterString(std::string_view str) {
  // The markup has to go first. Once its signs were erased, the letters inside the tags would look
  // like text.
  std::u32string text = Unicode::Decode(engine::Markup::Strip(str));
  std::erase_if(text, [](char32_t c) { return !Unicode::IsLetterOrDigit(c); });
  return Unicode::Encode(text);
}

bool HasFinalConsonant(std::string_view str) {
  std::u32string text = Unicode::Decode(str);
  if (text.empty()) return false;
  char32_t last = text.back();
  // Unicode lists 28 syllables for each pair of first consonant and vowel, beginning with the one
  // that has no final consonant. 0xAC00 gives 0 and has none, 0xAC01 gives 1 and has one, and
  // 0xAC1C gives 28 % 28 = 0 again.
  if (last >= HANGUL_UNICODE_START && last <= HANGUL_UNICODE_END) return (last - HANGUL_UNICODE_START) % 28 != 0;
  return ascCharsHasFinal.find(last) != std::u32string_view::npos;
}

int GetFixedWidth(std::string_view str) {
  int width = 0;
  for (char32_t c : Unicode::Decode(str)) width += Unicode::KindOf(c) == Unicode::Kind::WideLetter ? 2 : 1;
  return width;
}

std::vector<std::string> ParseText(std::string_view line, std::string_view delimiters, char textQualifier) {
  std::vector<std::string> parts;
  if (line.empty()) return parts;
  // The end of the line counts as a border, so a qualifier in the last place can close a text.
  auto isBorder = [&](std::size_t i) { return i >= line.size() || delimiters.find(line[i]) != std::string_view::npos; };
  std::string part;
  bool isInQuotes = false;
  for (std::size_t i = 0; i < line.size(); ++i) {
    // A qualifier only opens a text at the start of a part. Anywhere else, like the apostrophe in
    // "it's", it is an ordinary character.
    if (line[i] == textQualifier && !isInQuotes && (i == 0 || isBorder(i - 1))) {
      isInQuotes = true;
    } else if (line[i] == textQualifier && isInQuotes && isBorder(i + 1)) {
      // With commas and double quotes, a,"b,c",d gives the parts a and b,c and d. A qualifier
      // inside the text that no border follows is kept as a character.
      isInQuotes = false;
    } else if (!isInQuotes && isBorder(i)) {
      if (!part.empty()) parts.push_back(std::move(part));
      // A string that was moved from has no specified content, so it is cleared before the next
      // part.
      part.clear();
    } else {
      part += line[i];
    }
  }
  // The loop stores a part only at a delimiter, so the last one is still waiting here, as is a
  // text whose qualifier was not closed.
  parts.push_back(std::move(part));
  return parts;
}

std::string GetShortHash(std::string_view hash, int substrLen) {
  if (hash.empty()) return {};
  // With 3 characters, "0123456789" becomes "012..789". The hash must have at least substrLen
  // characters, or the start of the second piece would wrap around.
  return fmt::format("{}..{}", hash.substr(0, substrLen), hash.substr(hash.size() - substrLen));
}

std::string Base64Encoding(std::string_view EncodingText, const Core::Func<std::string_view, std::string>& oEncoding) {
  return engine::Hash::ToBase64(oEncoding ? oEncoding(EncodingText) : std::string(EncodingText));
}

std::string GetRandomHexNumber(int digits) {
  // Seeded once, at the first call, with the local time. Later calls continue the same sequence,
  // so calls in quick succession do not start over from equal seeds.
  static Random random(static_cast<std::int32_t>((engine::Clock::UtcNow() + engine::Clock::TimeZone()).Ticks));
  // Each byte gives two digits. For 5 digits, 2 bytes give 4, and the line below adds the odd one.
  std::string text = engine::Hash::ToHex(random.NextBytes(digits / 2));
  return digits % 2 ? text + fmt::format("{:x}", random.Next(16)) : text;
}

// Source and callback are taken by value because the routine can go on after the caller's own
// variables are gone.
engine::Routine GetTranslateString(std::string source, Core::Action<std::string> callback) {
  if (source.empty()) co_return;
  std::string language = DataManager::Instance().Local->Get(PlayerLocalData::Key::Setting_Locale);
  // Without a language in the player's settings, that of the current locale is used. The two
  // Chinese codes are then rewritten for the translation service; other codes pass unchanged.
  if (language.empty()) language = Locale::Current().Lang();
  if (language == "zh_s") language = "zh-CN";
  if (language == "zh_t") language = "zh-TW";
  co_yield GoogleTrans::GoogleTransUtils::Instance().Translate(engine::Markup::Strip(source), language, language,
                                                               std::move(callback));
}

}  // namespace StringUtil
