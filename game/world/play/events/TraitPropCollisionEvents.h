#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

class CharacterBase;
namespace engine {
class Collider;
}

// Lists what happens when a character walks into a prop's trigger or out of it. The components of
// TraitPropCollisionEventActions.h on the same object carry out the actions.
class TraitPropCollisionEvents final : public engine::Component {
 public:
  enum class CollisionEvent { Enter, Exit };
  // The name of each action is also that of the message that starts it.
  enum class EventAction { None, Touch, Untouch, ZoneEnter, ZoneExit };
  struct PropCollisionEvent {
    CollisionEvent when = CollisionEvent::Enter;
    EventAction action = EventAction::None;
    std::string targetID, triggerIf;
  };

  void OnTriggerEnter(engine::Collider* other) { OnContact(CollisionEvent::Enter, other, lastEnter, lastExit); }
  void OnTriggerExit(engine::Collider* other) { OnContact(CollisionEvent::Exit, other, lastExit, lastEnter); }

  std::vector<PropCollisionEvent> collisionEvents;

 private:
  void OnContact(CollisionEvent when, engine::Collider* other, engine::Ref<CharacterBase>& last,
                 engine::Ref<CharacterBase>& lastOpposite);

  // The last characters to enter and to leave. A character with several colliders counts once.
  engine::Ref<CharacterBase> lastEnter, lastExit;
};
