/*
 * Keeps two separate scene objects, the plot and its crop, in step with one FarmData. OnLoad()
 * makes the plot first and the crop only if that worked; OnPlace() then adds the help sign and the
 * helper's picture. Since the crop is not a part of the plot object, position and overlay mode are
 * passed on to it here. When the data changes, SeedCrop() decides whether the crop is replaced,
 * updated or newly made.
 */
#include "game/world/fields/FarmController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/Contents.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fields/FarmEffects.h"
#include "game/world/fields/FieldLooks.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Crop.h"

FarmController::FarmController(std::shared_ptr<FarmData> data) : HolderController({}, GridOccupants::Farm) {
  // Comes first because the placement is read from Data.
  SetData(std::move(data));
  Placement = PlacementData(true, Data->GridPos, Data->Direction, Data->Element);
  if (Data->FarmRef) Placement.SetSizeOffset(Data->FarmRef->Area(), Data->FarmRef->PivotOffset());
}

void FarmController::SetData(std::shared_ptr<FarmData> data) {
  // Reads the number before the pointer is moved away.
  SetID({IdentifierType::Farm, data->FarmID, 0});
  Data = std::move(data);
}

void FarmController::OnLoad() {
  LoadFarmObject();
  if (Object) LoadCropObject();
}

void FarmController::LoadFarmObject() {
  auto* made = ResourceHelper::CreateFarm(0, "+Farm", GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<FarmObject>(made);
  // Loading reads FarmRef without a check; FarmManager::Spawn() turns away data that has none.
  Object->SetResourceInfo(Data->FarmRef->ID(), Data->FarmRef->Exterior());
  Object->hasCrop = Data->HasCrop();
  Object->element = Data->Element;
  UpdateLuckyPowder();
  Show(0);
}

void FarmController::LoadCropObject() {
  if (!Data->HasCrop()) return;
  auto* made = ResourceHelper::CreateCrop(-1, 0, "+Crop", GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  Crop = GOHelper::GetOrAddComponent<CropObject>(made);
  Crop->SetResourceInfo(Data->CropRef->ID(), Data->CropRef->Name(), static_cast<std::int32_t>(Data->FarmID), Data);
  // Set directly and not through the queue: a new crop has no earlier look to finish, and
  // growLevel must be right when its model is set up.
  Crop->SetCropState(Data->GrowAt, Data->CropRef->CoolTime(), Data->StarDropStuffID);
  // Gives the crop the plot's ID, so that FarmManager::FindShownBy() can lead from the crop's
  // object to this controller.
  GOHelper::GetOrAddComponent<Identity>(made)->Set(ControllerID, 0);
}

void FarmController::OnPlace() {
  HolderController::OnPlace();
  SetNeedHelp();
  SetHelpedUser();
}

// Removes the crop at once, without the fade of HarvestCrop(). Crop is cleared before anything
// else, so it never points to an object being taken apart.
void FarmController::FreeCropObject() {
  if (CropObject* crop = std::exchange(Crop, nullptr).Get()) {
    crop->OnFreeResource();
    crop->object->SetActive(false);
    crop->object->Destroy();
  }
}

void FarmController::OnFree() {
  FreeCropObject();
  HolderController::OnFree();
  Discard(helperWidget);
}

void FarmController::UpdatePhysics(bool floatingInPlaceMode) {
  HolderController::UpdatePhysics(floatingInPlaceMode);
  if (!Crop || !IsShown()) return;
  // The crop must not fall by itself: it takes its position and height from the plot, even while
  // the plot is being moved.
  Crop->useGravity = false;
  Put(*Crop, Object->currentPosition, Object->currentHeight);
}

void FarmController::OnChangeOverlayRenderMode(bool on) {
  HolderController::OnChangeOverlayRenderMode(on);
  if (Crop) Crop->SetOverlayRenderMode(on);
}

void FarmController::UpdateElement(bool isPlaceable) {
  if (!IsShown()) return;
  // Over a spot where the plot cannot stand, the object keeps its last element.
  if (isPlaceable) Object->element = Placement.Element;
  Object->UpdateElement(isPlaceable);
}

void FarmController::HideCreateElement() {
  if (IsShown()) Object->HideCreateElement();
}

void FarmController::ShowElement(bool active) {
  if (IsShown()) Object->ShowElement(active);
}

// Also updates the plot while the player is indoors, because nothing calls this again when the player comes out.
void FarmController::UpdateLuckyPowder() {
  if (!Object) return;
  Object->SetLuckyPowder(Data->LuckyPowder, Data->PowderEffectLevel);
  Object->UpdateLuckyPowder();
  // While the plot is being loaded there is no crop yet. CropObject::OnSetupModel() updates the
  // glitter later, when the model is there.
  if (auto* glitter = Crop ? Crop->GetStarCropEfx() : nullptr) glitter->UpdateParticle(*Data);
}

void FarmController::PlayUsePowderEffect() {
  if (!IsShown() || !Data->PlayUseEffect) return;
  Object->PlayUsePowderEffect();
  // Cleared only after the puff has played. If the plot was not shown, the flag stays set and a
  // later call plays it.
  Data->SetPlayUseEffect(false);
}

void FarmController::PlayHarvestEffect() {
  if (IsShown() && Data->LuckyPowder >= 1) Object->PlayHarvestEffect(Data->StarDropStuffID);
}

// After a harvest and a new sowing in one change, say from crop 5 to crop 7, the IDs differ: the
// old crop starts to fade, Crop becomes nullptr, and the code goes on to make the new one. With
// the same ID only the times and the star are updated.
void FarmController::SeedCrop() {
  if (!Object) return;
  // A worker harvests the old crop and sows the next one in a single change.
  if (Crop && Data->HasCrop() && Crop->modelID != Data->CropRef->ID()) HarvestCrop();
  if (Crop) return UpdateCrop();
  if (!IsInCurrentWorld()) return Despawn();
  LoadCropObject();
  // The new crop has not been placed yet; this puts it on the plot.
  UpdatePhysics(_isGrabbing);
  Object->hasCrop = true;
  Object->UpdateView();
}

void FarmController::UpdateCrop() {
  if (!Crop || !Data->HasCrop()) return;
  Crop->EnqueueCropState(Data->GrowAt, Data->CropRef->CoolTime(), Data->StarDropStuffID);
  // Must follow the queued state: without a level, it shows the stage that this state has just
  // made due.
  Crop->EnqueueGrow();
}

void FarmController::HarvestCrop() {
  if (!Crop) return;
  // Crop is free for a successor at once, while the old crop fades and destroys itself.
  std::exchange(Crop, nullptr)->OnDisappear();
  if (!Object) return;
  Object->hasCrop = false;
  Object->UpdateView();
}

void FarmController::WateringCrop(float animTime) {
  if (Crop) Crop->PlayWateringAnim(animTime);
}

void FarmController::SetNeedHelp() {
  DataManager& game = DataManager::Instance();
  // In the player's own town and in the town with NpcTownID the sign is left as it is.
  if (!Crop || !game.Town || game.IsInMyTown() || game.Town->ID == GameConfig::Contents::NpcTownID) return;
  // A crop asks for water until it has a helper. In the guild's town it also stops once it can be
  // harvested; in other towns a ripe crop without a helper still asks.
  bool isDry = Data->HasCrop() && Data->HelperId == 0 && !(game.IsInAllianceTown() && Data->CanHarvest());
  isDry ? Crop->ShowNeedHelp() : Crop->HideNeedHelp();
}

void FarmController::SetHelpedUser() {
  if (!Object) return;
  // The plot's number is passed on only in the guild's town; elsewhere it is 0.
  auto guildFarmNo = DataManager::Instance().IsInAllianceTown() ? static_cast<std::int32_t>(Data->FarmID) : 0;
  FieldLooks::ShowHelper(helperWidget, Data->HelperId, Object->object, 1.5f, guildFarmNo);
}
