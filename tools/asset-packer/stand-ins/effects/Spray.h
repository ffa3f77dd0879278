#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"
#include "tools/asset-packer/stand-ins/effects/Specks.h"

#include <string>
#include <vector>

namespace standins::effects {

// One kind of particles in an effect: a word of Vocabulary.h, and what is said of it.
//
//   Sparkles(kGold).Burst(12).InBall(0.5f).At({0, 1, 0}).After(0.2f)
struct Spray {
  enum class Source { Ball, Fountain, Ring, Box };

  Speck Look = Speck::Dot;
  int Color = kWhite, OtherColor = -1;
  float Alpha = 1;
  // Ranges, as ParticleSystem has them.
  Vector2 Size, Lifetime, Speed, Angle, Spin;
  Vector3 Pull;
  float Drag = 0;
  std::string SizeOverLife, AlphaOverLife;
  bool LiesFlat = false;
  float Stretch = 0;

  Source From = Source::Ball;
  Vector3 Extent, Place;
  float Opening = 0;  // of a fountain, in degrees from the vertical
  int Count = 0;
  float Rate = 0, Duration = 0, Delay = 0;
  bool Loops = false, IsCarried = false, IsOnScreen = false;

  // When they are born: so many at once, so many again and again, or so many a second, without end unless said.
  Spray Burst(int count) const;
  Spray Every(float seconds, int count = 1) const;
  Spray Stream(float rate, float seconds = 0) const;
  Spray After(float seconds) const;

  // Where. From a ball and a ring they fly outwards, from a fountain and a box upwards.
  Spray At(const Vector3& place) const;
  Spray InBall(float radius) const;
  Spray Fountain(float degrees, float radius = 0) const;
  Spray OnRing(float radius) const;
  Spray InBox(const Vector3& size) const;

  // All lengths that were said so far.
  Spray Scaled(float factor) const;
  Spray Flying(float slowest, float fastest) const;
  Spray Living(float shortest, float longest) const;
  Spray Faint(float alpha) const;
  // They move with the effect instead of staying behind.
  Spray Carried() const;

  // Seconds until the last of them has died, when it does not loop.
  float Length() const { return Delay + Duration + Lifetime.y; }
  // An object with the particle system.
  Figure Object(std::string name) const;
};

using Sprays = std::vector<Spray>;
Sprays operator+(Sprays first, const Sprays& second);

// One object for each below one of this name.
Figure Group(std::string name, const Sprays& sprays);
// The same, which removes itself when all is over.
Figure Passing(std::string name, const Sprays& sprays);
// The same for a screen.
Sprays OnScreen(Sprays sprays);

}  // namespace standins::effects
