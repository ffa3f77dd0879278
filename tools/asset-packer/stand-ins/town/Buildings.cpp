#include "tools/asset-packer/stand-ins/town/Buildings.h"

#include "tools/asset-packer/stand-ins/things/Things.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace standins {
namespace {

constexpr int kBeam = 0x9C6B45, kPaving = 0xE2D3B5, kWindow = 0xFFE9A8, kDoor = 0xA8683F;

// What is sold or made in a house, by a word of its name.
struct Trade {
  std::string_view word, thing;
};
constexpr Trade kTrades[] = {
    {"Mill", "HenFeed"},    {"Bakery", "Bread"},    {"Dairy", "Milk"},      {"Jam", "StrawberryJam"},
    {"Loom", "Cloth"},      {"Lantern", "Lantern"}, {"Tailor", "Sachet"},   {"Carpenter", "Plank"},
    {"Heron", "PinkRose"},  {"Craft", "Nail"},      {"Aquarium", "Fillet"}, {"Laboratory", "BlueDust"},
    {"Snow", "CarrotCake"},
};

std::string_view TradeOf(std::string_view name) {
  for (const Trade& trade : kTrades) {
    if (name.find(trade.word) != name.npos) return trade.thing;
  }
  return {};
}

void AddWindow(Clay& clay, const Vector3& at, float yaw) {
  Clay window;
  window.Box({0.74f, 0.8f, 0.1f}, {}, kBeam, 0.02f).Box({0.58f, 0.64f, 0.12f}, {0, 0.08f, 0}, kWindow, 0).Marked(1);
  window.Box({0.06f, 0.64f, 0.14f}, {0, 0.08f, 0}, kBeam, 0)
      .Box({0.86f, 0.12f, 0.24f}, {0, -0.1f, 0.06f}, kWood, 0.02f);
  for (float x : {-0.26f, 0.0f, 0.26f})
    window.Ball({0.24f, 0.18f, 0.18f}, {x, 0, 0.1f}, x == 0 ? 0xF7A8B8 : 0xFFE07A, 1);
  clay.Add(window, at, 1, yaw);
}

void AddDoor(Clay& clay, const Vector3& at, int color) {
  clay.Box({1, 1.66f, 0.12f}, at, kBeam, 0.02f).Box({0.78f, 1.5f, 0.16f}, at, color, 0.03f);
  clay.Ball({0.1f, 0.1f, 0.1f}, at + Vector3(0.26f, 0.7f, 0.1f), 0xF6C445, 1);
  clay.Box({1.2f, 0.12f, 0.6f}, at + Vector3(0, 0, 0.3f), kStone, 0.03f);
}

// A house of one room or two floors, its gable to the street.
Clay Cottage(const Vector3& size, int wall, int roof) {
  Clay clay;
  clay.Box({size.x + 0.12f, 0.24f, size.z + 0.12f}, {}, kStone)
      .Box(size, {}, wall, 0.03f)
      .Above(Mix(wall, 0xFFFFFF, 0.4f));
  for (float x : {-1.0f, 1.0f}) {
    for (float z : {-1.0f, 1.0f}) clay.Box({0.18f, size.y, 0.18f}, {x * size.x / 2, 0, z * size.z / 2}, kBeam, 0.02f);
  }
  if (size.y > 3) clay.Box({size.x + 0.1f, 0.16f, size.z + 0.1f}, {0, size.y / 2, 0}, kBeam, 0.02f);
  float height = std::min(size.x * 0.62f, 2.4f);
  clay.Roof({size.x, height, size.z}, {0, size.y, 0}, wall);
  // Two boards of tiles that reach over the walls.
  float slope = std::sqrt(size.x * size.x / 4 + height * height),
        angle = std::atan2(height, size.x / 2) * engine::kDegrees;
  for (float side : {-1.0f, 1.0f}) {
    Vector3 middle(side * (size.x / 4 + 0.08f), size.y + height / 2 - 0.12f, 0);
    clay.Box({slope + 0.5f, 0.16f, size.z + 0.7f}, middle, roof, 0.05f).Turned({0, 0, -side * angle});
    clay.Box({slope + 0.52f, 0.18f, 0.14f}, middle + Vector3(0, 0, size.z / 2 + 0.3f), Mix(roof, 0xFFFFFF, 0.35f),
             0.02f)
        .Turned({0, 0, -side * angle});
  }
  AddDoor(clay, {0, 0, size.z / 2}, kDoor);
  bool isWide = size.x > 3;
  for (float floor = 0.9f; floor + 1 < size.y + 0.3f; floor += 1.9f) {
    if (isWide)
      for (float x : {-1.0f, 1.0f}) AddWindow(clay, {x * size.x * 0.33f, floor, size.z / 2}, 0);
    for (float side : {-1.0f, 1.0f}) AddWindow(clay, {side * size.x / 2, floor, 0}, side * 90);
  }
  AddWindow(clay, {0, size.y + height * 0.16f, size.z / 2}, 0);
  clay.Box({0.5f, 1.1f, 0.5f}, {size.x * 0.28f, size.y + height * 0.45f, -size.z * 0.22f}, 0xC9785E)
      .Box({0.6f, 0.16f, 0.6f}, {size.x * 0.28f, size.y + height * 0.45f + 1.1f, -size.z * 0.22f}, kStone);
  return clay;
}

Clay Barn(Cells area, int grade) {
  Clay clay;
  float width = area.Width - 0.7f, depth = area.Depth - 1, height = 1.7f + 0.16f * static_cast<float>(grade);
  clay.Box({width, height, depth}, {}, kRed, 0.03f).Above(0xDB7763).Box({width + 0.1f, 0.2f, depth + 0.1f}, {}, kStone);
  clay.Roof({width, 1.5f, depth}, {0, height, 0}, kRed);
  float slope = std::sqrt(width * width / 4 + 2.25f), angle = std::atan2(1.5f, width / 2) * engine::kDegrees;
  for (float side : {-1.0f, 1.0f}) {
    clay.Box({slope + 0.4f, 0.16f, depth + 0.5f}, {side * (width / 4 + 0.06f), height + 0.66f, 0}, 0x6F7F8C, 0.05f)
        .Turned({0, 0, -side * angle});
  }
  clay.Box({1.5f, 1.5f, 0.1f}, {0, 0, depth / 2}, 0xFFF4E2, 0.02f)
      .Box({1.34f, 1.36f, 0.14f}, {0, 0, depth / 2}, 0xB9503F, 0.02f);
  for (float turn : {-45.0f, 45.0f})
    clay.Box({0.12f, 1.8f, 0.16f}, {0.62f * (turn > 0 ? 1.0f : -1.0f), 0.04f, depth / 2}, 0xFFF4E2, 0.02f)
        .Turned({0, 0, turn});
  clay.Cylinder(0.3f, 0.12f, {0, height + 0.6f, depth / 2 - 0.04f}, 0xFFF4E2).Turned({90, 0, 0});
  for (int i = 0; i < grade; i++)
    clay.Box({0.5f, 0.4f, 0.5f},
             {width / 2 - 0.1f, 0.4f * static_cast<float>(i % 3), depth / 2 - 0.3f - 0.55f * static_cast<float>(i / 3)},
             0xEBC56A);
  return clay;
}

Clay Silo(Cells area, int grade) {
  Clay clay;
  float radius = area.Width * 0.36f, height = 2.6f + 0.5f * static_cast<float>(grade);
  clay.Cylinder(radius + 0.1f, 0.3f, {}, kStone, 20).Cylinder(radius, height, {}, 0xD8E2E6, 20).Above(0xF4F8FA);
  for (float y = 0.8f; y < height; y += 0.8f) clay.Cylinder(radius + 0.04f, 0.1f, {0, y, 0}, 0x9FB2BC, 20);
  clay.Cone(radius + 0.2f, 0.2f, 1, {0, height, 0}, 0x5F9FC8, 20).Cylinder(0.22f, 0.2f, {0, height + 1, 0}, kStone);
  clay.Box({0.12f, height, 0.06f}, {0.2f, 0, radius + 0.08f}, kWood, 0)
      .Box({0.12f, height, 0.06f}, {-0.2f, 0, radius + 0.08f}, kWood, 0);
  for (float y = 0.3f; y < height; y += 0.4f) clay.Box({0.5f, 0.07f, 0.07f}, {0, y, radius + 0.09f}, kWood, 0);
  return clay;
}

Clay Tower(Cells area, bool isRuin) {
  Clay clay;
  float radius = area.Width * 0.24f;
  clay.Cone(radius * 1.5f, radius * 1.25f, 0.7f, {}, kStone, 8)
      .Cone(radius * 1.1f, radius * 0.8f, isRuin ? 3 : 6.5f, {0, 0.6f, 0}, 0xD5CCBC, 8)
      .Above(0xF1EADC);
  AddDoor(clay, {0, 0.6f, radius * 1.04f}, kDoor);
  if (isRuin) {
    for (float yaw : {20.0f, 110.0f, 160.0f, 290.0f})
      clay.Add(Clay().Box({0.8f, 0.6f + yaw / 200, 0.5f}, {0, 0, radius * 0.75f}, 0xD5CCBC), {0, 3.5f, 0}, 1, yaw);
    for (float yaw : {40.0f, 130.0f, 250.0f})
      clay.Add(Clay().Box({0.7f, 0.5f, 0.6f}, {0, 0, area.Width * 0.42f}, kStone).Turned({0, yaw, 8}), {}, 1, yaw);
    return clay;
  }
  clay.Cylinder(radius * 1.2f, 0.3f, {0, 7, 0}, kWood, 8)
      .Cylinder(radius * 0.7f, 1.6f, {0, 7.3f, 0}, 0xFFE9A8, 8)
      .Marked(1);
  for (float yaw = 0; yaw < 360; yaw += 45)
    clay.Add(Clay().Box({0.14f, 1.6f, 0.14f}, {0, 0, radius * 0.74f}, kBeam), {0, 7.3f, 0}, 1, yaw + 22.5f);
  clay.Cone(radius * 1.25f, 0, 1.6f, {0, 8.9f, 0}, 0xD9705A, 8).Ball({0.4f, 0.4f, 0.4f}, {0, 10.4f, 0}, 0xF6C445);
  return clay;
}

Clay GlassHouse(Cells area, int grade) {
  Clay clay;
  float width = area.Width - 1.2f, depth = area.Depth - 1.6f, height = 1.8f + 0.3f * static_cast<float>(grade);
  clay.Box({width + 0.2f, 0.4f, depth + 0.2f}, {}, 0x6FA9C4)
      .Box({width, height, depth}, {0, 0.3f, 0}, kGlass, 0.3f)
      .Above(0xEAF8FC)
      .Marked(0.4f);
  for (float x = -width / 2; x <= width / 2 + 0.01f; x += width / 3)
    clay.Box({0.12f, height + 0.1f, depth + 0.08f}, {x, 0.3f, 0}, 0xFFFFFF, 0.02f);
  clay.Ball({width * 0.7f, 1.9f, depth * 0.8f}, {0, height - 0.5f, 0}, 0x8FD0E6, 3).Above(0xF3FBFD);
  AddDoor(clay, {0, 0, depth / 2 + 0.08f}, 0x4E88A4);
  return clay;
}

// A cottage with a sign as large as its trade is important.
Clay Workplace(std::string_view name, Cells area, int grade, bool isWorkshop) {
  float storeys = grade >= 3 ? 1.9f : 0;
  Vector3 size(area.Width - 1.3f, 1.9f + storeys, area.Depth - 1.9f);
  int roof = ColorOf(name);
  Clay clay;
  clay.Add(Cottage(size, isWorkshop ? 0xF0DFC0 : kWall, roof), {0, 0, -0.3f});
  // An awning in stripes over the door.
  int stripes = static_cast<int>(size.x / 0.4f);
  for (int i = 0; i < stripes; i++) {
    float x = (static_cast<float>(i) - static_cast<float>(stripes - 1) / 2) * 0.4f;
    clay.Box({0.4f, 0.08f, 0.9f}, {x, 1.78f, size.z / 2 + 0.02f}, i % 2 ? 0xFFFFFF : roof, 0.02f).Turned({22, 0, 0});
  }
  if (Clay sign = FindThing(TradeOf(name)); !sign.IsEmpty()) {
    clay.Disc(0.66f, {0, 2.66f + storeys, size.z / 2 - 0.16f}, 0xFFF8E8).Turned({90, 0, 0});
    clay.Add(sign, {0, 2.2f + storeys, size.z / 2 + 0.02f}, 0.95f);
  }
  if (isWorkshop) {
    clay.Cylinder(0.34f, 1.9f, {-size.x * 0.3f, size.y + 0.5f, -0.6f}, 0xC9785E, 10)
        .Cylinder(0.42f, 0.2f, {-size.x * 0.3f, size.y + 2.4f, -0.6f}, kStone, 10);
    for (float z : {0.4f, 0.9f}) clay.Cylinder(0.22f, 0.56f, {size.x / 2 + 0.28f, 0, z - 0.3f}, kWood, 10);
  }
  return clay;
}

std::string Collider(Cells area, float height) {
  return fmt::format(R"(<BoxCollider center="0 {:g} 0" size="{:g} {:g} {:g}"/>)", height / 2, area.Width - 0.6f, height,
                     area.Depth - 0.6f);
}

Clay Plot(Cells area) {
  Clay clay;
  clay.Box({area.Width - 0.16f, 0.06f, area.Depth - 0.16f}, {}, kPaving, 0.02f);
  for (float x : {-1.0f, 1.0f}) {
    clay.Ball({0.9f, 0.6f, 0.5f}, {x * (area.Width / 2 - 0.6f), 0, area.Depth / 2 - 0.4f}, 0x7DBB58, 1);
    clay.Ball({0.26f, 0.2f, 0.2f}, {x * (area.Width / 2 - 0.7f), 0.4f, area.Depth / 2 - 0.26f}, 0xF7A8B8, 1);
  }
  return clay;
}

}  // namespace

