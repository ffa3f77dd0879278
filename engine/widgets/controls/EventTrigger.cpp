/*
 * Turns the touch calls that an object gets into events, so that other components can listen to
 * them. Each handler passes the trigger along as the argument. All of them except the release
 * first check that the trigger is active and enabled.
 */
#include "engine/widgets/controls/EventTrigger.h"

#include "engine/scene/Declare.h"

namespace engine {

static const Declares<EventTrigger> declaredEventTrigger("EventTrigger", [](auto& type) {
  type.Field("onClick", &EventTrigger::onClick);
  type.Field("onDoubleClick", &EventTrigger::onDoubleClick);
  type.Field("onPress", &EventTrigger::onPress);
  type.Field("onRelease", &EventTrigger::onRelease);
  type.Field("onDragOut", &EventTrigger::onDragOut);
  type.Operation("OnDragOut", &EventTrigger::OnDragOut);
  type.Operation("OnClick", &EventTrigger::OnClick);
  type.Operation("OnDoubleClick", &EventTrigger::OnDoubleClick);
  type.Operation("OnPress", &EventTrigger::OnPress);
});

void EventTrigger::OnClick() {
  if (IsActiveAndEnabled()) onClick.Raise(Ref<Component>(this));
}

void EventTrigger::OnDoubleClick() {
  if (IsActiveAndEnabled()) onDoubleClick.Raise(Ref<Component>(this));
}

void EventTrigger::OnDragOut() {
  if (IsActiveAndEnabled()) onDragOut.Raise(Ref<Component>(this));
}

// One call serves both ends of a touch: true raises onPress, false raises onRelease. A trigger
// that was disabled before the press can therefore raise a release with no press before it.
void EventTrigger::OnPress(bool isPressed) {
  if (isPressed) {
    if (IsActiveAndEnabled()) onPress.Raise(Ref<Component>(this));
  } else {
    // Raised even if the trigger was hidden meanwhile, because listeners rely on a release after each press.
    onRelease.Raise(Ref<Component>(this));
  }
}

}  // namespace engine
