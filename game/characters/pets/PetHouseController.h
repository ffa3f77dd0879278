#pragma once

#include "game/characters/pets/PetHouseObject.h"
#include "game/world/objects/HolderController.h"

class PetHouseData;

// Brings a pet's house into the town. One whose design is not known is not shown, and takes no cells.
class PetHouseController final : public HolderController {
 public:
  explicit PetHouseController(std::shared_ptr<PetHouseData> data);
  // That of its pet too.
  static PlacementData PlacementOf(const PetHouseData& house);

  void SetData(std::shared_ptr<PetHouseData> data);

  // What is to be shown over it, by the pet's data.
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
  engine::Ref<PetHouseObject> Object;  // while it is loaded
  bool helpCueVisible = false;

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
};
