#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <vector>

namespace engine {

class Camera;
class SceneObject;

// The top of an interface. Everything below it is measured in points, with the middle of the screen at the root's
// object and y going up. The root decides how many points the screen is high; the width follows from the screen's
// shape. The first camera below the root is fitted to the screen.
class InterfaceRoot final : public Component {
 public:
  // The height of the screen in points. With 0, a point is a pixel.
  int height = 720;
  // The screen is at least this many points wide. On a narrow screen, the height in points grows for that.
  int leastWidth = 0;

  // Returns the present height of the screen in points.
  int ActiveHeight() const;
  Vector2 ScreenSize() const;
  float PixelsPerPoint() const;
  // Returns the camera that shows the interface: the first one below the root, or nullptr.
  engine::Camera* Camera() const;

  // Raised after the size of the screen has changed and the roots have adapted to it.
  static Event& OnScreenResize();
  // Returns the root above an object, active or not; nullptr if there is none.
  static InterfaceRoot* Of(const SceneObject& object);
  // Returns the active roots.
  static const std::vector<InterfaceRoot*>& All();
  // Returns how many pixels a point has for this object. Without a root, the screen counts as 720 points high.
  static float PixelsPerPoint(const SceneObject& object);

  void OnEnable() override;
  void OnDisable() override;
  // Makes the camera's view as high as the screen is in points.
  void FitCamera() const;
  // Returns whether the size of the screen in points has changed since the last call.
  bool TakeResize();

 private:
  Vector2 knownSize_;
  mutable Ref<engine::Camera> camera_;
};

}  // namespace engine
