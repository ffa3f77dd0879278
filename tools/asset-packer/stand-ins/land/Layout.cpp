#include "tools/asset-packer/stand-ins/land/Layout.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace standins::land {
namespace {

constexpr float kBank = 1.2f;  // width of the slope from the water's edge up to the flat land
constexpr Vector2 kLilyPond{27, 26};

// A strip of flat land outside the valley. Such strips lead to the pond and around it, and to the places where lessons
// are given.
struct Clearing {
  Vector2 from, to;
  float reach;
};
constexpr Clearing kClearings[] = {{{-48, 0}, {-66, -8}, 5.5f},  {{-66, -8}, {-80, -42}, 5.5f},
                                   {{-80, -48}, {-80, -52}, 14}, {{-72, -47}, {-61, -48}, 4.5f},
                                   {{1, 36}, {4, 51}, 6.5f},     {{-5, 50}, {4, 52}, 6.5f}};

float FromBox(Vector2 place, Vector2 middle, Vector2 reach, float roundness) {
  float x = std::abs(place.x - middle.x) - reach.x + roundness, z = std::abs(place.y - middle.y) - reach.y + roundness;
  return std::hypot(std::max(x, 0.0f), std::max(z, 0.0f)) + std::min(std::max(x, z), 0.0f) - roundness;
}

float FromLine(Vector2 place, Vector2 from, Vector2 to) {
  float x = place.x - from.x, z = place.y - from.y, alongX = to.x - from.x, alongZ = to.y - from.y;
  float part = engine::Clamp01((x * alongX + z * alongZ) / (alongX * alongX + alongZ * alongZ));
  return std::hypot(x - alongX * part, z - alongZ * part);
}

// Returns the smaller number, with a soft transition where the two are about equal.
float Join(float a, float b, float softness) {
  float near = std::max(softness - std::abs(a - b), 0.0f) / softness;
  return std::min(a, b) - near * near * softness / 4;
}

float FromRiver(Vector2 place) {
  float beyondEnds = std::max({-42 - place.y, place.y - 58, 0.0f});
  return std::hypot(place.x - RiverX(place.y), beyondEnds) - 2.6f;
}

// Returns a way through the points whose corners are cut until it bends softly.
Way Bend(std::vector<Vector2> points, float width) {
  for (int round = 0; round < 3; round++) {
    std::vector<Vector2> finer = {points.front()};
    for (std::size_t i = 0; i + 1 < points.size(); i++) {
      finer.push_back(Lerp(points[i], points[i + 1], 0.25f));
      finer.push_back(Lerp(points[i], points[i + 1], 0.75f));
    }
    finer.push_back(points.back());
    points = std::move(finer);
  }
  return {std::move(points), width};
}

}  // namespace

float RiverX(float z) { return kBridge.x - 1.6f * (1 - std::cos((z - kBridge.y) * 0.17f)); }

float FromLake(Vector2 place) {
  float bays = 1.7f * std::sin(place.x * 0.16f + 3.6f) + 0.7f * std::sin(place.x * 0.41f + 1) +
               1.4f * std::sin(place.y * 0.19f + 1);
  return FromBox(place, {-10, -60}, {46, 27}, 20) + bays;
}

float FromWater(Vector2 place) {
  float lake = std::max({FromLake(place), 4.5f - Distance(place, kIsland), kUptownReach - Distance(place, kUptown)});
  float lilies = FromBox(place, kLilyPond, {4.4f, 3}, 3) + 0.4f * std::sin(place.x * 0.8f);
  return std::min({Join(lake, FromRiver(place), 6), FromBox(place, kPond, kPondReach, 5.5f), lilies});
}

float IntoHills(Vector2 place) {
  float open = FromBox(place, {6, 0}, {57, kTunnelZ}, 14);
  for (const Clearing& clearing : kClearings)
    open = Join(open, FromLine(place, clearing.from, clearing.to) - clearing.reach, 4);
  return std::min({open, FromLake(place) - 3, FromRiver(place) - 3});
}

