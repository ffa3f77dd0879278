/*
 * Takes over the clicks of another object: Start() finds or adds an event trigger there and makes
 * OnClick() its handler, and OnDestroy() takes it off again.
 */
#include "game/ui/framework/components/input/TouchIndicator.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/foundation/Debug.h"
#include "game/foundation/scene/GetOrAddComponent.h"

static const engine::Declares<TouchIndicator> declaredTouchIndicator("TouchIndicator", [](auto& type) {
  type.Field("questID", &TouchIndicator::questID);
  type.Field("phase", &TouchIndicator::phase);
  type.Field("target", &TouchIndicator::target);
  type.Operation("OnClick", &TouchIndicator::OnClick);
});

void TouchIndicator::Start() {
  if (!target) return;
  auto* trigger = GOHelper::GetOrAddComponent<engine::EventTrigger>(target.Get());
  // Handlers that others have added before are dropped here.
  trigger->onClick.Clear();
  trigger->onClick.Add(this, "OnClick");
}

void TouchIndicator::OnDestroy() {
  auto* trigger = target ? target->GetComponent<engine::EventTrigger>() : nullptr;
  // The target may have gone before this component, hence the test.
  if (trigger) trigger->onClick.Clear();
}

void TouchIndicator::OnClick() { DCon::Log("Click {}", object->Name()); }
