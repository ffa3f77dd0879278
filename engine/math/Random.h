#pragma once

#include "engine/math/Vector.h"

#include <cstdint>

// The game's one source of chance, for looks and whims; not for secrets. Main thread only.
namespace engine {

// The same seed gives the same draws on every device. Without one they differ from start to start.
void SeedRandom(std::uint32_t seed);

// From the start up to, but without, the end, which may lie below it; the start when they are equal.
int RandomRange(int start, int end);
// Anywhere between the two.
float RandomRange(float start, float end);
// From 0 up to 1.
float RandomValue();

}  // namespace engine
