#include "game/world/workshops/FacilityConstruction.h"

#include "game/data/town/production/FacilityData.h"
#include "game/world/construction/Construction.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

void FacilityConstruction::SetCtrlInfo(std::int32_t poolID, std::int64_t facilityID) {
  refId = poolID;
  ctrlId = facilityID;
}

void FacilityConstruction::StartDirecting(const Kivra::GrSize& areaSize) {
  if (object->IsActive()) {
    int width = areaSize.Width() == 6 || areaSize.Width() == 8 ? areaSize.Width() : 4;
    auto* dust = Construction::SpawnEffect(fmt::format("FX_UnderConstruct_{0}b{0}_Doing", width), object->Position());
    Construction::SetLocalHeight(object->Find("DRT"), -1.5f);
    if (dust) dust->Destroy();
  }
  EndDirecting();
}

void FacilityConstruction::HandBack() {
  auto facility = FacilityManager::Instance().Ctrls.Find(ctrlId);
  if (!facility) return;
  facility->Data->BuildState = FacilityBuildState::NONE;
  facility->ChangeFacilityObject();
}
