#pragma once

#include "game/characters/pets/PetObject.h"
#include "game/world/objects/OutdoorGridObjectController.h"

class FieldPetData;

// Shows a pet that lives in the fields. Its house, which has the same number, occupies the cells of the grid.
class FieldPetController final : public OutdoorGridObjectController {
 public:
  explicit FieldPetController(std::shared_ptr<FieldPetData> data);

  engine::SceneObject* GetSceneObject() const { return Object ? Object->object : nullptr; }
  // Called when the pet has grown and has another design.
  void ChangePetObject();
  // Called when somebody has cared for the pet, or when the reward for that was taken.
  void ChangeFieldPetState();
  void ShowPetSign(bool active);
  void SetFieldPetTipIcon(bool) {}

  bool IsPossibleFeed() const;
  bool IsPossibleLevelUp() const;
  bool IsPossibleAction() const;

  void UpdatePhysics(bool floatingInPlaceMode) override;
  void OnChangeOverlayRenderMode(bool on) override;
  void OnLoad() override;
  void OnFree() override;
  void OnPlace() override;
  void OnUnplace() override;

  std::shared_ptr<FieldPetData> Data;
  engine::Ref<FieldPetObject> Object;  // nullptr while it is not loaded, or if the pet has no model
};
