#include "tools/asset-packer/stand-ins/land/Terrain.h"

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/land/Layout.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <span>

namespace standins::land {
namespace {

constexpr int kDeepGrass = 0x82BA62, kSunnyGrass = 0xC2DC80, kWoodFloor = 0x6BA65A, kHaze = 0x9CC4B4;
constexpr int kGravel = 0xEBD7A8, kGravelEdge = 0xCDB27C, kLakeBed = 0x6FB5B4;
constexpr int kShallows = 0xA6EEE6, kDeepWater = 0x76C6EE;

// The corners of the land that people can get to. Beyond it there are only hills to look at.
constexpr Vector2 kLeast{-99, -72}, kMost{66, 57};
constexpr float kStep = 1.5f;
constexpr std::size_t kTileSteps = 14;

// Returns where the grid of the land has its lines: close together between `least` and `most`, and ever farther apart
// outside.
std::vector<float> Lines(float least, float most) {
  std::vector<float> lines;
  for (float at = least; at <= most; at += kStep) lines.push_back(at);
  for (float step : {2, 2, 2, 2, 2, 2, 3, 3, 4, 5, 7, 9, 12, 15, 20, 25, 30}) {
    lines.insert(lines.begin(), lines.front() - step);
    lines.push_back(lines.back() + step);
  }
  return lines;
}

struct Tile {
  std::string name;
  std::vector<float> xs, zs;

