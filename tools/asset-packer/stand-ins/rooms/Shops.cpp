/*
 * Builds the clothes shop and the furniture shop around their lists of displays, and paints the
 * digits and the sparkle that they use. Each shop first works out a Plan from the number of
 * displays, then has Shop make the room with its counter, timer and an empty "SocketDisplay", and
 * finally puts the displays in with AddDisplay. That order matters, because AddDisplay looks for
 * "SocketDisplay" in the room. Places are counted from the far wall, plan.Far(), so they move with
 * it when the room grows. The camera sees greater x on the left.
 */
#include "tools/asset-packer/stand-ins/rooms/Shops.h"

#include "tools/asset-packer/stand-ins/rooms/Pieces.h"
#include "tools/asset-packer/stand-ins/things/Things.h"
#include "tools/painting/Picture.h"

#include <algorithm>

namespace standins::rooms {
namespace {

// Both the height of the podiums and the height at which the displays on them begin.
constexpr float kPodiumHeight = 0.1f;

// Depths are counted from the wall: the board is 0.08 thick, its dark picture lies at 0.085, and
// dots and digits at 0.09, so that none of them flicker.
Figure Timer(Plan plan) {
  constexpr const char* kNames[] = {"hour1", "hour0", "min1", "min0", "sec1", "sec0"};
  Clay board;
  board.Box({2.2f, 0.62f, 0.08f}, {0, -0.31f, 0.04f}, kDarkWood).Picture({2.04f, 0.46f}, {0, 0, 0.085f}, kInk);
  for (float x : {-0.33f, 0.33f}) {
    for (float y : {-0.07f, 0.07f}) board.Picture({0.05f, 0.05f}, {x, y, 0.09f}, kGlow);
  }
  Figure timer = Hanging("Timer", board, plan.AtFrontWall(0, 2.4f));
  // The component finds the digits by name, so these names must be the same as those in kNames.
  timer.Components += R"(<WallTimer hour1="hour1" hour0="hour0" min1="min1" min0="min0" sec1="sec1" sec0="sec0"/>)";
  Clay digit;
  // The texture coordinates span a tenth of the height of the strip from PaintDigits, which is one
  // digit.
  digit.Face({{0.13f, -0.2f, 0}, {0.13f, 0.2f, 0}, {-0.13f, 0.2f, 0}, {-0.13f, -0.2f, 0}}, 0xFFFFFF,
             {{0, 0}, {0, 0.1f}, {1, 0.1f}, {1, 0}});
  for (int i = 0; i < 6; i++) {
    // Goes from the camera's left to its right, with an extra gap of 0.14 after each pair: 0.79,
    // 0.53, then 0.13, -0.13, then -0.53, -0.79. The dots at 0.33 and -0.33 are in the middle of
    // the gaps.
    float x = 0.79f - 0.26f * static_cast<float>(i) - 0.14f * static_cast<float>(i / 2);
    timer.Add({.Name = kNames[i],
               .Shape = digit,
               .Material = "Shops/Digits",
               .CastsShadows = false,
               .Position = {x, 0, 0.09f}});
  }
  return timer;
}

Figure Shop(std::string name, Plan plan, const Decor& decor, int color) {
  Figure room = MakeRoom(std::move(name), plan, decor);
  AddCounter(room, plan, 0, color);
  // The counter goes round the shopkeeper on three sides, so that customers stay in front of it.
  Clay wing;
  wing.Box({0.5f, 0.56f, 1.3f}, {}, kWood).Box({0.62f, 0.08f, 1.46f}, {0, 0.54f, 0}, kCream, 0.03f);
  for (float x : {-1.7f, 1.7f}) room.Add(Fixture("Wing", wing, {x, 0, plan.Far() + 0.4f}, {1, 2}));
  room.Add(Timer(plan));
  room.Add(Ornament("Runner", pieces::Carpet({1.8f, static_cast<float>(plan.Depth) - 2.8f}, color), {0, 0, 1}));
  room.Add({.Name = "Changedp_Fx", .Position = {0, 0.6f, 0}, .IsActive = false}).Components =
      R"(<ParticleSystem material="Shops/Sparkle" loop="false" duration="1" rate="0" burst="120" lifetime="0.6 1" speed="0 0.5" )"
      R"(size="0.4 0.8" pull="0 2 0" color="#FFE08A" otherColor="#FFFAF0" shape="Box" shapeSize=")" +
      Short(Vector3(static_cast<float>(plan.Width - 1), 1, static_cast<float>(plan.Depth - 1))) + R"("/>)";
  // Stays at 0 and is not turned, so the positions of the displays below it are positions in the
  // room.
  room.Add({.Name = "SocketDisplay"});
  return room;
}

// Adds a display and the stand below it. The game empties a display of everything but its mannequin and its frame, so
// the stand belongs to the room.
Figure& AddDisplay(Figure& room, const Display& display, Figure stand, float height) {
  // Takes its place from the stand, so it has to be made before the stand is moved into the room.
  Figure slot{.Name = std::to_string(display.Number),
              .Position = stand.Position + Vector3(0, height, 0),
              .Rotation = stand.Rotation};
  stand.Name = "Stand" + slot.Name;
  room.Add(std::move(stand));
  return room.Part("SocketDisplay").Add(std::move(slot));
}

// The mannequin has no body until the game dresses it.
Figure Mannequin() {
  Figure mannequin{.Name = "Character", .Layer = "Collision_Touchable"};
  mannequin.Components = CapsuleCollider(0.35f, 1.5f) + " <EquipParts/> <SetupAnimation/>";
  mannequin.Add({.Name = "DRT"});
  return mannequin;
}

Clay BoltsOfCloth() {
  constexpr int kDyes[] = {kRed, kYellow, kBlue, kGreen, kViolet, kWhite, kPink};
  Clay clay = pieces::Shelves(2, kWhite);
  for (int i = 0; i < 12; i++) {
    // Four bolts lie on each of three shelves, at x -0.57, -0.19, 0.19 and 0.57. They are 0.34
    // thick, which leaves gaps of 0.04, and the 0.17 added to the height is their radius, so they
    // rest on the shelf. With seven dyes, no bolt lies above one of its own colour.
    Vector3 at(0.38f * static_cast<float>(i % 4) - 0.57f,
               pieces::kLowestShelf + pieces::kShelfGap * static_cast<float>(i / 4) + 0.17f, -0.38f);
    clay.Cylinder(0.17f, 0.48f, at, kDyes[i % std::size(kDyes)], 8).Turned({90, 0, 0});
  }
  return clay;
}

// A window that can only be seen from inside the room, like the wall on which it hangs. So it has a front and no back.
Clay WallWindow() {
  Clay window;
  // Every disc, and then the bars, lie 0.01 in front of the one before: at 0.01, 0.02, 0.03 and
  // 0.04. At the same depth they would flicker.
  float front = 0.01f;
  for (auto [radius, color] : {std::pair(0.54f, kWood), {0.47f, kWhite}, {0.42f, kGlass}}) {
    std::vector<Vector3> rim;
    for (int i = 0; i < 18; i++) {
      float angle = static_cast<float>(i) * engine::kPi / 9;
      // The minus makes the corners run clockwise as seen from the room, like those of the timer's
      // digits. The other way round, the disc would face the wall.
      rim.emplace_back(-radius * std::sin(angle), 0.6f + radius * std::cos(angle), front);
    }
    window.Face(rim, color);
    front += 0.01f;
  }
  return window.Picture({0.04f, 0.88f}, {0, 0.6f, front}, kWhite).Picture({0.88f, 0.04f}, {0, 0.6f, front}, kWhite);
}

}  // namespace

