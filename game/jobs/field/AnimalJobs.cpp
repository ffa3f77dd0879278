/*
 * Keeps the town's wild animals in the data and puts them into the world as far as slots are free.
 * The full list is stored by SetAnimalData(), and ApplyAnimal() then gives out the slots, so it
 * has to run second. Later changes add or remove single animals in both places.
 */
#include "game/jobs/field/AnimalJobs.h"

#include "game/data/town/AnimalData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/animals/AnimalController.h"
#include "game/world/animals/AnimalManager.h"
#include "schema/wire/Animal.h"

void Jobs::SetAnimalData(const std::vector<std::shared_ptr<Kivra::Animal>>& animalList) {
  for (const auto& record : animalList) {
    auto animal = std::make_shared<AnimalData>(*record);
    // Animals are stored by number, so a record with a known number replaces the older one.
    DataManager::Instance().Animals[animal->InstanceID.No()] = animal;
  }
}

void Jobs::ApplyAnimal() {
  for (const auto& [number, animal] : DataManager::Instance().Animals) {
    std::int32_t slot = AnimalManager::Instance().PopEmptySlot();
    // A slot of 0 or less means that none is free. The remaining animals stay in the data without
    // being shown.
    if (slot <= 0) return;
    animal->SetSlot(slot);
    AnimalManager::Instance().Add(animal);
  }
}

static void RemoveWildAnimal(std::int64_t animalNo) {
  auto data = GetOrNull(DataManager::Instance().Animals, animalNo);
  if (!data) return;
  DataManager::Instance().Animals.Remove(animalNo);
  AnimalManager& animals = AnimalManager::Instance();
  auto animal = animals.Ctrls.Find(data->InstanceID);
  // An animal with a controller is told to disappear by itself. Without one, the manager is asked
  // to despawn the ID.
  animal ? animal->Disappear() : animals.Despawn(data->InstanceID);
}

static void AddWildAnimal(const Kivra::Animal& record) {
  auto data = std::make_shared<AnimalData>(record);
  data->SetSlot(AnimalManager::Instance().PopEmptySlot());
  DataManager::Instance().Animals[data->InstanceID.No()] = data;
  // The animal is recorded in any case, but without a free slot it isn't shown.
  if (data->SlotID > 0) AnimalManager::Instance().Add(data);
}

engine::Routine Jobs::ApplyAnimalChange(Changes<Kivra::AnimalChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& remove = change->AnimalChangeRemove()) {
      RemoveWildAnimal(remove->AnimalNo());
    } else if (const auto& add = change->AnimalChangeAdd(); add && add->NewAnimal()) {
      AddWildAnimal(*add->NewAnimal());
    }
  }
  co_return;
}
