/*
 * Converts event masks between their text form and their bits.
 */
#include "game/npc/dialog/script/EventBits.h"

#include "game/design/ParseNumber.h"
#include "game/foundation/Trim.h"

std::optional<EventBits> ParseEventMask(std::string_view text) {
  if (std::int32_t number = 0; TryParseNumber(text, number)) return static_cast<EventBits>(number);
  EventBits mask = EventBits::None;
  // "Click, PlayerInRange" gives 1 | 4 = 5. An empty text does not enter the loop.
  for (std::size_t start = 0, end = 0; end < text.size(); start = end + 1) {
    end = std::min(text.find(',', start), text.size());
    EventBits bit{};
    if (!Parse(Trim(text.substr(start, end - start)), bit)) return std::nullopt;
    mask = mask | bit;
  }
  return mask;
}

std::string EventMaskNames(EventBits mask) {
  std::string names;
  // Bits are tested from the lowest up, so 5 becomes "Click, PlayerInRange".
  for (std::int32_t bit = 1; bit <= static_cast<std::int32_t>(EventBits::Max); bit *= 2) {
    if (HasAny(mask, static_cast<EventBits>(bit))) names += (names.empty() ? "" : ", ") + ToString(EventBits{bit});
  }
  // Without a bit to name, as with 0, the mask itself is converted.
  return names.empty() ? ToString(mask) : names;
}
