#include "tools/asset-packer/stand-ins/rooms/Room.h"

#include "engine/math/Quaternion.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Plants.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

namespace standins::rooms {
namespace {

constexpr float kThickness = 0.16f;
// The floor lies a little below 0, because it would flicker with the grids of the edit mode, which are at 0.
constexpr float kFloorLevel = -0.008f;
// The texture coordinates at which every wallpaper has the colour of wood.
const std::vector<Vector2> kCornice(4, {0.5f, 0.99f});

struct Wall {
  const char* name;
  Vector3 first, step;  // middle of the first piece's lower edge, and the way to the next piece
  int length;
  float yaw;  // direction in which the wall faces the room
};

// Returns the walls in the order in which their pieces are counted.
std::vector<Wall> WallsOf(Plan plan) {
  return {{"left_wall", {plan.Left() + 0.5f, 0, plan.Near()}, {0, 0, -1}, plan.Depth, 270},
          {"front_wall", plan.AtFrontWall(plan.Left()), {-1, 0, 0}, plan.Width, 0},
          {"right_wall", {plan.Right() - 0.5f, 0, plan.Far()}, {0, 0, 1}, plan.Depth, 90}};
}

std::vector<Vector3> CellsOf(Plan plan) {
  std::vector<Vector3> cells;
  for (float z = plan.Far(); z <= plan.Near(); z++) {
    for (float x = plan.Right(); x <= plan.Left(); x++) cells.emplace_back(x, 0, z);
  }
  return cells;
}

// Returns a collider for a stretch of wall. `at` is the middle of its lower edge.
std::string WallCollider(const Wall& wall, float length, float thickness, const Vector3& at) {
  Vector3 inwards = engine::Quaternion::FromAngles({0, wall.yaw, 0}) * Vector3(0, 0, 1);
  Vector3 size = wall.step.x != 0 ? Vector3(length, kRoomHeight, thickness) : Vector3(thickness, kRoomHeight, length);
  return BoxCollider(size, at - inwards * (thickness / 2));
}

Figure Covered(std::string name, Clay shape, const std::string& covering) {
  return {
      .Name = std::move(name), .Shape = std::move(shape), .Material = CoveringInRoom(covering), .CastsShadows = false};
}

// Adds a place to a group. Places are named by their numbers, from 1.
Figure& AddPlace(Figure& group, Figure place, const Vector3& at) {
  place.Name = fmt::format("{:03}", group.Parts.size() + 1);
  place.Position = at;
  return group.Add(std::move(place));
}

// The shape of a wall for rooms other than homes. The game does not fade such walls, so they can only be seen from the
// inside, and a camera behind them looks into the room.
Clay WholeWall(const Wall& wall) {
  constexpr float h = kRoomHeight, top = h + 0.18f, t = -kThickness / 2;
  Clay piece;
  piece.Picture({1, h}, {0, h / 2, 0});
  piece.Face({{-0.5f, top, t}, {-0.5f, h, 0}, {0.5f, h, 0}, {0.5f, top, t}}, 0xFFFFFF, kCornice);
  Clay clay;
  for (int i = 0; i < wall.length; i++) {
    clay.Add(piece, wall.first + wall.step * static_cast<float>(i), 1, wall.yaw);
  }
  return clay;
}

Clay WholeFloor(Plan plan) {
  Clay clay;
  for (const Vector3& cell : CellsOf(plan)) clay.Add(FloorPiece(), cell);
  return clay;
}

Clay Slab(Plan plan) {
  Vector3 size(static_cast<float>(plan.Width) + 0.5f, 0.36f, static_cast<float>(plan.Depth) + 0.5f);
  return Clay().Box(size, plan.Middle() - Vector3(0, 0.38f, 0), kDarkWood);
}

Clay Post(float x, float z) {
  return Clay().Box({0.24f, kRoomHeight + 0.08f, 0.24f}, {x, -0.02f, z}, kDarkWood, 0.03f);
}

Clay Foundation(Plan plan) {
  Clay clay = Slab(plan);
  clay.Box({1.7f, 0.36f, 1.3f}, {0, -0.365f, plan.Near() + 1.15f}, kStone);
  for (float x : {plan.Left() + 0.59f, plan.Right() - 0.59f}) {
    for (float z : {plan.Far() - 0.59f, plan.Near() + 0.59f}) clay.Add(Post(x, z));
  }
  return clay;
}

// Adds a doormat whose arrow slides outwards when somebody leaves.
void AddWayOut(Figure& room, Plan plan) {
  Vector3 doorstep(0, 0, plan.Near() + 1);
  // The "Warp" faces the room, because people who come in are put in front of it. Its own box notices people who walk
  // into it. This box cannot be touched, because it is so tall that it would keep touches from the floor behind it.
  Figure& warp = room.Add({.Name = "Warp", .Position = doorstep, .Rotation = {0, 180, 0}, .Tag = "Warp"});
  warp.Components = R"(<BoxCollider size="1 6 1" isTrigger="true"/> <Warp exitIndicator="../Exit"/>)";
  warp.Add(
      {.Name = "Mat", .Position = {0, 0, -0.2f}, .Layer = "Touchable", .Components = BoxCollider({1.3f, 0.1f, 0.9f})});
  Clay arrow;
  arrow.Box({0.2f, 0.02f, 0.3f}, {0, 0.04f, -0.15f}, kCream, 0).Cylinder(0.28f, 0.02f, {0, 0.04f, 0.08f}, kCream, 3);
  room.Add(Ornament("Exit", Clay().Box({1.3f, 0.04f, 0.9f}, {}, kGreen, 0.02f), doorstep + Vector3(0, 0, 0.2f)))
      .Add(Ornament("DRT", arrow));
}

// Returns the settings of the room's camera. A big room is seen from farther away, and a small one from fewer sides,
// because its walls would be in the way. The camera looks at the middle of the room: if it looked at a player who comes
// in at the edge, the room would lie in the upper half of the picture, behind the HUD. In a home the camera does look
// at the player, because the furniture to choose from covers the lower half.
std::string CameraFor(Plan plan, bool isHome) {
  float side = static_cast<float>(std::max(plan.Width, plan.Depth)), swing = std::min(25 + 4 * side, 60.0f);
  std::string options =
      fmt::format(R"(<yawRange enable="true" min="{}" max="{}"/><zoomRate enable="true" value="{}"/>)", 180 - swing,
                  180 + swing, side > 7 ? 1.7f : 1.5f);
  if (!isHome) {
    constexpr float kDoorstep = 1.5f;
    Vector3 middle = plan.Middle() + Vector3(0, 0, kDoorstep / 2);
    options += fmt::format(R"(<lookAtPos enable="true" value="{} {}"/>)", middle.x, middle.z);
  }
  return "<TraitIndoorCamera>" + options + "</TraitIndoorCamera>";
}

// A lawn with an edge of round patches, on which tufts and flowers grow.
Clay Lawn(const Vector3& middle, Vector2 size) {
  constexpr int kPatches = 32, kFlowers[] = {kWhite, kPink, kYellow};
  constexpr Vector2 kCorners[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}, {-1, -1}};
  Clay lawn;
  lawn.Box({size.x, 0.1f, size.y}, middle, kMeadow);
  for (int i = 0; i < kPatches; i++) {
    int side = i * 4 / kPatches, odd = i * 7 % 5;
    float along = static_cast<float>(i * 4 % kPatches) / kPatches, spread = static_cast<float>(odd) / 5;
    Vector2 border = kCorners[side] + (kCorners[side + 1] - kCorners[side]) * along;
    Vector3 at = middle + Vector3(border.x * size.x, 0, border.y * size.y) / 2;
    lawn.Cylinder(0.75f + 0.4f * spread, 0.095f - 0.01f * spread, at, Mix(kMeadow, kLeaf, 0.35f * spread), 14);
    Vector3 top = at * (0.9f + 0.08f * spread);
    top.y = middle.y + 0.08f;
    lawn.Add(Grass(kLeaf), top, 0.6f + 0.3f * spread);
    if (odd % 2 == 0) lawn.Ball({0.14f, 0.12f, 0.14f}, top + Vector3(0.2f, 0.16f, 0.1f), kFlowers[odd / 2], 1);
  }
  return lawn;
}

// Adds the grass around a home, with a lantern by the doorstep. The yard is lit like the land outdoors.
void AddYard(Figure& home, Plan plan) {
  Clay grass = Lawn(plan.Middle() + Vector3(0, -0.46f, 0.5f),
                    {static_cast<float>(plan.Width) + 3, static_cast<float>(plan.Depth) + 4});
  Vector3 post(1.6f, -0.36f, plan.Near() + 1.9f);
  grass.Cylinder(0.06f, 0.7f, post, kDarkWood, 6).Ball({0.28f, 0.3f, 0.28f}, post + Vector3(0, 0.7f, 0), kGlow, 1);
  Figure& yard = home.Add(Hanging("Yard", grass, {}));
  town::AddLamps(yard, {post + Vector3(0, 0.85f, 0)}, 2.5f);
  home.Components += R"(<HouseYard target="Yard"/>)";
}

// Makes what all kinds of rooms share. The groups of the walls and the floor stay at 0 and are not turned, because the
// game reads the positions of their pieces as positions in the room.
Figure Shell(std::string name, Plan plan, bool isHome) {
  Figure room{.Name = std::move(name), .Components = CameraFor(plan, isHome)};
  Figure& indoor = room.Add({.Name = "Indoor"});
  indoor.Add({.Name = "floor"});
  for (const Wall& wall : WallsOf(plan)) {
    auto length = static_cast<float>(wall.length);
    indoor.Add({.Name = wall.name, .Layer = "Collision"}).Components =
        WallCollider(wall, length, kThickness, wall.first + wall.step * ((length - 1) / 2)) +
        fmt::format(R"(<VFXTransparentWall forwardEulerOffset="0 {} 0"/>)", wall.yaw);
  }
  Figure& ground = room.Add(Ornament("Ground", Foundation(plan)));
  ground.CastsShadows = false;
  ground.Layer = "Ground";
  ground.Bulk = {plan.Middle(), Vector3(static_cast<float>(plan.Width), 0, static_cast<float>(plan.Depth)) / 2};
  ground.Components = BoxCollider({static_cast<float>(plan.Width), 0.3f, static_cast<float>(plan.Depth)},
                                  plan.Middle() - Vector3(0, 0.3f, 0));
  ground.Add({.Name = "Doorstep", .Position = {0, -0.3f, plan.Near() + 1.15f}, .Layer = "Ground"}).Components =
      BoxCollider({1.7f, 0.3f, 1.3f});
  return room;
}

Figure ShellWithPlaces(std::string name, Plan plan, const Decor& decor) {
  Figure room = Shell(std::move(name), plan, true);
  Figure& indoor = room.Part("Indoor");
  for (const Wall& wall : WallsOf(plan)) {
    Figure piece = Covered("", Clay().Add(WallPiece(), {}, 1, wall.yaw), decor.Wall);
    piece.Layer = "Touchable";
    piece.Components = WallCollider(wall, 1, kThickness, {});
    for (int i = 0; i < wall.length; i++) {
      AddPlace(indoor.Part(wall.name), piece, wall.first + wall.step * static_cast<float>(i));
    }
  }
  Figure piece = Covered("", FloorPiece(), decor.Floor);
  piece.Layer = "Touchable";
  piece.Components = BoxCollider({1, 0.1f, 1}, {0, -0.1f, 0});
  Figure partitions{.Name = "partition"};
  for (const Vector3& cell : CellsOf(plan)) {
    AddPlace(indoor.Part("floor"), piece, cell);
    AddPlace(partitions, {}, cell + Vector3(0, 0, 0.5f));
    if (cell.x > plan.Right()) AddPlace(partitions, {.Rotation = {0, 270, 0}}, cell - Vector3(0.5f, 0, 0));
  }
  indoor.Add(std::move(partitions));
  for (const char* group : {"left_wall", "front_wall", "right_wall", "floor"})
    indoor.Part(group).Components += "<MeshCombiner/>";
  room.Components += R"(<HouseInterior walls="Indoor/left_wall, Indoor/front_wall, Indoor/right_wall" )"
                     R"(floors="Indoor/floor" partitions="Indoor/partition"/>)";
  return room;
}

}  // namespace

