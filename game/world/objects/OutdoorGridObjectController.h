#pragma once

#include "engine/scene/Ref.h"
#include "game/world/objects/GridObjectController.h"

namespace engine {
class SceneObject;
}

// Brings something into the town that stands on its ground, and takes it away again, in four steps that each kind does
// in its own way: load, place, unplace, free.
class OutdoorGridObjectController : public GridObjectController {
 public:
  static constexpr float MinimumHeight = -1;  // nothing is put down lower

  using GridObjectController::GridObjectController;

  // Shows it, when the player is in its world.
  void Spawn();
  void Despawn();
  void Relocate(GridPos pos) { Relocate(pos, Placement.Direction); }
  void Relocate(GridPos pos, Kivra::Blueprint::Direction direction);
  void ResetPhysics() override;

  virtual void OnLoad() {}     // makes the scene object, and sets Loaded
  virtual void OnPlace() {}    // shows it on its place, marks its cells, and sets Placed
  virtual void OnUnplace() {}  // hides it, clears its cells, and Placed
  virtual void OnFree();       // lets go of the scene object, and clears Loaded

  void SetTargetObject(engine::SceneObject* target);
  // The sign over what the player is moving.
  void MovingPropSign(bool active);

 protected:
  // As Despawn, for one that will be spawned again: its guarded callbacks stay.
  void TakeDown();

  engine::Ref<engine::SceneObject> movingSign, targetObj;
};
