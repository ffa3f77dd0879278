/*
 * Keeps the controllers of the plots in Ctrls under their farm numbers, from Spawn() until they
 * are despawned singly or with the town. The searches go through Ctrls in its order, by ID, by
 * scene object or by a condition. The select elements mark the plots where something can be sown.
 */
#include "game/world/fields/FarmManager.h"

#include "game/data/DataManager.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/production/FarmData.h"
#include "game/world/fields/FarmController.h"
#include "game/world/helpers/Identity.h"
#include "game/world/objects/Controllers.h"
#include "schema/design/Crop.h"

FarmManager::FarmManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

FarmManager::Plot FarmManager::Spawn(const std::shared_ptr<FarmData>& data) {
  if (!data->FarmRef) return nullptr;
  // A plot held under number 0 is reused: it gets the new data and is then added under the number
  // in that data.
  Plot plot = Controllers::TakePreview<FarmController>(Ctrls, 0);
  if (plot) {
    plot->SetData(data);
  } else {
    plot = std::make_shared<FarmController>(data);
  }
  Ctrls.Add(data->FarmID, plot);
  // Number 0 is left out of the town's counts.
  if (auto& counts = DataManager::Instance().PropInfo; counts && data->FarmID != 0) {
    counts->AddFarm(*data->FarmRef, data->TownRefID);
  }
  plot->ShowElement(false);
  return plot;
}

void FarmManager::Despawn(std::int64_t farmNo) { Controllers::Despawn(Ctrls, farmNo); }

void FarmManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

FarmManager::Plot FarmManager::Find(const InstanceID& id) const {
  // The ID of another kind of object finds nothing, even if its number is also that of a plot.
  return id.Type() == IdentifierType::Farm ? Ctrls.Find(id.No()) : nullptr;
}

FarmManager::Plot FarmManager::Find(const Condition& condition) const {
  for (const auto& [farmNo, plot] : Ctrls) {
    // An empty condition accepts every plot, so the first one is returned.
    if (!condition || condition(*plot)) return plot;
  }
  return nullptr;
}

FarmManager::Plot FarmManager::FindShownBy(const engine::SceneObject* object) const {
  return Find(Identity::Of(object));
}

std::vector<FarmManager::Plot> FarmManager::FindAll(const Condition& condition) const {
  std::vector<Plot> found;
  for (const auto& [farmNo, plot] : Ctrls) {
    if (!condition || condition(*plot)) found.push_back(plot);
  }
  // Lessons show a finger that passes over the plots in this order, with the last two swapped.
  if (found.size() >= 2 && found[found.size() - 2] == Ctrls[Ctrls.Count() - 2].second) {
    // Happens only if the last two plots in Ctrls both match. If A, B, C and D all match, the
    // result is A, B, D, C; if C does not, it stays A, B, D.
    std::swap(found.back(), found[found.size() - 2]);
  }
  return found;
}

FarmManager::Plot FarmManager::GetExistCropFarmController(std::int32_t cropRefID) const {
  return Find(
      [&](const FarmController& plot) { return plot.Data->HasCrop() && plot.Data->CropRef->ID() == cropRefID; });
}

void FarmManager::ShowSelectElements() {
  // Marks the plots without a crop and clears the mark on the others.
  for (const auto& [farmNo, plot] : Ctrls) plot->ShowElement(!plot->Data->HasCrop());
}

void FarmManager::HideSelectElements() {
  for (const auto& [farmNo, plot] : Ctrls) plot->ShowElement(false);
}