std::string CoveringInRoom(std::string_view name) { return fmt::format("Coverings/{}", name); }

Clay WallPiece() {
  constexpr float h = kRoomHeight, t = -kThickness;
  Clay clay;
  clay.Picture({1, h}, {0, h / 2, 0});
  clay.Face({{-0.5f, h, t}, {-0.5f, h, 0}, {0.5f, h, 0}, {0.5f, h, t}}, 0xFFFFFF, kCornice);
  clay.Face({{-0.5f, 0, t}, {-0.5f, h, t}, {0.5f, h, t}, {0.5f, 0, t}}, 0xFFFFFF, kCornice);
  return clay;
}

Clay FloorPiece() { return Clay().Plane({1, 1}, {0, kFloorLevel, 0}); }

Figure MakeRoom(std::string name, Plan plan, const Decor& decor) {
  Figure room = Shell(std::move(name), plan, false);
  auto cover = [&](const std::string& path, Clay shape, const std::string& covering) {
    Figure& part = room.Part("Indoor/" + path);
    part.Shape = std::move(shape);
    part.Material = CoveringInRoom(covering);
    part.CastsShadows = false;
  };
  for (const Wall& wall : WallsOf(plan)) cover(wall.name, WholeWall(wall), decor.Wall);
  cover("floor", WholeFloor(plan), decor.Floor);
  AddWayOut(room, plan);
  return room;
}