Figure MakeBuilding(std::string_view name, Cells area, int grade) {
  auto has = [&](std::string_view word) { return name.find(word) != name.npos; };
  Clay body;
  float height = 4;
  if (has("Barn_")) {
    body = Barn(area, grade);
  } else if (has("Silo")) {
    body = Silo(area, grade), height = 3.6f + 0.5f * static_cast<float>(grade);
  } else if (has("Tower")) {
    body = Tower(area, has("Ruin")), height = has("Ruin") ? 4 : 10;
  } else if (has("Aquarium")) {
    body = GlassHouse(area, grade);
  } else if (has("House") || has("Home")) {
    float storeys = grade >= 3 ? 1.9f : 0;
    body = Cottage({area.Width - 1.4f, 1.9f + storeys, area.Depth - 2}, kWall, ColorOf(name));
    if (grade >= 2) body.Add(Cottage({2, 1.7f, 2}, kWall, ColorOf(name)), {-area.Width / 2 + 1.3f, 0, 0.2f}, 0.8f, -90);
  } else {
    body = Workplace(name, area, grade, has("Factory"));
  }
  Figure figure{.Name = std::string(name)};
  figure.Add({.Name = "SRT", .Shape = Plot(area)});
  Figure& drawn = figure.Add({.Name = "DRT", .Layer = "Collision_Touchable", .Components = Collider(area, height)});
  if (!has("Factory")) {
    drawn.Shape = std::move(body);
    return figure;
  }
  // A workshop moves while it works.
  drawn.Add({.Name = "SKEL",
             .Shape = std::move(body),
             .Components = R"(<Animation clips="Animations/Workshop/idle01, Animations/Workshop/start, )"
                           R"(Animations/Workshop/produce, Animations/Workshop/end"/>)"});
  return figure;
}

