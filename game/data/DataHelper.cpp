/*
 * Writes numbers as decimal text and reads them back, with -1 in place of an exception for text
 * that cannot be parsed.
 */
#include "game/data/DataHelper.h"

#include "game/design/ParseNumber.h"

namespace DataHelper {

std::string ChangeLongToBase32(std::int64_t value) { return std::to_string(value); }

std::int64_t ChangeBase32ToLong(std::string_view text) {
  std::int64_t value = 0;
  return TryParseNumber(text, value) ? value : -1;
}

}  // namespace DataHelper
