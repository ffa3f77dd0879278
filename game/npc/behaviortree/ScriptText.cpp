#include "game/npc/behaviortree/ScriptText.h"

#include "game/foundation/Trim.h"

#include <algorithm>
#include <cctype>

namespace BehaviorTree {

bool SameWord(std::string_view a, std::string_view b) {
  auto lower = [](unsigned char c) { return std::tolower(c); };
  return std::ranges::equal(a, b, {}, lower, lower);
}

std::optional<bool> ParseTruth(std::string_view text) {
  text = Trim(text);
  if (SameWord(text, "True")) return true;
  if (SameWord(text, "False")) return false;
  return std::nullopt;
}

}  // namespace BehaviorTree