void AddCounter(Figure& room, Plan plan, float x, int color) {
  Clay counter;
  counter.Box({2.7f, 0.56f, 0.66f}, {}, kWood).Box({2.9f, 0.08f, 0.84f}, {0, 0.54f, 0}, kCream, 0.03f);
  // The panels sit at z 0.33, half the counter's depth of 0.66, and so on its front.
  for (float at : {-0.86f, 0.0f, 0.86f}) counter.Box({0.7f, 0.34f, 0.04f}, {at, 0.12f, 0.33f}, color, 0.02f);
  // The till, and a bell.
  counter.Box({0.46f, 0.16f, 0.42f}, {-0.95f, 0.62f, 0}, kGold).Box({0.4f, 0.2f, 0.22f}, {-0.95f, 0.76f, 0.06f}, color);
  counter.Cylinder(0.13f, 0.03f, {0.95f, 0.62f, 0.1f}, kDarkWood).Ball({0.2f, 0.18f, 0.2f}, {0.95f, 0.6f, 0.1f}, kGold);
  room.Add(Fixture("Counter", counter, {x, 0, plan.Far() + 1}, {3, 1}));
  // The shopkeeper stands one cell behind the counter and moves along with `x`. "SOCK" stays at 0,
  // so this is a position in the room.
  room.Add({.Name = "SOCK"}).Add({.Name = "shopkeeper", .Position = {x, 0, plan.Far()}});
}

