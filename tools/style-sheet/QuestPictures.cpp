/*
 * Draws small pictures from shapes and collects them in the atlas UI/Quests. The static atlas only
 * registers itself at startup; its function runs later, when Atlas::WriteAll passes it an empty
 * sheet for the two helpers to fill. Shapes are placed in points around the centre of a picture,
 * with y pointing up, and later paint covers earlier paint.
 */
#include "tools/style-sheet/Sheet.h"

namespace style {
namespace {

constexpr Color kQuestEdge = Hex(0x8A5B35), kQuestPaper = Hex(0xFFF8E8);

void AddFaceRings(Sheet& sheet) {
  constexpr struct {
    const char* name;
    int top, bottom;
  } rings[] = {{"Frame_RoundBase_07", 0xFFE070, 0xF39A20},
               {"Frame_RoundBase_01", 0x9ADBFF, 0x3C93D6},
               {"Frame_RoundBase_02", 0xF2A8E8, 0xC05AC4},
               {"Frame_RoundBase_03", 0xB5E88A, 0x5FAF35}};
  for (auto& ring : rings) {
    // The discs are stacked from large to small, so only a rim of each stays visible: 48 - 45.5 =
    // 2.5 points of edge, then 45.5 - 38 = 7.5 points of colour around the paper.
    sheet.Add(ring.name, Picture(100, 100)
                             .Paint(Circle({}, 48), kQuestEdge)
                             .Paint(Circle({}, 45.5f), Hex(ring.top), Hex(ring.bottom))
                             .Paint(Circle({}, 38), kQuestPaper));
  }
}

void AddKindsOfWishes(Sheet& sheet) {
  // Only the first element spells out std::pair; the second takes its type from it.
  for (auto [name, fill] : {std::pair{"Main_ContentBg_InBallo5", 0xFFE08A}, {"Main_ContentBg_InBallo52", 0xFFF8E8}}) {
    Shape pill = Box({}, {42, 42}, 12);
    // The border must hold the whole rounded corner. The pill starts 1 point inside the picture
    // and its corner has a radius of 12, so 13 points are needed and 16 are kept from stretching.
    sheet.Add(name, Picture(44, 44).Paint(pill, kQuestEdge).Paint(Grow(pill, -2), Hex(fill)), 16);
  }
  Shape square = Box({}, {26, 26}, 2), cross = Box({}, {2.5f, 30}) | Box({}, {30, 2.5f});
  const std::pair<const char*, Shape> signs[] = {
      {"BtBg_06_LockBg003_1ic", Box({0, -2}, {16, 24}, 2) | Box({0, 8}, {30, 9}, 3)},
      {"BtBg_06_LockBg003_2ic", Box({0, 2}, {17, 16}, 6) | Box({0, -6}, {30, 5}, 2)},
      {"BtBg_06_LockBg003_4ic", Box({0, -5}, {24, 17}, 4) | Ring(Circle({0, 5}, 7), 3)},
      {"BtBg_06_LockBg004_1ic", Box({-8, 0}, {4, 28}, 1) | Box({0, -2}, {20, 4}, 1) | Box({8, -8}, {4, 12}, 1)},
      {"BtBg_06_LockBg004_2ic", Box({}, {28, 22}, 2) - Box({}, {19, 13})},
      {"BtBg_06_LockBg004_3ic", Polygon({{-15, 0}, {0, 10}, {15, 0}, {0, -10}}, 1)},
      {"BtBg_06_LockBg004_4ic", square - (Box({-5, 0}, {3, 30}) | Box({5, 0}, {3, 30}))},
      {"BtBg_06_LockBg004_5ic", square - cross},
      {"BtBg_06_LockBg004_6ic", Box({-8, 0}, {12, 26}, 2) | Box({8, -3}, {12, 20}, 2)},
      {"BtBg_06_LockBg002_8ic", Polygon({{-15, 1}, {0, 14}, {15, 1}}, 1) | Box({0, -6}, {20, 16}, 1)},
      {"BtBg_06_LockBg002_6ic", Ring(Circle({}, 12), 4) | Circle({}, 4)},
      {"BtBg_06_LockBg002_4ic", Box({0, -4}, {4, 22}, 1) | Box({0, 8}, {13, 13}, 3)},
      {"BtBg_06_LockBg002_3ic", Box({-7, 7}, {12, 12}, 2) | Box({7, -7}, {12, 12}, 2)},
      {"BtBg_06_LockBg002_5ic", Box({-8, 0}, {5, 26}, 2) | Box({8, 0}, {5, 26}, 2) | Box({}, {30, 5}, 1)},
      {"BtBg_06_LockBg002_7ic", Circle({0, 5}, 10) | Box({0, -8}, {4, 14}, 1)}};
  // Each sign is one shape in one colour, so its inner details have to be holes cut with - or gaps
  // between its parts.
  for (auto& [name, sign] : signs) sheet.Add(name, Picture(32, 32).Paint(sign, kQuestEdge));
}

}  // namespace

// The rings around the faces in the list of quests, and the signs for the kinds of clothes, furniture and decorations.
static const Atlas questsAtlas("UI/Quests", 512, [](Sheet& sheet) {
  AddFaceRings(sheet);
  AddKindsOfWishes(sheet);
});

}  // namespace style
