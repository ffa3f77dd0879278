/*
 * Emits particles and turns them into quads without a step for each frame. A particle keeps what
 * it had at birth, and Draw works out its place, size and colour from its age. Births are made up
 * in CatchUp, which fills the time since caughtUp_ when somebody draws, counts, stops or switches
 * emission. Stopping and switching catch up first, so that the time gone by counts under the old
 * state. Play, Stop and Clear also reach the systems below the object.
 */
#include "engine/render/ParticleSystem.h"

#include "engine/platform/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/Vertex.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// A fresh look at a system that nobody saw for long brings forth no more than this at once.
constexpr double kMostBirths = 5000;

}  // namespace

float ParticleSystem::Random() const {
  // Dropping the low 8 bits of a 32-bit seed leaves 24, which a float holds exactly, so the result
  // runs from 0 to just below 1.
  seed_ = seed_ * 1664525 + 1013904223;
  return static_cast<float>(seed_ >> 8) / static_cast<float>(1 << 24);
}

template <class Call>
void ParticleSystem::ForAll(Call call) {
  for (ParticleSystem* one : object->GetComponentsInChildren<ParticleSystem>()) call(*one);
  // On an inactive object the search finds nothing.
  if (!object->IsActive()) call(*this);
}

void ParticleSystem::Awake() { seed_ = static_cast<std::uint32_t>(reinterpret_cast<std::uintptr_t>(this) >> 4); }

void ParticleSystem::OnEnable() {
  UsePlainMaterial();
  Renderer::OnEnable();
  if (playOnAwake) PlayAlone();
}

void ParticleSystem::Play() {
  ForAll([](ParticleSystem& one) { one.PlayAlone(); });
}
void ParticleSystem::Stop() {
  ForAll([](ParticleSystem& one) { one.StopAlone(); });
}
void ParticleSystem::Clear() {
  ForAll([](ParticleSystem& one) {
    one.particles_.clear();
    // The time up to now counts as done, so its births don't turn up at the next catch-up.
    one.caughtUp_ = Clock::Time();
    if (!one.isPlaying_) one.stopped_ = -1e9;  // nothing of it lives on
  });
}
bool ParticleSystem::IsAlive() const {
  if (IsAliveAlone()) return true;
  auto below = object->GetComponentsInChildren<ParticleSystem>();
  return std::ranges::any_of(below, [](auto* one) { return one->IsAliveAlone(); });
}

// isPlaying_ stays true when a system that doesn't loop runs out, so the time decides, and Play
// can start it again without a Stop.
bool ParticleSystem::IsPlaying() const { return isPlaying_ && (loop || Clock::Time() < started_ + duration); }

void ParticleSystem::PlayAlone() {
  if (IsPlaying()) return;
  isPlaying_ = true;
  started_ = Clock::Time() + startDelay;
  caughtUp_ = started_;
  owed_ = burst;
}

void ParticleSystem::StopAlone() {
  if (!isPlaying_) return;
  // Must come before isPlaying_ is cleared, since CatchUp gives a stopped system no births.
  CatchUp();
  isPlaying_ = false;
  // A system that ran out earlier ended then: started at 10 with a duration of 5 and stopped at
  // 20, it gets 15.
  stopped_ = loop ? Clock::Time() : std::min(Clock::Time(), started_ + duration);
}

void ParticleSystem::SetEmitting(bool isEmitting) {
  if (isEmitting == isEmitting_) return;
  CatchUp();
  isEmitting_ = isEmitting;
}

bool ParticleSystem::IsAliveAlone() const {
  double longest = std::max(lifetime.x, lifetime.y);
  if (!isPlaying_) return Clock::Time() < stopped_ + longest;
  return loop || Clock::Time() < started_ + duration + longest;
}

int ParticleSystem::ParticleCount() const {
  CatchUp();
  return static_cast<int>(particles_.size());
}

void ParticleSystem::CatchUp() const {
  double now = Clock::Time();
  std::erase_if(particles_, [&](const Particle& p) { return now >= p.born + p.lifetime; });
  if (!isPlaying_ || now < caughtUp_) return;
  double until = loop ? now : std::min(now, started_ + duration);
  // Moves on even while emission is off, so that switching it on doesn't bring the births of the
  // pause.
  double from = std::exchange(caughtUp_, now);
  // Who was born and has died meanwhile does not matter.
  from = std::max(from, now - std::max(lifetime.x, lifetime.y));
  if (!isEmitting_ || until < from) return;

  auto rounds = [&](double time) { return duration > 0 ? std::floor((time - started_) / duration) : 0; };
  // One burst for each round begun since: with a duration of 5, going from 9.9 to 10.1 after the
  // start crosses one border.
  if (loop) owed_ += burst * (rounds(until) - rounds(from));
  int sudden = static_cast<int>(owed_);
  // The fraction is carried over, so that low rates work with short frames: 0.4 owed plus 0.1
  // seconds at 17 makes 2.1, so 2 are born and 0.1 stays.
  owed_ = std::min(owed_ + (until - from) * rate, kMostBirths);
  int count = static_cast<int>(owed_);
  owed_ -= count;
  for (int i = 0; i < count && static_cast<int>(particles_.size()) < maxParticles; i++) {
    // The sudden ones are born where the stretch begins, the others evenly over it: 4 of them at
    // 0, 1/4, 1/2 and 3/4.
    double part = i < sudden || count == sudden ? 0 : static_cast<double>(i - sudden) / (count - sudden);
    Particle particle = Bear(from + (until - from) * part);
    if (now < particle.born + particle.lifetime) particles_.push_back(particle);
  }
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
    // The cube root fills the ball evenly; without it the particles would crowd in the middle.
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
    // Leans outward more towards the rim: straight ahead in the middle, by coneAngle at the edge.
    way = (Vector3::Forward() + side * (out * std::tan(coneAngle / kDegrees))).Normalized();
  }
  Vector3 velocity = way * between(speed);
  // World particles are placed once and stay behind when the object moves; local ones are
  // converted in Draw and follow it.
  if (!isLocal) {
    position = object->PointToWorld(position);
    velocity = object->ToWorld().Direction(velocity);
  }
  return {when, position, velocity, between(lifetime), between(size), between(startAngle), between(spin), Random()};
}

