#include "game/foundation/curves/BezierSplineComponent.h"

#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/Declare.h"

using enum BaseSpline::SplineWrapMode;
using enum BaseSpline::SplineReparamType;

static const engine::Declares<BezierSplineComponent> declaredBezierSplineComponent(
    "BezierSplineComponent", [](auto& type) {
      type.Field("points", &BezierSplineComponent::points);
      type.Field("wrapMode", &BezierSplineComponent::wrapMode,
                 {{"Once", Once}, {"Repeat", Repeat}, {"PingPong", PingPong}, {"Loop", Loop}});
      type.Field("reparamType", &BezierSplineComponent::reparamType,
                 {{"None", None}, {"Simple", Simple}, {"RungeKutta", RungeKutta}});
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