void AddWindows(Figure& room, Plan plan, const std::vector<float>& places) {
  Clay window = WallWindow();
  for (float z : places) {
    // The walls' groups are at 0, so windows take positions in the room. Their yaw is that of the
    // wall, 270 or 90, which turns them inwards.
    room.Part("Indoor/left_wall").Add(Hanging("Window", window, {plan.Left() + 0.5f, 1.3f, z}, 270));
    room.Part("Indoor/right_wall").Add(Hanging("Window", window, {plan.Right() - 0.5f, 1.3f, z}, 90));
  }
}

// The mannequins stand in two staggered rows on either side of the aisle.
Figure MakeClothesShop(std::string name, const Decor& decor, const std::vector<Display>& displays) {
  int rows = static_cast<int>(displays.size() + 1) / 2;
  // `| 1` makes the depth odd, so that the cells lie evenly around 0: four rows give 4 * 3 / 2 + 2
  // = 8, which becomes 9.
  Plan plan{9, std::max(7, (rows * 3 / 2 + 2) | 1)};
  Figure room = Shop(std::move(name), plan, decor, kRed);
  AddWindows(room, plan, {-1.5f, 1.5f});
  for (float x : {-3.5f, 3.5f}) room.Add(Fixture("Shelves", BoltsOfCloth(), {x, 0, plan.Far()}, {2, 1}));

  Clay podium;
  // The white top is narrower by 0.05 and higher by 0.02, which leaves a golden rim.
  podium.Cylinder(0.5f, kPodiumHeight - 0.02f, {}, kGold, 16).Cylinder(0.45f, kPodiumHeight, {}, kWhite, 16);
  for (int i = 0; const Display& display : displays) {
    int row = i / 2;
    float side = i++ % 2 ? -1 : 1;
    // Rows 0, 1 and 2 stand at x 2, 4 and 2 on both sides, and 3, 4 and 6 cells from the far
    // cells. `row` is worked out before `i` is raised, so both displays of a pair get the same
    // one. The yaw of -20 * side turns them towards the aisle.
    Vector3 at(side * (row % 2 ? 4 : 2), 0, plan.Far() + 3 + static_cast<float>(row / 2 * 3 + row % 2));
    AddDisplay(room, display, Fixture("", podium, at, {1, 1}, -20 * side), kPodiumHeight).Add(Mannequin());
  }
  return room;
}

