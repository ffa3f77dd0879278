#pragma once

#include "engine/scene/Ref.h"
#include "game/world/objects/GridObjectController.h"

namespace engine {
class SceneObject;
}

// Adds a thing to the town's ground and removes it, in four steps for derived classes to implement: load, place,
// unplace, free.
class OutdoorGridObjectController : public GridObjectController {
 public:
  static constexpr float MinimumHeight = -1;  // nothing is placed lower than this

  using GridObjectController::GridObjectController;

  // Spawn() shows the thing if IsInCurrentWorld() is true.
  void Spawn();
  void Despawn();
  void Relocate(GridPos pos) { Relocate(pos, Placement.Direction); }
  void Relocate(GridPos pos, Kivra::Blueprint::Direction direction);
  void ResetPhysics() override;

  virtual void OnLoad() {}     // creates the scene object, and sets Loaded
  virtual void OnPlace() {}    // shows it in its place, marks its cells, and sets Placed
  virtual void OnUnplace() {}  // hides it, clears its cells, and clears Placed
  virtual void OnFree();       // destroys the scene object, and clears Loaded

  void SetTargetObject(engine::SceneObject* target);
  // Shows or hides the sign of a thing that is marked for moving to another land.
  void MovingPropSign(bool active);

 protected:
  // Does the same as Despawn(), but keeps the guarded callbacks, because the thing will be spawned again.
  void TakeDown();

  engine::Ref<engine::SceneObject> movingSign, targetObj;
};
