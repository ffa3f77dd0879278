#pragma once

#include "game/ui/screens/facility/MaterialsWidget.h"

class FacilityData;

// Completes a facility in exchange for materials, after the time for building it has passed.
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