float FromEstate(Vector2 place) { return FromBox(place, {0.5f, 4}, {37, 28}, 1); }

float Sandiness(Vector2 place) {
  float atLake = Ramp(place.y, -22, -28) * Ramp(place.x, -66, -60);
  float atBeach = Ramp(place.x, 3, 11) * Ramp(place.x, 36, 28) * Ramp(place.y, -46, -40);
  float width = 0.9f + atLake * (1.3f + 4.6f * atBeach);
  return Ramp(FromWater(place), width + 0.7f, width - 0.7f);
}

float HeightAt(Vector2 place) {
  float water = FromWater(place);
  if (water < kBank) return std::max(kWaterLevel * (1 - water / kBank), -1.9f);
  // The camera looks from the southeast and stands over the hills there, so these rise slowly and become high only far
  // away.
  float hills = IntoHills(place), under = Ramp(place.x, 80, 62) * Ramp(place.y, -65, -45);
  return Ramp(hills, 1, 20 + 30 * under) * (3 + 9 * Noise(place, 24)) * (1 - 0.7f * under) +
         Ramp(hills, 25 + 40 * under, 90 + 40 * under) * (10 + 22 * Noise(place, 45, 1));
}

const std::vector<Way>& Ways() {
  static const std::vector<Way> ways = {
      Bend({{58, kRoadZ}, {30, kRoadZ}, {0, kRoadZ}, {-30, kRoadZ}, {-38, kRoadZ}}, 3),
      Bend({{-46, kRoadZ}, {-56, kRoadZ}, {-67, -8}, {-70, -24}, {-79, -35}, {-80, -45}}, 2.2f),
      // This way leads around the village and along the shore.
      Bend({{22, -1.2f},
            {22, -9},
            {22.5f, -19},
            {21, -24.5f},
            {10, -24.5f},
            {0, -24},
            {-10, -23},
            {-22, -23.5f},
            {-24, -17},
            {-23.5f, -8},
            {-23.5f, -1}},
           2),
      Bend({{0, -24.6f}, {0, -27}, {0, -30.5f}}, 2.4f),
      // This way leads between the fields and the workshops, and on into a glade.
      Bend({{0, 0}, {0, 8}, {1, 16}, {1, 24}, {-0.5f, 33}, {2, 41}, {3.5f, 50}}, 1.9f),
  };
  return ways;
}

float FromWays(Vector2 place) {
  float nearest = 1000;
  for (const Way& way : Ways()) {
    for (std::size_t i = 0; i + 1 < way.Points.size(); i += 3) {
      Vector2 to = way.Points[std::min(i + 3, way.Points.size() - 1)];
      nearest = std::min(nearest, FromLine(place, way.Points[i], to) - way.Width / 2);
    }
  }
  return nearest;
}

float Chance(int a, int b, int c) {
  std::uint32_t bits = static_cast<std::uint32_t>(a) * 374761393u + static_cast<std::uint32_t>(b) * 668265263u +
                       static_cast<std::uint32_t>(c) * 2246822519u;
  bits = (bits ^ bits >> 13) * 1274126177u;
  return static_cast<float>((bits ^ bits >> 16) & 0xFFFF) / 0x10000;
}

float Noise(Vector2 place, float size, int kind) {
  // The grid of random numbers is turned, so that its rows cannot be seen in the pattern.
  float x = (place.x * 0.8f + place.y * 0.6f) / size, z = (place.y * 0.8f - place.x * 0.6f) / size;
  auto column = static_cast<int>(std::floor(x)), row = static_cast<int>(std::floor(z));
  float right = Ramp(x - std::floor(x), 0, 1), up = Ramp(z - std::floor(z), 0, 1);
  auto along = [&](int at) { return engine::Lerp(Chance(column, at, kind), Chance(column + 1, at, kind), right); };
  return engine::Lerp(along(row), along(row + 1), up);
}

float Ramp(float value, float from, float to) {
  float part = engine::Clamp01((value - from) / (to - from));
  return part * part * (3 - 2 * part);
}

}  // namespace standins::land
