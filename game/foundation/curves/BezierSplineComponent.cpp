#include "game/foundation/curves/BezierSplineComponent.h"

#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/Declare.h"

ENUM_NAMES(BaseSpline::SplineWrapMode, Once, Repeat, PingPong, Loop)
ENUM_NAMES(BaseSpline::SplineReparamType, None, Simple, RungeKutta)

static const engine::Declares<BezierSplineComponent> declaredBezierSplineComponent(
    "BezierSplineComponent", [](auto& type) {
      type.Field("points", &BezierSplineComponent::points);
      type.Field("wrapMode", &BezierSplineComponent::wrapMode);
      type.Field("reparamType", &BezierSplineComponent::reparamType);
      type.Field("stepCount", &BezierSplineComponent::stepCount);
    });

const std::shared_ptr<BezierSpline>& BezierSplineComponent::Spline() {
  if (spline_->BuildNum() == 0) {
    spline_->Points = points;
    spline_->WrapMode = wrapMode;
    spline_->ReparamType = reparamType;
    spline_->SetStepCount(stepCount);
    spline_->Build();
  }
  return spline_;
}

void BezierSplineComponent::DrawGizmos(const engine::Color& color) {
  auto& spline = *Spline();
  if (spline.GetSegmentCount() == 0) return;
  if (drawnBuild_ != spline.BuildNum()) {
    drawCache_ = spline.GenerateDrawPoints(16);
    drawnBuild_ = spline.BuildNum();
  }
  for (std::size_t i = 1; i < drawCache_.size(); i++) {
    engine::Gizmos::DrawLine(object->PointToWorld(drawCache_[i - 1]), object->PointToWorld(drawCache_[i]), color);
  }
}
