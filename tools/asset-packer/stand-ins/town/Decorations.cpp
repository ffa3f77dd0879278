#include "tools/asset-packer/stand-ins/town/Decorations.h"

#include "tools/asset-packer/stand-ins/things/Things.h"
#include "tools/asset-packer/stand-ins/town/Plants.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace standins {
namespace {

using Make = void (*)(Clay& clay, float width, float depth);

// -- outdoors

void Lamp(Clay& clay, float, float) {
  clay.Cylinder(0.18f, 0.16f, {}, kStone, 8)
      .Cylinder(0.06f, 1.5f, {}, 0x5B6B75, 8)
      .Box({0.4f, 0.06f, 0.4f}, {0, 1.46f, 0}, 0x5B6B75);
  clay.Box({0.32f, 0.4f, 0.32f}, {0, 1.52f, 0}, kGlow)
      .Marked(1)
      .Cone(0.32f, 0, 0.24f, {0, 1.92f, 0}, 0x5B6B75, 4)
      .Turned({0, 45, 0});
}
void Path(Clay& clay, float width, float depth) {
  clay.Box({width, 0.05f, depth}, {}, 0xD9CBB0, 0.02f);
  for (Vector3 at : {Vector3(-0.24f, 0, 0.2f), Vector3(0.22f, 0, 0.26f), Vector3(-0.04f, 0, -0.22f)})
    clay.Cylinder(0.22f, 0.08f, at, 0xF0E5CE, 7);
}
void Fence(Clay& clay, float width, float) {
  for (float x : {-0.34f, 0.0f, 0.34f})
    clay.Box({0.16f, 0.66f, 0.08f}, {x * width, 0, 0}, kWhite, 0.04f)
        .Box({0.12f, 0.1f, 0.07f}, {x * width, 0.62f, 0}, kWhite, 0.05f);
  for (float y : {0.2f, 0.46f}) clay.Box({width, 0.08f, 0.06f}, {0, y, -0.04f}, 0xEADFCB, 0.01f);
}
void Flowerbed(Clay& clay, float width, float depth) {
  clay.Box({width - 0.1f, 0.2f, depth - 0.1f}, {}, kWood)
      .Box({width - 0.24f, 0.22f, depth - 0.24f}, {}, 0x7E5638, 0.02f);
  constexpr int kColors[] = {0xF7A8B8, 0xFFE07A, 0xC7B2EE, 0xFFFFFF, 0xF08A7A};
  for (int i = 0; i < 9; i++) {
    Vector3 at((static_cast<float>(i % 3) - 1) * width * 0.28f, 0.2f, (static_cast<float>(i / 3) - 1) * depth * 0.28f);
    clay.Add(Grass(kLeaf), at, 0.5f).Ball({0.2f, 0.14f, 0.2f}, at + Vector3(0, 0.24f, 0), kColors[i * 2 % 5], 1);
  }
}
void Boat(Clay& clay, float width, float) {
  clay.Ball({width * 0.8f, 0.7f, 0.9f}, {0, -0.1f, 0}, kRed)
      .Ball({width * 0.7f, 0.5f, 0.76f}, {0, 0.2f, 0}, kDarkWood)
      .Box({0.2f, 0.08f, 0.8f}, {0, 0.48f, 0}, kWood);
  clay.Add(Grass(kLeaf), {0.4f, 0.5f, 0}, 0.7f).Add(Grass(kLeaf), {-0.4f, 0.5f, 0}, 0.7f);
}
void Arch(Clay& clay, float width, float) {
  float half = width / 2 - 0.2f;
  for (float side : {-1.0f, 1.0f}) clay.Box({0.16f, 1.9f, 0.3f}, {half * side, 0, 0}, kWhite);
  clay.Box({width, 0.16f, 0.4f}, {0, 1.9f, 0}, kWhite);
  for (int i = 0; i <= 10; i++) {
    float part = static_cast<float>(i) / 10 * 2 - 1;
    clay.Ball({0.44f, 0.4f, 0.44f}, {half * part, 1.8f + 0.26f * (1 - part * part), 0}, kLeaf, 1);
    if (i % 2) clay.Ball({0.2f, 0.2f, 0.2f}, {half * part, 2 + 0.26f * (1 - part * part), 0.18f}, 0xF7A8B8, 1);
  }
}
void Gazebo(Clay& clay, float width, float) {
  float radius = width / 2 - 0.2f;
  clay.Cylinder(radius, 0.24f, {}, kStone, 8);
  for (float yaw = 0; yaw < 360; yaw += 45)
    clay.Add(Clay().Cylinder(0.08f, 1.9f, {0, 0, radius * 0.86f}, kWhite, 8), {0, 0.2f, 0}, 1, yaw + 22.5f);
  clay.Cylinder(radius, 0.14f, {0, 2.1f, 0}, kWhite, 8)
      .Cone(radius * 1.1f, 0, 1.2f, {0, 2.24f, 0}, kBlue, 8)
      .Ball({0.26f, 0.26f, 0.26f}, {0, 3.4f, 0}, kGold);
}
void Stream(Clay& clay, float width, float depth) {
  clay.Box({width, 0.05f, depth}, {}, 0xC9B48A, 0.01f)
      .Box({width * 0.74f, 0.08f, depth}, {}, kWater, 0.01f)
      .Above(0xBDE8F6);
}
void Sign(Clay& clay, float width, float) {
  for (float side : {-1.0f, 1.0f}) clay.Cylinder(0.06f, 0.9f, {side * width * 0.3f, 0, 0}, kDarkWood, 8);
  clay.Box({width * 0.9f, 0.5f, 0.1f}, {0, 0.56f, 0.04f}, kWood)
      .Box({width * 0.78f, 0.38f, 0.04f}, {0, 0.62f, 0.1f}, 0xF0DDB8, 0.02f);
}
void Frog(Clay& clay, float, float) {
  clay.Cylinder(0.4f, 0.3f, {}, kStone, 8)
      .Ball({0.7f, 0.5f, 0.6f}, {0, 0.3f, 0}, 0x86B88A)
      .Ball({0.56f, 0.36f, 0.5f}, {0, 0.62f, 0.1f}, 0x96C69A);
  for (float side : {-1.0f, 1.0f})
    clay.Ball({0.2f, 0.2f, 0.2f}, {0.16f * side, 0.88f, 0.14f}, 0x96C69A)
        .Ball({0.08f, 0.08f, 0.06f}, {0.16f * side, 0.95f, 0.24f}, 0x3A3A3A, 1);
}
void WishTree(Clay& clay, float, float) {
  clay.Cone(0.3f, 0.18f, 1.8f, {}, kDarkWood, 8);
  for (Vector3 at : {Vector3(0, 1.6f, 0), Vector3(0.7f, 1.5f, 0.1f), Vector3(-0.7f, 1.5f, 0), Vector3(0, 1.5f, -0.6f),
                     Vector3(0, 2.3f, 0)})
    clay.Ball({1.5f, 1.2f, 1.4f}, at, 0xF4B6CC).Above(0xFFE3EE).Marked(0.3f);
  for (Vector3 at : {Vector3(0.8f, 1.2f, 0.6f), Vector3(-0.7f, 1.3f, 0.7f), Vector3(0.1f, 1.1f, 0.8f)})
    clay.Ball({0.26f, 0.3f, 0.26f}, at, kGlow, 1).Marked(1);
}
void Swing(Clay& clay, float width, float) {
  for (float side : {-1.0f, 1.0f}) {
    for (float lean : {-16.0f, 16.0f})
      clay.Cylinder(0.07f, 2.3f, {side * (width / 2 - 0.3f), 0, -lean / 25}, kRed, 8).Turned({lean, 0, 0});
    clay.Cylinder(0.02f, 1.6f, {side * 0.3f, 0.6f, 0}, 0xEADFCB, 4);
  }
  clay.Cylinder(0.07f, width - 0.5f, {width / 2 - 0.25f, 2.2f, 0}, kRed, 8)
      .Turned({0, 0, 90})
      .Box({0.8f, 0.08f, 0.34f}, {0, 0.56f, 0}, kWood);
}
void Bench(Clay& clay, float width, float) {
  float length = width - 0.3f;
  clay.Box({length, 0.1f, 0.5f}, {0, 0.4f, 0}, kWood)
      .Box({length, 0.4f, 0.08f}, {0, 0.6f, -0.24f}, kWood)
      .Turned({-8, 0, 0});
  for (float side : {-1.0f, 1.0f}) clay.Box({0.1f, 0.7f, 0.5f}, {side * (length / 2 - 0.1f), 0, 0}, 0x5B6B75);
}
void Fountain(Clay& clay, float width, float) {
  float radius = width / 2 - 0.2f;
  clay.Cylinder(radius, 0.5f, {}, kStone, 16)
      .Cylinder(radius - 0.16f, 0.04f, {0, 0.48f, 0}, kWater, 16)
      .Cylinder(0.2f, 1.2f, {}, kStone, 10);
  clay.Cone(0.14f, radius * 0.5f, 0.24f, {0, 1.1f, 0}, kStone, 14)
      .Cylinder(radius * 0.44f, 0.03f, {0, 1.32f, 0}, kWater, 14)
      .Cone(0.1f, 0.03f, 0.6f, {0, 1.3f, 0}, 0xE4F6FC, 8);
}
void Carousel(Clay& clay, float width, float) {
  float radius = width / 2 - 0.3f;
  clay.Cylinder(radius, 0.24f, {}, 0xF4A6C0, 16).Cylinder(0.2f, 2.6f, {}, kGold, 10);
  for (int i = 0; i < 6; i++) {
    Clay horse;
    horse.Cylinder(0.03f, 2.2f, {0, 0, radius * 0.7f}, kGold, 6)
        .Ball({0.3f, 0.34f, 0.7f}, {0, 0.6f + 0.2f * static_cast<float>(i % 2), radius * 0.7f},
              i % 2 ? kWhite : 0xC99B6C);
    clay.Add(horse, {0, 0.2f, 0}, 1, 60.0f * static_cast<float>(i));
  }
  clay.Cone(radius * 1.08f, 0.1f, 1.1f, {0, 2.4f, 0}, kRed, 12)
      .Cylinder(radius * 1.08f, 0.2f, {0, 2.26f, 0}, kWhite, 12)
      .Ball({0.3f, 0.3f, 0.3f}, {0, 3.4f, 0}, kGold);
}
void Hut(Clay& clay, float width, float depth) {
  float x = width - 0.5f, z = depth - 0.7f;
  clay.Box({x, 1, z}, {}, 0xF0DFC0)
      .Roof({x + 0.3f, 0.8f, z + 0.3f}, {0, 1, 0}, kRed)
      .Cylinder(0.3f, 0.06f, {0, 0.5f, z / 2}, 0x5E4432)
      .Turned({90, 0, 0})
      .Box({0.6f, 0.5f, 0.08f}, {0, 0, z / 2}, 0x5E4432, 0);
}
void Chest(Clay& clay, float, float) {
  clay.Box({0.9f, 0.4f, 0.6f}, {}, kWood).Cylinder(0.3f, 0.9f, {0.45f, 0.4f, 0}, kDarkWood, 12).Turned({0, 0, 90});
  for (float x : {-0.3f, 0.3f}) clay.Box({0.1f, 0.74f, 0.66f}, {x, 0, 0}, kGold, 0.08f);
  clay.Box({0.2f, 0.2f, 0.1f}, {0, 0.3f, 0.3f}, kGold);
}
void Letter(Clay& clay, float, float) {
  clay.Box({0.8f, 0.04f, 0.56f}, {0, 0.06f, 0}, kWhite)
      .Turned({-14, 0, 0})
      .Ball({0.16f, 0.06f, 0.16f}, {0, 0.12f, 0}, kRed);
}
void Statue(Clay& clay, float, float) {
  clay.Cylinder(0.5f, 0.5f, {}, kStone, 8)
      .Cone(0.24f, 0.14f, 0.9f, {0, 0.5f, 0}, kGold, 8)
      .Ball({0.4f, 0.4f, 0.4f}, {0, 1.36f, 0}, kGold)
      .Add(FindThing("Star"), {0, 1.8f, 0}, 0.5f);
}

// -- indoors

void Bed(Clay& clay, float width, float depth) {
  clay.Box({width - 0.1f, 0.3f, depth - 0.1f}, {}, kWood)
      .Box({width - 0.2f, 0.24f, depth - 0.3f}, {0, 0.3f, 0.05f}, kWhite, 0.08f);
  clay.Box({width - 0.14f, 0.16f, depth * 0.6f}, {0, 0.46f, depth * 0.17f}, 0x8FC4D8, 0.08f)
      .Box({width - 0.1f, 1, 0.12f}, {0, 0, -depth / 2 + 0.1f}, kWood);
  clay.Ball({width * 0.5f, 0.24f, 0.5f}, {0, 0.5f, -depth * 0.3f}, kWhite);
}
void Table(Clay& clay, float width, float depth) {
  clay.Box({width - 0.1f, 0.1f, depth - 0.1f}, {0, 0.62f, 0}, kWood)
      .Box({width * 0.6f, 0.03f, depth - 0.06f}, {0, 0.71f, 0}, kWhite, 0.01f);
  for (float x : {-1.0f, 1.0f})
    for (float z : {-1.0f, 1.0f})
      clay.Box({0.1f, 0.62f, 0.1f}, {x * (width / 2 - 0.15f), 0, z * (depth / 2 - 0.15f)}, kDarkWood);
}
void Chair(Clay& clay, float, float) {
  clay.Box({0.6f, 0.08f, 0.6f}, {0, 0.4f, 0}, 0x8FC4A0).Box({0.6f, 0.6f, 0.08f}, {0, 0.46f, -0.26f}, kWood);
  for (float x : {-0.24f, 0.24f})
    for (float z : {-0.24f, 0.24f}) clay.Box({0.08f, 0.4f, 0.08f}, {x, 0, z}, kWood);
}
void Stove(Clay& clay, float width, float depth) {
  clay.Box({width - 0.1f, 0.9f, depth - 0.1f}, {}, 0x6F7F8C)
      .Box({width * 0.6f, 0.4f, 0.06f}, {0, 0.2f, depth / 2 - 0.06f}, 0xF2904A)
      .Marked(0.8f);
  clay.Cylinder(0.12f, 1.2f, {width * 0.25f, 0.9f, -depth * 0.2f}, 0x55626C, 10)
      .Cylinder(0.26f, 0.24f, {-width * 0.15f, 0.9f, 0}, kRed, 12);
}
void Shelf(Clay& clay, float width, float depth) {
  clay.Box({width - 0.08f, 1.8f, depth - 0.2f}, {0, 0, -0.06f}, kWood);
  constexpr int kBooks[] = {0xD9705A, 0x7DA9D9, 0xF2C45A, 0x8FC47A, 0xB08AD0};
  for (int i = 0; i < 15; i++) {
    float x = (static_cast<float>(i % 5) - 2) * width * 0.16f;
    clay.Box({width * 0.12f, 0.36f + 0.04f * static_cast<float>(i * 3 % 4), 0.2f},
             {x, 0.14f + 0.56f * static_cast<float>(i / 5), depth / 2 - 0.2f}, kBooks[(i * 3 + i / 5) % 5], 0.01f);
  }
}
void Teapot(Clay& clay, float, float) {
  clay.Ball({0.5f, 0.44f, 0.5f}, {}, kBlue)
      .Ball({0.12f, 0.12f, 0.12f}, {0, 0.42f, 0}, kGold)
      .Cone(0.08f, 0.05f, 0.36f, {-0.18f, 0.14f, 0}, kBlue, 8)
      .Turned({0, 0, 50});
}
void Rug(Clay& clay, float width, float depth) {
  clay.Box({width - 0.1f, 0.04f, depth - 0.1f}, {}, kRed, 0.01f)
      .Box({width - 0.4f, 0.05f, depth - 0.4f}, {}, 0xF3D9A8, 0.01f)
      .Box({width - 0.7f, 0.06f, depth - 0.7f}, {}, 0x8FC4A0, 0.01f);
}
void Piano(Clay& clay, float width, float depth) {
  clay.Box({width - 0.1f, 1.2f, depth * 0.5f}, {0, 0, -depth * 0.2f}, 0x6A4432)
      .Box({width - 0.1f, 0.16f, depth * 0.4f}, {0, 0.62f, depth * 0.16f}, 0x6A4432)
      .Box({width - 0.3f, 0.06f, depth * 0.26f}, {0, 0.76f, depth * 0.2f}, kWhite, 0.01f);
  for (float x = -width / 2 + 0.3f; x < width / 2 - 0.2f; x += 0.2f)
    clay.Box({0.07f, 0.05f, depth * 0.14f}, {x, 0.81f, depth * 0.14f}, 0x333333, 0.01f);
}
void Frame(Clay& clay, float width, float) {
  clay.Box({width - 0.1f, 0.8f, 0.08f}, {}, kWood)
      .Box({width - 0.26f, 0.64f, 0.1f}, {0, 0.08f, 0}, 0xBFE3EE, 0.01f)
      .Ball({width * 0.6f, 0.4f, 0.04f}, {0, 0.06f, 0.05f}, kLeaf)
      .Ball({0.14f, 0.14f, 0.04f}, {width * 0.2f, 0.52f, 0.05f}, kGold);
}
void Clock(Clay& clay, float, float) {
  clay.Box({0.5f, 1.7f, 0.36f}, {}, kDarkWood)
      .Cylinder(0.2f, 0.04f, {0, 1.3f, 0.18f}, kWhite, 16)
      .Turned({90, 0, 0})
      .Box({0.28f, 0.7f, 0.04f}, {0, 0.3f, 0.18f}, 0xF3D9A8)
      .Ball({0.16f, 0.16f, 0.06f}, {0, 0.4f, 0.2f}, kGold);
}
void Screen(Clay& clay, float width, float) {
  for (int i = 0; i < 3; i++)
    clay.Box({width / 3, 1.6f, 0.08f}, {(static_cast<float>(i) - 1) * width / 3.2f, 0, 0}, i == 1 ? 0xF9E8C8 : 0xF3D9A8)
        .Turned({0, i % 2 ? -14.0f : 14.0f, 0});
}
// A roll of wallpaper or a piece of the floor.
void Roll(Clay& clay, float, float) {
  clay.Cylinder(0.2f, 0.9f, {0.2f, 0, 0}, kWhite, 14).Box({0.5f, 0.9f, 0.04f}, {-0.1f, 0, 0.18f}, 0xF3D9A8, 0.01f);
  for (float x : {-0.22f, 0.0f}) clay.Box({0.06f, 0.9f, 0.05f}, {x, 0, 0.18f}, kRed, 0.01f);
}
void Bowl(Clay& clay, float width, float depth) {
  clay.Cone(0.2f, 0.3f, 0.4f, {}, kStone, 10)
      .Cone(0.3f, std::min(width, depth) * 0.46f, 0.24f, {0, 0.4f, 0}, kStone, 12)
      .Add(Bush(kLeaf), {0, 0.56f, 0}, 0.7f)
      .Ball({0.18f, 0.18f, 0.18f}, {0.1f, 0.94f, 0.16f}, 0xF7A8B8, 1);
}

constexpr std::pair<std::string_view, Make> kDecorations[] = {
    {"Lantern", Lamp},        {"Lamp", Lamp},     {"Path", Path},         {"Fence", Fence},
    {"Flowerbed", Flowerbed}, {"Boat", Boat},     {"Arch", Arch},         {"Gazebo", Gazebo},
    {"TeaHouse", Gazebo},     {"Stream", Stream}, {"Sign", Sign},         {"Frog", Frog},
    {"WishTree", WishTree},   {"Swing", Swing},   {"Bench", Bench},       {"Fountain", Fountain},
    {"Carousel", Carousel},   {"PetHouse", Hut},  {"TreasureBox", Chest}, {"Message", Letter},
    {"Statue", Statue},       {"Bed", Bed},       {"Table", Table},       {"Chair", Chair},
    {"Stove", Stove},         {"Shelf", Shelf},   {"Teapot", Teapot},     {"Rug", Rug},
    {"Piano", Piano},         {"Picture", Frame}, {"Window", Frame},      {"Clock", Clock},
    {"Screen", Screen},       {"_Wall", Roll},    {"_Floor", Roll},
};

}  // namespace

