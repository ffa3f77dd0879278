#pragma once

#include <cstdint>

namespace engine {
struct Ray;
class SceneObject;
struct Vector3;
}  // namespace engine

// Whether a touch goes on to the next listener. With OverrideAndReturn the rest of the gesture is ignored, too.
enum class InputResult : std::int32_t { Fallback = 1, Override = 2, OverrideAndReturn = 4 };

// Hears what fingers do in the world, beside the interface. Places on the screen are pixels from its lower left corner.
class InputListener {
 public:
  using Ray = engine::Ray;
  using Vector3 = engine::Vector3;

  virtual ~InputListener() = default;

  // With the object that was hit, if any.
  virtual InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) = 0;
  virtual InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) = 0;
  virtual InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) = 0;
  // Below 1 the player wants to come nearer.
  virtual InputResult OnZoom(float zoomRate) = 0;
  virtual InputResult OnRotate(float deltaAngle) = 0;
  // Where two fingers are, and which of them have just come or gone.
  virtual InputResult OnTouchTwo(const Vector3& leftPos, const Vector3& rightPos, bool start0, bool start1, bool end0,
                                 bool end1) = 0;
};
