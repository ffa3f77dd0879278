#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <vector>

namespace engine {

class Camera;
class SceneObject;

// The top of an interface: everything below it is measured in points, with the middle of the screen at its object and y
// going up. The screen is always as many points high as the root says, and as wide as it happens to be. It fits the
// camera below it to that.
class InterfaceRoot final : public Component {
 public:
  // 0 for as many points as the screen has pixels.
  int height = 720;
  // Where the screen is narrower than so many points, it is that much higher instead.
  int leastWidth = 0;

  // How many points the screen is high at this moment.
  int ActiveHeight() const;
  Vector2 ScreenSize() const;
  float PixelsPerPoint() const;
  // What sees it: the first camera below.
  engine::Camera* Camera() const;

  // Raised when the size of the screen has changed, after the roots have taken it over.
  static Event& OnScreenResize();
  // The nearest one above an object, active or not.
  static InterfaceRoot* Of(const SceneObject& object);
  // The active ones.
  static const std::vector<InterfaceRoot*>& All();
  // How many pixels a point has there; without a root as with 720 points.
  static float PixelsPerPoint(const SceneObject& object);

  void OnEnable() override;
  void OnDisable() override;
  // The camera sees exactly the screen.
  void FitCamera() const;
  // Whether the screen has another size in points than when this was asked last.
  bool TakeResize();

 private:
  Vector2 knownSize_;
  mutable Ref<engine::Camera> camera_;
};

}  // namespace engine
