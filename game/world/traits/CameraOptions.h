#pragma once

#include "engine/math/Vector.h"

// A value of the camera's setting, which counts only where it is enabled.
struct CameraOptionMinMax {
  bool enable = false;
  float min = 0, max = 0;
};

struct CameraOptionFloat {
  bool enable = false;
  float value = 0;
};

struct CameraOptionVector2 {
  bool enable = false;
  engine::Vector2 value;
};
