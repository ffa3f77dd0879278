#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shared/MaterialList.h"

#include <memory>

class LandmarkData;

// Builds a landmark in place of its ruin, with materials that the player has or buys.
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
  // Returns the price, in crystals, of the amount of `material` that the player lacks.
  static std::int32_t GetMaterialCount(const MaterialList::Material& material);
  void UpdateItemCount(int place, const MaterialList::Material& material);
  void UpdateAllItemCount();
  void UpdateAvailability();

  std::shared_ptr<LandmarkData> data;  // data of the ruin
  MaterialList materials;
};
