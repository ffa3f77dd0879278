#include "game/foundation/curves/BezierSplinePartialTest.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/foundation/curves/BezierSplineComponent.h"

static const engine::Declares<BezierSplinePartialTest> declaredBezierSplinePartialTest(
    "BezierSplinePartialTest", [](auto& type) {
      type.Field("m_spline", &BezierSplinePartialTest::m_spline);
      type.Field("m_speed", &BezierSplinePartialTest::m_speed);
      type.Field("m_up", &BezierSplinePartialTest::m_up);
    });

void BezierSplinePartialTest::Awake() {
  iterator_ = m_spline->Spline()->GetPartialIterator(0, 1);
  iterator_.SetTransform(m_spline->object);
}

void BezierSplinePartialTest::Update() {
  iterator_.Iterate(m_speed * engine::Clock::DeltaTime());
  object->SetPosition(iterator_.GetPosition());
  object->SetRotation(engine::Quaternion::LookRotation(iterator_.GetTangent(), m_up));
}
