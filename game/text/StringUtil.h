#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/Action.h"

#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Routine;
}

// The texts of the interface, and what is done with texts.
namespace StringUtil {

// A text of the interface by its key, in the player's language. With parameters, expressions themselves, its places
// "{$0}" to "{$3}" are filled in; an absent one leaves its place as the last text had it.
std::string GetUIString(std::string_view stringID);
std::string GetUIString(std::string_view stringID, const std::optional<std::string>& param1,
                        const std::optional<std::string>& param2 = {}, const std::optional<std::string>& param3 = {},
                        const std::optional<std::string>& param4 = {});
// The same from the texts that ship inside the application, for use before the others are downloaded.
std::string GetAppUIString(std::string_view stringID);
std::string GetAppUIString(std::string_view stringID, const std::optional<std::string>& param1,
                           const std::optional<std::string>& param2 = {}, const std::optional<std::string>& param3 = {},
                           const std::optional<std::string>& param4 = {});

std::string GetLevel(int level);
std::string GetWeight(float weightInKg);
// The name of an element by what the design data calls it ("Inferno"); empty for anything else.
std::string GetElementName(std::string_view metaData);

// Durations. Hours, minutes and seconds as 100:05:09.
std::string GetColonTimeSpanString(engine::TimeSpan ts);
// The largest unit and the one below it. skipZero leaves out a zero below it, veryShort always what is below.
std::string GetShortTimeSpanString(engine::TimeSpan ts, bool skipZero = false, bool veryShort = false);
// All units that are not zero.
std::string GetFullTimeSpanString(engine::TimeSpan ts);
std::string GetFullTimeSpanStringExceptSec(engine::TimeSpan ts);
// Days, hours and minutes from a day on, below it hours, minutes and seconds.
std::string GetFullTimeSpanDayOr24String(engine::TimeSpan ts);
// How long ago something was; less than minTime ago is a word of its own.
std::string GetPastTimeSpanString(engine::DateTime now, engine::DateTime past,
                                  engine::TimeSpan minTime = {std::numeric_limits<std::int64_t>::min()});
// What is left until then by the server's clock. With isOverCheck nothing for more than 149 days.
std::string GetStringRemainTime(engine::DateTime time, bool isOverCheck);
// What is left of this month by the server's clock.
std::string GetDaysInMonth();

// For the inside of a JSON text.
std::string ToJsonString(std::string_view s);
// "gameData" becomes "game_data", and "UIWidget" "ui_widget".
std::string GetLowerCaseString(std::string_view str);
// Without markup, and of the rest only letters and digits.
std::string GetPureLetterString(std::string_view str);
// Whether the last character ends in a consonant when a Korean reads it: particles depend on it.
bool HasFinalConsonant(std::string_view str);
// The number of columns; wide characters take two.
int GetFixedWidth(std::string_view str);
// The parts between the delimiters. What stands between two qualifiers is one part, delimiters included. There are no
// empty parts, save the last one of a line that ends with a delimiter.
std::vector<std::string> ParseText(std::string_view line, std::string_view delimiters, char textQualifier);
// The beginning and the end of something long.
std::string GetShortHash(std::string_view hash, int substrLen);
// The bytes are those of the text in UTF-8, or what the encoding makes of it.
std::string Base64Encoding(std::string_view EncodingText,
                           const Core::Func<std::string_view, std::string>& oEncoding = {});
std::string GetRandomHexNumber(int digits);

// Translates what somebody else wrote into the player's language and tells the callback; that hears the text itself
// when there is no translation, and nothing at all for an empty text. For a component to run.
engine::Routine GetTranslateString(std::string source, Core::Action<std::string> callback);

}  // namespace StringUtil