  Clay Sheet(Clay::Corner (*corner)(Vector2)) const {
    std::vector<Clay::Corner> corners;
    for (float z : zs) {
      for (float x : xs) corners.push_back(corner({x, z}));
    }
    return Clay().Sheet(static_cast<int>(xs.size()), corners);
  }
};

std::vector<Tile> Tiles() {
  std::vector<float> xs = Lines(kLeast.x, kMost.x), zs = Lines(kLeast.y, kMost.y);
  auto part = [](const std::vector<float>& lines, std::size_t first) {
    return std::vector(&lines[first], &lines[std::min(first + kTileSteps, lines.size() - 1)] + 1);
  };
  std::vector<Tile> tiles;
  for (std::size_t row = 0; row + 1 < zs.size(); row += kTileSteps) {
    for (std::size_t column = 0; column + 1 < xs.size(); column += kTileSteps) {
      tiles.push_back({fmt::format("{} {}", column / kTileSteps, row / kTileSteps), part(xs, column), part(zs, row)});
    }
  }
  return tiles;
}

// Returns the tile without the rows and columns at its sides that are all dry. The result is empty if the whole tile is
// dry.
Tile WetPart(Tile tile) {
  std::size_t left = tile.xs.size(), right = 0, near = tile.zs.size(), far = 0;
  for (std::size_t row = 0; row < tile.zs.size(); row++) {
    for (std::size_t column = 0; column < tile.xs.size(); column++) {
      if (FromWater({tile.xs[column], tile.zs[row]}) > 2 * kStep) continue;
      left = std::min(left, column), right = std::max(right, column);
      near = std::min(near, row), far = std::max(far, row);
    }
  }
  if (left >= right || near >= far) return {};
  return {tile.name, {&tile.xs[left], &tile.xs[right] + 1}, {&tile.zs[near], &tile.zs[far] + 1}};
}

Clay::Corner LandAt(Vector2 place) {
  float hills = IntoHills(place), height = HeightAt(place);
  int color = Mix(kDeepGrass, kSunnyGrass, 0.65f * Noise(place, 13) + 0.35f * Noise(place, 4.5f, 2));
  color = Mix(color, kWoodFloor, Ramp(hills, -4, 4) * (0.9f - 0.6f * Ramp(height, 5, 12)));
  color = Mix(color, kHaze, Ramp(hills, 25, 110));
  color = Mix(color, kSand, Sandiness(place));
  return {At(place, height), Mix(color, kLakeBed, Ramp(height, kWaterLevel, -1.9f))};
}

Clay::Corner WaterAt(Vector2 place) {
  float out = -FromWater(place), foam = Ramp(out, 1, -0.4f);
  int color = Mix(Mix(kShallows, kDeepWater, Ramp(out, 0, 7 + 6 * Noise(place, 9))), kWhite, foam * 0.8f);
  return {At(place, kWaterLevel), color, 0.62f + 0.26f * Ramp(out, 0, 8)};
}

// A band along the way with round ends, whose sides wander a little. Its colours depend on the place alone, so that no
// seam is seen where ways meet.
Clay Band(const Way& way, float wider, float height, int color) {
  std::vector<Clay::Corner> corners;
  auto row = [&](Vector2 middle, Vector2 along, float part) {
    for (float side : {-1.0f, 1.0f}) {
      Vector2 out = Vector2(along.y, -along.x) * side;
      Vector2 place = middle + out * part * (way.Width / 2 + wider + 0.3f * (Noise(middle + out, 2.2f, 3) - 0.5f));
      corners.push_back({At(place, height), Mix(color, kCream, 0.3f * Noise(place, 7, 4))});
    }
  };
  const std::vector<Vector2>& points = way.Points;
  auto along = [&](std::size_t i) {
    return (points[std::min(i + 1, points.size() - 1)] - points[i > 0 ? i - 1 : 0]).Normalized();
  };
  auto end = [&](std::size_t i, float out) {
    row(points[i] + along(i) * out * (way.Width / 2 + wider), along(i), std::sqrt(1 - out * out));
  };
  for (float out : {-0.98f, -0.8f, -0.45f}) end(0, out);
  for (std::size_t i = 0; i + 1 < points.size(); i++) {
    float steps = std::ceil(Distance(points[i], points[i + 1]));
    for (float step = 0; step < steps; step++) row(Lerp(points[i], points[i + 1], step / steps), along(i), 1);
  }
  for (float out : {0.0f, 0.45f, 0.8f, 0.98f}) end(points.size() - 1, out);
  return Clay().Sheet(2, corners);
}

// Returns colliders for the dry land: a box for each run of dry cells in a row, which covers the following rows as long
// as they have the same run.
std::string DryLand() {
  std::string boxes;
  std::map<std::pair<float, float>, float> open;  // first row of each run, by the run's ends
  for (float z = kLeast.y; z <= kMost.y + 1; z++) {
    auto isDry = [&](float x) { return z <= kMost.y && x <= kMost.x && FromWater({x, z}) > kDry; };
    std::map<std::pair<float, float>, float> runs;
    for (float x = kLeast.x; x <= kMost.x; x++) {
      float first = x;
      while (isDry(x)) x++;
      if (x == first) continue;
      auto before = open.extract({first, x});
      runs[{first, x}] = before ? before.mapped() : z;
    }
    for (auto& [run, from] : open) {
      boxes += BoxCollider({run.second - run.first, 2, z - from},
                           {(run.first + run.second - 1) / 2, -2, (from + z - 1) / 2});
    }
    open = std::move(runs);
  }
  return boxes;
}

// An object with a curve that passes through the places.
Figure Curve(std::string name, const std::vector<Vector2>& places) {
  std::vector<std::string> points;
  for (std::size_t i = 0; i < places.size(); i++) {
    Vector2 handle = (places[std::min(i + 1, places.size() - 1)] - places[i > 0 ? i - 1 : 0]) / 6;
    if (i > 0) points.push_back(Short(At(places[i] - handle, kWaterLevel)));
    points.push_back(Short(At(places[i], kWaterLevel)));
    if (i + 1 < places.size()) points.push_back(Short(At(places[i] + handle, kWaterLevel)));
  }
  return {
      .Name = std::move(name),
      .Components = fmt::format(R"(<BezierSplineComponent wrapMode="Once" points="{}"/>)", fmt::join(points, ", "))};
}

// Makes a square picture. `shade` returns the colour at a point whose x and y go from 0 to 1.
template <class Shade>
engine::Image Square(int side, Shade shade) {
  engine::Image image{side, side};
  for (int y = 0; y < side; y++) {
    for (int x = 0; x < side; x++) {
      engine::Color color = shade(Vector2(x + 0.5f, y + 0.5f) / static_cast<float>(side));
      for (float part : {color.r, color.g, color.b, color.a}) {
        image.Pixels.push_back(static_cast<std::uint8_t>(engine::Clamp01(part) * 255));
      }
    }
  }
  return image;
}

// Divides a picture that repeats into `cells` by `cells` cells, each with a mark at a random point. Returns the way
// from the mark in the cell of `at` to `at` itself, in cells, and a random number that belongs to the mark. `play` is
// how far the marks stray from the middle of their cells.
std::pair<Vector2, float> FromMark(Vector2 at, float cells, Vector2 play) {
  at *= cells;
  auto row = static_cast<int>(at.y);
  at.x = std::fmod(at.x + Chance(row, 9) * cells, cells);
  auto column = static_cast<int>(at.x);
  Vector2 mark =
      Vector2(column + 0.5f, row + 0.5f) + play * Vector2(Chance(column, row, 1) - 0.5f, Chance(column, row, 2) - 0.5f);
  return {at - mark, Chance(column, row, 3)};
}

}  // namespace

Figure MakeTerrain() {
  Figure terrain{.Name = "Terrain", .Layer = "Ground", .Components = DryLand()};
  auto add = [&](std::string name, Clay shape) {
    terrain.Add({.Name = std::move(name),
                 .Shape = std::move(shape),
                 .Material = "Land/Meadow",
                 .CastsShadows = false,
                 .Position = {0, -0.016f, 0},  // even the ways lie below the grids of the edit mode, which are at 0
                 .Layer = "Ground"});
  };
  for (const Tile& tile : Tiles()) add(tile.name, tile.Sheet(LandAt));
  for (const Way& way : Ways()) add("Way", Band(way, 0.16f, 0.005f, kGravelEdge).Add(Band(way, 0, 0.01f, kGravel)));
  return terrain;
}

Figure MakeWater() {
  Figure water{
      .Name = "Water", .Layer = "Water", .Components = BoxCollider({200, 1, 160}, {-16, kWaterLevel - 1, -16})};
  for (const Tile& tile : Tiles()) {
    Tile wet = WetPart(tile);
    if (wet.xs.empty()) continue;
    water.Add({.Name = wet.name,
               .Shape = wet.Sheet(WaterAt),
               .Material = "Land/Water",
               .CastsShadows = false,
               .Layer = "Water"});
  }
  return water;
}

Figure MakeCurrents() {
  std::vector<Vector2> river;
  for (float z = 36; z >= -42; z -= 6) river.emplace_back(RiverX(z), z);
  return {.Name = "Currents",
          .Parts = {{.Name = "Flow", .Parts = {Curve("0", river)}},
                    {.Name = "River", .Parts = {Curve("0", river), Curve("1", river)}},
                    {.Name = "Sea",
                     .Parts = {Curve("0", {{-38, -42}, {-24, -41}, {-10, -42}, {4, -43}, {18, -40}}),
                               Curve("1", {{-34, -47}, {-20, -44}, {-6, -47}, {10, -45}})}}}};
}

engine::Image PaintGrain() {
  return Square(256, [](Vector2 at) {
    auto [small, shade] = FromMark(at, 22, {0.5f, 0.4f});
    auto [large, depth] = FromMark(at, 7, {0.4f, 0.4f});
    float dark = 0.085f * shade * Ramp(std::hypot(small.x * 1.3f, small.y), 0.3f, 0.16f) +
                 0.035f * depth * Ramp(large.Length(), 0.32f, 0.1f);
    return engine::Color{1 - dark * 1.2f, 1 - dark * 0.8f, 1 - dark, 1};
  });
}

engine::Image PaintRipples() {
  return Square(256, [](Vector2 at) {
    auto [way, length] = FromMark(at, 6, {0.25f, 0.7f});
    float crest = Ramp(std::abs(way.y + 0.035f * std::sin(way.x * 17)), 0.045f, 0.012f) *
                  Ramp(std::abs(way.x), 0.12f + 0.25f * length, 0.05f);
    float swell = std::sin(2 * engine::kPi * (3 * at.y + 0.3f * std::sin(2 * engine::kPi * at.x)));
    float light = 0.008f * swell;
    return engine::Color{0.74f + light + 0.26f * crest, 0.85f + light + 0.15f * crest, 0.9f + light + 0.1f * crest, 1};
  });
}

engine::Image PaintDot() {
  return Square(32,
                [](Vector2 at) { return engine::Color{1, 1, 1, 0.75f * Ramp(Distance(at, {0.5f, 0.5f}), 0.5f, 0)}; });
}

}  // namespace standins::land
