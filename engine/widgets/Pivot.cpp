#include "engine/widgets/Pivot.h"

#include <algorithm>
#include <iterator>

namespace engine {

bool Parse(std::string_view name, Pivot& pivot) {
  constexpr std::string_view kNames[] = {"TopLeft", "Top",        "TopRight", "Left",       "Center",
                                         "Right",   "BottomLeft", "Bottom",   "BottomRight"};
  auto found = std::ranges::find(kNames, name);
  if (found == std::end(kNames)) return false;
  pivot = static_cast<Pivot>(found - std::begin(kNames));
  return true;
}

}  // namespace engine
