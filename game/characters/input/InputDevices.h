#pragma once

#include "engine/math/Ray.h"

#include <optional>

namespace engine {
class Camera;
}

// Where the town's input comes from. Each question is asked once a frame, and has no answer when there is nothing to
// tell. Places on the screen are pixels from its lower left corner.
class InputBase {
 public:
  struct Pointer {
    engine::Ray ray;
    engine::Vector3 screenPos;
  };
  struct TwoFingers {
    engine::Vector3 pos0, pos1;
    bool begin0 = false, begin1 = false, end0 = false, end1 = false;
  };

  virtual ~InputBase() = default;

  // For as long as it is down.
  virtual std::optional<Pointer> TouchInputRay(const engine::Camera& camera) = 0;
  virtual std::optional<Pointer> TouchBegin(const engine::Camera& camera) = 0;
  virtual std::optional<Pointer> TouchMove(const engine::Camera& camera) = 0;
  virtual std::optional<Pointer> TouchEnd(const engine::Camera& camera) = 0;
  // Below 1 the player wants to come nearer.
  virtual std::optional<float> TouchZoom() = 0;
  virtual std::optional<TwoFingers> TouchTwo() = 0;
  // In degrees.
  virtual std::optional<float> TouchRotate() = 0;
};

// One finger taps and drags; two pinch and twist. During a film they do nothing.
class InputTouch final : public InputBase {
 public:
  std::optional<Pointer> TouchInputRay(const engine::Camera& camera) override;
  std::optional<Pointer> TouchBegin(const engine::Camera& camera) override;
  std::optional<Pointer> TouchMove(const engine::Camera& camera) override;
  std::optional<Pointer> TouchEnd(const engine::Camera& camera) override;
  std::optional<float> TouchZoom() override;
  std::optional<TwoFingers> TouchTwo() override;
  std::optional<float> TouchRotate() override;

 private:
  // Of the two fingers, in the frame before.
  float zoomDistance = 0, lastAngle = 0;
  bool multiTouchAction = false;  // the finger that is left of a pinch does not drag
  engine::Vector2 lastPos;
};

// The left button taps and drags, the wheel zooms, and the arrow keys turn. A computer may have a touch screen, too:
// one finger on it is like the mouse, and two are what they are on a phone.
class InputMouse final : public InputBase {
 public:
  std::optional<Pointer> TouchInputRay(const engine::Camera& camera) override;
  std::optional<Pointer> TouchBegin(const engine::Camera& camera) override;
  std::optional<Pointer> TouchMove(const engine::Camera& camera) override;
  std::optional<Pointer> TouchEnd(const engine::Camera& camera) override;
  std::optional<float> TouchZoom() override;
  std::optional<TwoFingers> TouchTwo() override;
  std::optional<float> TouchRotate() override;

 private:
  InputTouch fingers;
};
