/*
 * Turns trigger contacts into messages for the action components on the same object. Both trigger
 * operations lead to OnContact(), which finds the character behind the collider, drops repeats,
 * and sends one message for each row that fits the event and whose condition holds.
 */
#include "game/world/play/events/TraitPropCollisionEvents.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Declare.h"
#include "engine/scene/EnumTable.h"
#include "game/characters/CharacterBase.h"
#include "game/world/play/PropConditions.h"

ENUM_NAMES(TraitPropCollisionEvents::CollisionEvent, Enter, Exit)
ENUM_NAMES(TraitPropCollisionEvents::EventAction, None, Touch, Untouch, ZoneEnter, ZoneExit)

static const engine::DeclaresRecord<TraitPropCollisionEvents::PropCollisionEvent> declaredPropCollisionEvent(
    "PropCollisionEvent", [](auto& type) {
      type.Field("when", &TraitPropCollisionEvents::PropCollisionEvent::when);
      type.Field("action", &TraitPropCollisionEvents::PropCollisionEvent::action);
      type.Field("targetID", &TraitPropCollisionEvents::PropCollisionEvent::targetID);
      type.Field("triggerIf", &TraitPropCollisionEvents::PropCollisionEvent::triggerIf);
    });
static const engine::Declares<TraitPropCollisionEvents> declaredTraitPropCollisionEvents(
    "TraitPropCollisionEvents", [](auto& type) {
      type.Field("collisionEvents", &TraitPropCollisionEvents::collisionEvents);
      type.Operation("OnTriggerEnter", &TraitPropCollisionEvents::OnTriggerEnter);
      type.Operation("OnTriggerExit", &TraitPropCollisionEvents::OnTriggerExit);
    });

void TraitPropCollisionEvents::OnContact(CollisionEvent when, engine::Collider* other, engine::Ref<CharacterBase>& last,
                                         engine::Ref<CharacterBase>& lastOpposite) {
  auto* character = other ? other->GetComponentInParent<CharacterBase>() : nullptr;
  // Colliders that belong to no character are ignored, as are further contacts of the character
  // already noted for this event.
  if (!character || last == character) return;
  last = character;
  // Forgetting the opposite event lets the same character trigger it again. After enter and exit,
  // `lastEnter` is empty, so a second entry counts; without this line it would be taken for a
  // repeat.
  lastOpposite = nullptr;
  for (auto& row : collisionEvents) {
    if (row.when == when && PropConditions::Holds(row.triggerIf)) {
      object->SendMessage(ToString(row.action), row.targetID, engine::Receiver::Required);
    }
  }
}
