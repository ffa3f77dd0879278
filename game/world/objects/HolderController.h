#pragma once

#include "game/foundation/grid/GridRect.h"
#include "game/world/objects/OutdoorGridObjectController.h"

#include <cstdint>
#include <optional>

class FieldObject;
class ModelHolder;
enum class GridOccupants : std::int32_t;

// The controller of something in the town whose scene object is a ModelHolder. It puts the holder on the ground or lets
// it float, and marks its cells. A derived class adds its data, Holder(), and an OnLoad() that creates the holder and
// ends with Show():
//
//   void FieldDecoController::OnLoad() {
//     engine::SceneObject* container = FieldDecoObject::CreateContainer();
//     if (!container) return;
//     Object = GOHelper::GetOrAddComponent<FieldDecoObject>(container);
//     Object->SetResourceInfo(*Data->ArtifactRef);
//     Show(Data->ArtifactRef->ID());
//   }
//
// The constructor of a derived class only stores its arguments. Controllers.h has what the managers share.
class HolderController : public OutdoorGridObjectController {
 public:
  HolderController(const InstanceID& id, GridOccupants occupant)
      : OutdoorGridObjectController(id), occupant_(occupant) {}
  ~HolderController() override;

  // Returns nullptr while the thing is not loaded.
  virtual engine::SceneObject* GetSceneObject() const;
  void EnsureModelLoaded();
  void ApplyLuminance(float pointLightValue, float glowValue);
  // Whether the player is still placing the thing: the server has given it no number yet, and it takes no cells.
  bool IsPreview() const { return ID().No() == 0; }

  // Creates the scene object anew after its data has changed. If the player is moving the thing, they can go on with
  // that.
  void Rebuild();
  // Removes the thing from the town and frees its cells, even while the player is moving it.
  virtual void Remove();
  // Called when something else has left the cells `freed`. If this thing covers some of them, marks its cells again.
  void KeepCells(const GridRect& freed);

  void UpdatePhysics(bool floatingInPlaceMode) override;
  void OnSetGridOccupant() override;
  void OnUnsetGridOccupant() override;
  void OnChangeOverlayRenderMode(bool on) override;
  void OnPlace() override;
  void OnUnplace() override;
  void OnFree() override;

 protected:
  // Holder() returns nullptr before OnLoad() and after ForgetHolder().
  virtual ModelHolder* Holder() const = 0;
  virtual void ForgetHolder() = 0;

  // Call this when OnLoad() has created the holder: sets its identity and Loaded.
  void Show(std::int32_t refID);
  // Returns the height of the ground at the thing's position.
  float GroundHeight() const;
  // Puts `thing` at this place at once, facing in the direction of the placement.
  void Put(FieldObject& thing, engine::Vector2 logicPos, float height) const;

  bool fallsToGround_ = false;  // the thing falls onto whatever is below, not only onto bare ground

 private:
  GridOccupants occupant_;
  std::optional<GridRect> marked_;  // the cells that are marked; Placement may have changed since
};
