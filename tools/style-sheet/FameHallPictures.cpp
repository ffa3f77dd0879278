#include "tools/style-sheet/Sheet.h"

#include <fmt/format.h>

namespace style {

static Picture PortraitFrame(int top, int bottom) {
  return Picture(80, 80)
      .Paint(Box({}, {78, 78}, 14), Lerp(Hex(bottom), Hex(0x3A2412), 0.4f))
      .Paint(Box({}, {74, 74}, 12), Hex(top), Hex(bottom))
      .Paint(Box({}, {64, 64}, 6), Hex(0xFFFFFF));
}

// The frames around portraits in the hall of fame: a plain one, and one for each grade.
static const Atlas fameHallAtlas("UI/FameHall", 512, [](Sheet& sheet) {
  constexpr int kGrades[][2] = {
      {0xD9B98E, 0xA97C4C}, {0xE8C07A, 0xC08A3A}, {0xDDE6EE, 0x9AAFC2}, {0xB7E0FF, 0x5FA8E0}, {0xFFE58A, 0xF2A51E}};
  sheet.Add("Social_ProfBg001", PortraitFrame(0xF3E6CC, 0xD2BC94));
  for (int grade = 1; const auto& [top, bottom] : kGrades) {
    sheet.Add(fmt::format("Social_ProfBg00_{:02}", grade++), PortraitFrame(top, bottom));
  }
});

}  // namespace style
