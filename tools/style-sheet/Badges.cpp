/*
 * Draws round badges and square frames from simple shapes and adds them to a sheet under the names
 * of their pictures. Signs are combined from circles, boxes, lines and polygons, and Round puts
 * them on a coloured disc; Frame needs nothing but a colour. AddBadges fills the sheet that its
 * caller passes, while the atlas at the end has a function that fills its sheet with the same two
 * helpers. A change to Round or Frame therefore alters the pictures of both.
 */
#include "tools/style-sheet/Badges.h"

#include "tools/style-sheet/Sheet.h"

#include <fmt/format.h>

namespace style {
namespace {

constexpr Color kWhite = Hex(0xFFFFFF), kDark = Hex(0x4D2D00);

// The colours of the rarities, from the commonest to the rarest.
constexpr int kRarities[] = {0xB08A5E, 0x6DBE45, 0x4A9BE8, 0xD965C8, 0xF5A02A, 0xE4503B};

// The name is a whole picture name for the grades, only its last part for elements, sockets and
// effects, and empty where the caller builds the name without it.
struct Badge {
  const char* name;
  Shape sign;
  int color = kRarities[0];
};

// The layers are painted from back to front. The inner disc is 1.7 smaller in radius than the dark
// one, which stays visible as a rim, and the sign comes last so that nothing covers it.
Picture Round(const Badge& badge) {
  Color color = Hex(badge.color);
  return Picture(36, 36)
      .Paint(Circle({}, 17), Lerp(color, kDark, 0.5f))
      .Paint(Circle({}, 15.3f), Lerp(color, kWhite, 0.25f), color)
      .Paint(badge.sign, kWhite);
}

// The inner box is 7 smaller each way than the outer one, which leaves a rim of 3.5 in the full
// colour around a much paler middle.
Picture Frame(int color) {
  return Picture(48, 48)
      .Paint(Box({}, {46, 46}, 11), Hex(color))
      .Paint(Box({}, {39, 39}, 8), Lerp(Hex(color), kWhite, 0.85f), Lerp(Hex(color), kWhite, 0.65f));
}

void AddRarities(Sheet& sheet) {
  // Counts from 1 along with the colours. The second colour, for example, makes
  // Frame_ItemQuality_05, Main_MasterTepy_2 and Main_Class_2. The 7 below fits exactly six colours
  // and has to change with their number; the first colour would be number 06 but is named
  // StitchBoxBrown instead.
  for (int rarity = 1; int color : kRarities) {
    // The frames of clothes are numbered the other way round: 1 is the rarest.
    sheet.Add(rarity == 1 ? "StitchBoxBrown" : fmt::format("Frame_ItemQuality_{:02}", 7 - rarity), Frame(color), 14);
    sheet.Add(fmt::format("Main_MasterTepy_{}", rarity), Frame(color), 14);
    // The third argument of Star grows from 3 to 8, so that the badges differ in shape as well as
    // in colour.
    sheet.Add(fmt::format("Main_Class_{}", rarity), Round({"", Star({}, 11.5f, rarity + 2, 5, 0.5f), color}));
    rarity++;
  }
  sheet.Add("StitchBoxGray", Frame(0x8C8C8C), 14);
  sheet.Add("StitchBoxGreen", Frame(0x5FAF35), 14);
  sheet.Add("WealthShop_Bg3", Frame(0xA565D8), 14);
  sheet.Add("WealthShop_Bg3G", Frame(0xE0A020), 14);
}

void AddGrades(Sheet& sheet) {
  const Badge grades[] = {
      {"GradeB", Path({{-4, 0}, {3, 1}, {4, 5}, {1, 8}, {-4, 8}, {-4, -8}, {2, -8}, {5.5f, -4}, {2, 0}}, 3.2f),
       kRarities[1]},
      {"GradeA", Path({{-6.5f, -7}, {0, 9}, {6.5f, -7}}, 3.2f) | Line({-4, -2.5f}, {4, -2.5f}, 3), kRarities[2]},
      {"GradeS",
       Path({{5, 6}, {1, 8}, {-4, 7}, {-5, 3}, {-2, 1}, {3, -1}, {5, -4}, {3, -7.5f}, {-1, -8}, {-5, -6}}, 3.2f),
       kRarities[4]}};
  for (const Badge& grade : grades) sheet.Add(grade.name, Round(grade));

  // The toes are written for the left side only; Mirror supplies those on the right.
  Shape paw = Circle({0, -4}, 5.5f) | Mirror(Circle({-7.5f, 2.5f}, 2.6f) | Circle({-3, 7.5f}, 2.6f), 0);
  // The counter moves on inside the call, so the order of the names decides the colours:
  // Pet_GradeNml gets kRarities[0] and Pet_GradeIP gets kRarities[3].
  for (int rarity = 0; const char* grade : {"Pet_GradeNml", "Pet_GradeHigh", "Pet_GradeRare", "Pet_GradeIP"})
    sheet.Add(grade, Round({"", paw, kRarities[rarity++]}));
}

// Adds the signs of the elements: thunder, water, fire, wood, rock, dark and light.
void AddElements(Sheet& sheet) {
  Shape drop = Circle({0, -3}, 7) | Polygon({{0, 11}, {6, 0.5f}, {-6, 0.5f}});
  // The names are numbers in the order given above. Fire reuses the drop of water with a side tip
  // added and a circle cut out, so a change to drop alters both.
  const Badge elements[] = {{"1", Polygon({{2, 11}, {-6, -1}, {-1, -1}, {-2, -11}, {6, 2}, {1, 2}}, 0.7f), 0xE8B818},
                            {"2", drop, 0x4A9BE8},
                            {"3", (drop | Polygon({{-7, 7}, {0, 0}, {-7, -3}})) - Circle({0, -7}, 3.5f), 0xE4503B},
                            {"4", (Circle({5, -5}, 12) & Circle({-5, 5}, 12)) | Line({-8, -8}, {0, 0}, 2), 0x6DBE45},
                            {"5", Polygon({{-9, -7}, {-7, 3}, {1, 8}, {8, 3}, {9, -7}}, 1), 0xA0825E},
                            {"6", Circle({}, 10) - Circle({5, 3}, 8), 0x6A52A8},
                            {"7", Star({}, 12, 8, 6.5f), 0xF5A02A}};
  for (const Badge& element : elements) sheet.Add(fmt::format("Main_MasterAttribute_{}", element.name), Round(element));
}

void AddSockets(Sheet& sheet) {
  // No colour is given, so all of these take the default of Badge, the commonest rarity.
  const Badge sockets[] = {
      {"Hair", (Circle({0, 1}, 9.5f) | Box({0, -4}, {19, 10}, 2)) - Box({0, -5}, {11, 15}, 3)},
      {"Face", Circle({}, 10) - (Mirror(Circle({-4, 2}, 1.6f), 0) | Path({{-4, -4}, {0, -5.5f}, {4, -4}}, 1.6f))},
      {"Top", (Box({0, -1}, {12, 16}, 1) | Mirror(Line({-4, 5.5f}, {-9, 2}, 5), 0)) - Circle({0, 9}, 3)},
      {"Bottom", Polygon({{-6, 9}, {6, 9}, {8, -9}, {2, -9}, {0, 2}, {-2, -9}, {-8, -9}}, 0.5f)},
      {"Hat", Box({0, 2}, {13, 12}, 4) | Line({-10, -4}, {10, -4}, 3.5f)},
      {"Back", (Box({0, -2}, {16, 16}, 4) | Ring(Circle({0, 7}, 3), 2)) - Line({-4, -3}, {4, -3}, 1.6f)},
      {"Shoes", Box({-4, 1}, {9, 15}, 1) | Box({0.5f, -4}, {18, 8}, 3)},
      {"Suit", Polygon({{-5, 10}, {0, 7}, {5, 10}, {3, 2}, {9, -9}, {-9, -9}, {-3, 2}}, 0.7f)},
      {"Hand", Box({1, 0}, {11, 20}, 5) | Line({-2, -5}, {-8, 1}, 4.5f)}};
  for (const Badge& socket : sockets) {
    sheet.Add(fmt::format("Main_EquipmentType_{}", socket.name), Round(socket));
    // The same sign without a disc: the copy grown by 1.6 is painted first and remains as a dark
    // outline around the white one.
    sheet.Add(fmt::format("Main_Warehouse_{}", socket.name),
              Picture(30, 30).Paint(Grow(socket.sign, 1.6f), kDark).Paint(socket.sign, kWhite));
  }
}

}  // namespace

void AddBadges(Sheet& sheet) {
  AddRarities(sheet);
  AddGrades(sheet);
  AddElements(sheet);
  AddSockets(sheet);
}

// The signs for the skills of masters and elves, and the choices of the filter by element.
static const Atlas mastersAtlas("UI/Masters", 512, [](Sheet& sheet) {
  sheet.Add("BtBgH60Green_2", Frame(0x6DBE45), 14);
  sheet.Add("BtBgH69Cyan", Frame(0x3FB8C8), 14);
  Shape clock = Circle({}, 10) - Path({{0, 6}, {0, 0}, {4, -3}}, 2);
  // Has the same points as the sign of thunder in AddElements, but is a copy that has to be
  // changed separately.
  Shape bolt = Polygon({{2, 11}, {-6, -1}, {-1, -1}, {-2, -11}, {6, 2}, {1, 2}}, 0.7f);
  Shape up = Polygon({{0, 10}, {9, 0}, {4, 0}, {4, -9}, {-4, -9}, {-4, 0}, {-9, 0}}, 0.7f);
  // Effects that share a sign are told apart by colour alone, so each use of clock, bolt or up
  // needs a colour of its own.
  const Badge effects[] = {{"ShortenTimeRate", clock, 0x4A9BE8},
                           {"PlayerShortenTimeRate", clock, 0x6DBE45},
                           {"MasterShortenTimeRate", clock, 0xF5A02A},
                           {"ExemptVitPlant", bolt, 0x6DBE45},
                           {"ExemptVitHarvest", bolt, 0xF5A02A},
                           {"ExemptMaterial", Box({}, {16, 16}, 2) - Line({-4, 0}, {4, 0}, 2.5f), 0xA0825E},
                           {"IncreaseOutput", up, 0x6DBE45},
                           {"IncreaseDubbleOutput", up, 0xD965C8},
                           {"LuckPoint", Star({}, 11.5f, 5, 5, 0.5f), 0xE8B818}};
  for (const Badge& effect : effects) sheet.Add(fmt::format("Main_{}", effect.name), Round(effect));
});

}  // namespace style
