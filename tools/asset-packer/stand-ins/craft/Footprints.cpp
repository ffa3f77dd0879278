/*
 * Works out which cells of a grid a model takes and writes them as components. CollectBulk()
 * brings the bulk of the parts into the figure's space, Reaches() tests a cell's middle against
 * these boxes, and WithFootprint() and WithRoomCells() list the results row by row along x.
 * FurnitureFootprint() covers its whole area without a test, and PlacesToRest() goes by the names
 * of parts instead.
 */
#include "tools/asset-packer/stand-ins/craft/Footprints.h"

#include "engine/math/Matrix.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <cmath>

namespace standins {
namespace {

// Collects the bulk of all active parts in the figure's space.
void CollectBulk(const Figure& figure, const engine::Matrix& place, std::vector<engine::Bounds>& all) {
  for (const Figure& part : figure.Parts) {
    // A skipped part takes everything below it along. The bulk of the outermost figure itself is
    // not collected.
    if (!part.IsActive || part.Name == "Ground") continue;
    engine::Matrix own =
        place * engine::Matrix::FromParts(part.Position, engine::Quaternion::FromAngles(part.Rotation), part.Scale);
    if (part.Bulk) {
      // A turn can make the lowest corner the highest, so the box starts as a point at one corner
      // and grows to hold the other.
      engine::Bounds& bounds = all.emplace_back(engine::Bounds{own.Point(part.Bulk->Min()), {}});
      bounds.Encapsulate(own.Point(part.Bulk->Max()));
    }
    CollectBulk(part, own, all);
  }
}

// Returns whether any of the boxes comes within `reach` of the middle of a cell.
bool Reaches(const std::vector<engine::Bounds>& bulk, float x, float z, float reach) {
  return std::ranges::any_of(bulk, [&](const engine::Bounds& box) {
    // Height plays no role. With a reach of 0.45, a box from -0.6 to 0.6 covers the cell at 1,
    // since 1 < 0.6 + 0.45, while a box from -0.5 to 0.5 leaves it free.
    return std::abs(box.center.x - x) < box.extents.x + reach && std::abs(box.center.z - z) < box.extents.z + reach;
  });
}

}  // namespace

// The area is centred on the model's origin. So if a side has an even number of cells, the origin lies between two
// cells, and the grid needs an offset.
std::string PropGridsOf(Cells area, const std::vector<bool>& covered) {
  auto offset = [](float cells) { return std::fmod(cells, 2.f) == 0 ? 0.5f : 0; };
  return fmt::format(
      R"(<PropGrids dimension="{} {}" offset="{} {}" gridOccupant="PathObstacle" serializedValues="{}"/>)", area.Width,
      area.Depth, offset(area.Width), offset(area.Depth), fmt::join(covered, ","));
}

Figure WithFootprint(Figure figure, Cells area) {
  std::vector<engine::Bounds> bulk;
  CollectBulk(figure, {}, bulk);
  std::vector<bool> covered;
  // Starts in the middle of the first cell: a depth of 3 gives -1, 0 and 1, and a depth of 2 gives
  // -0.5 and 0.5.
  for (float z = (1 - area.Depth) / 2; z < area.Depth / 2; z++) {
    for (float x = (1 - area.Width) / 2; x < area.Width / 2; x++) covered.push_back(Reaches(bulk, x, z, 0.45f));
  }
  if (std::ranges::count(covered, true) > 0) figure.Components += PropGridsOf(area, covered);
  return figure;
}

// The offset counts in quarters, each half a cell wide. Around 0, a width of 1 gives 2 * (0.25 -
// 0.5) = -0.5, and a width of 2 gives 2 * (0.25 - 1 + 1) = 0.5.
std::string FurnitureFootprint(Cells area, const Vector3& middle) {
  // The grid has four quarters for each cell. The offset tells where the middle of the first quarter is.
  auto offset = [](float cells, float at) { return 2 * (at + 0.25f - cells / 2 + std::trunc(cells / 2)); };
  std::vector<bool> covered(static_cast<std::size_t>(4 * area.Width * area.Depth), true);
  return fmt::format(R"(<PropSubGrids dimension="{} {}" offset="{} {}" serializedValues="{}"/>)", area.Width,
                     area.Depth, offset(area.Width, middle.x), offset(area.Depth, middle.z), fmt::join(covered, ","));
}

Figure WithRoomCells(Figure room) {
  constexpr int kRightWall = 0x01, kLeftWall = 0x04, kOpenSide = 0x20, kFrontWall = 0x40;
  auto ground = std::ranges::find(room.Parts, "Ground", &Figure::Name);
  if (ground == room.Parts.end() || !ground->Bulk) return room;
  // These are the middles of the outermost cells: a ground from -1.5 to 1.5 gives -1 and 1. The
  // comparisons with them below are exact, so the ground must span whole cells.
  const Vector3 first = ground->Bulk->Min() + Vector3(0.5f, 0, 0.5f),
                last = ground->Bulk->Max() - Vector3(0.5f, 0, 0.5f);
  std::vector<engine::Bounds> bulk;
  CollectBulk(room, {}, bulk);

  std::vector<int> floor, edges;
  // Goes one row beyond the ground, for the doorstep, which has floor at x = 0 alone. With z from
  // -1 to 1 that makes 4 rows, hence the + 2 in the dimension.
  for (float z = first.z; z <= last.z + 1; z++) {
    for (float x = first.x; x <= last.x; x++) {
      bool isInside = z <= last.z;
      floor.push_back(isInside ? !Reaches(bulk, x, z, 0.1f) : x == 0);
      // The flags combine: the cell at first.x and first.z gets 0x01 | 0x40 = 0x41. In the last
      // row, x = 0 goes without kOpenSide because the doorstep joins there.
      int sides = (x == first.x ? kRightWall : 0) | (x == last.x ? kLeftWall : 0) | (z == first.z ? kFrontWall : 0) |
                  (z == last.z && x != 0 ? kOpenSide : 0);
      edges.push_back(isInside ? sides : 0);
    }
  }
  for (auto& [component, values] : {std::pair("IndoorGrids", floor), std::pair("IndoorEdges", edges)}) {
    room.Components +=
        fmt::format(R"(<{} dimension="{} {}" offset="{} {}" serializedValues="{}"/>)", component, last.x - first.x + 1,
                    last.z - first.z + 2, -first.x, -first.z, fmt::join(values, ","));
  }
  return room;
}

std::string PlacesToRest(const Figure& figure, std::string_view component, std::string_view attributes) {
  constexpr std::pair<std::string_view, const char*> kFields[] = {
      {"Socket", "SocketPoint"}, {"Front", "frontPoint"}, {"Left", "leftPoint"}, {"Right", "rightPoint"}};
  std::string sets;
  for (const Figure& place : figure.Parts) {
    if (!place.Name.starts_with("Place")) continue;
    std::string points;
    for (auto [name, field] : kFields) {
      // A missing child just leaves out its attribute: "Place1" with "Socket" and "Front" gives
      // SocketPoint="Place1/Socket" frontPoint="Place1/Front".
      if (std::ranges::count(place.Parts, name, &Figure::Name)) {
        points += fmt::format(R"( {}="{}/{}")", field, place.Name, name);
      }
    }
    sets += fmt::format("<item><sockets><item{}/></sockets></item>", points);
  }
  return sets.empty() ? "" : fmt::format("<{0} {1}><socketSets>{2}</socketSets></{0}>", component, attributes, sets);
}

}  // namespace standins
