/*
 * Trims the text before comparing it with two fixed words, so empty text counts as unreadable and
 * not as false.
 */
#include "game/npc/behaviortree/ScriptText.h"

#include "engine/platform/formats/Ascii.h"
#include "game/foundation/Trim.h"

namespace BehaviorTree {

std::optional<bool> ParseTruth(std::string_view text) {
  text = Trim(text);
  if (engine::Ascii::AreSame(text, "True")) return true;
  if (engine::Ascii::AreSame(text, "False")) return false;
  return std::nullopt;
}

}  // namespace BehaviorTree
