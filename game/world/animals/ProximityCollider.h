#pragma once

#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/scene/GetOrAddComponent.h"

// Makes something happen when the player walks into its collider by joystick. It stays on a model that goes back to its
// pool, and so looks up whose it is each time.
class ProximityCollider : public engine::Component {
 public:
  // To the first collider at or below the holder, if there is one.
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
