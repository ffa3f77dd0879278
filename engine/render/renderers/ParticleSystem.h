#pragma once

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/render/renderers/Renderer.h"

#include <algorithm>
#include <cstdint>
#include <optional>
#include <vector>

namespace engine {

// Many small pictures that appear, fly and fade: rain, dust under the feet, sparkles. The particles are computed from
// the time and from the object's position when each appeared, so the system costs nothing while no camera sees it, and
// ends at the right moment even if nothing is drawn. All lengths grow with the object's scale, so that an effect can be
// used both in the town and in the interface. When the object becomes inactive, the system is stopped and cleared.
class ParticleSystem final : public Renderer {
 public:
  enum class Shape { Point, Sphere, Box, Cone, Circle };
  enum class Facing { Camera, Ground, Stretched };  // Stretched: along the particle's way, as for drops of rain

  // Settings. Each particle gets a random value from the ranges `lifetime`, `speed`, `size`, `startAngle` and `spin`.
  float duration = 5;  // seconds of one round
  bool loop = true;
  bool playOnAwake = true;
  float startDelay = 0;
  Vector2 lifetime{5, 5};
  Vector2 speed{5, 5};
  Vector2 size{1, 1};
  Vector2 startAngle;             // degrees
  Vector2 spin;                   // degrees a second
  Color color;                    // changes apply to new particles only
  Color otherColor{-1, 0, 0, 0};  // if set, particles get colours from `color` to this, with the opacity of `color`
  Vector3 pull;                   // acceleration along the world's axes, by gravity and wind
  float drag = 0;                 // air resistance: in the end a particle flies at pull / drag
  float rate = 10;                // new particles per second
  int burst = 0;                  // new particles at the start of each round
  int maxParticles = 1000;
  Shape shape = Shape::Cone;
  Vector3 shapeSize{1, 1, 1};  // of a box; for other shapes, x is the radius
  float coneAngle = 25;        // degrees
  bool isLocal = false;        // particles move along with the object
  Facing facing = Facing::Camera;
  float stretch = 0.05f;  // length of a stretched particle, in seconds of its flight
  Curve sizeOverLife;     // without keys, the size stays the same
  Curve alphaOverLife;    // without keys, particles fade in and out softly
  Vector2 frames{1, 1};   // columns and rows of pictures in the texture, shown in turn during a particle's life

  // These functions also apply to the particle systems below the object.
  void Play();
  void Stop();  // no new particles appear; the others fly on
  void Clear();
  bool IsAlive() const;  // the system is playing or has particles left

  bool IsPlaying() const;
  // While this is false, the system plays on but adds no particles.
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
    Vector3 position, velocity;  // in the world, or in the object's space if isLocal
    float lifetime, size, angle, spin;
    float scale;  // of the object when the particle appeared
    Color color;
  };
  void BuildGeometry(Geometry& geometry, const Camera& camera) const override;
  std::uint64_t ShapeVersion() const override { return 0; }
  bool FacesCamera() const override { return true; }

  template <class Call>
  void ForAll(Call call);
  void PlayAlone();
  void StopAlone();
  void ClearAlone();
  bool IsAliveAlone() const;
  // Adds the particles that have appeared since the last call and still exist.
  void CatchUp() const;
  void AddBursts(double now) const;
  void AddStream(double from, double until, const Vector3& moved) const;
  // Returns false if there is no room for more particles.
  bool Add(double when, const Vector3& shift = {}) const;
  Particle Bear(double when) const;
  float LongestLife() const { return std::max(lifetime.x, lifetime.y); }
  float Scale() const;
  float Random() const;

  mutable std::vector<Particle> particles_;
  mutable double caughtUp_ = 0;           // time until which particles were added
  mutable std::optional<Vector3> place_;  // position of the object at `caughtUp_`
  mutable double owed_ = 0;               // fraction of a particle that is left for the next call
  mutable double nextRound_ = 0;          // first round whose burst is still to come
  mutable std::uint32_t seed_ = 1;
  double started_ = 0;
  double overAt_ = 0;  // after Stop: when the last particle disappears
  bool isPlaying_ = false, isEmitting_ = true;
  bool isOnlyHidden_ = false;  // disabled on an active object, so it continues without being drawn
};

}  // namespace engine
