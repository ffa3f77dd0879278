#pragma once

#include "game/world/fields/CropObject.h"
#include "game/world/fields/FarmObject.h"
#include "game/world/objects/HolderController.h"

#include <memory>

class FarmData;

// Shows a plot in the town, with what grows on it.
class FarmController final : public HolderController {
 public:
  explicit FarmController(std::shared_ptr<FarmData> data);
  void SetData(std::shared_ptr<FarmData> data);

  void OnLoad() override;
  void OnPlace() override;
  void OnFree() override;
  void UpdatePhysics(bool floatingInPlaceMode) override;
  void OnChangeOverlayRenderMode(bool on) override;
  void UpdateElement(bool isPlaceable) override;
  void HideCreateElement() override;
  void ShowElement(bool active) override;
  void UpdateLuckyPowder() override;
  // Plays the puff of stardust if some was strewn since the last call.
  void PlayUsePowderEffect() override;
  // Plays the burst of the harvested star. A plot that has had no stardust shows none.
  void PlayHarvestEffect();

  // Call SeedCrop() after the plot's crop has changed, and HarvestCrop() when the plot has no crop any more.
  void SeedCrop();
  void UpdateCrop();
  void HarvestCrop();
  void WateringCrop(float animTime);
  // SetNeedHelp() shows the sign that asks the player to water a crop in another town; SetHelpedUser(), the picture of
  // the player who has watered it.
  void SetNeedHelp();
  void SetHelpedUser();

  std::shared_ptr<FarmData> Data;
  engine::Ref<FarmObject> Object;  // nullptr while the plot is not loaded
  engine::Ref<CropObject> Crop;    // nullptr while nothing grows or the plot is not loaded

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
  bool IsShown() const { return Object && IsInCurrentWorld(); }
  void LoadFarmObject();
  void LoadCropObject();
  void FreeCropObject();

  engine::Ref<engine::SceneObject> helperWidget;
};
