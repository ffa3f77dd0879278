#include "tools/style-sheet/Sheet.h"

namespace style {

// The frames around the hair and faces that a player can choose, the blots of their colours, and the avatar maker's
// start button.
static const Atlas looksAtlas("UI/Looks", 256, [](Sheet& sheet) {
  constexpr struct {
    const char* name;
    int edge, top, bottom;
  } boxes[] = {{"StitchBoxBrown", 0xB08A5E, 0xFFF8E8, 0xF1E0C2},
               {"StitchBoxGreen", 0x5FAF35, 0xF1FBE3, 0xCDEBAA},
               {"BtBgH87Green", 0x2E5C18, 0x9BDB5A, 0x55A52E},
               {"BtBgH87Gray", 0x5E5E5E, 0xCFCFCF, 0x9A9A9A}};
  Shape box = Box({}, {46, 46}, 12);
  for (auto& [name, edge, top, bottom] : boxes) {
    sheet.Add(name, Picture(48, 48).Paint(box, Hex(edge)).Paint(Grow(box, -3), Hex(top), Hex(bottom)), 15);
  }
  sheet.Add("Chosen", Picture(48, 48).Paint(box - Grow(box, -5), Hex(0xF39A20)), 15);
  sheet.Add("Blot", Picture(48, 48).Paint(Circle({}, 23), Hex(0x808080)).Paint(Circle({}, 21), Hex(0xFFFFFF)));
  sheet.Add("ChosenBlot", Picture(60, 60).Paint(Ring(Circle({}, 26), 5), Hex(0xF39A20)));
});

}  // namespace style
