#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "game/foundation/curves/BezierSpline.h"

// A curve in the scene, such as the course of a river or a path for fish.
class BezierSplineComponent final : public engine::Component {
 public:
  // Returns the curve in this object's local space. The first call builds it from the fields below.
  const std::shared_ptr<BezierSpline>& Spline();

  // Draws the curve for a tool that edits the scene.
  void DrawGizmos(const engine::Color& color);

  // Set by templates: a point of the curve, two control points, the next point, and so on.
  std::vector<engine::Vector3> points;
  BaseSpline::SplineWrapMode wrapMode = BaseSpline::SplineWrapMode::Once;
  BaseSpline::SplineReparamType reparamType = BaseSpline::SplineReparamType::None;
  int stepCount = 8;

 private:
  std::shared_ptr<BezierSpline> spline_ = std::make_shared<BezierSpline>();
  int drawnBuild_ = -1;
  std::vector<engine::Vector3> drawCache_;
};
