#pragma once

#include "game/world/construction/ConstructionSite.h"
#include "schema/wire/Forward.h"

// The scaffold of a facility that has just been placed. It does not rise as a building's does, but is complete at once.
class FacilityConstruction final : public ConstructionSite {
 public:
  void SetCtrlInfo(std::int32_t poolID, std::int64_t facilityID);
  void StartDirecting(const Kivra::GrSize& /*areaSize*/) { EndDirecting(); }

  std::int64_t ctrlId = 0;

 private:
  void HandBack() override;
};
