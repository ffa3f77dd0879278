#pragma once

#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/scene/GetOrAddComponent.h"

// Calls OnPlayerEnter() when the player walks into its collider by joystick. The component stays on a pooled model, so
// OnPlayerEnter() has to look up each time to which object the model belongs.
class ProximityCollider : public engine::Component {
 public:
  // Adds this component to the first collider at or below `holder`. Returns nullptr if there is none.
  template <class Kind>
  static Kind* AttachTo(engine::SceneObject* holder) {
    auto* collider = holder->GetComponentInChildren<engine::Collider>();
    if (!collider) return nullptr;
    collider->isTrigger = true;
    return GOHelper::GetOrAddComponent<Kind>(collider->object);
  }

  void OnTriggerEnter(engine::Collider* other);

 protected:
  virtual bool WorksInAnyTown() const { return false; }
  virtual void OnPlayerEnter() = 0;
  static bool HasRoomInBarn(int count);
};
