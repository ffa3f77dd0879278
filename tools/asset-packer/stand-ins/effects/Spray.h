#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"
#include "tools/asset-packer/stand-ins/effects/Specks.h"

#include <string>
#include <vector>

namespace standins::effects {

// One kind of particles in an effect. Vocabulary.h has functions that return the usual kinds, and the functions below
// return a changed copy:
//
//   Sparkles(kGold).Burst(12).InBall(0.5f).At({0, 1, 0}).After(0.2f)
struct Spray {
  enum class Source { Ball, Fountain, Ring, Box };

  Speck Look = Speck::Dot;
  int Color = kWhite, OtherColor = -1;
  float Alpha = 1;
  // Smallest and greatest values, as in ParticleSystem.
  Vector2 Size, Lifetime, Speed, Angle, Spin;
  Vector3 Pull;
  float Drag = 0;
  std::string SizeOverLife, AlphaOverLife;
  bool LiesFlat = false;
  float Stretch = 0;

  Source From = Source::Ball;
  Vector3 Extent, Place;
  float Opening = 0;  // for a fountain: degrees from the vertical
  int Count = 0;
  float Rate = 0, Duration = 0, Delay = 0;
  bool Loops = false, IsCarried = false, IsOnScreen = false;

  // When the particles appear: `count` at once, `count` every so many seconds, or `rate` each second. A stream with 0
  // seconds never ends. After() delays the beginning.
  Spray Burst(int count) const;
  Spray Every(float seconds, int count = 1) const;
  Spray Stream(float rate, float seconds = 0) const;
  Spray After(float seconds) const;

  // Where the particles appear. From a ball and a ring they fly outwards, from a fountain and a box upwards.
  Spray At(const Vector3& place) const;
  Spray InBall(float radius) const;
  Spray Fountain(float degrees, float radius = 0) const;
  Spray OnRing(float radius) const;
  Spray InBox(const Vector3& size) const;

  // Multiplies all lengths that were set so far.
  Spray Scaled(float factor) const;
  Spray Flying(float slowest, float fastest) const;
  Spray Living(float shortest, float longest) const;
  Spray Faint(float alpha) const;
  // Makes the particles move with the effect instead of staying behind.
  Spray Carried() const;

  // Seconds until the last particle has gone, if the spray does not loop.
  float Length() const { return Delay + Duration + Lifetime.y; }
  // Returns an object with the particle system.
  Figure Object(std::string name) const;
};

using Sprays = std::vector<Spray>;
Sprays operator+(Sprays first, const Sprays& second);

// Returns an object of this name with a child for each spray.
Figure Group(std::string name, const Sprays& sprays);
// Like Group(), but the object removes itself when the last particle has gone.
Figure Passing(std::string name, const Sprays& sprays);
// Returns the sprays with the materials for a screen.
Sprays OnScreen(Sprays sprays);

}  // namespace standins::effects
