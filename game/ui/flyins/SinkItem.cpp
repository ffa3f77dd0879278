/*
 * Plays a spent item in one routine: it waits for the delay, pops the icon up, moves and fades the
 * child, and calls Finish() before a last rest.
 */
#include "game/ui/flyins/SinkItem.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"
#include "game/foundation/curves/Curves.h"

static const engine::Declares<SinkItem, FlyInEffect> declaredSinkItem("SinkItem", [](auto& type) {
  type.Field("isDown", &SinkItem::isDown);
});

void SinkItem::Start() {
  iconTransform = object->Find("Child/Icon");
  SetChildText("Child/Label", value);
  StartRoutine(Play());
}

engine::Routine SinkItem::Play() {
  if (startDelayInSec > 0) {
    ShowChild("Child/Icon", false);
    co_yield engine::WaitForSeconds(startDelayInSec);
  }
  ShowChild("Child/Icon");
  for (float pop = 0; pop < 1;) {
    pop = Advance(pop, scaleSpeed);
    if (iconTransform) iconTransform->SetLocalScale(engine::Vector3::One() * scaleCurve.At(pop));
    co_yield nullptr;
  }
  for (float t = 0;;) {
    t = Advance(t, speed);
    Sink(t);
    // With a Stay() of 0.2, the movement ends once t reaches 0.8. The item then rests for 0.2
    // seconds, still faintly visible.
    if (t >= 1 - Stay()) break;
    co_yield nullptr;
  }
  Finish();
  co_yield engine::WaitForSeconds(Stay());
  object->Destroy();
}

void SinkItem::Sink(float progress) {
  constexpr float kDistance = 30;
  engine::SceneObject* child = object->Find("Child");
  if (!child) return;
  // The way follows the easing curve, whereas the alpha below falls evenly: at progress 0.75 it is
  // 0.25.
  float way = MathFunctions::TweenCurve(accelCurveType, 0, kDistance, progress);
  child->SetLocalPosition({0, isDown ? -way : way, 0});
  for (auto* widget : child->GetComponentsInChildren<engine::Widget>()) widget->SetAlpha(1 - progress);
}
