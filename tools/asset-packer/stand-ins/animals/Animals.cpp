#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"

#include <fmt/format.h>

#include <string>

namespace standins {
namespace {

enum class Kind { Beast, Bird, Fish };

struct Animal {
  std::string_view word;
  Kind kind;
  int color, other;  // the back; the belly, the spots or the ears
  float size, legs, neck;
};
constexpr Animal kAnimals[] = {
    {"Hen", Kind::Bird, 0xFFF8EC, 0xE4503B, 0.5f, 0.14f, 0.1f},
    {"Heron", Kind::Bird, 0xAFC3D2, 0x5B6B75, 0.6f, 0.6f, 0.5f},
    {"Owl", Kind::Bird, 0xB58A62, 0xF3E2C4, 0.5f, 0.08f, 0},
    {"Cow", Kind::Beast, 0xFFFAF2, 0x8A6248, 1.1f, 0.4f, 0.1f},
    {"Pig", Kind::Beast, 0xF7BDB6, 0xEE9C95, 0.8f, 0.2f, 0},
    {"Sheep", Kind::Beast, 0xFFFDF6, 0x6B5A50, 0.8f, 0.26f, 0.05f},
    {"Otter", Kind::Beast, 0x9C7350, 0xE6CFAE, 0.55f, 0.1f, 0},
    {"Fox", Kind::Beast, 0xE98A4B, 0xFFF3E2, 0.55f, 0.22f, 0.05f},
    {"Puppy", Kind::Beast, 0xE3B778, 0xFFF3E2, 0.46f, 0.16f, 0.05f},
    {"Kitten", Kind::Beast, 0xB9B2AC, 0xFFFFFF, 0.42f, 0.16f, 0.05f},
    {"lemur", Kind::Beast, 0xA8A39C, 0x4A4441, 0.5f, 0.2f, 0.1f},
    {"Minnow", Kind::Fish, 0xA9C9D6, 0xEAF5F8, 0.4f, 0, 0},
    {"Perch", Kind::Fish, 0x9CBF6A, 0xF08A4C, 0.6f, 0, 0},
    {"Trout", Kind::Fish, 0xC9A27C, 0xF3B0A0, 0.7f, 0, 0},
    {"Carp", Kind::Fish, 0xF08A4C, 0xFFF6E6, 0.8f, 0, 0},
    {"Herring", Kind::Fish, 0x7FA6C9, 0xF1F6FA, 0.6f, 0, 0},
    {"Eel", Kind::Fish, 0x5E7C6E, 0xB9CFA6, 1, 0, 0},
    {"Fish", Kind::Fish, 0x7FBFD9, 0xFFF6E6, 0.6f, 0, 0},
};

void AddEyes(Clay& clay, const Vector3& at, float apart, float size) {
  for (float side : {-1.0f, 1.0f}) {
    clay.Ball({size, size, size}, at + Vector3(side * apart, 0, 0), kInk, 2);
    clay.Ball({size * 0.35f, size * 0.35f, size * 0.35f},
              at + Vector3(side * apart + size * 0.12f, size * 0.55f, size * 0.42f), 0xFFFFFF, 1);
  }
}

// 1 long, standing on the ground.
Clay Beast(const Animal& animal) {
  Clay clay;
  float legs = animal.legs / animal.size, head = legs + 0.34f + animal.neck;
  for (float x : {-0.16f, 0.16f}) {
    for (float z : {-0.26f, 0.26f})
      clay.Cylinder(0.075f, legs + 0.1f, {x, 0, z}, Mix(animal.color, animal.other, 0.3f), 8);
  }
  clay.Ball({0.54f, 0.52f, 0.92f}, {0, legs, 0}, animal.color, 3)
      .Ball({0.4f, 0.34f, 0.6f}, {0, legs - 0.02f, 0.04f}, animal.other);
  clay.Ball({0.5f, 0.48f, 0.48f}, {0, head, 0.44f}, animal.color, 3)
      .Ball({0.28f, 0.2f, 0.2f}, {0, head + 0.06f, 0.62f}, animal.other);
  clay.Ball({0.1f, 0.08f, 0.08f}, {0, head + 0.17f, 0.7f}, kInk, 1);
  AddEyes(clay, {0, head + 0.2f, 0.62f}, 0.13f, 0.09f);
  for (float side : {-1.0f, 1.0f})
    clay.Cone(0.11f, 0.03f, 0.22f, {side * 0.16f, head + 0.38f, 0.4f}, Mix(animal.color, animal.other, 0.35f), 8)
        .Turned({0, 0, -18 * side});
  return clay.Cone(0.07f, 0.03f, 0.4f, {0, legs + 0.3f, -0.42f}, animal.color, 8).Turned({-50, 0, 0});
}

Clay Bird(const Animal& animal) {
  Clay clay;
  float legs = animal.legs / animal.size, head = legs + 0.5f + animal.neck;
  for (float x : {-0.1f, 0.1f})
    clay.Cylinder(0.03f, legs + 0.1f, {x, 0, 0}, kOrange, 6).Box({0.12f, 0.03f, 0.2f}, {x, 0, 0.05f}, kOrange, 0.01f);
  clay.Ball({0.6f, 0.62f, 0.8f}, {0, legs, 0}, animal.color, 3)
      .Cone(0.16f, 0.13f, animal.neck + 0.2f, {0, legs + 0.4f, 0.2f}, animal.color, 10);
  clay.Ball({0.4f, 0.4f, 0.4f}, {0, head, 0.24f}, animal.color, 3)
      .Cone(0.08f, 0, 0.12f + animal.neck * 0.4f, {0, head + 0.2f, 0.42f}, kOrange, 8)
      .Turned({90, 0, 0});
  AddEyes(clay, {0, head + 0.2f, 0.38f}, 0.12f, 0.08f);
  for (float side : {-1.0f, 1.0f})
    clay.Ball({0.14f, 0.34f, 0.56f}, {side * 0.28f, legs + 0.16f, -0.04f}, Mix(animal.color, animal.other, 0.2f));
  clay.Ball({0.08f, 0.18f, 0.24f}, {0, head + 0.34f, 0.22f}, animal.other, 1);
  return clay.Cone(0.16f, 0.04f, 0.3f, {0, legs + 0.34f, -0.32f}, animal.color, 6).Turned({-55, 0, 0});
}

// Swims along z.
Clay Fish(const Animal& animal) {
  Clay clay;
  float height = animal.word == "Eel" ? 0.16f : 0.4f;
  clay.Ball({0.22f, height, 0.86f}, {}, animal.other, 3)
      .Above(animal.color)
      .Ball({0.04f, height * 0.6f, 0.3f}, {0, height * 0.7f, -0.05f}, animal.color);
  for (float turn : {-40.0f, -140.0f})
    clay.Cone(0.03f, 0.1f, 0.26f, {0, height / 2, -0.36f}, animal.color, 6).Turned({turn, 0, 0});
  AddEyes(clay, {0, height * 0.48f, 0.3f}, 0.08f, 0.07f);
  return clay;
}

Figure MakeAnimal(const Row& row) {
  const std::string& name = row.Name;
  const Animal* animal = &kAnimals[std::size(kAnimals) - 1];
  for (const Animal& one : kAnimals) {
    if (name.find(one.word) == name.npos ||
        (animal->word.size() >= one.word.size() && name.find(animal->word) != name.npos))
      continue;
    animal = &one;
  }
  Clay body = animal->kind == Kind::Beast ? Beast(*animal) : animal->kind == Kind::Bird ? Bird(*animal) : Fish(*animal);
  Figure figure{.Name = std::string(name)};
  Clay sized;
  sized.Add(body, {}, animal->size);
  figure.Add({.Name = "DRT",
              .Shape = std::move(sized),
              .Layer = "Touchable",
              .Components = fmt::format(R"(<CapsuleCollider center="0 {0:g} 0" radius="{0:g}" height="{1:g}"/>)",
                                        animal->size / 2, animal->size * 1.2f)});
  return figure;
}

constexpr Models kModels[] = {
    {"Livestock", "Name", "Animal", MakeAnimal},
    {"Pet", "Name", "Animal", MakeAnimal},
    {"Animal", "Name", "Animal", MakeAnimal},
    {"Fish", "Name", "Animal", MakeAnimal},
};

}  // namespace

void FillAnimals(Filler& filler) { filler.AddModels(kModels); }

}  // namespace standins
