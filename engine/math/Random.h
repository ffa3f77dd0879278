#pragma once

#include "engine/math/Vector.h"

#include <cstdint>

// The game's random numbers, for looks and behaviour, not for secrets. Main thread only.
namespace engine {

// The same seed gives the same random numbers on every device. Without a seed they differ each time the game starts.
void SeedRandom(std::uint32_t seed);

// Returns a number from `start` up to, but without, `end`, which may be below `start`. Returns `start` if both are
// equal.
int RandomRange(int start, int end);
// Returns a number between `start` and `end`.
float RandomRange(float start, float end);
// Returns a number from 0 up to, but without, 1.
float RandomValue();

}  // namespace engine
