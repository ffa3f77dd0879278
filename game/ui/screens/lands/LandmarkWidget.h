#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shared/MaterialList.h"

#include <memory>

class LandmarkData;

// Builds the town's landmark in the place of its ruin, from materials that the player has or buys.
class LandmarkWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LandmarkWidget";

  void OnClickExpand();
  void OnClickCrystal();
  void OnPressSlot(engine::SceneObject* slot);
  void OnDragOutSlot();
  void OnNavigateBack();

  void Start() override;
  void OnSetupView() override;

 private:
  // The crystals for what is missing of it.
  static std::int32_t GetMaterialCount(const MaterialList::Material& material);
  void UpdateItemCount(int place, const MaterialList::Material& material);
  void UpdateAllItemCount();
  void UpdateAvailability();

  std::shared_ptr<LandmarkData> data;  // of the ruin
  MaterialList materials;
};
