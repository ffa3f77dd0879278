#pragma once

#include "engine/math/Ray.h"

#include <optional>

namespace engine {
class Camera;
}

// A source of input for the town. Each function returns an empty optional if there is nothing to report. Positions are
// pixels from the lower left corner of the screen.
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

  // TouchInputRay() returns the pointer as long as it is down.
  virtual std::optional<Pointer> TouchInputRay(const engine::Camera& camera) = 0;
  virtual std::optional<Pointer> TouchBegin(const engine::Camera& camera) = 0;
  virtual std::optional<Pointer> TouchMove(const engine::Camera& camera) = 0;
  virtual std::optional<Pointer> TouchEnd(const engine::Camera& camera) = 0;
  // Returns a factor; below 1 the player zooms in.
  virtual std::optional<float> TouchZoom() = 0;
  virtual std::optional<TwoFingers> TouchTwo() = 0;
  // Returns the angle by which the player turns the camera in this frame, in degrees.
  virtual std::optional<float> TouchRotate() = 0;
};

// One finger taps and drags, two fingers zoom and turn. During a film all input is ignored.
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
  // The last distance and angle between the two fingers, or 0.
  float zoomDistance = 0, lastAngle = 0;
  bool multiTouchAction = false;  // set by a pinch, so that the finger that stays down does not drag
  engine::Vector2 lastPos;
};

// The left button taps and drags, the wheel zooms, and the arrow keys turn. A computer may also have a touch screen:
// one finger on it works like the mouse, and two work as on a phone.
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
