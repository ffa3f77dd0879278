/*
 * Keeps the list of selected targets for the work states and the rules for joining it.
 * CanMultiTargetCandidate() asks the hooks of the derived state in turn, and
 * AddToMultiTargetSelection() shows the effect and appends the target. States that work step by
 * step take targets from the front through WorkOnNextTarget() and remove each when it is done.
 * Leave() clears what is left.
 */
#include "game/interaction/work/WorkStateBase.h"

#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/town/production/FarmData.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/wire/Common.h"

#include <algorithm>

static void ShowPlotSelected(std::int64_t farmNo, bool harvestCrop) {
  // Without harvesting, the manager shows the selection. When harvesting, only a powdered plot
  // with a star drop gets an effect of its own.
  if (!harvestCrop) return FarmManager::Instance().ShowSelectElements();
  auto plot = FarmManager::Instance().Ctrls.Find(farmNo);
  if (!plot) return;
  if (plot->Data->StarDropStuffID != 0 && plot->Data->IsPowdered()) plot->PlayHarvestEffect();
}

void WorkStateBase::Enter() {
  WidgetManager::Instance().Hide("Dialog Widget");
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->ShrinkBottom(true);
  UIManager::Instance().HideSideWidgets(false, false);
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  DialogManager::Instance().ResetRangeEvents();
}

void WorkStateBase::Leave() {
  ClearMultiTargetSelection();
  UIStateBase::Leave();
}

float WorkStateBase::zoomRate() const { return GameConfig::Camera::ZoomOutRateForFarming; }

bool WorkStateBase::OnCheckStorage(engine::SceneObject*, Kivra::Blueprint::StuffType& storageType) {
  storageType = {};
  return true;
}

bool WorkStateBase::CanMultiTargetCandidate(engine::SceneObject* target) {
  if (!target || !target->GetComponent<Identity>()) return false;
  if (std::ranges::any_of(multiTargets, [&](const Selection& each) { return each->gameObject == target; })) {
    return false;
  }
  // The order matters: OnCheckStuff() may open an offer for crystals, which must not happen for a
  // target of the wrong kind.
  if (!OnCheckTarget(target) || !OnCheckStuff(target)) return false;

  Kivra::Blueprint::StuffType full{};
  if (OnCheckStorage(target, full)) return true;
  // A drag reports the same target again and again, so the message is shown only when the target
  // changes. Dragging over A, A, B gives two messages, and A, B, A gives three.
  if (lastTarget != target) JobHelper::PushUI(false, [full] { UIManager::Instance().StorageFull(full); });
  lastTarget = target;
  return false;
}

void WorkStateBase::AddToMultiTargetSelection(engine::SceneObject* target, bool harvestCrop) {
  if (!GameManager::IsTownActive() || !target) return;
  if (UIManager::Instance().IsAllowSelectedFX(target)) {
    SceneHelper::SelectVFX::Play(target, true);
    auto* identity = target->GetComponent<Identity>();
    if (identity && identity->ID().Type() == IdentifierType::Farm) ShowPlotSelected(identity->ID().No(), harvestCrop);
  }
  // The number is not reset when the selection is cleared, so no two selections of one state share
  // an id.
  auto selection = std::make_shared<TargetSelection>(TargetSelection{multiTargetID++, target});
  OnAddTarget(selection);
  multiTargets.push_back(std::move(selection));
}

WorkStateBase::Selection WorkStateBase::PickOutFromMultiTargetSelection() {
  std::erase_if(multiTargets, [](const Selection& each) { return !each->gameObject; });
  return multiTargets.empty() ? nullptr : multiTargets.front();
}

// Takes the pointer by value, because std::erase() shifts the elements and a reference into
// multiTargets could change during the search.
void WorkStateBase::RemoveFromMultiTargetSelection(Selection selection) {
  if (!selection) return;
  if (selection->gameObject) SceneHelper::SelectVFX::Stop(selection->gameObject.Get());
  std::erase(multiTargets, selection);
}

void WorkStateBase::ClearMultiTargetSelection() {
  for (const Selection& selection : std::exchange(multiTargets, {})) {
    if (selection->gameObject) SceneHelper::SelectVFX::Stop(selection->gameObject.Get());
  }
}

void WorkStateBase::OfferForCrystals(std::int32_t stuffRefID, engine::SceneObject* target) {
  isSelectLock = true;
  UIManager::Instance().DeselectObject();
  auto missing = std::make_shared<Kivra::MaterialItem>();
  missing->SetItemRef(stuffRefID);
  missing->SetCount(1);
  // Builds the two callbacks of the payment dialog. One selects the target first; the other passes
  // nullptr, which AddToMultiTargetSelection() ignores, so that only TryAllTargets() takes effect.
  // For a pet that is not fed, this ends the state.
  auto goOn = [this](engine::Ref<engine::SceneObject> paidFor) {
    return WhileCurrent([this, paidFor] {
      // Holds on to the state, because TryAllTargets() may end it while this code is still
      // running.
      auto self = UIManager::Instance().GetUIStateBase();
      // Must come before TryAllTargets(), since overrides return at once while the lock is set.
      isSelectLock = false;
      AddToMultiTargetSelection(paidFor.Get(), false);
      TryAllTargets();
    });
  };
  WidgetManager::Instance().CrystalPayment(missing, goOn(target), goOn(nullptr), 0);
}

void WorkStateBase::WorkOnNextTarget() {
  if (Selection next = PickOutFromMultiTargetSelection()) {
    TryToNextTarget(next);
  } else {
    UIManager::Instance().ChangeToBasicState();
  }
}
