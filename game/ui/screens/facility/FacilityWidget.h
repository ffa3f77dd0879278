#pragma once

#include "game/ui/screens/facility/MaterialsWidget.h"

class FacilityData;

// Finishes a facility whose workers are done.
class FacilityWidget final : public MaterialsWidget {
 public:
  static constexpr std::string_view kID = "Facility Widget";

  FacilityWidget();
  void OnSetupView() override;

  std::shared_ptr<FacilityData> facilityData;

 private:
  MaterialList Materials() const override;
  std::shared_ptr<LockableBase> Lockable() const override;
  void Send() override;
};
