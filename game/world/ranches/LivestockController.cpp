/*
 * Links the data of one animal to its model in the scene. Loading creates the model, gives it the
 * kind of its ranch type and hands over the design's values. Later calls copy the changed data
 * into the model and then let it choose its own state. Object is empty before loading and when
 * creation fails, so the methods test for it first.
 */
#include "game/world/ranches/LivestockController.h"

#include "engine/math/Random.h"
#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/production/LivestockData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/ranches/LivestockKinds.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/design/Livestock.h"

#include <algorithm>

// Every type other than Milk and Pork ends up as a chicken.
static LivestockObject* AddLivestockOfKind(engine::SceneObject* holder, Kivra::Blueprint::RanchType type) {
  using enum Kivra::Blueprint::RanchType;
  if (type == Milk) return GOHelper::GetOrAddComponent<CowObject>(holder);
  if (type == Pork) return GOHelper::GetOrAddComponent<PigObject>(holder);
  return GOHelper::GetOrAddComponent<ChickenObject>(holder);
}

// The base is built before the members, so the animal's number is read before `data` is moved
// away. The body must therefore use `Data`.
LivestockController::LivestockController(std::shared_ptr<LivestockData> data)
    : HolderController({IdentifierType::Livestock, data->AnimalNo}, GridOccupants::None), Data(std::move(data)) {
  Placement = PlacementData(true, Data->GridPos, {}, 0);
  Placement.SetSizeOffset(1, 1, 0, 0);
}

void LivestockController::OnLoad() {
  const auto& design = Data->LivestockRef;
  auto* made = design ? ResourceHelper::CreateAnimal(-1, 0, "+Animal", GameManager::Scene->AnimalGroup.Get()) : nullptr;
  if (!made) return;
  Object = AddLivestockOfKind(made, design->Type());
  Object->SetResourceInfo(design->BundleNumber(), design->ID(), design->Name(), design->BoneName(),
                          static_cast<float>(design->WalkSpeed()), static_cast<float>(design->RunSpeed()),
                          Data->RanchNo);
  Object->SetLivestockState(Data->ProduceAt);
  UpdateLuckyPowder();
  Show(0);
}

void LivestockController::OnPlace() {
  UpdatePhysics(false);
  if (Object) Object->object->SetActive(true);
}

// Puts the animal on a free place that its ranch picks. With ranch number 0, or when the ranch is
// not found, it stands where Placement says.
void LivestockController::UpdatePhysics(bool floatingInPlaceMode) {
  if (!IsShown()) return;
  engine::Vector2 place = Placement.GetLogicPos();
  if (auto ranch = Data->RanchNo != 0 ? RanchManager::Instance().Ctrls.Find(Data->RanchNo) : nullptr) {
    if (!ranch->Loaded) ranch->ResetPhysics();
    place = ranch->GetEmptyGridPos(ID());
  }
  // The height is measured at the place just chosen, so this must come after the ranch's answer.
  float ground = MathFunctions::GetRaycastHeightByLogicPos(place, LayerDef::maskForMountableCollision);
  _isGrabbing = floatingInPlaceMode;
  Object->isOutdoor = Placement.IsOutdoor;
  Object->SetPosition(place);
  Object->SetHeight(std::max(ground, MinimumHeight));
  // The heading is drawn only when the animal is put down; otherwise it would jump to a new angle
  // at each update while the player moves it.
  if (!floatingInPlaceMode) Object->SetAngle(static_cast<float>(engine::RandomRange(0, 360)));
  Object->ForceUpdatePhysics();
}

void LivestockController::UpdateState(bool forced) {
  if (!Object) return;
  Object->SetLivestockState(Data->ProduceAt);
  Object->EnqueueUpdateState(forced);
}

void LivestockController::Gather() {
  if (!Object) return;
  // The harvest state chooses the next state from this time when it ends, so the new time must be
  // set before the harvest is queued.
  Object->SetLivestockState(Data->ProduceAt);
  Object->OnGather();
}

// The manager gives up its pointer here, which may be the last one, so nothing may use this
// controller after the call.
void LivestockController::Sell() { LivestockManager::Instance().Despawn(Data->RanchNo, Data->AnimalNo); }

void LivestockController::SetPlace() {
  OnPlace();
  UpdateState(true);
}

void LivestockController::UpdateLuckyPowder() {
  if (!IsShown()) return;
  Object->SetLuckyPowder(Data->LuckyPowder, Data->LuckyPowderCount);
  Object->UpdateLuckyPowder();
}

void LivestockController::PlayUsePowderEffect() {
  // While the animal is not shown, the request stays set in the data, so a later call can still
  // play the effect. Once handed on, it is cleared and does not repeat.
  if (!IsShown() || !Data->PlayUseEffect) return;
  Object->PlayUsePowderEffect();
  Data->SetPlayUseEffect(false);
}

void LivestockController::ShowSelectElement() {
  if (IsShown()) Object->ShowSelectElement();
}

void LivestockController::HideSelectElement() {
  if (IsShown()) Object->HideSelectElement();
}

void LivestockController::ApplyQualitySetting() {
  if (Object) Object->InitShadow();
}
