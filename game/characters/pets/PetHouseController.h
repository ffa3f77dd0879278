#pragma once

#include "game/characters/pets/PetHouseObject.h"
#include "game/world/objects/HolderController.h"

class PetHouseData;

// Shows a pet's house in the town. A house whose design is unknown is not shown and occupies no cells.
class PetHouseController final : public HolderController {
 public:
  explicit PetHouseController(std::shared_ptr<PetHouseData> data);
  // Returns the place of the house, which is also that of its pet.
  static PlacementData PlacementOf(const PetHouseData& house);

  void SetData(std::shared_ptr<PetHouseData> data);

  // Functions for the marks over the house. The first three read the pet's data.
  void SetNeedHelp();
  void SetHelpedUser();
  void ChangeFieldPetHouseState();
  void ShowPetSign(bool active);
  void ShowNeedHelp();
  void HideNeedHelp();
  void UpdateHelpCue();
  bool SetHelpCueLevelLimit(bool isVisible) const { return isVisible; }

  void OnLoad() override;
  void OnSetGridOccupant() override;

  std::shared_ptr<PetHouseData> Data;
  engine::Ref<PetHouseObject> Object;  // nullptr while it is not loaded
  bool helpCueVisible = false;

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
};