Figure MakeHome(std::string name, Plan plan, const Decor& decor) {
  Figure room = ShellWithPlaces(std::move(name), plan, decor);
  AddWayOut(room, plan);
  AddYard(room, plan);
  return room;
}

Figure MakeShowHome(std::string name, Plan plan, const Decor& decor) {
  Figure room = ShellWithPlaces(std::move(name), plan, decor);
  float distance = 1.7f * static_cast<float>(plan.Depth) + 6;
  Vector3 angles(30, 180, 0);
  Vector3 back = engine::Quaternion::FromAngles(angles) * Vector3(0, 0, -distance);
  room.Add({.Name = "CameraLookAtSocket", .Position = plan.Middle() + Vector3(0, 0.8f, 0) + back, .Rotation = angles});
  return room;
}

Figure MakeCorner(std::string name, Plan plan, const Decor& decor) {
  std::vector<Wall> walls = WallsOf(plan);
  float right = plan.Right() - 0.59f, far = plan.Far() - 0.59f;
  Clay frame = Slab(plan);
  frame.Add(Post(plan.Left() + 0.59f, far)).Add(Post(right, far)).Add(Post(right, plan.Near() + 0.59f));
  Figure corner{.Name = std::move(name),
                .Parts = {Covered("Room_wallpaper_front", WholeWall(walls[1]), decor.Wall),
                          Covered("Room_wallpaper_right", WholeWall(walls[2]), decor.Wall),
                          Covered("Room_linoleum", WholeFloor(plan), decor.Floor), Hanging("Frame", frame, {})}};
  for (Figure& part : corner.Parts) part.Position = -plan.Middle();
  return corner;
}

Figure Ornament(std::string name, Clay shape, const Vector3& at, float yaw) {
  return {.Name = std::move(name),
          .Shape = std::move(shape),
          .Material = "Indoor",
          .Position = at,
          .Rotation = {0, yaw, 0}};
}

Figure Hanging(std::string name, Clay shape, const Vector3& at, float yaw) {
  Figure hanging = Ornament(std::move(name), std::move(shape), at, yaw);
  hanging.CastsShadows = false;
  return hanging;
}

Figure Fixture(std::string name, Clay shape, const Vector3& at, Cells cells, float yaw) {
  Figure fixture = Ornament(std::move(name), std::move(shape), at, yaw);
  fixture.Layer = "Collision";
  fixture.Bulk = {Vector3(), Vector3(cells.Width, 1, cells.Depth) / 2};
  // The collider is smaller than the cells, because paths pass a quarter of a cell from these, and people are wider
  // than that.
  fixture.Components = BoxCollider({cells.Width - 0.4f, 1, cells.Depth - 0.4f});
  return fixture;
}

}  // namespace standins::rooms
