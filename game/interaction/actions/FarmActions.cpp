/*
 * Turns taps and drags on fields into sowing, harvesting, watering and information. UpdateTarget()
 * decides whether an action is offered for a plot, and Run() or the drag methods then start a UI
 * state or show a screen. Sowing, harvesting and stardust work by dragging, where MakeWork()
 * supplies the state that WorkStroke starts. The rules depend on the place: the player's own town,
 * the guild's land or another player's town. Plots are looked up again from the scene object at
 * each step, since they may have become locked in between.
 */
#include "game/interaction/actions/FarmActions.h"

#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/interaction/work/UIStateCropHarvest.h"
#include "game/interaction/work/UIStateCropSeed.h"
#include "game/interaction/work/UIStateFarmWater.h"
#include "game/interaction/work/UIStateLucky.h"
#include "game/services/SoundManager.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/backscreens/BackscreenEmpty.h"
#include "game/ui/screens/farm/CropInfoWidget.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/guild/fields/GuildCropInfoWidget.h"
#include "game/ui/screens/guild/fields/GuildCropSeedWidget.h"
#include "game/ui/screens/storage/LuckyItemChooseButton.h"
#include "game/ui/screens/storage/StorageItemChooseButton.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Association.h"
#include "schema/wire/FarmCrop.h"

namespace {

// Players may farm in their own town and, if their rank allows it, on the guild's land.
bool MayFarmHere() {
  DataManager& game = DataManager::Instance();
  if (!game.IsInAllianceTown()) return game.IsInMyTown();
  // As long as the guild's data is absent, the answer is no.
  return game.AssoicationData && game.AssoicationData->IsPermission(Kivra::AssociationPermission::Plant);
}

void PlayCropSound(engine::SceneObject* plot) {
  SoundManager::Instance().PlayGameObject(-1, "3D-Crop-Select", 0.5f, false, plot);
}

void PlayCropEffect(engine::SceneObject* plot) {
  SceneHelper::SelectVFX::PlayOnce(plot);
  PlayCropSound(plot);
}

// Returns null unless the current UI state is the watering one, so the result also tells whether a
// watering is already in progress.
std::shared_ptr<UIStateFarmWater> FindWatering() {
  return std::dynamic_pointer_cast<UIStateFarmWater>(UIManager::Instance().GetUIStateBase());
}

// Returns the key of the text that tells why the player cannot water another plot here, or an empty string if they can.
std::string_view WateringLimit() {
  DataManager& game = DataManager::Instance();
  auto bucket = Me().UpdateWaterBucket();
  // A missing bucket counts as an empty one. This is tested first, so a player who has hit both
  // limits is told about the bucket.
  if (!bucket || bucket->FarmWaterBucketCount() <= 0) return "Alert_WateringCountMax";
  // Reaching the maximum already blocks: with a limit of 5, a player who has helped 4 times may go
  // on, and one who has helped 5 times may not.
  bool isEnough = game.GetFarmHelpedCount(Me().ID) >= BlueprintStorage::Instance().Const.MaxWaterTownCount;
  return isEnough ? "Alert_WateringTownCountMax" : "";
}

void ShowSeeds(engine::SceneObject* plot, std::string_view screen) {
  SceneHelper::SelectVFX::Play(plot);
  FarmManager::Instance().ShowSelectElements();
  WidgetManager::Instance().Show(BackscreenEmpty::kID);
  WidgetManager::Instance().Show(screen, plot);
}

void ShowGrowth(engine::SceneObject* plot, std::string_view screen) {
  PlayCropSound(plot);
  SceneHelper::SelectVFX::Play(plot);
  // The camera is optional; without it the information is still shown.
  if (auto& camera = GameManager::Scene->CameraController) {
    camera->SetZoomRate(2);
    camera->SetLookAtTarget(plot);
  }
  WidgetManager::Instance().Show(screen, plot);
}

}  // namespace

// context and seed_ point to the same object. The base works with it through context, while seed_
// keeps the derived type, whose itemRefID the drag needs.
FarmActionSeedCropDrag::FarmActionSeedCropDrag(const InputTarget& target, std::int32_t itemRefID)
    : DragAction(ActionButtonID::FarmSeed), seed_(std::make_shared<UIContextItemChooseButton>(target)) {
  context = seed_;
  seed_->itemRefID = itemRefID;
  auto stuffRef = Designs().Stuff->Item(itemRefID);
  // With an unknown item the constructor stops here: stuffType stays as it was and no level is
  // checked.
  if (!stuffRef) return;
  seed_->stuffType = stuffRef->Type();
  // The required level itself suffices. For a LevLimit of 10, level 10 returns here, while level 9
  // makes the action inactive and stores 10 in levLimit.
  if (Me().Level >= stuffRef->LevLimit()) return;
  SetActionInactive(ActionInactiveReason::NotEnoughLevel);
  levLimit = stuffRef->LevLimit();
}

std::shared_ptr<UIStateBase> FarmActionSeedCropDrag::MakeWork() const {
  return std::make_shared<UIStateCropSeed>(Target(), seed_->itemRefID);
}

void FarmActionSeedCropDrag::DragMove(engine::SceneObject* handle) {
  // The drag is passed on first and the amount on the button is refreshed afterwards. A handle
  // without a StorageItemChooseButton is simply dragged on.
  WorkStroke::DragMove(handle);
  if (auto* button = handle->GetComponent<StorageItemChooseButton>()) {
    button->UpdateQty1InProgress(seed_->itemRefID, seed_->stuffType);
  }
}

