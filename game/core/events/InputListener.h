#pragma once

#include <cstdint>

namespace engine {
struct Ray;
class SceneObject;
struct Vector3;
}  // namespace engine

// Whether the next listener also receives a touch. OverrideAndReturn also ignores the rest of the gesture.
enum class InputResult : std::int32_t { Fallback = 1, Override = 2, OverrideAndReturn = 4 };

// Receives the touches in the world, outside of the interface. Screen positions are in pixels from the lower left
// corner.
class InputListener {
 public:
  using Ray = engine::Ray;
  using Vector3 = engine::Vector3;

  virtual ~InputListener() = default;

  // `hitObject` is the object that was touched, or nullptr.
  virtual InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) = 0;
  virtual InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) = 0;
  virtual InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) = 0;
  // With a `zoomRate` below 1, the player wants to come nearer.
  virtual InputResult OnZoom(float zoomRate) = 0;
  virtual InputResult OnRotate(float deltaAngle) = 0;
  // Called while two fingers touch the screen. The flags tell which of them has just touched or left it.
  virtual InputResult OnTouchTwo(const Vector3& leftPos, const Vector3& rightPos, bool start0, bool start1, bool end0,
                                 bool end1) = 0;
};