Figure MakeScaffold(std::string_view name, Cells area) {
  Clay frame;
  float width = area.Width - 1, depth = area.Depth - 1;
  for (float x : {-0.5f, 0.0f, 0.5f}) {
    for (float z : {-0.5f, 0.5f}) frame.Box({0.16f, 2.4f, 0.16f}, {x * width, 0, z * depth}, kWood);
  }
  for (float y : {1.1f, 2.3f}) {
    for (float z : {-0.5f, 0.5f}) frame.Box({width + 0.3f, 0.12f, 0.3f}, {0, y, z * depth}, 0xD8A66E);
    for (float x : {-0.5f, 0.5f}) frame.Box({0.3f, 0.12f, depth + 0.3f}, {x * width, y, 0}, 0xD8A66E);
  }
  frame.Add(FindThing("Brick"), {-width * 0.2f, 0, depth * 0.2f}, 1.2f)
      .Add(FindThing("Plank"), {width * 0.2f, 0, depth * 0.1f}, 1.4f, 30);
  Clay ground;
  ground.Box({area.Width - 0.16f, 0.06f, area.Depth - 0.16f}, {}, 0xC9A87C, 0.02f);
  Figure figure{.Name = std::string(name)};
  figure.Add({.Name = "SRT", .Shape = std::move(ground)});
  figure.Add(
      {.Name = "DRT", .Shape = std::move(frame), .Layer = "Collision_Touchable", .Components = Collider(area, 2.4f)});
  return figure;
}

}  // namespace standins
