#pragma once

#include "tools/asset-packer/stand-ins/effects/Spray.h"

// The particles that effects are put together from, in sizes that suit a person.
namespace standins::effects {

// These colours are stronger than the palette's, because particles are small and have to stand out from the meadow.
inline constexpr int kSunny = 0xFFD23C, kRosy = 0xFF7F9F, kAzure = 0x5BBEF5, kLilac = 0xC592FA, kMint = 0x6FE0A8;

// Sparkles twinkle and hang in the air.
Spray Sparkles(int color = kSunny, int other = kWhite);
// These are thrown up, and fall.
Spray Stars(int color = kSunny);
Spray Chips(int color, int other);
Spray Drops();
// These fly fast and draw a line behind them.
Spray Sparks(int color = kSunny, int other = kWhite);
Spray Beams(int color);
// These rise.
Spray Puffs(int color = kWhite, int other = kSand);
Spray Hearts();
Spray Bubbles();
// These sink slowly.
Spray Leaves();
Spray Scraps(int color, int other);
// A single one of these is enough. `size` is the greatest size that it reaches.
Spray Ripple(float size, int color = kWhite);
Spray Glow(float size, int color);
Spray Rays(float size, int color);
Spray Bang(float size, int color);

// Scraps in all colours, thrown up from a place.
Sprays Confetti(int count, const Vector3& at, float scale = 1, float after = 0);
// Water splashes where something falls into it.
Sprays Splash(float scale);

}  // namespace standins::effects
