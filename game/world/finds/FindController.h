#pragma once

#include "game/world/objects/OutdoorGridObjectController.h"

#include <cstdint>

class FieldObject;
enum class GridOccupants : std::int32_t;

// The controller of something that lies on one cell of the town until the player picks it up. A kind makes its scene
// object in OnLoad.
class FindController : public OutdoorGridObjectController {
 public:
  FindController(const InstanceID& id, GridPos cell, GridOccupants occupant);

  // Nothing while it is not loaded.
  engine::SceneObject* GetSceneObject() const;
  // It leaves the town.
  void Remove() { Despawn(); }

  void UpdatePhysics(bool floatingInPlaceMode) override;
  void OnSetGridOccupant() override;
  void OnUnsetGridOccupant() override;
  void OnPlace() override;
  void OnUnplace() override;
  void OnFree() override;

 protected:
  virtual FieldObject* Visual() const = 0;
  virtual void ForgetVisual() = 0;
  // The scene object has been made: it gets its identity, and counts as loaded.
  void Show(std::int32_t refID);

 private:
  GridOccupants occupant_;
};
