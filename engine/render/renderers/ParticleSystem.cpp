#include "engine/render/renderers/ParticleSystem.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/shapes/Vertex.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {
namespace {

// The most particles that are added at once when a system is seen again after a long time.
constexpr double kMostBirths = 5000;
// If more seconds than this pass between two frames, new particles ignore how far the object has moved.
constexpr double kLongestFrame = 0.3;

// How far a particle has flown after `age` seconds, as factors for its first velocity and for `pull`.
struct Flight {
  Flight(float age, float drag) {
    constexpr float kLeastDrag = 0.01f;  // below this value the formula is too inexact
    bool isBraked = drag >= kLeastDrag;
    speedLeft = isBraked ? std::exp(-drag * age) : 1;
    wayOfSpeed = isBraked ? (1 - speedLeft) / drag : age;
    wayOfPull = isBraked ? (age - wayOfSpeed) / drag : age * age / 2;
  }
  float speedLeft;
  float wayOfSpeed;  // also the factor for the velocity that comes from `pull`
  float wayOfPull;
};

// Fades smoke and dust in front of the thing on which a camera focuses. Drops and sparks are too small to hide it.
class ClearSight {
 public:
  explicit ClearSight(const Camera& camera)
      : focus_(camera.isOrthographic ? 0 : camera.focus),
        height_(2 * std::tan(camera.fieldOfView / 2 / kDegrees)),
        eye_(camera.object->Position()),
        ahead_(camera.object->Forward()) {}

  // Returns the opacity that is left for a particle, from 0 to 1.
  float Left(const Vector3& position, float size) const {
    constexpr float kGone = 0.7f, kWhole = 0.9f;     // parts of the distance to the focus
    constexpr float kSmall = 0.13f, kLarge = 0.23f;  // parts of the picture's height
    float distance = Dot(position - eye_, ahead_);
    if (distance <= 0 || distance >= focus_ * kWhole) return 1;
    return 1 - Clamp01((kWhole - distance / focus_) / (kWhole - kGone)) *
                   Clamp01((size / (distance * height_) - kSmall) / (kLarge - kSmall));
  }

 private:
  float focus_;
  float height_;  // height that the camera sees at a distance of 1
  Vector3 eye_, ahead_;
};

}  // namespace

float ParticleSystem::Random() const {
  seed_ = seed_ * 1664525 + 1013904223;
  return static_cast<float>(seed_ >> 8) / static_cast<float>(1 << 24);
}

template <class Call>
void ParticleSystem::ForAll(Call call) {
  for (ParticleSystem* one : object->GetComponentsInChildren<ParticleSystem>()) call(*one);
  // The search finds nothing on an inactive object.
  if (!object->IsActive()) call(*this);
}

void ParticleSystem::Awake() {
  // Each system gets its own seed, which is the same in every run.
  static std::uint32_t count = 0;
  seed_ = ++count * 2654435761u;
}

void ParticleSystem::OnEnable() {
  UsePlainMaterial();
  Renderer::OnEnable();
  if (!std::exchange(isOnlyHidden_, false) && playOnAwake) PlayAlone();
}

void ParticleSystem::OnDisable() {
  Renderer::OnDisable();
  isOnlyHidden_ = object->IsActive();
  if (isOnlyHidden_) return;
  isPlaying_ = false;
  ClearAlone();
}

void ParticleSystem::Play() {
  ForAll([](ParticleSystem& one) { one.PlayAlone(); });
}
void ParticleSystem::Stop() {
  ForAll([](ParticleSystem& one) { one.StopAlone(); });
}
void ParticleSystem::Clear() {
  ForAll([](ParticleSystem& one) { one.ClearAlone(); });
}
bool ParticleSystem::IsAlive() const {
  if (IsAliveAlone()) return true;
  auto below = object->GetComponentsInChildren<ParticleSystem>();
  return std::ranges::any_of(below, [](auto* one) { return one->IsAliveAlone(); });
}

bool ParticleSystem::IsPlaying() const { return isPlaying_ && (loop || Clock::Time() < started_ + duration); }

void ParticleSystem::PlayAlone() {
  if (IsPlaying()) return;
  isPlaying_ = true;
  started_ = Clock::Time() + startDelay;
  caughtUp_ = started_;
  owed_ = nextRound_ = 0;
  place_.reset();
}

