// Paths, streams and fences.
#include "tools/asset-packer/stand-ins/town/Decorations.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

#include <fmt/format.h>

namespace standins {
namespace {

using namespace town;

// The ninths of its cell that each piece fills, as seen from above with x to the right and z upwards. The game turns
// the pieces.
constexpr std::string_view kPieces[][3] = {
    {"...", ".#.", "..."}, {".#.", ".#.", ".#."}, {".#.", "###", ".#."}, {"...", ".#.", ".#."},
    {".#.", ".##", "..."}, {".##", ".##", ".#."}, {".##", ".##", ".##"}, {".#.", ".##", ".##"},
    {"##.", "###", "###"}, {"##.", "###", "##."}, {"###", "###", "##."}, {".#.", ".##", ".#."},
    {".##", ".##", "..."}, {"###", "###", "###"}, {".##", "###", "##."}, {".#.", "###", "##."},
};
using Piece = std::string_view[3];

// Calls `lay` for each ninth of a cell with its size, its place, and whether the piece fills it.
template <class Lay>
Clay Ninths(const Piece& piece, float margin, Lay lay) {
  Clay clay;
  auto size = [&](int index) { return index == 1 ? 1 - 2 * margin : margin; };
  for (int i = 0; i < 9; i++) {
    int row = i / 3, column = i % 3;
    lay(clay, Vector2{size(column), size(row)}, Vector3(column - 1, 0, 1 - row) * (0.5f - margin / 2),
        piece[row][column] == '#');
  }
  return clay;
}

Clay Paving(const Piece& piece) {
  constexpr float kTop = 0.06f;
  Clay clay = Ninths(piece, 0.1f, [](Clay& clay, Vector2 size, Vector3 at, bool isFilled) {
    if (isFilled) clay.Plane(size, at + Vector3(0, kTop, 0), Mix(kPaving, kSoil, 0.2f));
  });
  Clay stone = Clay().Cone(0.21f, 0.17f, 0.025f, {0.19f, kTop, 0.19f}, kCream, 5);
  return clay.Add(Around(stone, 2))
      .Add(Around(Clay().Cone(0.18f, 0.15f, 0.025f, {0.2f, kTop, 0.2f}, kPaving, 5), 2, 90));
}

constexpr float kBank = 0.14f;

Clay Banks(const Piece& piece) {
  return Ninths(piece, kBank, [](Clay& clay, Vector2 size, Vector3 at, bool isFilled) {
    if (isFilled) clay.Plane(size, at + Vector3(0, 0.04f, 0), kBlue);
    if (!isFilled)
      clay.Box({size.x, size.x == size.y ? 0.17f : 0.14f, size.y}, at, size.x == size.y ? kStone : Lighter(kStone), 0);
  });
}

Clay Water(const Piece& piece) {
  Clay water = Ninths(piece, kBank, [](Clay& clay, Vector2 size, Vector3 at, bool isFilled) {
    if (isFilled) clay.Plane(size, at + Vector3(0, 0.08f, 0), kWater);
  });
  return water.Add(Around(Clay().Plane({0.04f, 0.22f}, {0.14f, 0.095f, 0.1f}, Lighter(kWater, 0.6f)), 2));
}

// Pickets from the post at 0 along x. The next post stands at 1.
Clay Pickets(float length = 1) {
  Clay clay;
  for (float y : {0.18f, 0.42f}) clay.Box({length, 0.08f, 0.04f}, {length / 2, y, 0}, Darker(kWhite, 0.1f), 0);
  for (float x = 0.27f; x < length - 0.2f; x += 0.23f)
    clay.Box({0.13f, 0.52f, 0.07f}, {x, 0.05f, 0}, kWhite, 0).Roof({0.13f, 0.09f, 0.07f}, {x, 0.57f, 0}, kWhite);
  return clay;
}

Figure& AddVariant(Figure& tiles, int number, Clay shape) {
  return tiles.Add({.Name = fmt::format("{:02}", number), .Shape = std::move(shape), .IsActive = false});
}

}  // namespace

Figure MakePath(std::string_view name) {
  Figure tiles{.Name = std::string(name)};
  tiles.Add({.Name = "Tile", .Shape = Paving(kPieces[0]), .CastsShadows = false});
  for (int number = 0; const Piece& piece : kPieces) AddVariant(tiles, ++number, Paving(piece));
  return tiles;
}

Figure MakeWaterway(std::string_view name) {
  auto water = [](const Piece& piece) { return Figure{.Name = "Water", .Shape = Water(piece), .CastsShadows = false}; };
  Figure tiles{.Name = std::string(name)};
  tiles.Add({.Name = "Tile", .Shape = Banks(kPieces[0]), .CastsShadows = false}).Add(water(kPieces[0]));
  for (int number = 0; const Piece& piece : kPieces) AddVariant(tiles, ++number, Banks(piece)).Add(water(piece));
  return tiles;
}

Figure MakeFence(std::string_view name) {
  Clay foot = Clay().Box({0.26f, 0.08f, 0.26f}, {}, kStone, 0), post;
  post.Box({0.17f, 0.72f, 0.17f}, {}, kWhite, 0).Cone(0.17f, 0, 0.14f, {0, 0.72f, 0}, kBlue, 4).Turned({0, 45, 0});
  Figure tiles{.Name = std::string(name)};
  // In the catalogue the fence has pickets to both sides; in the town each post has pickets to at most two of its
  // neighbours.
  tiles.Add({.Name = "Tile", .Shape = Around(Pickets(0.5f), 2).Add(foot)})
      .Add({.Name = "post", .Shape = std::move(post)});
  AddVariant(tiles, 1, foot);
  AddVariant(tiles, 2, Pickets().Add(foot));
  AddVariant(tiles, 4, Pickets().Add(Pickets(), {}, 1, -90).Add(foot));
  return tiles;
}

}  // namespace standins
