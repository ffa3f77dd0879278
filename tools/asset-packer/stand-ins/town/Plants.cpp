#include "tools/asset-packer/stand-ins/town/Plants.h"

#include "tools/asset-packer/stand-ins/things/Things.h"

#include <cmath>

namespace standins {
namespace {

constexpr int kDamp = 0x7E5638;

struct Spot {
  Vector3 at;
  float size;
};
constexpr Spot kCrown[] = {{{0, 1.5f, 0}, 1.7f},
                           {{0.55f, 1.3f, 0.25f}, 1.1f},
                           {{-0.55f, 1.35f, 0.1f}, 1.1f},
                           {{0.05f, 1.3f, -0.55f}, 1.1f},
                           {{0.1f, 2.3f, 0}, 1.15f}};
constexpr Vector3 kFruit[] = {{0.72f, 1.5f, 0.62f}, {-0.1f, 1.75f, 0.82f}, {-0.82f, 1.6f, 0.5f}, {0.4f, 2.35f, 0.55f},
                              {0.2f, 1.25f, 0.86f}, {-0.45f, 2.3f, 0.45f}, {0.9f, 1.8f, -0.3f},  {-0.7f, 1.9f, -0.5f}};

template <class Plant>
Clay Rows(Cells area, Plant plant) {
  Clay rows;
  int count = static_cast<int>(std::round(area.Width * 1.5f));
  float step = (area.Width - 0.3f) / static_cast<float>(count);
  for (int i = 0; i < count * count; i++) {
    float x = (static_cast<float>(i % count) - static_cast<float>(count - 1) / 2) * step;
    float z = (static_cast<float>(i / count) - static_cast<float>(count - 1) / 2) * step;
    rows.Add(plant, {x, 0.1f, z}, 1, static_cast<float>(i * 67 % 360));
  }
  return rows;
}

}  // namespace

Clay Trunk(int color) {
  Clay trunk;
  trunk.Cone(0.24f, 0.15f, 1.7f, {}, color, 8)
      .Add(Clay().Cone(0.09f, 0.05f, 0.7f, {}, color, 6).Turned({0, 0, -42}), {0, 1, 0});
  for (float yaw : {30.0f, 150.0f, 270.0f})
    trunk.Add(Clay().Cone(0.14f, 0.04f, 0.4f, {0, 0.06f, 0.1f}, color, 6).Turned({100, 0, 0}), {}, 1, yaw);
  return trunk;
}

Clay Crown(int color) {
  Clay crown;
  for (const Spot& spot : kCrown)
    crown.Ball({spot.size, spot.size * 0.86f, spot.size}, spot.at, color)
        .Above(Mix(color, 0xF4FFB8, 0.35f))
        .Marked(0.3f);
  return crown;
}

Clay Bush(int color) {
  Clay bush;
  for (Vector3 at : {Vector3(0, 0, 0), Vector3(0.34f, 0, 0.1f), Vector3(-0.32f, 0, 0.06f)}) {
    bush.Ball({0.66f, 0.6f, 0.66f}, at, color).Above(Mix(color, 0xF4FFB8, 0.35f)).Marked(0.2f);
  }
  return bush;
}
Clay Grass(int color) {
  Clay grass;
  for (float yaw : {0.0f, 72.0f, 144.0f, 216.0f, 288.0f}) {
    grass.Add(Clay()
                  .Cone(0.05f, 0, 0.5f, {0, 0, 0.04f}, color, 4)
                  .Above(Mix(color, 0xF4FFB8, 0.4f))
                  .Turned({20, 0, 0})
                  .Marked(0.3f),
              {}, 1, yaw);
  }
  return grass;
}

Figure MakeTree(std::string_view name) {
  Clay fruit = FindThing(name);
  int color = Mix(kLeaf, ColorOf(name), 0.15f);
  Clay plain = Trunk(kBark).Add(Crown(color)), bearing = plain, wilted = Trunk(0x8C8072);
  for (const Vector3& at : kFruit) bearing.Add(fruit, at - Vector3(0, 0.16f, 0), 0.36f);
  for (float yaw : {40.0f, 170.0f, 290.0f}) {
    wilted.Add(Clay().Cone(0.08f, 0.02f, 0.9f, {}, 0x8C8072, 6).Turned({38, 0, 0}), {0, 1.4f, 0}, 1, yaw);
    wilted.Add(Clay().Ball({0.3f, 0.1f, 0.24f}, {0, 0, 0.7f}, 0xC99A5B, 1), {}, 1, yaw);
  }
  Clay ground;
  ground.Disc(0.72f, {}, 0x8FA858);
  Figure tree{.Name = std::string(name),
              .Components = R"(<Animation clips="Animations/Tree/shake01"/> )"
                            R"(<CapsuleCollider center="0 1.2 0" radius="0.7" height="2.4"/>)"};
  tree.Add({.Name = "SRT", .Shape = std::move(ground)});
  Figure& drawn = tree.Add({.Name = "DRT"});
  drawn.Add({.Name = "0", .Shape = std::move(bearing), .Material = "Tree"});
  drawn.Add({.Name = "1", .Shape = std::move(plain), .Material = "Tree", .IsActive = false});
  drawn.Add({.Name = "2", .Shape = std::move(wilted), .Material = "Tree", .IsActive = false});
  constexpr const char* kCollision = "Collision_Touchable";
  drawn.Add({.Name = "Collider",
             .Layer = kCollision,
             .Components = R"(<CapsuleCollider center="0 1.2 0" radius="0.5" height="2.4"/>)"});
  drawn.Add({.Name = "ColliderWilt",
             .IsActive = false,
             .Layer = kCollision,
             .Components = R"(<CapsuleCollider center="0 0.8 0" radius="0.3" height="1.6"/>)"});
  return tree;
}

Figure MakeSprout(std::string_view name) {
  // The later ones are higher; one that is called young is a small tree already.
  bool isYoung = name.find("Young") != name.npos;
  float size = isYoung ? 0.6f : name.ends_with("1") ? 0.5f : 0.8f;
  Clay sprout;
  if (isYoung) {
    sprout.Add(Trunk(kBark).Add(Crown(kYoungLeaf)), {}, size);
  } else {
    sprout.Cylinder(0.04f, size, {}, kLeaf, 6);
    for (float side : {-1.0f, 1.0f})
      sprout.Ball({0.4f * size, 0.08f, 0.22f}, {0.2f * side * size, size - 0.05f, 0}, kYoungLeaf)
          .Turned({0, 0, 20 * side});
  }
  Figure figure{.Name = std::string(name)};
  figure.Add({.Name = "DRT", .Shape = std::move(sprout), .Material = "Tree"});
  return figure;
}

Figure MakeCrop(std::string_view name, Cells area) {
  Clay sprout, growing, ripe;
  for (float side : {-1.0f, 1.0f})
    sprout.Ball({0.2f, 0.05f, 0.12f}, {0.08f * side, 0.1f, 0}, kYoungLeaf).Turned({0, 0, 24 * side});
  sprout.Cylinder(0.02f, 0.12f, {}, kLeaf, 5);
  growing.Add(Grass(kLeaf)).Ball({0.3f, 0.2f, 0.3f}, {}, kLeaf, 1);
  ripe.Add(Grass(0x8FC45A), {}, 0.9f).Add(MakeThing(name), {0, 0.08f, 0}, 0.52f);
  Figure crop{.Name = std::string(name)};
  crop.Add({.Name = "0", .Shape = Rows(area, sprout), .Material = "Crop", .IsActive = false});
  crop.Add({.Name = "1", .Shape = Rows(area, growing), .Material = "Crop", .IsActive = false});
  crop.Add({.Name = "2", .Shape = Rows(area, ripe), .Material = "Crop"});
  return crop;
}

Figure MakePlot(std::string_view name, Cells area) {
  Clay soil;
  soil.Box({area.Width - 0.06f, 0.08f, area.Depth - 0.06f}, {}, 0xB98B5E, 0.03f);
  for (float x = -area.Width / 2 + 0.3f; x < area.Width / 2 - 0.1f; x += 0.47f) {
    soil.Box({0.34f, 0.12f, area.Depth - 0.26f}, {x, 0.03f, 0}, kDamp, 0.06f).Above(kSoil);
  }
  Figure plot{.Name = std::string(name)};
  plot.Add({.Name = "DRT",
            .Shape = std::move(soil),
            .Layer = "Touchable",
            .Components = R"(<BoxCollider center="0 0.06 0" size="2 0.12 2"/>)"});
  return plot;
}

Figure MakeWilderness(std::string_view name, Cells area) {
  auto has = [&](std::string_view word) { return name.find(word) != name.npos; };
  Clay wild, rock;
  rock.Ball({0.9f, 0.6f, 0.8f}, {}, 0xB9B2A6, 1).Ball({0.5f, 0.4f, 0.5f}, {0.45f, 0, 0.2f}, 0xA8A196, 1);
  for (int i = 0; i < static_cast<int>(area.Width * area.Depth / 2.5f); i++) {
    // Spread evenly without looking so.
    float turn = static_cast<float>(i) * 2.4f,
          way = std::sqrt(static_cast<float>(i) / (area.Width * area.Depth / 2.5f));
    Vector3 at(std::sin(turn) * way * area.Width * 0.46f, 0, std::cos(turn) * way * area.Depth * 0.46f);
    float yaw = static_cast<float>(i * 83 % 360);
    if (i % 5 == 0) {
      wild.Add(rock, at, 0.9f, yaw);
    } else if (has("Pier") && i % 3 == 0) {
      wild.Add(FindThing("Plank"), at, 1.3f, yaw);
    } else if (has("Orchard") && i % 4 == 1) {
      wild.Add(Trunk(0x8C8072), at, 0.8f, yaw);
    } else if (i % 3 == 1) {
      wild.Add(Bush(0x86A84E), at, 1, yaw);
    } else {
      wild.Add(Grass(has("Reeds") ? 0xB7B25A : 0x8FB552), at, has("Reeds") ? 2.6f : 1.4f, yaw);
    }
  }
  Figure site{.Name = std::string(name)};
  Figure& drawn =
      site.Add({.Name = "DRT", .Shape = std::move(wild), .Material = "Tree", .Layer = "Collision_Touchable"});
  drawn.Components = R"(<BoxCollider center="0 0.5 0" size="7.4 1 7.4"/>)";
  return site;
}

}  // namespace standins
