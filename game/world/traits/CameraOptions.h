#pragma once

#include "engine/math/Vector.h"

// A value of the camera's setting, which counts only where it is enabled. A blend takes it the part t of the way to
// another one: Lerp gently at both ends, LerpAngle evenly and the shorter way round. At 1 it is enabled as the other
// is.
struct CameraOptionMinMax {
  void Lerp(const CameraOptionMinMax& source, float t);
  void LerpAngle(const CameraOptionMinMax& source, float t);

  bool enable = false;
  float min = 0, max = 0;
};

struct CameraOptionFloat {
  void Lerp(const CameraOptionFloat& source, float t);
  void LerpAngle(const CameraOptionFloat& source, float t);

  bool enable = false;
  float value = 0;
};

struct CameraOptionVector2 {
  // A disabled one counts as zero.
  void Lerp(const CameraOptionVector2& source, float t);

  bool enable = false;
  engine::Vector2 value;
};
