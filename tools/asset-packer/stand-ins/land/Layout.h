#pragma once

#include "engine/math/Vector.h"

#include <vector>

// The shape of the land, which is the same in all maps. The player looks from the south, where z is large, and has the
// west, where x is large, to the left. The town lies in a flat valley with the lake behind it. The river and the way to
// the pond are in the east, the railroad and the guild's quarter in the west. The two numbers of a place are its x and
// z.
namespace standins::land {

using engine::Vector2;
using engine::Vector3;

inline constexpr float kWaterLevel = -0.5f;
inline constexpr float kDeck = 0.1f;  // the height of piers, bridges and the ferry's deck
inline constexpr float kRoadZ = -0.5f, kRailX = 40, kTunnelZ = 36;
inline constexpr Vector2 kBridge{-42, kRoadZ}, kPierEnd{0, -38}, kIsland{20, -50};
// A wooded cape behind a siding of the railroad. It opens together with the railroad's crossing.
inline constexpr Vector2 kUptown{-27, -33};
inline constexpr float kUptownReach = 5.5f, kSidingZ = -30;
// The game sends players to -80/-45 for a fishing contest, so the pond's southern bank has to be there.
inline constexpr Vector2 kPond{-80, -54}, kPondReach{8, 6};

inline constexpr float kPierLength = 8.4f, kPierWidth = 3, kBridgeSpan = 9, kBridgeWidth = 3.2f;
// A cell is dry land if its middle is at least this far from the water.
inline constexpr float kDry = 0.6f;
inline constexpr Vector2 kLamps[] = {{12, -26.2f},   {21, -25.8f}, {-2.2f, -26}, {-14, -25},    {-26, -20},
                                     {-36.5f, 1.8f}, {-48, -3},    {-66, -19},   {-77.5f, -43}, {44, 2.2f}};

inline Vector3 At(Vector2 place, float height = 0) { return {place.x, height, place.y}; }

// Returns the distance to the nearest water; below 0 in the water.
float FromWater(Vector2 place);
// Returns the distance to the lake; below 0 in the lake.
float FromLake(Vector2 place);
// Returns how far the place is into the hills; below 0 in the valley and on the water.
float IntoHills(Vector2 place);
// Returns the distance to the land that players build on; below 0 inside it.
float FromEstate(Vector2 place);
// Returns how sandy the ground is, from 0 to 1.
float Sandiness(Vector2 place);
float HeightAt(Vector2 place);
// Returns the x of the river's middle.
float RiverX(float z);

struct Way {
  std::vector<Vector2> Points;  // close together
  float Width;
};
const std::vector<Way>& Ways();
// Returns the distance to the edge of the nearest way; below 0 on the way.
float FromWays(Vector2 place);

// Returns a random number from 0 to 1, which is always the same for the same arguments.
float Chance(int a, int b, int c = 0);
// Returns a random number from 0 to 1 that changes softly from place to place, over about `size` cells. Each `kind` has
// a pattern of its own.
float Noise(Vector2 place, float size, int kind = 0);
// Returns 0 up to `from`, 1 from `to` on, and a soft transition in between.
float Ramp(float value, float from, float to);

}  // namespace standins::land
