/*
 * Keeps the controllers of the pets' houses, listed by number. Spawn takes over the house that is
 * being placed or creates a new one, and lists it under the number in its data. Despawn and
 * UnloadTown remove houses, and ApplyLuminance passes the light values on to each of them.
 */
#include "game/characters/pets/PetHouseManager.h"

#include "game/characters/pets/PetHouseController.h"
#include "game/data/pets/PetHouseData.h"
#include "game/world/objects/Controllers.h"

PetHouseManager::PetHouseManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<PetHouseController> PetHouseManager::Spawn(const std::shared_ptr<PetHouseData>& data) {
  // A house listed under 0 becomes the real one: it gets the new data and id and moves to the cell
  // in that data. Only without such a house is a controller created and spawned.
  auto house = Controllers::TakePreview<PetHouseController>(Ctrls, 0);
  if (house) {
    house->SetData(data);
    house->Relocate(PetHouseController::PlacementOf(*data).GridPos);
  } else {
    house = std::make_shared<PetHouseController>(data);
    house->Spawn();
  }
  Ctrls.Add(static_cast<std::int32_t>(data->InstanceID.No()), house);
  return house;
}

void PetHouseManager::Despawn(std::int32_t petNo) { Controllers::Despawn(Ctrls, petNo); }
void PetHouseManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

void PetHouseManager::ApplyLuminance(float pointLightValue, float glowValue) {
  for (const auto& [petNo, house] : Ctrls) house->ApplyLuminance(pointLightValue, glowValue);
}
