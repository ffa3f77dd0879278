#pragma once

#include "game/characters/pets/PetObject.h"
#include "game/world/objects/OutdoorGridObjectController.h"

class FieldPetData;

// Brings a pet that lives in the fields into the town. Its house, which has the same number, takes the cells.
class FieldPetController final : public OutdoorGridObjectController {
 public:
  explicit FieldPetController(std::shared_ptr<FieldPetData> data);

  engine::SceneObject* GetSceneObject() const { return Object ? Object->object : nullptr; }
  // It has grown into another design.
  void ChangePetObject();
  // Somebody has cared for it, or the reward for that was taken.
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
  engine::Ref<FieldPetObject> Object;  // while it is loaded, if it has a model
};
