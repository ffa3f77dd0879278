#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

class CharacterBase;
namespace engine {
class Collider;
}

// What happens when a character walks into a prop's trigger, and out of it. The components of
// TraitPropCollisionEventActions.h on the same object do the work.
class TraitPropCollisionEvents final : public engine::Component {
 public:
  enum class CollisionEvent { Enter, Exit };
  // Each is the name of a message.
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

  engine::Ref<CharacterBase> lastEnter, lastExit;  // a character with several colliders counts once
};
