/*
 * Binds a button to one object in the town and keeps showing the master who works there.
 * SetWorkContent looks up the master and listens to the master list, while FollowMaster listens to
 * the master himself. Both lead to OnUpdateData, which lets go of a master who has stopped working
 * and then redraws. Update refreshes only the work time, and a touch passes the target, master and
 * kind of work on to the chooser screen.
 */
#include "game/ui/screens/masters/ChooseWorkMasterButton.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/characters/masters/MasterManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/RanchData.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/masters/ChooseWorkMasterData.h"
#include "game/ui/screens/masters/MasterChoosers.h"
#include "game/ui/screens/masters/MasterLookView.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/world/ranches/RanchController.h"

static const engine::Declares<ChooseWorkMasterButton> declaredChooseWorkMasterButton(
    "ChooseWorkMasterButton", [](auto& type) {
      type.Field("addTag", &ChooseWorkMasterButton::addTag);
      type.Field("lookView", &ChooseWorkMasterButton::lookView);
      type.Field("WorkTime", &ChooseWorkMasterButton::WorkTime);
      type.Operation("OnClickChooseWorkMaster", &ChooseWorkMasterButton::OnClickChooseWorkMaster);
    });

void ChooseWorkMasterButton::SetWorkContent(std::shared_ptr<GridObjectController> target) {
  const auto& masters = Me().MasterData;
  subscribe.Clear();
  // The button is only shown in the player's own town: plots in other towns have the same numbers, so a master could be
  // sent to the wrong one.
  bool isOffered = target && masters && !masters->List.empty() && DataManager::Instance().IsInMyTown();
  object->SetActive(isOffered);
  if (!isOffered) return;
  // Only a weak reference is kept, so the button does not keep the target alive, and a touch has
  // to check that it still exists.
  targetCtrl = target;
  workKind = MasterData::IdentifierType2WorkType(target->ID().Type());
  master = masters->FindMasterByCtrl(workKind, target->ID().No());
  // A change of the list can replace the master held here, so he is looked up again and the
  // subscriptions move to the new object.
  listChanges_ = masters->ListChangedAt.Skip(1).Subscribe([this] {
    master = MasterScreens::Current(master);
    FollowMaster();
    OnUpdateData();
  });
  FollowMaster();
  if (master) CallMasterHere();
  OnUpdateView();
}

void ChooseWorkMasterButton::FollowMaster() {
  // Without this, each call would add another pair of subscriptions, and one change would redraw
  // the button and show the gathered goods several times.
  subscribe.Clear();
  if (!master) return;
  master->ChangedAt.Skip(1).Subscribe([this] { OnUpdateData(); }).EndWith(subscribe);
  auto showGathered = [this] {
    // OnUpdateData can set `master` to nullptr while this subscription is still running, hence the
    // check.
    if (master) AssetChangesetManager::Instance().EnqueueRewardEffectStuffInMasterWork(master->DaltaWorkBag, object);
  };
  master->WorkBagChangedAt.Skip(1).Subscribe(showGathered).EndWith(subscribe);
}

void ChooseWorkMasterButton::CallMasterHere() const {
  using Action = MasterWorkActionChangeArgs::ActionType;
  // Needs a master and a living target, as neither is checked. SetWorkContent meets this by
  // calling it only with a master and while it holds the target itself.
  MasterWorkActionChangeArgs order(master->MasterID(), Action::MoveTo, workKind, targetCtrl.lock()->ID().No());
  MasterManager::Instance().WorkActionChange(order);
  order.actionType = Action::Make;
  // The order to work follows the order to move after a delay. The lambda has its own copy of the
  // order, so it does not depend on this button still being there.
  TimerManager::Instance().RunAfter(1, [order] { MasterManager::Instance().WorkActionChange(order); });
}

void ChooseWorkMasterButton::OnDisable() {
  subscribe.Clear();
  listChanges_.End();
  if (lookView) lookView->HideAppearence();
}

void ChooseWorkMasterButton::OnUpdateData() {
  // The button then falls back to the tag for adding a master.
  if (master && !master->IsWorking()) master = nullptr;
  OnUpdateView();
}

void ChooseWorkMasterButton::OnUpdateView() {
  addTag->SetActive(!master);
  lookView->object->SetActive(master != nullptr);
  lookView->appearence = master ? master->Appearence : nullptr;
  master ? lookView->ShowAppearence() : lookView->HideAppearence();
  SetWorkTime();
}

void ChooseWorkMasterButton::SetWorkTime() { MasterScreens::ShowWorkTime(*WorkTime, master.get()); }

void ChooseWorkMasterButton::Update() {
  // `lastTime` carries the state between frames, so the text is not rebuilt on every one.
  if (MasterScreens::IsSecondOver(lastTime)) SetWorkTime();
}

void ChooseWorkMasterButton::OnClickChooseWorkMaster() {
  auto target = targetCtrl.lock();
  if (!target) return;
  auto ranch = std::dynamic_pointer_cast<RanchController>(target);
  // For other targets the cast gives nullptr and the check is passed over. A ranch without animals
  // only gets a hint, and the chooser stays closed.
  if (ranch && ranch->Data->Livestocks.empty()) return MasterScreens::Hint("Master_RanchWorkNoneLiveStockTips");
  auto job = std::make_shared<ChooseWorkMasterData>(target, master, workKind);
  UIManager::Instance().DeselectObject();
  UIManager::Instance().ChangeToGUIView<MasterChooseWorkWidget>(
      [job](MasterChooseWorkWidget& list) { list.chooseWorkData = job; });
}
