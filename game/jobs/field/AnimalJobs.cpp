#include "game/jobs/field/AnimalJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/AnimalData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/animals/AnimalManager.h"
#include "schema/wire/Animal.h"

void Jobs::SetAnimalData(const std::vector<std::shared_ptr<Kivra::Animal>>& animalList) {
  for (const auto& record : animalList) {
    auto animal = std::make_shared<AnimalData>(*record);
    DataManager::Instance().Animals[animal->InstanceID.No()] = animal;
  }
}

void Jobs::ApplyAnimal() {
  for (const auto& [number, animal] : DataManager::Instance().Animals) {
    std::int32_t slot = AnimalManager::Instance().PopEmptySlot();
    if (slot <= 0) return;
    animal->SetSlot(slot);
    AnimalManager::Instance().Add(animal);
  }
}

engine::Routine Jobs::ApplyAnimalChange(Changes<Kivra::AnimalChangeBase>) {
  engine::Pending("Jobs.ApplyAnimalChange");
  co_return;
}
