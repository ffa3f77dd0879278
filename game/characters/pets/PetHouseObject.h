#pragma once

#include "game/world/objects/ModelHolder.h"

// The model of a pet's house, with its bowl. One mark over it shows visitors that the pet needs care. Another mark
// shows who has cared for the pet.
class PetHouseObject final : public ModelHolder {
 public:
  void SetResourceInfo(int bundle, std::int32_t refID, std::string resName);

  // The first three update the two marks from the fields below.
  void SetPetCareObject();
  void SetHelpedUser();
  void InitPetHouseTopObject();
  void ShowPetSign(bool active);

  void HideFood();
  void ShowFood() { SetFood("Pet_food_01", true); }
  void ShowLuxaryFood() { SetFood("Pet_food_02", true); }

  bool ShowPetCare = false, ShowHelperInfo = false;
  std::int64_t HelperId = 0;
  engine::Ref<engine::SceneObject> petCareObject, helperWidget;

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override;

  void SetFood(std::string_view name, bool active);
  void UpdateCareMark();

  engine::Subscription watchingState_;
};
