#pragma once

#include "game/world/objects/OutdoorGridObjectController.h"

#include <cstdint>

class FieldObject;
enum class GridOccupants : std::int32_t;

// The controller of something that lies on one cell of the town until the player picks it up. Derived classes create
// the scene object in OnLoad().
class FindController : public OutdoorGridObjectController {
 public:
  FindController(const InstanceID& id, GridPos cell, GridOccupants occupant);

  // Returns nullptr while the scene object is not loaded.
  engine::SceneObject* GetSceneObject() const;
  // Removes the thing from the town.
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
  // Call this when OnLoad() has created the scene object: sets its identity and Loaded.
  void Show(std::int32_t refID);

 private:
  GridOccupants occupant_;
};