Bounds ParticleSystem::WorldBounds() const {
  // As far as a particle can get.
  float life = std::max(lifetime.x, lifetime.y), fast = std::max(speed.x, speed.y);
  Vector3 drift = pull * (life * life / 2);
  float reach = fast * life + shapeSize.Length() + std::max(size.x, size.y);
  Vector3 scale = object->WorldScale();
  reach *= std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
  Bounds bounds{object->Position(), Vector3::One() * reach};
  // The pull's share only grows with age, so the boxes without drift and with full drift enclose
  // the way between. Draw adds the pull unscaled, hence drift is unscaled too.
  bounds.Encapsulate(Bounds{object->Position() + drift, bounds.extents});
  return bounds;
}

void ParticleSystem::Draw(Surface& surface, const Camera& camera) const {
  CatchUp();
  double now = Clock::Time();
  Quaternion view = camera.object->Rotation();
  Vector3 right = view * Vector3::Right(), up = view * Vector3::Up(), ahead = view * Vector3::Forward();
  if (facing == Facing::Ground) {
    right = Vector3::Right();
    up = Vector3::Forward();
  }
  std::uint32_t normal = Vertex::PackNormal(-ahead);
  int columns = std::max(static_cast<int>(frames.x), 1), rows = std::max(static_cast<int>(frames.y), 1);
  for (const Particle& particle : particles_) {
    auto age = static_cast<float>(now - particle.born);
    float part = Clamp01(age / particle.lifetime);
    Vector3 position = particle.position + particle.velocity * age, velocity = particle.velocity + pull * age;
    if (isLocal) {
      position = object->PointToWorld(position);
      velocity = object->ToWorld().Direction(velocity);
    }
    position += pull * (age * age / 2);
    float half = particle.size / 2 * (sizeOverLife.Keys().empty() ? 1 : sizeOverLife.At(part));
    float turn = (particle.angle + particle.spin * age) / kDegrees;
    Vector3 x = (right * std::cos(turn) + up * std::sin(turn)) * half,
            y = (up * std::cos(turn) - right * std::sin(turn)) * half;
    if (facing == Facing::Stretched) {
      // The length comes from the speed, not the size: speed 4 with a stretch of 0.5 makes 2. The
      // size sets only the width.
      y = velocity * (stretch / 2);
      x = Cross(velocity, ahead).Normalized() * half;
    }
    Color tint = otherColor.r < 0 ? color : Lerp(color, otherColor, particle.tint);
    constexpr float kFade = 0.15f;  // of the life
    // Without a curve it fades in and out: at 0.075 of the life the alpha is halved.
    tint.a *= alphaOverLife.Keys().empty() ? Clamp01(std::min(part, 1 - part) / kFade) : alphaOverLife.At(part);
    std::uint32_t packed = PackColor(tint);

    // A part of 1 would give a frame past the last, hence the limit. Frames start in the row with
    // the highest v: with 4 columns and 2 rows, 0.6 gives frame 4, the first of the lower row.
    int frame = std::min(static_cast<int>(part * static_cast<float>(columns * rows)), columns * rows - 1);
    Vector2 cell{1 / static_cast<float>(columns), 1 / static_cast<float>(rows)};
    Vector2 corner =
        cell * Vector2{static_cast<float>(frame % columns), static_cast<float>(rows - 1 - frame / columns)};
    auto first = static_cast<std::uint32_t>(surface.vertices.size());
    surface.vertices.push_back({position - x - y, normal, corner, packed});
    surface.vertices.push_back({position - x + y, normal, corner + Vector2{0, cell.y}, packed});
    surface.vertices.push_back({position + x + y, normal, corner + cell, packed});
    surface.vertices.push_back({position + x - y, normal, corner + Vector2{cell.x, 0}, packed});
    for (std::uint32_t index : {0, 1, 2, 0, 2, 3}) surface.indices.push_back(first + index);
  }
  surface.pieces = {static_cast<std::uint32_t>(surface.indices.size())};
}

}  // namespace engine
