#pragma once

#include "game/world/objects/ObjectController.h"

namespace engine {
class SceneObject;
}
class CreatureController;

// Stands for the lemur that hosts the game. The game has no lemurs' models, so it brings no creature into the town.
class LemurPlayController final : public ObjectController {
 public:
  void Spawn() { Despawn(); }
  void Despawn();
  void ResetPhysics() override;

  // It must not catch the touches that are meant for the gems around it.
  void DisableLemurCollider() { SetCollidersEnabled(false); }
  void EnableLemurCollider() { SetCollidersEnabled(true); }
  engine::SceneObject* GetSceneObject() const;

  std::shared_ptr<CreatureController> LemurCtrl;

 private:
  void SetCollidersEnabled(bool enabled);
};
