/*
 * Owns the controllers of the animals in the scene. Spawning adds a controller to the list, and
 * the lookups search it by ranch and animal number or by scene object. Removal takes the animal
 * out of the scene and then out of the list.
 */
#include "game/world/ranches/LivestockManager.h"

#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/world/helpers/Identity.h"
#include "game/world/ranches/LivestockController.h"

LivestockManager::LivestockManager() {
  auto reset = [this](const WorldEventManager::Event&) {
    // Walks over a copy, so the list may change while an animal resets its physics.
    for (const auto& animal : std::vector(Ctrls)) animal->ResetPhysics();
  };
  // The subscription lasts as long as the process and holds `this`, so the manager must live as
  // long.
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe(reset).ForTheProcess();
}

std::shared_ptr<LivestockController> LivestockManager::Spawn(IdentifierType type,
                                                             const std::shared_ptr<LivestockData>& data) {
  if (type != IdentifierType::Livestock || !data) return nullptr;
  DataManager& all = DataManager::Instance();
  // An animal with number 0 is only a preview and must not be recorded as one that the town has.
  if (data->AnimalNo != 0 && data->LivestockRef && all.PropInfo && all.Town) {
    all.PropInfo->AddLivedstock(*data->LivestockRef, all.Town->TownRefID);
  }
  auto animal = std::make_shared<LivestockController>(data);
  // Listed before it spawns, so that it can already be found while it does.
  Ctrls.push_back(animal);
  animal->Spawn();
  return animal;
}

std::shared_ptr<LivestockController> LivestockManager::Find(std::int64_t ranchNo, std::int32_t animalNo) const {
  for (const auto& animal : Ctrls) {
    if (animal->Data->RanchNo == ranchNo && animal->Data->AnimalNo == static_cast<std::int16_t>(animalNo))
      return animal;
  }
  return nullptr;
}

std::shared_ptr<LivestockController> LivestockManager::Find(const engine::SceneObject* animal) const {
  auto* livestock = animal ? animal->GetComponent<LivestockObject>() : nullptr;
  auto* identity = livestock ? livestock->identity() : nullptr;
  if (!identity || identity->ID().Type() != IdentifierType::Livestock) return nullptr;
  return Find(livestock->ranchNo, static_cast<std::int32_t>(identity->ID().No()));
}

// Takes the pointer by value: a reference to an element of the list would change under std::erase
// while it still compares with it. The copy also keeps the animal alive until the end.
void LivestockManager::Dismiss(std::shared_ptr<LivestockController> animal) {
  animal->Remove();
  std::erase(Ctrls, animal);
}

void LivestockManager::Despawn(std::int64_t ranchNo, std::int32_t animalNo) {
  if (auto animal = Find(ranchNo, animalNo)) Dismiss(animal);
}

void LivestockManager::DespawnDummy() {
  for (const auto& animal : std::vector(Ctrls)) {
    if (animal->IsPreview()) Dismiss(animal);
  }
}

void LivestockManager::ApplyQualitySetting() {
  for (const auto& animal : Ctrls) animal->ApplyQualitySetting();
}

void LivestockManager::UnloadTown(bool) {
  // Empties the list before the first removal, so code that runs during a removal finds no
  // half-removed animals here.
  for (const auto& animal : std::exchange(Ctrls, {})) animal->Remove();
}
