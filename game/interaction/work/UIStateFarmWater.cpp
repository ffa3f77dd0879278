/*
 * Waters queued plots one at a time, with a separate request for each. Update() starts the next
 * plot while playerIdle is set. TryToNextTarget() brings the character there, Water() plays the
 * work, and Report() sends the request afterwards. All these paths end in Finish(), which frees
 * the plot and either lets the queue go on or ends the state. Enter() exchanges the touch actions
 * for watering alone, and Leave() puts the earlier ones back.
 */
#include "game/interaction/work/UIStateFarmWater.h"

#include "engine/scene/Guarded.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/states/WorkStates.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/interaction/TargetActionController.h"
#include "game/interaction/actions/FarmActions.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/net/requests/FarmRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/wire/Association.h"
#include "schema/wire/Farm.h"
#include "schema/wire/FarmCrop.h"

UIStateFarmWater::UIStateFarmWater(const std::shared_ptr<FarmController>& farmCtrl)
    : FieldWorkState(UIState::FarmWater, farmCtrl->GetSceneObject()) {
  // The first plot is queued before the state is entered. As playerIdle starts as true, the first
  // Update() can set out for it without another touch.
  AddToMultiTargetSelection(firstTarget.Get(), false);
}

void UIStateFarmWater::Enter() {
  FieldWorkState::Enter();
  ClearScreen();
  UIManager& ui = UIManager::Instance();
  ui.DeselectObject();
  currentZoomRate = PlayerAtWork::ZoomRate();
  if (firstTarget) PlayerAtWork::AimCamera(firstTarget->Position());
  TargetActionController::List onlyWatering{FarmActionWaterCrop::New()};
  // The previous controller is kept whole, so Leave() can give back the same object with whatever
  // it holds.
  defaultActionCtrl = std::exchange(ui.ActionCtrl, std::make_shared<TargetActionController>(onlyWatering));
}

void UIStateFarmWater::Leave() {
  if (defaultActionCtrl) UIManager::Instance().ActionCtrl = std::move(defaultActionCtrl);
  PlayerAtWork::PutToolAway();
  PlayerAtWork::SetZoomRate(currentZoomRate);
  FieldWorkState::Leave();
}

bool UIStateFarmWater::OnCheckTarget(engine::SceneObject* target) {
  auto plot = FindFreePlot(target);
  // The water is checked again for each plot that joins, because every plot in the queue lowers
  // what is left.
  return plot && HasWaterForMore() && plot->Data->HasCrop() && plot->Data->HelperId == 0;
}

bool UIStateFarmWater::HasWaterForMore() const {
  DataManager& game = DataManager::Instance();
  if (game.IsInAllianceTown()) return true;  // the servers check the guild's limits
  // The selected plots have not been watered yet, so they are counted, too.
  auto inLine = static_cast<std::int32_t>(std::ssize(multiTargets));
  auto bucket = Me().UpdateWaterBucket();
  // Both limits must hold. With 2 plots in line, 5 in the bucket, 28 already helped and a maximum
  // of 30, the bucket suffices, but 28 + 2 is not below 30, so the plot is refused.
  return bucket && inLine < bucket->FarmWaterBucketCount() &&
         game.GetFarmHelpedCount(Me().ID) + inLine < BlueprintStorage::Const.MaxWaterTownCount;
}

void UIStateFarmWater::Update() {
  if (playerIdle) WorkOnNextTarget();
}

void UIStateFarmWater::TryToNextTarget(const Selection& selection) {
  engine::Ref<CharacterBase> player = PlayerAtWork::Character();
  // Without a character none of the queued plots can be watered, so the whole state ends and not
  // just this plot.
  if (!player) return Finish(selection, false);
  playerIdle = false;
  engine::Vector3 place = selection->gameObject->Position();
  PlayerAtWork::AimCamera(place);
  auto arrive = engine::Guarded(this, [this, selection] { Water(selection); });
  // If the walk fails, the character is set down at the plot and waters it all the same. The
  // reference is tested again, because the character may have gone during the walk.
  auto jump = engine::Guarded(this, [this, selection, player, place] {
    if (player) player->WarpTo(MathFunctions::GetLogicPosByPhysicPos(place));
    Water(selection);
  });
  player->MoveTo(place, 1, arrive, jump, ReleasePropOptions::MandatoryRelease, MoveToOptions::None);
}

void UIStateFarmWater::Water(const Selection& selection) {
  auto plot = FarmManager::Instance().FindShownBy(selection->gameObject.Get());
  CharacterBase* player = PlayerAtWork::Character();
  // A plot that is no longer shown is skipped, and the queue goes on. If it is the character that
  // is missing, the next TryToNextTarget() ends the state.
  if (!plot || !player) return Finish(selection, true);
  auto report = WhileCurrent(engine::Guarded(this, [this, selection] { Report(selection); }));
  auto watering = std::make_shared<CharacterStateWateringCrop>(plot, GameConfig::Contents::ItemRefID_Pot, report);
  // If the character refuses the new state, the watering never runs and `report` is not called.
  // Finish() has to be called here, or the queue would stop.
  if (!player->ChangeState(watering)) Finish(selection, true);
}

void UIStateFarmWater::Report(const Selection& selection) {
  // The plot is looked up again, since it may have disappeared while the watering was played.
  auto plot = FarmManager::Instance().FindShownBy(selection->gameObject.Get());
  if (!plot) return Finish(selection, true);
  auto farmNo = static_cast<std::int32_t>(plot->ID().No());
  auto finish = engine::Guarded(this, [this, selection](bool isDone) { Finish(selection, isDone); });
  // `finish` does nothing once the state is gone, but the alert about the guild's limit is still
  // shown. Any result other than success ends the state, even with plots left in the queue.
  auto ofGuild = [finish](Kivra::AssociationResult result) {
    finish(result == Kivra::AssociationResult::Success);
    if (result != Kivra::AssociationResult::AssociationFarmCropWaterMaxError) return;
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Alliance_Desc_54");
  };
  auto ofTown = [finish](Kivra::FarmResult result) { finish(result == Kivra::FarmResult::Success); };
  auto request = DataManager::Instance().IsInAllianceTown()
                     ? NetworkHelper::SendGuildFarmCropWater(farmNo, GuildID(), ofGuild)
                     : NetworkHelper::SendFarmCropWater(farmNo, selection->gameObject->Position(), ofTown);
  PlayerAtWork::LetGoUnanswered(request, this);
}

void UIStateFarmWater::Finish(const Selection& selection, bool goesOn) {
  // The lock is released after success and failure alike, and before the selection that leads to
  // the plot is removed.
  if (auto plot = FarmManager::Instance().FindShownBy(selection->gameObject.Get())) plot->Unlock();
  RemoveFromMultiTargetSelection(selection);
  playerIdle = true;
  if (!goesOn) UIManager::Instance().ChangeToBasicState();
}