void ParticleSystem::StopAlone() {
  if (!isPlaying_) return;
  CatchUp();
  isPlaying_ = false;
  overAt_ = 0;
  for (const Particle& particle : particles_) overAt_ = std::max(overAt_, particle.born + particle.lifetime);
}

void ParticleSystem::ClearAlone() {
  CatchUp();
  particles_.clear();
  overAt_ = 0;
}

void ParticleSystem::SetEmitting(bool isEmitting) {
  if (isEmitting == isEmitting_) return;
  CatchUp();
  isEmitting_ = isEmitting;
}

bool ParticleSystem::IsAliveAlone() const {
  if (!isPlaying_) return Clock::Time() < overAt_;
  return loop || Clock::Time() < started_ + duration + LongestLife();
}

int ParticleSystem::ParticleCount() const {
  CatchUp();
  return static_cast<int>(particles_.size());
}

void ParticleSystem::CatchUp() const {
  double now = Clock::Time();
  std::erase_if(particles_, [&](const Particle& p) { return now >= p.born + p.lifetime; });
  if (!isPlaying_ || now < caughtUp_) return;
  // Skips particles that have appeared and disappeared since the last call.
  double before = std::exchange(caughtUp_, now), from = std::max(before, now - LongestLife());
  Vector3 place = object->Position();
  Vector3 moved = !isLocal && place_ && now - before < kLongestFrame ? place - *place_ : Vector3();
  place_ = place;
  AddBursts(now);
  AddStream(from, loop ? now : std::min(now, started_ + duration), moved);
}

void ParticleSystem::AddBursts(double now) const {
  auto roundAt = [&](double time) { return loop && duration > 0 ? std::floor((time - started_) / duration) : 0; };
  double first = std::max(std::exchange(nextRound_, roundAt(now) + 1), roundAt(now - LongestLife()));
  if (!isEmitting_ || burst <= 0) return;
  for (double round = first; round < nextRound_; round++) {
    for (int i = 0; i < burst; i++) {
      if (!Add(started_ + round * duration)) return;
    }
  }
}

