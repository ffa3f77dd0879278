#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/curves/SplineIterator.h"

class BezierSplineComponent;

// An example of movement along a curve: its object moves along the first segment.
class BezierSplinePartialTest final : public engine::Component {
 public:
  void Awake() override;
  void Update() override;

  engine::Ref<BezierSplineComponent> m_spline;
  float m_speed = 1;
  engine::Vector3 m_up = engine::Vector3::Up();

 private:
  SplineIterator iterator_;
};
