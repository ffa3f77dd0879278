#include "game/jobs/field/ShellfishJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/ShellfishData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/finds/ShellfishManager.h"
#include "schema/wire/Shellfish.h"

void Jobs::SetShellfishData(const std::vector<std::shared_ptr<Kivra::Shellfish>>& shellfishList) {
  for (const auto& shellfish : shellfishList) {
    DataManager::Instance().Shellfishes[shellfish->ShellfishNo()] = std::make_shared<ShellfishData>(*shellfish);
  }
}

void Jobs::ApplyShellfish() {
  for (const auto& [number, shellfish] : DataManager::Instance().Shellfishes) {
    std::int32_t slot = ShellfishManager::Instance().PopEmptySlot();
    if (slot <= 0) return;
    shellfish->SetSlot(slot);
    ShellfishManager::Instance().Add(shellfish);
  }
}

engine::Routine Jobs::ApplyShellfishChange(Changes<Kivra::ShellfishChangeBase>) {
  engine::Pending("Jobs.ApplyShellfishChange");
  co_return;
}
