/*
 * Registers the mark's handlers under the names used to call them, and records touches and
 * arrivals in two flags.
 */
#include "game/ui/framework/manager/PositionIndicator.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Declare.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<PositionIndicator> declaredPositionIndicator("PositionIndicator", [](auto& type) {
  type.Operation("OnClick", &PositionIndicator::OnClick);
  type.Operation("OnTouch", &PositionIndicator::OnClick);  // the name that InputManager calls
  type.Operation("OnTriggerEnter", &PositionIndicator::OnTriggerEnter);
});

// Any collider sets the flag, but only one tagged Player hides the mark.
void PositionIndicator::OnTriggerEnter(engine::Collider* other) {
  hasEntered = true;
  if (other->object->Tag() == "Player") UIManager::Instance().HidePositionIndicator();
}
