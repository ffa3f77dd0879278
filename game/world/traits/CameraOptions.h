#pragma once

#include "engine/math/Vector.h"

// A range in the camera's settings, which is only used if it is enabled. Lerp() and LerpAngle() move it by the part `t`
// towards `source`. Lerp() is slow at both ends; LerpAngle() is even, and takes the shorter way round. At t = 1 they
// also copy `enable`.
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
  // A disabled value counts as zero.
  void Lerp(const CameraOptionVector2& source, float t);

  bool enable = false;
  engine::Vector2 value;
};
