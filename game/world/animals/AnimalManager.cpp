/*
 * Keeps the shown animals by ID in Ctrls and the numbers of free slots in emptySlots, while
 * Spawner holds animals that are waiting or hidden. Add sends an animal to one side or the other.
 * A slot leaves the list when it is popped and returns when its animal leaves or is despawned.
 */
#include "game/world/animals/AnimalManager.h"

#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/AnimalData.h"
#include "game/data/town/ResidentData.h"
#include "game/world/animals/AnimalController.h"
#include "game/world/markers/AnimalSlot.h"
#include "schema/design/Animal.h"

AnimalManager::AnimalManager() {
  auto& events = WorldEventManager::Instance();
  events.OnLevelUpAsObservable().Subscribe([this](std::int32_t) { Spawner.OnLevelUp(); }).ForTheProcess();
  auto reset = [this](const WorldEventManager::Event&) {
    for (const auto& [id, animal] : Ctrls) animal->ResetPhysics();
  };
  events.OnScenePrepareAsObservable().Subscribe(reset).ForTheProcess();
}

// Lists occupied slots too, so call it before animals take theirs. A slot with a limit of 5 is
// open from level 5 on.
void AnimalManager::LoadSlots() {
  const DataManager& data = DataManager::Instance();
  emptySlots.clear();
  for (const auto& [index, slot] : data.AnimalSlots) {
    if (slot && data.Resident && slot->levelLimit <= data.Resident->Level) emptySlots.push_back(slot->slotIndex);
  }
}

void AnimalManager::Add(const std::shared_ptr<AnimalData>& data) {
  if (data->State() != AnimalData::AnimalState::Normal) return Spawner.Add(data);
  Spawn(data);
}

std::shared_ptr<AnimalController> AnimalManager::Spawn(const std::shared_ptr<AnimalData>& data) {
  if (Ctrls.Find(data->InstanceID)) Despawn(data->InstanceID);
  auto animal = std::make_shared<AnimalController>(data);
  Ctrls.Add(animal->ID(), animal);
  animal->ResetPhysics();
  return animal;
}

// Clears the ID from Spawner even if the animal is not shown. The local pointer keeps the
// controller alive while it is removed from Ctrls.
void AnimalManager::Despawn(InstanceID id) {
  Spawner.Remove(id);
  auto animal = Ctrls.Find(id);
  if (!animal) return;
  // A leaving animal has already given its slot back in Disappear().
  if (!animal->IsLeaving()) FreeSlot(animal->Data->SlotID);
  animal->Despawn();
  Ctrls.Remove(id);
}

// The first match ends the search, so nullptr may also mean that this animal has no object just
// now.
engine::SceneObject* AnimalManager::FindByRefID(std::int32_t animalRefID) const {
  for (const auto& [id, animal] : Ctrls) {
    if (animal->Data->AnimalRef && animal->Data->AnimalRef->ID() == animalRefID) return animal->AnimalObject();
  }
  return nullptr;
}

std::shared_ptr<AnimalController> AnimalManager::GetAnimalController() const {
  return Ctrls.Count() > 0 ? Ctrls[0].second : nullptr;
}

void AnimalManager::HideAll() {
  // A copy is walked because Despawn(id) removes entries from Ctrls.
  auto shown = Ctrls;
  for (const auto& [id, animal] : shown) {
    // An animal that is running away does not come back after the lemur's game.
    if (animal->IsLeaving()) {
      Despawn(id);
    } else {
      // The controller's own Despawn() leaves the slot taken, unlike the manager's.
      animal->Despawn();
      Spawner.AddToHidden(animal->Data);
    }
  }
  Ctrls.Clear();
}

void AnimalManager::UnloadTown(bool) {
  Spawner.Clear();
  // Slots are not given back here; LoadSlots() builds the list anew.
  for (const auto& [id, animal] : std::exchange(Ctrls, {})) animal->Despawn();
}
