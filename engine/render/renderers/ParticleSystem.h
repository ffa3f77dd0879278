#pragma once

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/render/renderers/Renderer.h"

#include <algorithm>
#include <cstdint>
#include <optional>
#include <vector>

namespace engine {

// Many small pictures that are born, fly and fade: rain, dust under the feet, sparkles. All that it does follows from
// the time and from where it stood when a particle was born, so that it takes no time while no camera sees it, and is
// over at the right moment even without a picture. All its lengths grow with its object's scale, so that one effect
// serves in the town and in the interface. When its object becomes inactive it is stopped and cleared.
class ParticleSystem final : public Renderer {
 public:
  enum class Shape { Point, Sphere, Box, Cone, Circle };
  enum class Facing { Camera, Ground, Stretched };  // Stretched: along its way, as drops of rain

  // How it is made. Ranges go from the first to the second number.
  float duration = 5;  // seconds of one round
  bool loop = true;
  bool playOnAwake = true;
  float startDelay = 0;
  Vector2 lifetime{5, 5};
  Vector2 speed{5, 5};
  Vector2 size{1, 1};
  Vector2 startAngle;             // degrees
  Vector2 spin;                   // degrees a second
  Color color;                    // a change is for those that are born after it
  Color otherColor{-1, 0, 0, 0};  // when given, each has a colour between the two, as opaque as the first
  Vector3 pull;                   // how the speed changes a second, along the world's axes: gravity and wind
  float drag = 0;                 // how the air brakes: in the end a particle flies at pull / drag
  float rate = 10;                // born a second
  int burst = 0;                  // born at once, at the start of each round
  int maxParticles = 1000;
  Shape shape = Shape::Cone;
  Vector3 shapeSize{1, 1, 1};  // of the box; otherwise x is the radius
  float coneAngle = 25;        // degrees
  bool isLocal = false;        // flies on with its object
  Facing facing = Facing::Camera;
  float stretch = 0.05f;  // seconds of its way that a stretched one covers
  Curve sizeOverLife;     // without keys it keeps its size
  Curve alphaOverLife;    // without keys it fades in and out softly
  Vector2 frames{1, 1};   // columns and rows of pictures in the texture, shown in turn over the life

  // These count for the particle systems below its object, too.
  void Play();
  void Stop();  // no more are born; those that live fly on
  void Clear();
  bool IsAlive() const;  // playing, or some still live

  bool IsPlaying() const;
  // Switched off, it plays on and brings forth nothing.
  bool IsEmitting() const { return isEmitting_; }
  void SetEmitting(bool isEmitting);
  int ParticleCount() const;

  Bounds WorldBounds() const override;
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  struct Particle {
    double born;
    Vector3 position, velocity;  // in the world, or below the object
    float lifetime, size, angle, spin;
    float scale;  // of the object, when it was born
    Color color;
  };
  void Draw(Surface& surface, const Camera& camera) const override;
  std::uint64_t ShapeVersion() const override { return 0; }
  bool FacesCamera() const override { return true; }

  template <class Call>
  void ForAll(Call call);
  void PlayAlone();
  void StopAlone();
  void ClearAlone();
  bool IsAliveAlone() const;
  // Brings forth what was born since the last time, as far as it still lives.
  void CatchUp() const;
  void AddBursts(double now) const;
  void AddStream(double from, double until, const Vector3& moved) const;
  // False when there is no room for more.
  bool Add(double when, const Vector3& shift = {}) const;
  Particle Bear(double when) const;
  float LongestLife() const { return std::max(lifetime.x, lifetime.y); }
  float Scale() const;
  float Random() const;

  mutable std::vector<Particle> particles_;
  mutable double caughtUp_ = 0;           // until when all were born
  mutable std::optional<Vector3> place_;  // where it stood then
  mutable double owed_ = 0;               // the fraction of a particle that is still to be born
  mutable double nextRound_ = 0;          // the first whose burst is still to come
  mutable std::uint32_t seed_ = 1;
  double started_ = 0;
  double overAt_ = 0;  // once it is stopped: when the last of them has died
  bool isPlaying_ = false, isEmitting_ = true;
  bool isOnlyHidden_ = false;  // switched off on an active object, and going on unseen
};

}  // namespace engine
