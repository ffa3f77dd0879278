/*
 * Lets the character work through a selection of wild things one by one, with a gauge for the
 * progress. While the player selects, OnAddTarget() counts and locks the targets. TryAllTargets()
 * of the shellfish state closes the selection and sets playerIdle, upon which Update() starts the
 * next target. TryToNextTarget() clears playerIdle until that target is finished, and the state
 * ends when no target is left or one could not be gathered.
 */
#include "game/interaction/work/WildWorkStates.h"

#include "engine/widgets/controls/Slider.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/data/town/ShellfishData.h"
#include "game/design/Contents.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/jobs/field/ShellfishJobs.h"
#include "game/net/requests/GatheringRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/locators/AvatarLocatorWidget.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/finds/ShellfishController.h"
#include "game/world/finds/ShellfishManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Stuff.h"

WildWorkState::WildWorkState(engine::SceneObject* first) : WorkStateBase(UIState::WildGather) { firstTarget = first; }

void WildWorkState::Enter() {
  WorkStateBase::Enter();
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  auto* widgets = player ? player->GetComponent<CharacterWidgetHolder>() : nullptr;
  // If a link of this chain is missing, gaugeSlider stays null and the work goes on without a
  // gauge.
  auto* locator = widgets ? dynamic_cast<AvatarLocatorWidget*>(widgets->Show(AvatarLocatorWidget::kID)) : nullptr;
  gaugeSlider = locator ? locator->GetWorkingSlider() : nullptr;
  UpdateGauge();
  currentZoomRate = PlayerAtWork::ZoomRate();
}

// The share is taken from what is left: with 5 targets selected and 3 still in the list, the gauge
// shows 2 / 5 = 0.4. Enter() calls this before anything is selected, hence the guard against
// dividing by zero.
void WildWorkState::UpdateGauge() {
  // Targets that vanished before their turn count as done.
  auto workedCount = static_cast<float>(targetCount - std::ssize(multiTargets));
  if (gaugeSlider) gaugeSlider->SetValue(targetCount > 0 ? workedCount / static_cast<float>(targetCount) : 0);
}

bool WildWorkState::OnCheckStorage(engine::SceneObject*, Kivra::Blueprint::StuffType& storageType) {
  storageType = Kivra::Blueprint::StuffType::Barn;
  return true;
}

void WildWorkState::OnAddTarget(const Selection& selection) {
  // Once the first target is selected, OnCheckTarget() of the shellfish state accepts others as
  // well.
  if (firstTarget == selection->gameObject) firstTarget = nullptr;
  targetCount++;
  GetAssetBasket()->AddBarnItem(0, GetReservedBarnStorage());
  // Only controllers whose lock was obtained are remembered, so Leave() does not release a lock
  // that someone else holds.
  if (auto controller = ControllerOf(selection->gameObject.Get()); controller && controller->TryLock()) {
    locked_.push_back(controller);
  }
}

void WildWorkState::Update() {
  if (playerIdle) WorkOnNextTarget();
}

void WildWorkState::Leave() {
  PlayerAtWork::PutToolAway();
  // The list is emptied before the unlocking starts, so each lock is released once. The shared
  // pointers keep the controllers alive until then.
  for (const auto& controller : std::exchange(locked_, {})) controller->Unlock();
  PlayerAtWork::SetZoomRate(currentZoomRate);
  WorkStateBase::Leave();
}

std::shared_ptr<ObjectController> UIStateShellfishPick::ControllerOf(const engine::SceneObject* target) const {
  return ShellfishManager::Instance().Ctrls.Find(Identity::Of(target));
}

bool UIStateShellfishPick::OnCheckTarget(engine::SceneObject* target) {
  auto shellfish = ShellfishManager::Instance().Ctrls.Find(Identity::Of(target));
  if (isSelectLock || !shellfish || (firstTarget && firstTarget != target) || shellfish->IsLocked()) return false;
  return shellfish->Data->State() == ShellfishData::ShellfishState::Normal;
}

void UIStateShellfishPick::TryAllTargets() {
  // A second call must not set playerIdle again while the character is busy, or Update() would
  // start a target too early.
  if (isSelectLock) return;
  if (multiTargets.empty()) return UIManager::Instance().ChangeToBasicState();
  isSelectLock = playerIdle = true;
}

void UIStateShellfishPick::TryToNextTarget(const Selection& selection) {
  // Has to be cleared at once, because Update() would otherwise start the same target again on its
  // next call.
  playerIdle = false;
  // PickOutFromMultiTargetSelection() has just dropped vanished objects, so this one exists. The
  // place is copied because the object may be gone when the answer arrives.
  engine::Vector3 place = selection->gameObject->Position();
  PlayerAtWork::AimCamera(place);
  if (PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter()) {
    // The callbacks are empty because the next target does not depend on them: the request below
    // is sent at once, and its answer leads through dig and finish to goOn.
    player->MoveTo(place, 1, Core::Action<>(), Core::Action<>(), ReleasePropOptions::MandatoryRelease);
  }

  Core::Action<bool> goOn = engine::Guarded(this, [this, selection](bool isGathered) {
    GetAssetBasket()->Clear();
    if (!isGathered) return UIManager::Instance().ChangeToBasicState();
    // The selection must go before the gauge is updated, since the gauge counts what remains.
    RemoveFromMultiTargetSelection(selection);
    UpdateGauge();
    playerIdle = true;
  });
  // Not guarded as a whole, because it has work to do even after the state has ended. The guarded
  // goOn does nothing then.
  auto finish = [goOn, isAtWork = engine::Guard(this)](bool isGathered) {
    // The hoe stays in hand for the next shell, but not after this state has ended.
    if (!isAtWork) {
      CharacterHelper::PutAwayTool(AvatarManager::Instance().GetPlayerCharacter(),
                                   GameConfig::Contents::ItemRefID_Clamhoe);
    }
    goOn(isGathered);
  };
  auto number = static_cast<std::int32_t>(Identity::Of(selection->gameObject.Get()).No());
  auto dig = [=](std::shared_ptr<Kivra::ShellfishCollectAck> ack, bool isStillHere) {
    Jobs::FinishShellfishCollect(*ack, place, isStillHere, finish);
  };
  PlayerAtWork::LetGoUnanswered(NetworkHelper::SendShellfishCollect({number}, dig), this);
}

std::shared_ptr<ObjectController> UIStateWildGather::ControllerOf(const engine::SceneObject* target) const {
  return SiteManager::Instance().Ctrls.Find(Identity::Of(target));
}
