#pragma once

#include "game/world/fields/CropObject.h"
#include "game/world/fields/FarmObject.h"
#include "game/world/objects/HolderController.h"

#include <memory>

class FarmData;

// Brings a farm plot into the town, with what grows on it.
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
  // Once for each time that powder was strewn.
  void PlayUsePowderEffect() override;
  // Of a star that powder has drawn.
  void PlayHarvestEffect();

  // The data has changed, and has a crop; or has none any more.
  void SeedCrop();
  void UpdateCrop();
  void HarvestCrop();
  void WateringCrop(float animTime);
  // Asks visitors for water, and shows who has given some.
  void SetNeedHelp();
  void SetHelpedUser();

  std::shared_ptr<FarmData> Data;
  engine::Ref<FarmObject> Object;  // while it is loaded
  engine::Ref<CropObject> Crop;    // while something grows

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
  bool IsShown() const { return Object && IsInCurrentWorld(); }
  void LoadFarmObject();
  void LoadCropObject();
  void FreeCropObject();

  engine::Ref<engine::SceneObject> helperWidget;
};
