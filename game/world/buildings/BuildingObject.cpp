/*
 * Gives a building its model, finished or scaffolding, and plays what goes with its appearance.
 * SetResourceInfo() stores the choice that the create and destroy methods read later. Once a model
 * is set up, OnSetupModel() sends out the workers and, for an active object with known data,
 * starts the effects; constructResName decides whether an old scaffold is cleared away in front of
 * the new model. EndUnveiling() tidies up after that animation, whether it finished or was cut
 * short. The timers keep only the building's number and look up the controller when they fire.
 */
#include "game/world/buildings/BuildingObject.h"

#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/town/buildings/BuildingData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/ShopController.h"
#include "game/world/buildings/WareHouseController.h"
#include "game/world/construction/Construction.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "schema/wire/Common.h"

using engine::SceneObject;

void BuildingObject::SetResourceInfo(int bundle, std::string name, bool loadSocket, bool scaffolding, bool async) {
  bundleNumber = bundle;
  modelName = std::move(name);
  modelAsyncLoad = async;
  isScaffolding = scaffolding;
  if (loadSocket) LoadSocketObject(bundle, modelName, scaffolding);
}

void BuildingObject::LoadSocketObject(int bundle, const std::string& name, bool scaffolding) {
  auto archive = scaffolding ? E_BUNDLE_TYPE::Scaffolding : E_BUNDLE_TYPE::BuildingExterior;
  // For a model named "Mill" this looks for the prefab "Mill_Socket", then gives the object the
  // fixed name "_Socket", so that a search for it needs no model name. Without such a prefab
  // nothing is added.
  if (SceneObject* socket = ResourceHelper::SpawnPrefab(archive, bundle, name + "_Socket", object))
    socket->SetName("_Socket");
}

SceneObject* BuildingObject::CreateModel() {
  return isScaffolding ? ResourceHelper::CreateScaffolding(-1, 0, modelName, object)
                       : ResourceHelper::CreateBuilding(bundleNumber, modelName, object);
}

std::int64_t BuildingObject::CreateModelAsync(LoadHandler handler) {
  return isScaffolding ? ResourceHelper::CreateScaffoldingAsync(-1, 0, modelName, object, handler)
                       : ResourceHelper::CreateBuildingAsync(bundleNumber, modelName, object, handler);
}

// Must see the same isScaffolding and modelName as the call that created the model, because they
// choose where the model goes back to.
void BuildingObject::DestroyModel(SceneObject* model) {
  isScaffolding ? ResourceHelper::DestroyScaffolding(0, model) : ResourceHelper::DestroyBuilding(modelName, model);
}

std::shared_ptr<BuildingController> BuildingObject::Controller() const {
  return identity() ? BuildingManager::Instance().Ctrls.Find(identity()->ID()) : nullptr;
}

void BuildingObject::OnSetupModel() {
  SpawnLemurs();
  auto controller = Controller();
  auto data =
      controller && object->IsActive() ? GetOrNull(DataManager::Instance().Buildings, controller->ID()) : nullptr;
  // Only an area with a height of 8 counts as large and gets the 8b8 effects. Every other size, or
  // a missing area, gets the 6b6 ones.
  if (data) RunFX(*data, controller->Placement.AreaSize && controller->Placement.AreaSize->Height() == 8);
}

void BuildingObject::RunFX(BuildingData& data, bool isLarge) {
  using enum BuildingBuildState;
  engine::Vector3 place = Model()->Position();
  if (!constructResName.empty()) {
    // Takes the state out of the data, so that a later setup does not play the same completion
    // again. The check for FIRSTPLACE further down then sees NONE, which is why dust always
    // accompanies an unveiling.
    BuildingBuildState state = std::exchange(data.BuildState, NONE);
    constructObject_ = ResourceHelper::CreateScaffolding(-1, 0, constructResName, object);
    if (state == COMPLETECLICKED || state == COMPLETENOW) {
      Construction::PlayFireworks(isLarge ? "FX_FireWork_01_8b8" : "FX_FireWork_01_6b6", place);
    }
    // Only COMPLETECLICKED shrinks the scaffold. In every other state it sinks, including
    // COMPLETENOW, which still gets fireworks, and COMPLETEAUTO, which gets none.
    StartRoutine(Unveil(state == COMPLETECLICKED));
  } else if (data.BuildState != FIRSTPLACE) {
    SceneHelper::SelectVFX::PlayAnim(Model());
  }
  if (data.BuildState != FIRSTPLACE) Construction::PlayDust(isLarge ? "FX_Place_8b8" : "FX_Place_6b6", place);
  StartRoutine(RunCrane(isLarge));
}

