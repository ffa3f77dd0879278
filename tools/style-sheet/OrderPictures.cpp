/*
 * Draws the sheet for orders and boats, as well as the icons of tips. Lay gives a shape its edge
 * and shading, Laid stacks several such shapes into a new picture, and plain Paint calls add flat
 * details on top. The atlas at the end passes its sheet through all of this, including AddTips,
 * which makes its icons from a table.
 */
#include "tools/style-sheet/Sheet.h"

#include <string>

namespace style {
namespace {

constexpr int kPaleInk = 0xFFFFFF, kWoodInk = 0xC98F57, kScalesInk = 0x6DC24B, kGoldInk = 0xF7B733;

// Paints a shape that is lit from above, with a darker edge.
void Lay(Picture& picture, const Shape& shape, int rgb) {
  picture.Paint(Grow(shape, 1.6f), Lerp(Hex(rgb), Hex(0x2A1808), 0.55f))
      .Paint(shape, Lerp(Hex(rgb), Hex(kPaleInk), 0.3f), Hex(rgb));
}

// The first layer lies at the back. Shapes joined with | in one layer share a single outline,
// while separate layers show an edge where they overlap.
Picture Laid(int width, int height, std::initializer_list<std::pair<Shape, int>> layers) {
  Picture picture(width, height);
  for (const auto& [shape, rgb] : layers) Lay(picture, shape, rgb);
  return picture;
}

// The paper is 7 smaller than the card, which leaves a coloured border of 3.5 all around.
Picture Card(int edge, int paper) {
  return Picture(56, 56).Paint(Box({}, {54, 54}, 14), Hex(edge)).Paint(Box({}, {47, 47}, 11), Hex(paper));
}

// Draws a dragon that swims to the right.
Picture SwimmingDragon() {
  // Trunk, neck and tail are joined here and later united with the head in the same layer, so no
  // edge runs between them. The fin and the horn come earlier in the list and are partly hidden
  // behind the body. Belly, eye and nostril are painted flat, without an edge.
  Shape body = Box({-8, -40}, {104, 48}, 24) | Line({22, -34}, {30, 18}, 32) | Line({-52, -40}, {-66, -24}, 12);
  return Laid(150, 140,
              {{Polygon({{-4, -22}, {-12, 32}, {-30, 12}, {-50, 14}, {-40, -22}}, 2), 0xC9E265},
               {Polygon({{18, 40}, {12, 64}, {32, 46}}, 1), kGoldInk},
               {body | Circle({32, 28}, 23) | Box({52, 20}, {36, 24}, 12), kScalesInk},
               {Box({-12, -20}, {40, 12}, 5), 0xE4503B}})
      .Paint(Line({33, -2}, {27, -42}, 12), Hex(0xF6F0C8))
      .Paint(Circle({38, 34}, 6), Hex(kPaleInk))
      .Paint(Circle({40, 34}, 3.2f) | Circle({63, 25}, 1.8f), Hex(0x2A1808));
}

void AddTips(Sheet& sheet) {
  // Shapes that several tips use are made once; the table then varies their colour or cuts
  // something out of them.
  Shape paper = Box({}, {28, 34}, 3), cross = Box({}, {26, 8}, 2) | Box({}, {8, 26}, 2);
  // Mirroring the two toes on the left gives the two on the right.
  Shape paw = Circle({0, -6}, 9) | Mirror(Circle({-12, 4}, 4.2f) | Circle({-5, 12}, 4.2f), 0);
  Shape flag = Line({-11, -17}, {-11, 17}, 3) | Polygon({{-11, 17}, {16, 8}, {-11, -1}}, 1);
  Shape house = Box({0, -7}, {26, 20}, 2) | Polygon({{-18, 2}, {0, 18}, {18, 2}}, 1);
  Shape gem = Polygon({{-17, 5}, {-9, 15}, {9, 15}, {17, 5}, {0, -16}}, 1);
  // Bars that are cut out may be longer than the shape, so that they go right through: those of 40
  // by 4 split the board of 32 into four squares of 14.
  struct {
    const char* name;
    Shape shape;
    int rgb;
  } tips[] = {
      {"OrderBoard", paper - (Box({0, 6}, {16, 3}) | Box({0, -4}, {16, 3})), 0xF3DFB2},
      {"BoatOrder",
       Polygon({{-19, -6}, {19, -6}, {12, -16}, {-12, -16}}, 1) | Polygon({{-8, -2}, {-2, 18}, {13, -2}}, 1), 0x4AAEE8},
      {"RoadShop", house - Box({0, -5}, {16, 9}, 1), 0xE4503B},
      {"Facility", house, 0xF0A24A},
      {"FishGuidebook", Circle({4, 0}, 12) | Polygon({{-4, 0}, {-18, 10}, {-18, -10}}, 1), 0x4AAEE8},
      {"LandExpansion", Box({}, {34, 34}, 5) - Grow(cross, -1), kScalesInk},
      {"LuckyWheel", Ring(Circle({}, 15), 5) | Turn(cross, 45), 0xE57AC9},
      {"BingoBoard", Box({}, {32, 32}, 4) - (Box({}, {40, 4}) | Box({}, {4, 40})), kGoldInk},
      {"RandomBox", Box({0, -5}, {28, 22}, 2) | Box({0, 11}, {34, 7}, 2), 0xE57AC9},
      {"TreasureBox", Box({}, {34, 28}, 7) - Circle({}, 4), kWoodInk},
      {"LemurGame", gem, 0x22B57E},
      {"LadderGame", Mirror(Line({-9, -16}, {-9, 16}, 4), 0) | Box({0, 7}, {18, 4}) | Box({0, -7}, {18, 4}), kWoodInk},
      {"ArtifactMixer", Circle({0, -4}, 14) | Box({0, 11}, {26, 7}, 2), 0x9A6BDB},
      {"Pet", paw, kWoodInk},
      {"PetCaring", paw, 0xF58FA8},
      {"GuildRace", flag, 0x9A6BDB},
      {"GuildRaceReward", flag, kGoldInk},
      {"AchievementStatue", Star({}, 17, 5, 8, 1), kGoldInk},
      {"SpecialtyMaker", gem, 0xF0A24A},
  };
  // The table holds only the last part of each name. The prefix is made a std::string because two
  // character pointers cannot be added.
  for (const auto& tip : tips) sheet.Add(std::string("TipIcon_") + tip.name, Laid(42, 42, {{tip.shape, tip.rgb}}));
  // Marks tips for things that wait on another land of the town.
  sheet.Add("Town_LanternLake", Laid(42, 42, {{house, kScalesInk}}));
}

}  // namespace

// The cards of the order board, the boats, and the icons of the tips that lead to things that wait in the town.
static const Atlas ordersAtlas("UI/Orders", 1024, [](Sheet& sheet) {
  // The variants of a card differ only in colour, so one can replace another without a change of
  // layout.
  sheet.Add("Raft_Boxbg02", Card(0xC9A577, 0xFFFDF5), 18);
  sheet.Add("Raft_Boxbg02Red", Card(0xE4503B, 0xFFF1EA), 18);
  sheet.Add("Raft_Boxbg02Off", Card(0xA8A29A, 0xE6E3DE), 18);
  sheet.Add("Raft_Boxbg02_new01", Card(0xB574D6, 0xFBF0FF), 18);
  sheet.Add("Popup_FrameSmallUp01Title", Laid(48, 44, {{Box({}, {43, 39}, 12), 0xE8973A}}), 16);
  sheet.Add("Popup_FrameSmallUp01TitleSpe", Laid(48, 44, {{Box({}, {43, 39}, 12), 0xA35CCB}}), 16);
  sheet.Add("Balloon", Laid(76, 88, {{Circle({0, 6}, 34) | Polygon({{-11, -22}, {11, -22}, {0, -41}}, 1), 0xFBF0D9}}));
  sheet.Add("Done",
            Laid(38, 38, {{Circle({}, 16), kScalesInk}}).Paint(Path({{-8, 0}, {-2, -7}, {8, 7}}, 5), Hex(kPaleInk)));
  // An exclamation mark: a stroke above and a dot below, joined into one shape.
  sheet.Add(
      "Wanted",
      Laid(38, 38, {{Circle({}, 16), 0xE4503B}}).Paint(Line({0, 9}, {0, -1}, 5) | Circle({0, -9}, 3), Hex(kPaleInk)));

  sheet.Add("Water", Picture(56, 166).Paint(Box({}, {55, 165}, 14), Hex(0xA5DDF7), Hex(0x4FA8DE)), 18);
  sheet.Add("Dragon", SwimmingDragon());
  sheet.Add("Raft", Laid(92, 26, {{Box({}, {87, 19}, 8), 0x8A5B35}}));
  // The pale panel is 12 smaller than the crate, which leaves a wooden frame 6 wide.
  sheet.Add("Crate", Laid(84, 84, {{Box({}, {79, 79}, 6), kWoodInk}}).Paint(Box({}, {67, 67}, 4), Hex(0xF3DFB2)));
  sheet.Add("Lid", Laid(90, 20, {{Box({}, {85, 15}, 4), 0xA86E38}}));
  AddTips(sheet);
});

}  // namespace style
