/*
 * Builds three rooms by code: a beauty shop, a craft shop and a laboratory. Each begins as the
 * bare room that MakeRoom returns for one shared plan, and then gets windows, plants and furniture
 * at places counted from the plan's edges. The helpers up to Blackboard return shapes of Clay,
 * while Fixture, Hanging and Ornament make named figures of them. The two shops also get a closing
 * wall and a seat, and name both by path in their component text, so those names must agree with
 * the figures added here.
 */
#include "tools/asset-packer/stand-ins/rooms/Workrooms.h"

#include "tools/asset-packer/stand-ins/craft/Footprints.h"
#include "tools/asset-packer/stand-ins/rooms/Furniture.h"
#include "tools/asset-packer/stand-ins/rooms/Pieces.h"
#include "tools/asset-packer/stand-ins/rooms/Shops.h"
#include "tools/asset-packer/stand-ins/things/Things.h"

#include <array>
#include <cmath>

namespace standins::rooms {
namespace {

// Shared by all three rooms. Along x the plan grows from Right() to Left(), and along z from
// Far(), at the front wall, to Near().
constexpr Plan kWorkroomsPlan{7, 7};
// The upper face of Bench. Whatever stands on a bench is placed at this height.
constexpr float kBenchHeight = 0.6f;

// Sets one wall piece on each cell from Right() to Left(), half a cell beyond the Near() row and
// turned by 180 degrees to look into the room. The wall starts inactive, so it does not block the
// usual view. MakeRoom must have made "Indoor" before.
void AddRearWall(Figure& room, const Decor& decor) {
  Clay wall;
  for (float x = kWorkroomsPlan.Right(); x <= kWorkroomsPlan.Left(); x++)
    wall.Add(WallPiece(), {x, 0, kWorkroomsPlan.Near() + 0.5f}, 1, 180);
  room.Part("Indoor").Add({.Name = "rear_wall",
                           .Shape = std::move(wall),
                           .Material = CoveringInRoom(decor.Wall),
                           .CastsShadows = false,
                           .IsActive = false});
}

// The fixture itself gets no shape; the shape goes into the child "m", which can therefore turn
// without moving the seat's place to rest. The yaw of 180 makes the seat look at the front wall.
// The returned reference lets the caller add to the seat.
Figure& AddSeat(Figure& room, Clay shape, const Vector3& at) {
  Figure& seat = room.Add(Fixture("Seat", {}, at, {1, 1}, 180));
  seat.Add(Ornament("m", std::move(shape)));
  seat.Add(PlaceToRest({1, 1}));
  return seat;
}

void AddPlants(Figure& room) {
  for (float x : {kWorkroomsPlan.Left(), kWorkroomsPlan.Right()}) {
    room.Add(Fixture("Plant", pieces::PottedPlant(), {x, 0, kWorkroomsPlan.Near()}, {1, 1}));
  }
}

// Shelves with three copies of one thing on each board.
Clay Stocked(int color, const std::array<const char*, 3>& things) {
  // The first name goes on the lowest shelf and each further one a shelf gap higher, so {"Linen",
  // "Sachet", "Cream"} has the linen at the bottom.
  Clay clay = pieces::Shelves(2, color);
  for (float y = pieces::kLowestShelf; const char* thing : things) {
    for (float x : {-0.52f, 0.0f, 0.52f}) clay.Add(MakeThing(thing), {x, y, -0.12f}, 0.42f);
    y += pieces::kShelfGap;
  }
  return clay;
}

// A box is placed by its lower side: the top begins at 0.48 and is 0.12 thick, which gives
// kBenchHeight. The legs end at 0.5, a little inside it. For a width of 2 they stand at -0.75 and
// 0.75, and the lower board of 1.5 reaches from one to the other.
Clay Bench(float width, int top) {
  Clay clay;
  for (float side : {-1.0f, 1.0f})
    clay.Box({0.14f, kBenchHeight - 0.1f, 0.7f}, {side * (width / 2 - 0.25f), 0, 0}, kDarkWood);
  return clay.Box({width - 0.5f, 0.06f, 0.6f}, {0, 0.14f, 0}, kWood, 0)
      .Box({width - 0.1f, 0.12f, 0.88f}, {0, kBenchHeight - 0.12f, 0}, top);
}

// The parts overlap slightly to leave no gap: the glass cone ends at 0.31 and the neck begins at
// 0.3.
Clay Flask(int liquid) {
  return Clay()
      .Cone(0.2f, 0.12f, 0.17f, {}, liquid, 10)
      .Marked(0.6f)
      .Cone(0.12f, 0.05f, 0.14f, {0, 0.17f, 0}, kGlass, 10)
      .Cylinder(0.055f, 0.14f, {0, 0.3f, 0}, kGlass, 8);
}

// Adds an upright round pane. It has no back, because the camera may look in through the wall during a talk.
void AddPane(Clay& clay, float radius, const Vector3& middle, int color) {
  // Steps of 15 degrees give 24 corners. They run from the lowest point over +x to the top, and
  // this order makes the face look along +z, into the room.
  std::vector<Vector3> corners;
  for (float angle = 0; angle < 360; angle += 15) {
    float turn = angle / engine::kDegrees;
    corners.push_back(middle + Vector3(std::sin(turn), -std::cos(turn), 0) * radius);
  }
  clay.Face(corners, color);
}

Clay Vanity() {
  Clay clay = Bench(3, kWhite);
  // The gold pane is larger by 0.1 and lies 0.02 behind the glass, so it shows as a ring. The two
  // streaks of light lie in front of both.
  AddPane(clay, 0.82f, {0, 1.5f, -0.44f}, kGold);
  AddPane(clay, 0.72f, {0, 1.5f, -0.42f}, kGlass);
  for (float x : {0.1f, 0.32f})
    clay.Picture({0.3f - 0.7f * x, 0.8f - x}, {x, 1.55f + x / 3, -0.405f}, kWhite).Turned({0, 0, 30});
  return clay.Add(Flask(kPink), {1.1f, kBenchHeight, 0}, 0.8f)
      .Add(Flask(kViolet), {0.75f, kBenchHeight, -0.1f}, 0.6f)
      .Add(MakeThing("Cloth"), {-1, kBenchHeight, 0}, 0.5f);
}

Clay SalonChair() {
  constexpr float seat = pieces::kSeatHeight;
  Clay clay;
  // The post ends 0.04 inside the cushion, whose upper side is exactly at the seat height.
  clay.Cone(0.34f, 0.1f, 0.08f, {}, kMetal).Cylinder(0.07f, seat - 0.1f, {}, kMetal, 8);
  clay.Box({0.66f, 0.14f, 0.58f}, {0, seat - 0.14f, 0}, kViolet, 0.06f)
      .Box({0.66f, 0.56f, 0.14f}, {0, seat - 0.08f, -0.3f}, kViolet, 0.06f);
  // The back is at negative z, so the chair looks along +z until AddSeat turns it round.
  for (float side : {-1.0f, 1.0f}) clay.Box({0.1f, 0.24f, 0.5f}, {side * 0.37f, seat - 0.08f, -0.04f}, kWhite);
  return clay;
}

Clay Sofa() {
  Clay clay;
  clay.Box({1.8f, 0.28f, 0.76f}, {0, 0.02f, 0}, kPink, 0.08f)
      .Box({1.8f, 0.72f, 0.22f}, {0, 0.02f, -0.32f}, kPink, 0.1f);
  for (float side : {-1.0f, 1.0f}) {
    clay.Box({0.2f, 0.48f, 0.8f}, {side * 0.85f, 0, 0}, Mix(kPink, kRed, 0.3f), 0.09f)
        .Box({0.4f, 0.36f, 0.14f}, {side * 0.45f, 0.3f, -0.1f}, kCream, 0.07f)
        .Turned({-15, 0, 0});
  }
  return clay;
}

Clay Cauldron(int brew) {
  Clay clay;
  clay.Cylinder(0.44f, 0.14f, {}, kStone, 8).Ball({0.88f, 0.66f, 0.88f}, {0, 0.1f, 0}, Mix(kGray, kInk, 0.5f));
  clay.Cylinder(0.4f, 0.1f, {0, 0.62f, 0}, kGray, 14).Disc(0.33f, {0, 0.7f, 0}, brew).Marked(1);
  // One number gives a bubble's whole place: -0.12 puts it at height 0.69 and 0.14 at 0.755, so
  // the two rise unevenly.
  for (float x : {-0.12f, 0.14f})
    clay.Ball({0.15f, 0.15f, 0.15f}, {x, 0.72f + x / 4, x / 2}, Mix(brew, kWhite, 0.5f), 1);
  return clay;
}

Clay Anvil() {
  Clay clay;
  clay.Cone(0.42f, 0.36f, 0.34f, {}, kBark, 10).Disc(0.32f, {0, 0.31f, 0}, kSand);
  // A cone with four sides is a square foot. The turn by 45 degrees brings its sides in line with
  // the box above.
  clay.Cone(0.22f, 0.1f, 0.18f, {0, 0.35f, 0}, kGray, 4)
      .Turned({0, 45, 0})
      .Box({0.5f, 0.16f, 0.28f}, {-0.08f, 0.5f, 0}, kGray);
  // Turned by -90 degrees, the cone points along +x. It begins at 0.16, just inside the box, which
  // ends at 0.17.
  clay.Cone(0.09f, 0, 0.3f, {0.16f, 0.58f, 0}, kGray, 8).Turned({0, 0, -90});
  return clay.Add(MakeThing("Hammer"), {-0.1f, 0.66f, 0}, 0.5f);
}

Clay Blackboard() {
  Clay clay;
  // A picture is placed by its middle, unlike a box. At height 0.6 it leaves a wooden edge of 0.09
  // on all sides of the board.
  clay.Box({2.4f, 1.2f, 0.06f}, {0, 0, 0.03f}, kWood, 0.02f)
      .Picture({2.22f, 1.02f}, {0, 0.6f, 0.065f}, Mix(kLeaf, kInk, 0.65f));
  // Width and middle change together so that all lines begin at x = 0.95, the left side for a
  // viewer. At y = 0.3 the line is 1.15 long, at 0.9 only 0.85.
  for (float y : {0.3f, 0.5f, 0.7f, 0.9f}) clay.Picture({1.3f - y / 2, 0.04f}, {0.3f + y / 4, y, 0.07f}, kWhite);
  return clay.Add(MakeThing("Gold"), {-0.72f, 0.3f, 0.04f}, 0.55f);
}

// `name` is both the figure's name and the tag of its component, so it must be a name that the
// game knows as a component. The text is appended to keep what Fixture has set.
void AddStation(Figure& room, const char* name, Clay shape, const Vector3& at, Cells cells) {
  Figure& station = room.Add(Fixture(name, {}, at, cells));
  station.Layer = "Collision_Touchable";
  station.Components += std::string("<TraitTouchable/><") + name + "/>";
  station.Add(Ornament("DRT", std::move(shape)));
}

// An elevator whose doors slide apart when somebody stands in front of them.
Figure Elevator(const Vector3& at, float yaw) {
  Figure elevator =
      Hanging("Elevator", Clay().Box({1.3f, 2.1f, 0.06f}, {}, kInk, 0).Box({1.5f, 0.2f, 0.2f}, {0, 2.1f, 0}, kGold, 0),
              at, yaw);
  // Both doors are modelled beside the middle, so their position is 0 when shut. In half a second
  // "open" moves them 0.5 outwards, and "close" runs the same way back. The curves find the doors
  // by the names given here.
  Clip open("open", 0.5f), close("close", 0.5f);
  for (auto [name, side] : {std::pair("Left", -1.0f), std::pair("Right", 1.0f)}) {
    elevator.Add(Hanging(name, Clay().Box({0.6f, 2.05f, 0.06f}, {side * 0.31f, 0, 0.06f}, kMetal, 0), {}));
    open.Curve(name, "position.x", {{0, 0}, {0.5f, side * 0.5f}});
    close.Curve(name, "position.x", {{0, side * 0.5f}, {0.5f, 0}});
  }
  elevator.Clips = {close, open};
  elevator.Add({.Name = "Point", .Components = BoxCollider({1.2f, 2, 1.2f}, {0, 0, 0.6f}) + "<ElevatorPoint/>"});
  return elevator;
}

}  // namespace

Figure MakeBeautyShop(std::string name, const Decor& decor) {
  Figure room = MakeRoom(std::move(name), kWorkroomsPlan, decor);
  AddRearWall(room, decor);
  AddWindows(room, kWorkroomsPlan, {1});
  AddPlants(room);
  Figure& wall = room.Part("Indoor/front_wall");
  // The vanity and the shelves are children of the front wall and vanish with it, while the sofa
  // and the table belong to the room and stay.
  wall.Add(Fixture("Vanity", Vanity(), {0, 0, kWorkroomsPlan.Far()}, {3, 1}));
  wall.Add(Fixture("Shelves", Stocked(kWhite, {"Linen", "Sachet", "Cream"}), {2.5f, 0, kWorkroomsPlan.Far()}, {2, 1}));
  wall.Add(
      Fixture("Shelves", Stocked(kWhite, {"Cloth", "Milk", "Lavender"}), {-2.5f, 0, kWorkroomsPlan.Far()}, {2, 1}));
  Figure& chair = AddSeat(room, SalonChair(), {0, 0, -1});
  chair.Layer = "Collision_Touchable";
  // This comes after AddSeat, which has given the chair the place to rest that is listed here.
  chair.Components += "<BeautyShopChair/><TraitTouchable/>" + PlacesToRest(chair, "TraitPropActionPointSit");
  // The cream disc is 0.005 higher than the violet one and smaller, which leaves a violet border
  // of 0.15.
  room.Add(Ornament("Carpet", Clay().Cylinder(1.3f, 0.015f, {}, kViolet, 24).Cylinder(1.15f, 0.02f, {}, kCream, 24),
                    {0, 0, -1}));
  room.Add(Fixture("Sofa", Sofa(), {kWorkroomsPlan.Left(), 0, 0.5f}, {2, 1}, 270));
  room.Add(Fixture("Table",
                   Bench(2, kWhite)
                       .Add(MakeThing("PinkRose"), {0.4f, kBenchHeight, 0}, 0.6f)
                       .Add(pieces::Teapot({}), {-0.35f, kBenchHeight, 0}),
                   {kWorkroomsPlan.Right(), 0, 0.5f}, {2, 1}, 90));
  // This shop has no counter, and it is AddCounter that would otherwise make the shopkeeper's
  // place.
  room.Add({.Name = "SOCK"}).Add({.Name = "shopkeeper", .Position = {-2, 0, 1}});
  room.Components += R"(<IndoorBeautyShop frontWall="Indoor/front_wall" rearWall="Indoor/rear_wall" seat="Seat"/>)";
  return room;
}

Figure MakeCraftShop(std::string name, const Decor& decor) {
  Figure room = MakeRoom(std::move(name), kWorkroomsPlan, decor);
  AddRearWall(room, decor);
  AddWindows(room, kWorkroomsPlan, {0.5f});
  AddPlants(room);
  AddCounter(room, kWorkroomsPlan, -2, kOrange);
  Figure& wall = room.Part("Indoor/front_wall");
  wall.Add(Hanging("Clock", pieces::Clock({}), kWorkroomsPlan.AtFrontWall(-2, 1.7f)));
  room.Add(
      Fixture("Shelves", Stocked(kWood, {"Plank", "Rope", "Paint"}), {kWorkroomsPlan.Left(), 0, -1.5f}, {2, 1}, 270));
  room.Add(Fixture("Timber", MakeThing("Lumber"), {kWorkroomsPlan.Left(), 0, kWorkroomsPlan.Far()}, {1, 1}, 90));
  // The rollers of the scroll have a radius of 0.07, so a shift of 0.08 brings them in front of
  // the wall.
  wall.Add(Hanging("Plans", MakeThing("Design"), kWorkroomsPlan.AtFrontWall(1.5f, 1.4f) + Vector3(0, 0, 0.08f)));

  Clay bench = Bench(2, kWood);
  // The sheet lies 0.005 above the bench, because two faces at one height would flicker.
  bench.Plane({0.7f, 0.5f}, {0, kBenchHeight + 0.005f, 0.05f}, kBlue).Turned({0, 10, 0});
  bench.Add(MakeThing("Hammer"), {-0.65f, kBenchHeight, -0.1f}, 0.5f)
      .Add(MakeThing("Paint"), {0.65f, kBenchHeight, -0.1f}, 0.4f);
  AddStation(room, "CraftMaking", bench, {1.5f, 0, kWorkroomsPlan.Far()}, {2, 1});
  AddStation(room, "CraftEvolution", Cauldron(kViolet), {kWorkroomsPlan.Left(), 0, 1}, {1, 1});
  AddStation(room, "CraftDismantle", Anvil(), {kWorkroomsPlan.Right(), 0, 1}, {1, 1});
  // One cell in front of the bench, so that the customer sits facing it.
  AddSeat(room, pieces::Chair({1, 1, 1}), {1, 0, kWorkroomsPlan.Far() + 1});
  room.Add(Ornament("Carpet", pieces::Carpet({2.8f, 2.8f}, kOrange), {0, 0, 1}));
  room.Components += R"(<IndoorCraftShop frontWall="Indoor/front_wall" rearWall="Indoor/rear_wall" seat="Seat"/>)";
  return room;
}

// Unlike the shops, this room gets no rear wall, no seat and no component of its own.
Figure MakeLaboratory(std::string name, const Decor& decor) {
  Figure room = MakeRoom(std::move(name), kWorkroomsPlan, decor);
  AddWindows(room, kWorkroomsPlan, {0.5f});
  AddPlants(room);
  room.Part("Indoor/front_wall").Add(Hanging("Blackboard", Blackboard(), kWorkroomsPlan.AtFrontWall(0, 1.3f)));
  room.Part("Indoor/left_wall").Add(Elevator({kWorkroomsPlan.Left() + 0.5f, 0, kWorkroomsPlan.Near() - 1.5f}, 270));
  room.Add(Fixture("Books", pieces::Bookshelf({2, 2, 1}), {2.5f, 0, kWorkroomsPlan.Far()}, {2, 1}));
  room.Add(Fixture("Shelves", Stocked(kWood, {"BlueDust", "Emerald", "LemonCurd"}), {-2.5f, 0, kWorkroomsPlan.Far()},
                   {2, 1}));
  Clay bench = Bench(3, kWhite);
  // The flasks stand at -1.05, -0.35, 0.35 and 1.05. Their size falls with the square of the
  // distance from the middle: about 1.26 for the inner two and 0.93 for the outer.
  for (float x = -1.05f; int liquid : {kRed, kYellow, kGreen, kBlue}) {
    bench.Add(Flask(liquid), {x, kBenchHeight, 0}, 1.3f - x * x / 3);
    x += 0.7f;
  }
  room.Add(Fixture("Bench", bench, {0, 0, -1}, {3, 1}));
  room.Add(Fixture("Cauldron", Cauldron(kYoungLeaf), {kWorkroomsPlan.Left(), 0, 0}, {1, 1}));
  room.Add(Fixture("Chest", pieces::Chest({2, 0.9f, 1}).Add(MakeThing("Pearl"), {0, 0.9f, 0}, 0.6f),
                   {kWorkroomsPlan.Right(), 0, 0.5f}, {2, 1}, 90));
  return room;
}

}  // namespace standins::rooms