engine::Routine BuildingObject::Unveil(bool shrinks) {
  // Sinking takes 2.5 / 2.5 = 1 second, and the model grows from 0.5 to 1 at 0.5 per second, also
  // in 1 second, so both end together. Shrink() does not use the depth, and Sink() does not use
  // scaleDownSpeed.
  constexpr Construction::Unveiling kNumbers{
      .depth = 2.5f, .heightSpeed = 2.5f, .scaleUpSpeed = 0.5f, .scaleDownSpeed = 0.9f};
  co_yield (shrinks ? Construction::Shrink : Construction::Sink)(constructObject_, Model(), kNumbers);
  EndUnveiling();
}

// Can be called from the routine, from OnDisable() and from OnFreeModel(). Emptying
// constructResName makes the first call that finds a loaded model do the work, and later calls
// return early.
void BuildingObject::EndUnveiling() {
  // If the model is not loaded yet, the unveiling is still to come.
  if (!IsLoaded() || std::exchange(constructResName, {}).empty()) return;
  Construction::Restore(constructObject_.Get(), Model());
  if (constructObject_) ResourceHelper::DestroyScaffolding(0, std::exchange(constructObject_, nullptr).Get());
}

engine::Routine BuildingObject::RunCrane(bool isLarge) {
  engine::Ref<SceneObject> crane = Model()->Find("DRT/UnderConstruction");
  if (!crane) co_return;
  crane->SetActive(true);
  if (!isLarge) co_return;

  // The clips of a large crane are stopped for a frame and then started at random points, so that
  // its workers do not all move in step.
  for (auto* animation : crane->GetComponentsInChildren<engine::Animation>()) animation->Stop();
  co_yield nullptr;
  // The model may have been removed during the wait, so the reference is checked again.
  if (!crane) co_return;
  for (auto* animation : crane->GetComponentsInChildren<engine::Animation>()) {
    animation->Play();
    if (auto* state = animation->State("lemur01")) state->SetNormalizedTime(engine::RandomRange(1.0f, 2.0f));
  }
}

void BuildingObject::SetBuildingStatus(engine::DateTime buildAt, InstanceID buildingID) {
  // Clears an earlier check first, so that a changed end time replaces the old one.
  ClearTimeCheck();
  TimeTrigger().Run(buildAt, [buildingID] { UpdateCtrlStatus(buildingID); });
}

void BuildingObject::UpdateCtrlStatus(InstanceID buildingID) {
  auto building = BuildingManager::Instance().Ctrls.Find(buildingID);
  if (!building) return;
  // The state has to be set before the object is changed, because RunFX() picks its effects from
  // the state in the building's data.
  building->SetEffectType(BuildingBuildState::COMPLETEAUTO);
  building->ChangeBuildingObject();
}

void BuildingObject::SetShopStatus(engine::DateTime expireAt, InstanceID buildingID) {
  // A time that has already passed starts no wait. This method does not clear an earlier check;
  // ShopController::UpdateTimeCheck() does that before calling it.
  if (expireAt < ServerNow()) return;
  TimeTrigger().Run(expireAt, [buildingID] {
    auto shop = std::dynamic_pointer_cast<ShopController>(BuildingManager::Instance().Ctrls.Find(buildingID));
    if (shop) shop->UpdateExpireTime();
  });
}

void BuildingObject::SpawnLemurs() {
  // Remembers that the object was inactive, so that OnEnable() can send the workers out later.
  isHideLemur_ = !object->IsActive();
  auto controller = isHideLemur_ ? nullptr : Controller();
  if (!controller) return;

  // Sides and kits are dealt separately, and each worker takes the entry for its turn from both. A
  // deal therefore needs at least as many entries as there are workers.
  auto sides = Workers::Deal(), kits = Workers::Deal();
  std::size_t turn = 0;
  for (const auto& worker : controller->GetLemurs()) {
    // A roofer gets a zero offset and so starts and ends at the building's own position. The
    // others come in from 3.5 to 2.3 times their side's vector.
    engine::Vector3 out = kits[turn] == Workers::kRoofer ? engine::Vector3() : Workers::Side(sides[turn]);
    Workers::Send(*worker, object->Position() + out * 3.5f, object->Position() + out * 2.3f, kits[turn]);
    turn++;
  }
}

void BuildingObject::OnEnable() {
  if (isHideLemur_) SpawnLemurs();
  // The flag is cleared before the warehouse is rebuilt, so that enabling the object again does
  // not repeat the upgrade display.
  if (!std::exchange(delayUnderconstruct, false)) return;
  if (auto warehouse = std::dynamic_pointer_cast<WareHouseController>(Controller()))
    warehouse->UnderConstructionWareHouse();
}
