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

// Texts of the interface, and functions that work on texts.
namespace StringUtil {

// Returns a text of the interface by its key, in the player's language. The parameters are filled in for "{$0}" to
// "{$3}" as they are, because they may be other players' names. An empty optional leaves the value that was last filled
// in there.
std::string GetUIString(std::string_view stringID);
std::string GetUIString(std::string_view stringID, const std::optional<std::string>& param1,
                        const std::optional<std::string>& param2 = {}, const std::optional<std::string>& param3 = {},
                        const std::optional<std::string>& param4 = {});
// Like GetUIString(), for the texts that ship inside the application. Use these functions before the other texts are
// downloaded.
std::string GetAppUIString(std::string_view stringID);
std::string GetAppUIString(std::string_view stringID, const std::optional<std::string>& param1,
                           const std::optional<std::string>& param2 = {}, const std::optional<std::string>& param3 = {},
                           const std::optional<std::string>& param4 = {});

std::string GetLevel(int level);
std::string GetWeight(float weightInKg);
// Returns the translated name of an element. `metaData` is its name in the design data, such as "Inferno". Returns an
// empty string for anything else.
std::string GetElementName(std::string_view metaData);

// Returns hours, minutes and seconds in the form 100:05:09.
std::string GetColonTimeSpanString(engine::TimeSpan ts);
// Returns the time in its largest unit and the one below it. `skipZero` leaves out the second one if it is zero,
// `veryShort` always does.
std::string GetShortTimeSpanString(engine::TimeSpan ts, bool skipZero = false, bool veryShort = false);
// Returns days, hours, minutes and seconds, without those that are zero.
std::string GetFullTimeSpanString(engine::TimeSpan ts);
std::string GetFullTimeSpanStringExceptSec(engine::TimeSpan ts);
// Returns days, hours and minutes for a day or more, and hours, minutes and seconds for less.
std::string GetFullTimeSpanDayOr24String(engine::TimeSpan ts);
// Returns how long ago `past` was. For up to a minute, or less than `minTime`, the text has no number.
std::string GetPastTimeSpanString(engine::DateTime now, engine::DateTime past,
                                  engine::TimeSpan minTime = {std::numeric_limits<std::int64_t>::min()});
// Returns the time that is left until `time` by the server's clock. With `isOverCheck` it returns an empty string for
// 150 days or more.
std::string GetStringRemainTime(engine::DateTime time, bool isOverCheck);
// Returns the time that is left of this month by the server's clock.
std::string GetDaysInMonth();

// Escapes a text for use inside a JSON string.
std::string ToJsonString(std::string_view s);
// "gameData" becomes "game_data", and "UIWidget" becomes "ui_widget".
std::string GetLowerCaseString(std::string_view str);
// Removes markup and everything that is not a letter or a digit.
std::string GetPureLetterString(std::string_view str);
// Whether the last character ends in a consonant when it is read in Korean. Korean particles depend on that.
bool HasFinalConsonant(std::string_view str);
// Returns the number of columns that the text takes. Wide characters take two.
int GetFixedWidth(std::string_view str);
// Splits a line at the delimiters. A text between two qualifiers is one part, even if it contains delimiters. Empty
// parts are left out, except at the end of a line that ends with a delimiter.
std::vector<std::string> ParseText(std::string_view line, std::string_view delimiters, char textQualifier);
// Returns the first and the last `substrLen` characters with ".." between them.
std::string GetShortHash(std::string_view hash, int substrLen);
// Returns the text in Base64. If `oEncoding` is given, it first turns the text into other bytes.
std::string Base64Encoding(std::string_view EncodingText,
                           const Core::Func<std::string_view, std::string>& oEncoding = {});
std::string GetRandomHexNumber(int digits);

// Translates another player's text into the player's language. Calls `callback` with the translation, or with the text
// itself if there is none; does not call it for an empty text. A component has to run this routine.
engine::Routine GetTranslateString(std::string source, Core::Action<std::string> callback);

}  // namespace StringUtil