ActionState FarmActionHarvestCrop::UpdateTarget(const InputTarget& target) {
  auto plot = FarmManager::Instance().FindShownBy(target.target.Get());
  // The order matters: the plot must exist before its lock is read, and have a crop before that
  // crop is asked whether it is ripe.
  bool isRipe = plot && !plot->IsLocked() && plot->Data->HasCrop() && plot->Data->CanHarvest();
  if (!isRipe || !MayFarmHere()) return Offer(target, ActionState::Unavailable);
  Offer(target, ActionState::Active);
  // The guide hears of the tap here because this action has no Run() of its own; on plots that are
  // not ripe, FarmActionSelect::Run() reports it.
  BeginnerGuide::OnClickFarm();
  return state;
}

std::shared_ptr<UIStateBase> FarmActionHarvestCrop::MakeWork() const {
  return std::make_shared<UIStateCropHarvest>(Target());
}

// Calls UIManager directly instead of WorkStroke::DragMove(), since that would pass false as the
// second argument.
void FarmActionHarvestCrop::DragMove(engine::SceneObject* handle) { UIManager::Instance().ItemDragMove(handle, true); }

ActionState FarmActionWaterCrop::UpdateTarget(const InputTarget& target) {
  auto isWanted = [&] {
    DataManager& game = DataManager::Instance();
    if (target.idType() != IdentifierType::Farm) return false;
    // On the guild's land the plot's own state decides. The tests below concern visits to other
    // players, with the player's own town and the NPC town ruled out.
    if (game.IsInAllianceTown()) {
      auto plot = FarmManager::Instance().FindShownBy(target.target.Get());
      return plot && AssoicationData::AssFarmState(*plot->Data);
    }
    if (game.IsInMyTown() || game.Town->ID == GameConfig::Contents::NpcTownID) return false;
    auto watering = FindWatering();
    // Before a watering has begun, any farm plot is accepted and Run() checks the rest. Once it
    // has begun, only plots that can join it are offered.
    return !watering || watering->CanMultiTargetCandidate(target.target.Get());
  };
  return Offer(target, DefaultIf(isWanted()));
}

void FarmActionWaterCrop::Run() {
  // Read before DeselectObject(), so that the rest of the method does not depend on what the
  // selection still holds.
  engine::SceneObject* target = context->target();
  UIManager::Instance().DeselectObject();
  auto plot = FarmManager::Instance().FindShownBy(target);
  if (!plot || plot->IsLocked()) return;

  bool isGuilds = DataManager::Instance().IsInAllianceTown();
  if (isGuilds && !AssoicationData::AssFarmState(*plot->Data)) return;
  // During a watering, a tap extends the existing selection or does nothing. It never starts a
  // second watering state.
  if (auto watering = FindWatering()) {
    if (watering->CanMultiTargetCandidate(target)) watering->AddToMultiTargetSelection(target, false);
    return;
  }
  PlayCropEffect(target);
  if (!isGuilds) {
    // In another player's town the plot needs a crop that has no helper yet, and the player must
    // be within the limits. None of this is checked on the guild's land.
    if (!plot->Data->HasCrop() || plot->Data->HelperId != 0) return;
    if (std::string_view limit = WateringLimit(); !limit.empty()) {
      return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, limit);
    }
  }
  UIManager::Instance().ChangeState(std::make_shared<UIStateFarmWater>(plot));
}

ActionState FarmActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::Farm));
}

void FarmActionSelect::Run() {
  engine::SceneObject* target = context->target();
  DataManager& game = DataManager::Instance();
  bool isGuilds = game.IsInAllianceTown();
  if (!isGuilds && game.IsInMyTown()) {
    if (WidgetManager::Instance().CheckNFLPastDue()) return;
    BeginnerGuide::OnClickFarm();
  }
  // The message does not end the method: without permission the condition below fails too, so the
  // plot is also deselected and plays its effect.
  if (isGuilds && !MayFarmHere()) WidgetManager::Instance().Alert(AlertMessageType::Info, "Alliance_Desc_51");

  if (auto plot = FarmManager::Instance().FindShownBy(target); plot && !plot->IsLocked() && MayFarmHere()) {
    if (!plot->Data->HasCrop()) {
      return ShowSeeds(target, isGuilds ? GuildCropSeedWidget::kID : CropSeedWidget::kID);
    }
    if (!plot->Data->CanHarvest()) {
      return ShowGrowth(target, isGuilds ? GuildCropInfoWidget::kID : CropInfoWidget::kID);
    }
  }
  // Reached by visitors, by members without permission, and for locked or ripe plots. None of them
  // gets a screen, so the selection must not remain.
  UIManager::Instance().DeselectObject();
  if (target) PlayCropEffect(target);
}

FarmActionSelect::FarmActionLuckyDrag::FarmActionLuckyDrag(const InputTarget& target, std::int32_t ticketRefID)
    : DragAction(ActionButtonID::FarmSeed), ticketRefID_(ticketRefID) {
  // The ticket is stored twice: in the context, which the base class knows, and in ticketRefID_,
  // which MakeWork() and DragMove() read.
  auto powder = std::make_shared<UIContextTicketChooseButton>(target);
  powder->ticketRefID = ticketRefID;
  context = powder;
}

std::shared_ptr<UIStateBase> FarmActionSelect::FarmActionLuckyDrag::MakeWork() const {
  return std::make_shared<UIStateLucky>(Target(), ticketRefID_);
}

// Works like the seed's DragMove(), but refreshes a LuckyItemChooseButton by ticket.
void FarmActionSelect::FarmActionLuckyDrag::DragMove(engine::SceneObject* handle) {
  WorkStroke::DragMove(handle);
  if (auto* button = handle->GetComponent<LuckyItemChooseButton>()) button->UpdateQty1InProgress(ticketRefID_);
}
