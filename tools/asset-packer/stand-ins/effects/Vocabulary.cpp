/*
 * Gives each usual kind of particle its look, movement and fading as a Spray with ready values.
 * The kinds that come in numbers set neither Count nor Rate, so a caller still has to add Burst(),
 * Every() or Stream(); the four built on Single() already have one particle. Confetti() and
 * Splash() combine such sprays into lists, where the order of calls matters, because Scaled()
 * multiplies only the lengths set before it.
 */
#include "tools/asset-packer/stand-ins/effects/Vocabulary.h"

namespace standins::effects {
namespace {

constexpr int kFreshLeaf = 0x9FF06A;  // lighter than the meadow
constexpr Vector2 kAnyAngle{0, 360};
// Curves of size and alpha over a particle's life.
constexpr const char *kTwinkle = "0:0 0.2:1 0.45:0.65 0.65:0.9 1:0", *kPop = "0:0.2 0.15:1 0.7:0.9 1:0",
                     *kSwell = "0:0.35:3:3 0.3:0.85 1:1", *kSolid = "0:1 1:1", *kFadeLate = "linear 0:1 0.65:1 1:0";

// Equal smallest and greatest values leave nothing to chance, so `size` and `seconds` are exact.
// No speed or pull is set, which keeps the particle where it appears.
Spray Single(Speck look, float size, int color, float seconds) {
  // C++ wants these names in the order in which Spray declares its fields, here and in the lists
  // below.
  return {.Look = look, .Color = color, .Size = {size, size}, .Lifetime = {seconds, seconds}, .Count = 1};
}

}  // namespace

// Pull divided by drag is the speed that a particle settles at: 0.8 / 2.5 makes sparkles rise at
// 0.32 a second. They end by shrinking to 0, as their alpha curve stays at 1.
Spray Sparkles(int color, int other) {
  return {.Look = Speck::Sparkle,
          .Color = color,
          .OtherColor = other,
          .Size = {0.22f, 0.42f},
          .Lifetime = {0.6f, 1},
          .Speed = {0.1f, 0.4f},
          .Spin = {-40, 40},
          .Pull = {0, 0.8f, 0},
          .Drag = 2.5f,
          .SizeOverLife = kTwinkle,
          .AlphaOverLife = kSolid};
}

Spray Stars(int color) {
  return Spray{.Look = Speck::Star,
               .Color = color,
               .OtherColor = Mix(color, kWhite, 0.4f),
               .Size = {0.22f, 0.38f},
               .Lifetime = {0.7f, 1},
               .Speed = {3, 5},
               .Angle = kAnyAngle,
               .Spin = {-220, 220},
               .Pull = {0, -5, 0},
               .Drag = 2,
               .SizeOverLife = kPop,
               .AlphaOverLife = kSolid}
      .Fountain(55);
}

Spray Chips(int color, int other) {
  return Spray{.Look = Speck::Chip,
               .Color = color,
               .OtherColor = other,
               .Size = {0.12f, 0.26f},
               .Lifetime = {0.5f, 0.75f},
               .Speed = {2.5f, 4.5f},
               .Angle = kAnyAngle,
               .Spin = {-400, 400},
               .Pull = {0, -11, 0},
               .SizeOverLife = "linear 0:1 0.8:1 1:0",
               .AlphaOverLife = kSolid}
      .Fountain(40);
}

Spray Drops() {
  return Spray{.Look = Speck::Drop,
               .Color = kAzure,
               .OtherColor = kWhite,
               .Size = {0.13f, 0.22f},
               .Lifetime = {0.45f, 0.6f},
               .Speed = {2, 3.3f},
               .Pull = {0, -10, 0},
               .AlphaOverLife = kFadeLate}
      .Fountain(28, 0.12f);
}

Spray Sparks(int color, int other) {
  return {.Look = Speck::Streak,
          .Color = color,
          .OtherColor = other,
          .Size = {0.1f, 0.16f},
          .Lifetime = {0.3f, 0.5f},
          .Speed = {4, 7},
          .Pull = {0, -4, 0},
          .Drag = 3,
          .AlphaOverLife = kFadeLate,
          .Stretch = 0.16f};
}

// An opening of 0 degrees sends beams straight up. With neither pull nor drag they climb between 2
// * 0.5 = 1 and 3.2 * 0.8 = 2.56.
Spray Beams(int color) {
  return Spray{.Look = Speck::Streak,
               .Color = color,
               .OtherColor = kWhite,
               .Alpha = 0.85f,
               .Size = {0.07f, 0.14f},
               .Lifetime = {0.5f, 0.8f},
               .Speed = {2, 3.2f},
               .Stretch = 0.4f}
      .Fountain(0, 0.6f);
}

Spray Puffs(int color, int other) {
  return {.Look = Speck::Puff,
          .Color = color,
          .OtherColor = other,
          .Alpha = 0.92f,
          .Size = {0.5f, 0.8f},
          .Lifetime = {0.6f, 0.9f},
          .Speed = {1, 2},
          .Angle = {-40, 40},
          .Spin = {-50, 50},
          .Pull = {0, 1.6f, 0},
          .Drag = 4,
          .SizeOverLife = kSwell,
          .AlphaOverLife = "linear 0:0.6 0.1:1 0.5:0.9 1:0"};
}

// Start angle and spin are small so that hearts stay nearly upright: 20 degrees plus 1.4 seconds
// at 15 gives 41 at most.
Spray Hearts() {
  return Spray{.Look = Speck::Heart,
               .Color = kRosy,
               .OtherColor = kPink,
               .Size = {0.22f, 0.38f},
               .Lifetime = {1, 1.4f},
               .Speed = {0.8f, 1.4f},
               .Angle = {-20, 20},
               .Spin = {-15, 15},
               .Pull = {0, 0.8f, 0},
               .Drag = 2,
               .SizeOverLife = kPop,
               .AlphaOverLife = kSolid}
      .Fountain(55, 0.2f);
}

Spray Bubbles() {
  return {.Look = Speck::Bubble,
          .Size = {0.06f, 0.14f},
          .Lifetime = {0.5f, 0.9f},
          .Speed = {0.1f, 0.3f},
          .Pull = {0, 0.6f, 0},
          .Drag = 2,
          .SizeOverLife = kSwell};
}

Spray Leaves() {
  return {.Look = Speck::Leaf,
          .Color = kFreshLeaf,
          .OtherColor = kYellow,
          .Size = {0.28f, 0.42f},
          .Lifetime = {1.3f, 1.9f},
          .Speed = {1, 2},
          .Angle = kAnyAngle,
          .Spin = {-200, 200},
          .Pull = {0.3f, -2.2f, 0},
          .Drag = 2.2f};
}

Spray Scraps(int color, int other) {
  return Spray{.Look = Speck::Scrap,
               .Color = color,
               .OtherColor = other,
               .Size = {0.12f, 0.19f},
               .Lifetime = {1.3f, 1.9f},
               .Speed = {3.5f, 7},
               .Angle = kAnyAngle,
               .Spin = {-420, 420},
               .Pull = {0, -3.6f, 0},
               .Drag = 3,
               .AlphaOverLife = kFadeLate}
      .Fountain(42);
}

Spray Ripple(float size, int color) {
  Spray ripple = Single(Speck::Ring, size, color, 0.85f).At({0, 0.04f, 0});
  ripple.LiesFlat = true;
  ripple.SizeOverLife = "0:0.15:2:2 1:1";
  ripple.AlphaOverLife = "linear 0:1 0.4:0.9 1:0";
  return ripple;
}

Spray Glow(float size, int color) {
  Spray glow = Single(Speck::Dot, size, color, 0.45f);
  glow.SizeOverLife = kSwell;
  glow.AlphaOverLife = "linear 0:0.9 0.25:0.9 1:0";
  return glow;
}

Spray Rays(float size, int color) {
  Spray rays = Single(Speck::Rays, size, color, 1.4f);
  rays.Angle = kAnyAngle;
  rays.Spin = {25, 25};
  rays.SizeOverLife = kSwell;
  rays.AlphaOverLife = "0:0 0.25:1 0.6:1 1:0";
  return rays;
}

Spray Bang(float size, int color) {
  Spray bang = Single(Speck::Bang, size, color, 0.45f);
  bang.Angle = kAnyAngle;
  // The peak of 1 comes after a fifth of the life, at 0.09 seconds, so `size` is reached there and
  // not at the end.
  bang.SizeOverLife = "0:0.2 0.2:1 0.4:0.85 1:0.95";
  bang.AlphaOverLife = kFadeLate;
  return bang;
}

// `count` is shared among three pairs of colours and rounded down: 20 gives 6 of each, 18 in all,
// and less than 3 gives none.
Sprays Confetti(int count, const Vector3& at, float scale, float after) {
  Sprays sprays = {Scraps(kRosy, kSunny), Scraps(kAzure, kMint), Scraps(kLilac, kWhite)};
  // Scaled() comes before At(), or the place would be multiplied as well.
  for (Spray& spray : sprays) spray = spray.Burst(count / 3).Scaled(scale).At(at).After(after);
  return sprays;
}

// The second ripple starts 0.2 seconds late and lives 0.85, so the splash is over after 1.05. The
// puffs' ring is set before Scaled(), which shrinks its radius along with them.
Sprays Splash(float scale) {
  return {Ripple(1.7f).Scaled(scale), Ripple(1.1f).After(0.2f).Scaled(scale), Drops().Burst(14).Scaled(scale),
          Puffs(kWhite, kGlass).Burst(5).Living(0.35f, 0.5f).OnRing(0.1f).Scaled(scale * 0.45f)};
}

}  // namespace standins::effects
