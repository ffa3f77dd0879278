#pragma once

#include "engine/math/Curve.h"
#include "engine/scene/Component.h"

#include <string_view>

// A curve on a template of its own, by which pop-ups open and close: "AnimCurves/PopupExpandScale".
class TAnimationCurve final : public engine::Component {
 public:
  engine::Curve curve;

  // That of a template among the application's resources. A straight line when there is none.
  static engine::Curve Load(std::string_view name);
};
