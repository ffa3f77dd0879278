#pragma once

#include "engine/math/Vector.h"

#include <vector>

// The lie of the land, which all maps share. The player looks from the south, that is from where z is large, and has
// the west, where x is large, to the left. The town lies in a flat valley with the lake behind it; the river and the
// way to the pond are in the east, the railroad and the guild's quarter in the west. Places are x and z.
namespace standins::land {

using engine::Vector2;
using engine::Vector3;

inline constexpr float kWaterLevel = -0.5f;
inline constexpr float kDeck = 0.1f;  // the height of piers, bridges and the ferry's deck
inline constexpr float kRoadZ = -0.5f, kRailX = 40, kTunnelZ = 36;
inline constexpr Vector2 kBridge{-42, kRoadZ}, kPierEnd{0, -38}, kIsland{20, -50};
// A wooded cape behind a siding, which opens together with the railroad's crossing.
inline constexpr Vector2 kUptown{-27, -33};
inline constexpr float kUptownReach = 5.5f, kSidingZ = -30;
// Players are sent to -80/-45 for a contest: that is its southern bank.
inline constexpr Vector2 kPond{-80, -54}, kPondReach{8, 6};

inline constexpr float kPierLength = 8.4f, kPierWidth = 3, kBridgeSpan = 9, kBridgeWidth = 3.2f;
// A cell whose middle is so far from the water is dry land.
inline constexpr float kDry = 0.6f;
inline constexpr Vector2 kLamps[] = {{12, -26.2f},   {21, -25.8f}, {-2.2f, -26}, {-14, -25},    {-26, -20},
                                     {-36.5f, 1.8f}, {-48, -3},    {-66, -19},   {-77.5f, -43}, {44, 2.2f}};

inline Vector3 At(Vector2 place, float height = 0) { return {place.x, height, place.y}; }

// How far it is to the nearest water; below 0 in it.
float FromWater(Vector2 place);
// The same for the lake alone.
float FromLake(Vector2 place);
// How far it is into the hills; below 0 in the valley, and on the water.
float IntoHills(Vector2 place);
// How far it is out of the land that players build on; below 0 on it.
float FromEstate(Vector2 place);
// From 0 to 1.
float Sandiness(Vector2 place);
float HeightAt(Vector2 place);
// Where the middle of the river is.
float RiverX(float z);

struct Way {
  std::vector<Vector2> Points;  // close together
  float Width;
};
const std::vector<Way>& Ways();
// How far it is to the edge of the nearest way.
float FromWays(Vector2 place);

// From 0 to 1, always the same for the same numbers.
float Chance(int a, int b, int c = 0);
// From 0 to 1, changing softly over about that many cells.
float Noise(Vector2 place, float size, int kind = 0);
// 0 up to `from`, 1 from `to` on, and softly in between.
float Ramp(float value, float from, float to);

}  // namespace standins::land
