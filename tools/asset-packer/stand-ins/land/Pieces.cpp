/*
 * Offers the small builders that the land's fixtures are put together from. Those that take a
 * Figure get it by value and return it changed, so calls can be nested: Solid starts the string of
 * components with a collider, and With and Touchable append to it. Others return a bare Clay or a
 * string of components, which the caller places in a Figure of its own.
 */
#include "tools/asset-packer/stand-ins/land/Fixtures.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

#include <fmt/format.h>

#include <cmath>

namespace standins::land {

// The layer is the one that Obstacles in Map.cpp looks for, so a solid thing among the fixtures
// also keeps walkers off its cells.
Figure Solid(std::string name, Clay shape, const Vector3& size) {
  return {.Name = std::move(name),
          .Shape = std::move(shape),
          .Material = "Land/Lit",
          .Layer = "Collision_Touchable",
          .Components = BoxCollider(size)};
}

Figure With(Figure figure, std::string_view components) {
  figure.Components += components;
  return figure;
}

Figure Touchable(Figure figure, std::string_view components) {
  return With(With(std::move(figure), "<TraitTouchable/>"), components);
}

// For example, ("Nests", 3, 2) gives "Nests/3, Nests/4". A count of 0 gives an empty string.
std::string Numbered(std::string_view parent, int first, int count) {
  std::string paths;
  for (int i = 0; i < count; i++) paths += fmt::format("{}{}/{}", i > 0 ? ", " : "", parent, first + i);
  return paths;
}

Figure Nest(const Vector3& at) {
  Clay nest;
  nest.Cone(0.18f, 0.32f, 0.2f, {0, -0.2f, 0}, kBark, 8).Above(kStraw).Cylinder(0.22f, 0.01f, {}, kDarkWood, 8);
  return {.Name = "NestPoint", .Shape = std::move(nest), .Position = at};
}

// The roof's length is given along z and turned by 90 to run along the board. It starts 0.02 below
// the tops of the posts, so no slit shows.
Clay NoticeBoard(Vector2 size, int roof) {
  Clay board;
  for (float side : {-1.0f, 1.0f})
    board.Box({0.22f, size.y + 1.1f, 0.26f}, {side * (size.x / 2 + 0.08f), 0, 0}, kDarkWood);
  board.Box({size.x, size.y, 0.18f}, {0, 0.9f, 0}, kWood);
  return board.Roof({0.9f, 0.4f, size.x + 0.9f}, {0, size.y + 1.08f, 0}, roof)
      .Above(Mix(roof, kCream, 0.25f))
      .Turned({0, 90, 0});
}

// Eight strips alternate in depth and shade to look like folds. They start at 0.9, as the panel of
// a NoticeBoard does, so a curtain of the same size covers it.
Figure Curtain(Vector2 size, int color) {
  Clay cloth;
  for (float fold = 0; fold < 8; fold++) {
    bool isOuter = std::fmod(fold, 2.0f) == 0;
    cloth.Box({size.x / 8, size.y, 0.1f}, {(fold - 3.5f) * size.x / 8, 0.9f, isOuter ? 0.24f : 0.2f},
              isOuter ? color : Mix(color, kInk, 0.15f), 0);
  }
  return {.Name = "Curtain", .Shape = std::move(cloth), .IsActive = false};
}

Clay Cottage(const Vector3& size, int wall, int roof) {
  return town::Build({.size = size, .wall = wall, .roof = roof, .roofHeight = size.x * 0.36f})
      .Add(town::DoorLeaf(town::Darker(roof)), {0, 0, size.z / 2});
}

// A height of 0.3 gives a scale of 3, and 3 * 0.1 is 0.3 again.
Figure Lettering(std::string name, std::string_view text, const Vector3& at, float height) {
  // The game sets text sizes around 0.1, so the object's scale makes the letters fit the board.
  return {.Name = std::move(name),
          .Position = at,
          .Rotation = {0, 180, 0},
          .Scale = Vector3::One() * height * 10,
          .Components = fmt::format(R"(<TextMesh text="{}" size="0.1" color="#{:06X}"/>)", text, kInk)};
}

Figure Puffs(std::string name, const Vector3& at, int color, std::string_view fields, std::string_view material) {
  return {.Name = std::move(name),
          .Position = at,
          .Components = fmt::format(R"(<ParticleSystem material="{}" shape="Sphere" color="#{:06X}" {}/>)", material,
                                    color, fields)};
}

// The center lies at half the height, so the box stands on the object's origin: a height of 3
// gives a center of 1.5.
std::string Trigger(const Vector3& size) {
  return fmt::format(R"(<BoxCollider center="0 {} 0" size="{}" isTrigger="true"/>)", Short(size.y / 2), Short(size));
}

}  // namespace standins::land