void ParticleSystem::AddStream(double from, double until, const Vector3& moved) const {
  if (!isEmitting_ || until <= from) return;
  owed_ = std::min(owed_ + (until - from) * rate, kMostBirths);
  int count = static_cast<int>(owed_);
  owed_ -= count;
  for (int i = 0; i < count; i++) {
    // Spreads the particles over the way that the object has moved, so that a trail has no gaps even if frames are
    // slow.
    float part = (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
    if (!Add(from + (until - from) * part, moved * (part - 1))) return;
  }
}

bool ParticleSystem::Add(double when, const Vector3& shift) const {
  if (static_cast<int>(particles_.size()) >= maxParticles) return false;
  Particle particle = Bear(when);
  particle.position += shift;
  if (Clock::Time() < when + particle.lifetime) particles_.push_back(particle);
  return true;
}

float ParticleSystem::Scale() const {
  Vector3 scale = object->WorldScale();
  return std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
}

ParticleSystem::Particle ParticleSystem::Bear(double when) const {
  auto between = [&](Vector2 range) { return range.x + (range.y - range.x) * Random(); };
  auto sphere = [&] {
    float height = Random() * 2 - 1, angle = Random() * 2 * kPi, flat = std::sqrt(1 - height * height);
    return Vector3(std::cos(angle) * flat, height, std::sin(angle) * flat);
  };
  Vector3 position, way = Vector3::Forward();
  if (shape == Shape::Sphere) {
    way = sphere();
    position = way * (shapeSize.x * std::cbrt(Random()));
  } else if (shape == Shape::Box) {
    position = Vector3(Random() - 0.5f, Random() - 0.5f, Random() - 0.5f) * shapeSize;
  } else if (shape == Shape::Circle) {
    float angle = Random() * 2 * kPi;
    way = {std::cos(angle), std::sin(angle), 0};
    position = way * shapeSize.x;
  } else if (shape == Shape::Cone) {
    float angle = Random() * 2 * kPi, out = std::sqrt(Random());
    Vector3 side(std::cos(angle), std::sin(angle), 0);
    position = side * (out * shapeSize.x);
    way = (Vector3::Forward() + side * (out * std::tan(coneAngle / kDegrees))).Normalized();
  }
  Vector3 velocity = way * between(speed);
  if (!isLocal) {
    position = object->PointToWorld(position);
    velocity = object->ToWorld().Direction(velocity);
  }
  Color tint = otherColor.r < 0 ? color : Lerp(color, otherColor, Random()).WithAlpha(color.a);
  return {when,          position, velocity, between(lifetime), between(size), between(startAngle),
          between(spin), Scale(),  tint};
}

Bounds ParticleSystem::WorldBounds() const {
  // Contains the places where particles appear and where the present ones appeared, and everything within the farthest
  // flight from there.
  Bounds bounds{object->Position(), {}};
  float scale = Scale();
  bounds.extents = Vector3::One() * (shapeSize.Length() * scale);
  if (!isLocal) {
    for (const Particle& particle : particles_) bounds.Encapsulate(particle.position);
  }
  Flight flight(LongestLife(), drag);
  float fastest = std::max(std::abs(speed.x), std::abs(speed.y)), growth = 1;
  for (const Curve::Key& key : sizeOverLife.Keys()) growth = std::max(growth, key.value);
  bounds.extents += Vector3::One() * ((fastest * flight.wayOfSpeed + std::max(size.x, size.y) * growth) * scale);
  bounds.Encapsulate(Bounds{bounds.center + pull * (flight.wayOfPull * scale), bounds.extents});
  return bounds;
}

void ParticleSystem::BuildGeometry(Geometry& geometry, const Camera& camera) const {
  CatchUp();
  double now = Clock::Time();
  Quaternion view = camera.object->Rotation();
  Vector3 right = view * Vector3::Right(), up = view * Vector3::Up(), ahead = view * Vector3::Forward();
  const ClearSight sight(camera);
  if (facing == Facing::Ground) {
    right = Vector3::Right();
    up = Vector3::Forward();
  }
  std::uint32_t normal = Vertex::PackNormal(-ahead);
  int columns = std::max(static_cast<int>(frames.x), 1), rows = std::max(static_cast<int>(frames.y), 1);
  float scaleNow = Scale();
  for (const Particle& particle : particles_) {
    auto age = static_cast<float>(now - particle.born);
    float part = Clamp01(age / particle.lifetime);
    Flight flight(age, drag);
    Vector3 position = particle.position + particle.velocity * flight.wayOfSpeed;
    Vector3 velocity = particle.velocity * flight.speedLeft;
    if (isLocal) {
      position = object->PointToWorld(position);
      velocity = object->ToWorld().Direction(velocity);
    }
    float scale = isLocal ? scaleNow : particle.scale;
    position += pull * (flight.wayOfPull * scale);
    velocity += pull * (flight.wayOfSpeed * scale);
    float half = particle.size * scale / 2 * (sizeOverLife.Keys().empty() ? 1 : sizeOverLife.At(part));
    float turn = (particle.angle + particle.spin * age) / kDegrees;
    Vector3 x = (right * std::cos(turn) + up * std::sin(turn)) * half,
            y = (up * std::cos(turn) - right * std::sin(turn)) * half;
    if (facing == Facing::Stretched) {
      y = velocity * (stretch / 2);
      x = Cross(velocity, ahead).Normalized() * half;
    }
    Color tint = particle.color;
    constexpr float kFade = 0.15f;  // part of its life in which a particle fades in, and out
    tint.a *= alphaOverLife.Keys().empty() ? Clamp01(std::min(part, 1 - part) / kFade) : alphaOverLife.At(part);
    tint.a *= sight.Left(position, half * 2);
    std::uint32_t packed = PackColor(tint);

    int frame = std::min(static_cast<int>(part * static_cast<float>(columns * rows)), columns * rows - 1);
    Vector2 cell{1 / static_cast<float>(columns), 1 / static_cast<float>(rows)};
    Vector2 corner =
        cell * Vector2{static_cast<float>(frame % columns), static_cast<float>(rows - 1 - frame / columns)};
    auto first = static_cast<std::uint32_t>(geometry.vertices.size());
    geometry.vertices.push_back({position - x - y, normal, corner, packed});
    geometry.vertices.push_back({position - x + y, normal, corner + Vector2{0, cell.y}, packed});
    geometry.vertices.push_back({position + x + y, normal, corner + cell, packed});
    geometry.vertices.push_back({position + x - y, normal, corner + Vector2{cell.x, 0}, packed});
    for (std::uint32_t index : {0, 1, 2, 0, 2, 3}) geometry.indices.push_back(first + index);
  }
  geometry.pieces = {static_cast<std::uint32_t>(geometry.indices.size())};
}

}  // namespace engine
