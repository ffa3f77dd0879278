#pragma once

#include "game/world/objects/ObjectController.h"

namespace engine {
class SceneObject;
}
class CreatureController;

// Stands for the lemur that hosts the game. The game has no model for it, so no creature appears in the town.
class LemurPlayController final : public ObjectController {
 public:
  void Spawn() { Despawn(); }
  void Despawn();
  void ResetPhysics() override;

  // Turns off the lemur's colliders, so that it does not catch touches on the gems around it.
  void DisableLemurCollider() { SetCollidersEnabled(false); }
  void EnableLemurCollider() { SetCollidersEnabled(true); }
  engine::SceneObject* GetSceneObject() const;

  std::shared_ptr<CreatureController> LemurCtrl;

 private:
  void SetCollidersEnabled(bool enabled);
};
