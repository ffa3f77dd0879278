/*
 * Keeps the controllers of the ranches by number and tells which ranch an id, an animal or an area
 * belongs to. When the player has just placed a ranch, Spawn() reuses the controller of the
 * preview instead of making a second one. Searches by animal or area share the Find() that takes a
 * condition, which stops at the first match.
 */
#include "game/world/ranches/RanchManager.h"

#include "game/data/town/production/RanchData.h"
#include "game/world/objects/Controllers.h"
#include "game/world/ranches/RanchController.h"
#include "schema/design/Livestock.h"

RanchManager::RanchManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<RanchController> RanchManager::Spawn(const std::shared_ptr<RanchData>& data) {
  auto preview = Controllers::TakePreview<RanchController>(Ctrls, 0);
  auto ranch = preview ? preview : std::make_shared<RanchController>(data);
  Ctrls.Add(data->RanchID, ranch);
  if (preview) {
    // The new data must be set before Rebuild(), because OnLoad chooses the model from it.
    preview->SetData(data);
    preview->Relocate(data->GridPos, data->Direction);
    preview->Rebuild();
  }
  return ranch;
}

void RanchManager::Despawn(std::int64_t ranchID) { Controllers::Despawn(Ctrls, ranchID); }
void RanchManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

std::shared_ptr<RanchController> RanchManager::Find(const InstanceID& instanceID) const {
  if (instanceID.Type() == IdentifierType::Ranch) return Ctrls.Find(instanceID.No());
  if (instanceID.Type() != IdentifierType::Livestock) return nullptr;
  // Ranches list their animals by 16-bit numbers, so the number is cut to that width before
  // comparing.
  auto animalNo = static_cast<std::int16_t>(instanceID.No());
  return Find([animalNo](const RanchController& ranch) { return ranch.Data->HasLivestock(animalNo); });
}

std::shared_ptr<RanchController> RanchManager::Find(
    const std::function<bool(const RanchController&)>& condition) const {
  for (const auto& [id, ranch] : Ctrls) {
    if (condition(*ranch)) return ranch;
  }
  return nullptr;
}

std::int64_t RanchManager::IsInRectRanchId(const GridRect& area, Kivra::Blueprint::RanchType type) const {
  auto found = Find([&](const RanchController& ranch) {
    // A ranch that shows neither a site nor a model does not count.
    if (!ranch.Data->RanchRef || ranch.Data->RanchRef->Type() != type || !ranch.GetSceneObject()) return false;
    GridRect fence = ranch.Footprint();
    // The borders belong to the fence: an area from 10 to 12 lies inside a fence from 10 to 16.
    return area.xMin >= fence.xMin && area.xMax <= fence.xMax && area.yMin >= fence.yMin && area.yMax <= fence.yMax;
  });
  return found ? found->Data->RanchID : 0;
}

void RanchManager::EnsureModelLoaded() {
  for (const auto& [id, ranch] : Ctrls) ranch->EnsureModelLoaded();
}

void RanchManager::ApplyLuminance(float pointLightValue, float glowValue) {
  for (const auto& [id, ranch] : Ctrls) ranch->ApplyLuminance(pointLightValue, glowValue);
}
