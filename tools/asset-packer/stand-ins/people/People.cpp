#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/things/Things.h"

namespace standins {
namespace {

void AddEyes(Clay& clay, const Vector3& at, float apart, float size) {
  for (float side : {-1.0f, 1.0f}) {
    clay.Ball({size, size, size}, at + Vector3(side * apart, 0, 0), kInk, 2);
    clay.Ball({size * 0.35f, size * 0.35f, size * 0.35f},
              at + Vector3(side * apart + size * 0.12f, size * 0.55f, size * 0.42f), 0xFFFFFF, 1);
  }
}

Clay MakePortrait(std::string_view name) {
  constexpr int kHair[] = {0x7A5236, 0xD9A34A, 0x4A3B36, 0xC4633E, 0xB9B2AC, 0x8C5A7A};
  std::size_t sum = 0;
  for (char letter : name) sum = sum * 7 + static_cast<unsigned char>(letter);
  int hair = kHair[sum % std::size(kHair)];
  Clay clay;
  clay.Cone(0.44f, 0.2f, 0.36f, {0, 0, 0}, ColorOf(name))
      .Cylinder(0.12f, 0.2f, {0, 0.3f, 0}, kSkin)
      .Ball({0.84f, 0.86f, 0.8f}, {0, 0.42f, 0}, kSkin, 3);
  clay.Ball({0.92f, 0.7f, 0.84f}, {0, 0.72f, -0.1f}, hair, 3).Ball({0.96f, 0.7f, 0.6f}, {0, 0.5f, -0.24f}, hair);
  if (sum % 2) clay.Ball({0.3f, 0.3f, 0.3f}, {0, 1.3f, -0.14f}, hair);
  for (float side : {-1.0f, 1.0f}) clay.Ball({0.14f, 0.08f, 0.04f}, {0.22f * side, 0.66f, 0.33f}, 0xF4A69A);
  clay.Ball({0.07f, 0.06f, 0.06f}, {0, 0.72f, 0.39f}, 0xEDBB98, 1)
      .Box({0.16f, 0.03f, 0.03f}, {0, 0.62f, 0.37f}, 0xC4574B, 0.01f);
  AddEyes(clay, {0, 0.76f, 0.33f}, 0.16f, 0.12f);
  return clay;
}

Clay MakeWear(std::string_view name, std::string_view socket) {
  int color = ColorOf(name), light = Mix(color, 0xFFFFFF, 0.4f);
  Clay clay;
  if (socket == "Hair") {
    clay.Ball({0.9f, 0.7f, 0.86f}, {0, 0.3f, -0.04f}, 0x8A5F3A, 3)
        .Ball({0.94f, 0.7f, 0.6f}, {0, 0.1f, -0.2f}, 0x7A5236);
    bool isLong = name.find("Long") != name.npos || name.find("Braid") != name.npos;
    if (isLong) clay.Cone(0.12f, 0.34f, 0.7f, {0, -0.3f, -0.3f}, 0x7A5236);
    if (name.find("Bun") != name.npos) clay.Ball({0.4f, 0.4f, 0.4f}, {0, 0.9f, -0.1f}, 0x8A5F3A);
    if (name.find("Curls") != name.npos)
      for (float x : {-0.4f, 0.4f}) clay.Ball({0.36f, 0.4f, 0.36f}, {x, 0.2f, 0.1f}, 0x8A5F3A);
  } else if (socket == "Face") {
    clay = MakePortrait("Npc" + std::string(name));
  } else if (socket == "HeadAcc") {
    if (name.find("Wreath") != name.npos) {
      for (float yaw = 0; yaw < 360; yaw += 36)
        clay.Add(Clay().Ball({0.24f, 0.2f, 0.24f}, {0, 0, 0.42f}, static_cast<int>(yaw) % 72 ? 0x8FC45A : 0xF7A8B8, 1),
                 {}, 1, yaw);
    } else {
      clay.Cylinder(0.62f, 0.06f, {}, 0xE9CF96, 20)
          .Cone(0.36f, 0.3f, 0.34f, {0, 0.05f, 0}, 0xE9CF96, 20)
          .Cylinder(0.37f, 0.1f, {0, 0.06f, 0}, color, 20);
    }
  } else if (socket == "LowerBody") {
    bool isSkirt = name.find("Skirt") != name.npos || name.ends_with("F");
    clay.Cylinder(0.26f, 0.12f, {0, 0.72f, 0}, light);
    if (isSkirt)
      clay.Cone(0.5f, 0.26f, 0.6f, {0, 0.12f, 0}, color);
    else
      for (float side : {-1.0f, 1.0f}) clay.Cone(0.15f, 0.17f, 0.74f, {0.14f * side, 0, 0}, color);
  } else if (socket == "BodyAcc") {
    clay = FindThing(name);
    if (clay.IsEmpty())
      for (float side : {-1.0f, 1.0f})
        clay.Ball({0.7f, 0.9f, 0.1f}, {0.4f * side, 0, 0}, kCream).Turned({0, 0, -24 * side});
  } else if (socket == "UpperBody") {
    clay.Cone(0.34f, 0.28f, 0.72f, {}, color).Above(light).Cylinder(0.15f, 0.08f, {0, 0.7f, 0}, light);
    for (float side : {-1.0f, 1.0f})
      clay.Cone(0.13f, 0.12f, 0.44f, {0.22f * side, 0.64f, 0}, color).Turned({0, 0, -125 * side});
    for (float y : {0.16f, 0.34f, 0.52f}) clay.Ball({0.07f, 0.07f, 0.05f}, {0, y, 0.31f}, kCream, 1);
  } else {
    clay = MakeThing(name);
  }
  return clay;
}

}  // namespace

void FillPeople(Filler& filler) {
  for (const Row& row : filler.Rows("Npc", "Name")) {
    for (const char* folder : {"NpcFace/", "NpcIllu/"})
      filler.AddIcon("GUITex", folder + row.Name, MakePortrait(row.Name));
  }
  for (const Row& row : filler.Rows("Equipment", "Name")) {
    filler.AddIcon({"CharacterEquipment", row.Number("BundleNumber")}, "Icons/" + row.Name,
                   MakeWear(row.Name, row.Texts("Sockets").at(0)));
  }
}

}  // namespace standins