// Furniture is shown along the side walls; the samples of coverings stand beside the counter.
Figure MakeFurnitureShop(std::string name, const Decor& decor, const std::vector<Display>& displays) {
  int frames = static_cast<int>(std::ranges::count_if(displays, &Display::IsFrame));
  int rows = (static_cast<int>(displays.size()) - frames + 1) / 2;
  // Each pair of frames widens the room by two cells, which keeps the corners free for the timber
  // and the plant: five frames give 7 + 3 * 2 = 13, so the corners are at 6 and the outermost
  // easel at 5. Each row of podiums takes three cells of depth: six pieces give 3 * 3 + 2 = 11,
  // and the last podium ends at the nearest cells.
  Plan plan{std::max(11, 7 + (frames + 1) / 2 * 2), std::max(7, (rows * 3 + 2) | 1)};
  Figure room = Shop(std::move(name), plan, decor, kGreen);
  AddWindows(room, plan, {-2, 1, 4});
  room.Add(Fixture("Timber", Clay().Add(MakeThing("Lumber"), {}, 0.95f, 90), {plan.Left(), 0, plan.Far()}, {1, 1}));
  room.Add(Fixture("Plant", pieces::PottedPlant(), {plan.Right(), 0, plan.Far()}, {1, 1}));

  Clay podium;
  podium.Box({2.9f, kPodiumHeight, 2.86f}, {}, kBark)
      .Plane({2.6f, 2.56f}, {0, kPodiumHeight + 0.004f, 0}, Mix(kSand, kRope, 0.5f));
  // Frames and furniture are mixed in the list, so each kind counts its own places.
  int frame = 0, piece = 0;
  for (const Display& display : displays) {
    int place = display.IsFrame ? frame++ : piece++;
    float side = place % 2 ? -1 : 1, row = static_cast<float>(place / 2);
    if (!display.IsFrame) {
      // A podium is three cells wide, so its middle lies one cell inwards from the outermost
      // cells.
      Vector3 at(side * (plan.Left() - 1), 0, plan.Far() + 3 + 3 * row);
      // The extra 0.01 lifts the furniture above the mat, which lies 0.004 above the podium.
      AddDisplay(room, display, Fixture("", podium, at, {3, 3}), kPodiumHeight + 0.01f);
      continue;
    }
    Figure& slot =
        AddDisplay(room, display, Fixture("", pieces::Easel(), {side * (3 + row), 0, plan.Far()}, {1, 1}), 0);
    slot.Layer = "Touchable";
    slot.Components = BoxCollider({1, 1.9f, 0.6f});
    slot.Add(Ornament("Frame", Clay().Picture({0.84f, 1.34f}, {}), {0, 1.09f, -0.025f}));
  }
  return room;
}

engine::Image PaintDigits() {
  using namespace painting;
  // The seven strokes of digits, clockwise from the top and then the middle one. Each bit in kLit tells whether a digit
  // has the stroke.
  constexpr Vector2 kStrokes[][2] = {{{-4, 8}, {4, 8}},   {{4, 8}, {4, 0}},   {{4, 0}, {4, -8}}, {{4, -8}, {-4, -8}},
                                     {{-4, -8}, {-4, 0}}, {{-4, 0}, {-4, 8}}, {{-4, 0}, {4, 0}}};
  constexpr int kLit[] = {0x3F, 0x06, 0x5B, 0x4F, 0x66, 0x6D, 0x7D, 0x07, 0x7F, 0x6F};
  constexpr int kHeight = 24;
  Picture strip(16, 10 * kHeight);
  // Larger than the strip, so that the ink reaches beyond its edges.
  strip.Paint(Box({}, {20, 11 * kHeight}), Paint(kInk));
  for (int digit = 0; digit < 10; digit++) {
    // Digits are 24 apart, from 0 at -108 to 9 at 108, so each has exactly a tenth of the strip,
    // as Timer expects.
    Vector2 middle(0, (static_cast<float>(digit) - 4.5f) * kHeight);
    for (int i = 0; i < 7; i++) {
      // The lowest bit stands for the first stroke. 0x06 has bits 1 and 2, the two strokes on the
      // right, which make a 1.
      if (kLit[digit] >> i & 1) strip.Paint(Line(middle + kStrokes[i][0], middle + kStrokes[i][1], 3), Paint(kGlow));
    }
  }
  return strip.ToImage();
}

engine::Image PaintSparkle() {
  return painting::Picture(24, 24).Paint(painting::Star({}, 11, 4, 3.5f), engine::Color::White()).ToImage();
}

Figure MakeSoldOutSign() {
  Clay clay;
  clay.Cone(0.26f, 0.2f, 0.08f, {0, 0, 0.1f}, kDarkWood).Cylinder(0.04f, 0.6f, {0, 0, 0.1f}, kDarkWood, 8);
  clay.Box({0.8f, 0.56f, 0.06f}, {0, 0.5f, 0.14f}, kRed, 0.03f).Picture({0.68f, 0.44f}, {0, 0.78f, 0.175f}, kPaper);
  // The two strips cross in front of the paper. The board's front is at 0.17, the paper at 0.175
  // and the cross at 0.18.
  for (float roll : {-50.0f, 50.0f}) clay.Picture({0.09f, 0.46f}, {0, 0.78f, 0.18f}, kRed).Turned({0, 0, roll});
  Figure sign{.Name = "SoldOutA01", .Layer = "Touchable", .Components = BoxCollider({0.9f, 1.1f, 0.8f})};
  sign.Add(Ornament("DRT", clay));
  return sign;
}

}  // namespace standins::rooms
