/*
 * Owns the controllers of the factories, keyed by factory id, and passes town-wide changes on to
 * each of them. Spawn() either makes a new controller or turns the player's preview into the real
 * factory. The timers and colliders of the models look controllers up here by id, so a factory
 * that is gone is simply not found.
 */
#include "game/world/workshops/FactoryManager.h"

#include "game/data/town/production/FactoryData.h"
#include "game/world/objects/Controllers.h"
#include "game/world/workshops/FactoryController.h"

FactoryManager::FactoryManager() {
  Controllers::ResetPhysicsOutdoors(Ctrls);
  auto showAnew = [this] {
    for (const auto& [id, factory] : Ctrls) factory->ResetProductState();
  };
  // The subscription lasts for the whole process and its callback uses this manager, so the
  // manager must live as long.
  WorldEventManager::Instance().OnLevelUpAsObservable().Subscribe(showAnew).ForTheProcess();
}

std::shared_ptr<FactoryController> FactoryManager::Spawn(const std::shared_ptr<FactoryData>& data) {
  auto factory = Controllers::TakePreview<FactoryController>(Ctrls, 0);
  if (!factory) {
    factory = std::make_shared<FactoryController>(data);
    Ctrls.Add(data->FactoryID, factory);
    return factory;
  }
  // The data must be set before the rebuild, because loading chooses the model from it. It also
  // gives the controller its real id, under which it is then added.
  factory->SetData(data);
  Ctrls.Add(data->FactoryID, factory);
  factory->Relocate(data->GridPos, data->Direction);
  // Loads the right model, because the preview looked like a finished factory.
  factory->Rebuild();
  return factory;
}

void FactoryManager::Despawn(std::int64_t factoryID) { Controllers::Despawn(Ctrls, factoryID); }
void FactoryManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

// Several factories can share a design. The first match in the order of Ctrls is returned, or null
// if there is none.
std::shared_ptr<FactoryController> FactoryManager::FindByRefID(std::int32_t factoryRefID) const {
  for (const auto& [id, factory] : Ctrls) {
    if (factory->RefId() == factoryRefID) return factory;
  }
  return nullptr;
}

void FactoryManager::ApplyLuminance(float pointLightValue, float glowValue) {
  for (const auto& [id, factory] : Ctrls) factory->ApplyLuminance(pointLightValue, glowValue);
}

void FactoryManager::ShowCompleteWidget(bool active) {
  for (const auto& [id, factory] : Ctrls) factory->ShowCompleteWidget(active);
}
