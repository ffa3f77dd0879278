#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "game/foundation/curves/BezierSpline.h"

// A curve in the scene: a river's course, a path for fish.
class BezierSplineComponent final : public engine::Component {
 public:
  // In the space of this object. Built from the fields below when it is first asked for.
  const std::shared_ptr<BezierSpline>& Spline();

  // For the editor: white as a rule, red when it is selected.
  void DrawGizmos(const engine::Color& color);

  // What templates write: a point, two that bend the way, the next point, and so on.
  std::vector<engine::Vector3> points;
  BaseSpline::SplineWrapMode wrapMode = BaseSpline::SplineWrapMode::Once;
  BaseSpline::SplineReparamType reparamType = BaseSpline::SplineReparamType::None;
  int stepCount = 8;

 private:
  std::shared_ptr<BezierSpline> spline_ = std::make_shared<BezierSpline>();
  int drawnBuild_ = -1;
  std::vector<engine::Vector3> drawCache_;
};
