#include "game/jobs/PetJobs.h"

#include "engine/platform/Log.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/characters/pets/PetManager.h"
#include "game/data/pets/FieldPetData.h"
#include "game/jobs/town/TownObjects.h"
#include "schema/wire/FieldPet.h"

void Jobs::SetFieldPetData(const std::shared_ptr<Kivra::FieldPetInfo>& fieldPetInfo) {
  DataManager& data = DataManager::Instance();
  data.Town->FieldPetCapacity = fieldPetInfo ? fieldPetInfo->Capacity() : 0;
  if (!fieldPetInfo) return;
  for (const auto& pet : fieldPetInfo->FieldPetList()) {
    auto& known = data.FieldPets[pet->FieldPetNo()];
    if (!known) known = std::make_shared<FieldPetData>(*pet);
  }
}

void Jobs::ApplyFieldPet() {
  bool hasPets = false;
  TownObjects::ForEachShown(DataManager::Instance().FieldPets, [&](const std::shared_ptr<FieldPetData>& pet) {
    PetHouseManager::Instance().Spawn(pet->PetHouseData);
    PetManager::Instance().Spawn(pet);
    hasPets = true;
  });
  if (hasPets) PetManager::Instance().UpdateTipIcon();
}

engine::Routine Jobs::SpawnMyPet() {
  engine::Pending("Jobs.SpawnMyPet");
  co_return;
}

engine::Routine Jobs::TrySpawnElfPet(ElfPetFollowTarget, std::int64_t) {
  engine::Pending("Jobs.TrySpawnElfPet");
  co_return;
}

engine::Routine Jobs::ApplyFieldPetChange(Changes<Kivra::FieldPetChangeBase>, std::int32_t) {
  engine::Pending("Jobs.ApplyFieldPetChange");
  co_return;
}

engine::Routine Jobs::ApplyMyPetChange(Changes<Kivra::MyPetChangeBase>, std::int32_t) {
  engine::Pending("Jobs.ApplyMyPetChange");
  co_return;
}

engine::Routine Jobs::ApplyMyPetNotiChange(Changes<Kivra::MyPetChangeBase>) {
  engine::Pending("Jobs.ApplyMyPetNotiChange");
  co_return;
}

engine::Routine Jobs::ApplyPetItemChange(Changes<Kivra::PetItemChangeBase>) {
  engine::Pending("Jobs.ApplyPetItemChange");
  co_return;
}

engine::Routine Jobs::ApplyElfChange(Changes<Kivra::ElfChangeBase>) {
  engine::Pending("Jobs.ApplyElfChange");
  co_return;
}
