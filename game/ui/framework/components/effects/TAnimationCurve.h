#pragma once

#include "engine/math/Curve.h"
#include "engine/scene/Component.h"

#include <string_view>

// Holds a curve in a template, for example "AnimCurves/PopupExpandScale", by which pop-ups open.
class TAnimationCurve final : public engine::Component {
 public:
  engine::Curve curve;

  // Returns the curve of this template from the application's resources, or a straight line if there is none.
  static engine::Curve Load(std::string_view name);
};
