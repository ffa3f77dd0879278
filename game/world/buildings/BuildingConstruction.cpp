/*
 * Directs the workers while a building rises and then gives the place back to the building's
 * controller. It keeps the building's id and looks the controller up each time, so a building that
 * has been removed meanwhile is simply not found. Prepare() remembers the roof worker, whom
 * OnRisen() lifts along with the building.
 */
#include "game/world/buildings/BuildingConstruction.h"

#include "game/data/town/buildings/BuildingData.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

void BuildingConstruction::StartDirecting(const Kivra::GrSize& area) {
  // An area of 6 by 6 gives the effect name "FX_UnderConstruct_6b6_Doing".
  StartRise(2.5f, fmt::format("FX_UnderConstruct_{0}b{1}_Doing", area.Width(), area.Height()));
}

engine::Routine BuildingConstruction::Prepare() {
  co_yield engine::WaitForSeconds(0.1);
  Workers::List workers;
  int halfWidth = 0;
  if (auto building = BuildingManager::Instance().Ctrls.Find(ctrlId)) {
    workers = building->GetLemurs();
    if (building->Placement.AreaSize) halfWidth = building->Placement.AreaSize->Width() / 2;
  }

  auto sides = Workers::Deal(), kits = Workers::Deal();
  for (std::size_t i = 0; i < workers.size(); i++) {
    bool isRoofer = kits[i] == Workers::kRoofer;
    // For a building 6 wide the half width is 3, so an even side gives a distance of 3.5 and an
    // odd side 4. The roofer's distance is 0, which is the middle of the site.
    float away = isRoofer ? 0 : static_cast<float>(halfWidth) + (sides[i] % 2 == 0 ? 0.5f : 1);
    engine::Vector3 out = Workers::Side(sides[i]);
    Workers::Send(*workers[i], object->Position() + out * away, object->Position() + out * 1.5f, kits[i]);
    if (isRoofer) roofWorker_ = workers[i]->Object;
    co_yield engine::WaitForSeconds(0.1);
  }
}

void BuildingConstruction::OnRisen(float worldHeight) {
  if (!roofWorker_) return;
  roofWorker_->targetHeight = worldHeight;
  roofWorker_->ForceUpdatePhysics();
}

void BuildingConstruction::HandBack() {
  auto building = BuildingManager::Instance().Ctrls.Find(ctrlId);
  if (!building) return;
  // The state has to be cleared before the reload. If it stayed CONSTRUCTSTART, LoadByState()
  // would start another rising site instead of showing the building.
  building->SetEffectType(BuildingBuildState::NONE);
  building->ChangeBuildingObject();
}