Figure MakeDecoration(std::string_view name, Cells area, float height) {
  Make make = nullptr;
  std::size_t length = 0;
  for (auto& [word, maker] : kDecorations) {
    if (word.size() > length && name.find(word) != name.npos) make = maker, length = word.size();
  }
  Clay shape = make ? Clay() : FindThing(name);
  if (shape.IsEmpty()) (make ? make : Bowl)(shape, area.Width, area.Depth);
  Figure figure{.Name = std::string(name)};
  figure.Add({.Name = "DRT",
              .Shape = std::move(shape),
              .Layer = height > 0.2f ? "Collision_Touchable" : "Touchable",
              .Components = BoxCollider({area.Width - 0.1f, height, area.Depth - 0.1f})});
  return figure;
}

Figure MakeRanch(std::string_view name, Cells area) {
  Clay ground, yard;
  ground.Box({area.Width - 0.1f, 0.06f, area.Depth - 0.1f}, {}, 0xA9CF7A, 0.02f);
  float x = area.Width / 2 - 0.2f, z = area.Depth / 2 - 0.2f;
  for (float at = -x + 0.5f; at <= x - 0.4f; at += 1) {
    Clay piece;
    Fence(piece, 1, 1);
    yard.Add(piece, {at, 0, -z});
    if (std::fabs(at) > 0.8f) yard.Add(piece, {at, 0, z});
    for (float side : {-1.0f, 1.0f}) yard.Add(piece, {side * x, 0, at}, 1, 90);
  }
  Clay house;
  Hut(house, 2.6f, 2.4f);
  yard.Add(house, {-x + 1.6f, 0, -z + 1.5f}, 1.1f)
      .Box({1.4f, 0.24f, 0.5f}, {x - 1.2f, 0, -z + 0.6f}, kWood)
      .Box({1.2f, 0.1f, 0.34f}, {x - 1.2f, 0.2f, -z + 0.6f}, 0xEBC56A);
  Figure ranch{.Name = std::string(name)};
  ranch.Add({.Name = "SRT", .Shape = std::move(ground)});
  ranch.Add(
      {.Name = "DRT",
       .Shape = std::move(yard),
       .Layer = "Touchable",
       .Components = fmt::format(R"(<BoxCollider center="0 0.3 0" size="{:g} 0.6 {:g}"/>)", area.Width, area.Depth)});
  return ranch;
}

}  // namespace standins
