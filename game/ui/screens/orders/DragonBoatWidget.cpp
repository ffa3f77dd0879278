/*
 * Runs the screen of boat lanes: it reloads a lane's data before redrawing or moving it, opens a
 * menu over a box and sends the requests for boats. Each request first takes LockStorage::Boat and
 * hands it over to be unlocked, so a second one cannot start meanwhile. OpenMenu() stores the
 * chosen box and boat, and the supply, help and shortcut handlers work on that choice. Callbacks
 * that need a screen are tied to this object or look the screen up again, because it may have
 * changed by the time an answer arrives.
 */
#include "game/ui/screens/orders/DragonBoatWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/LessonBoat.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/interaction/guidance/ShortCutHelper.h"
#include "game/net/requests/BoatRequests.h"
#include "game/services/SoundManager.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/orders/DragonBoat.h"
#include "game/ui/screens/orders/DragonBoatSlotItem.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/wire/Boat.h"
#include "schema/wire/Common.h"

#include <algorithm>

static const engine::Declares<DragonBoatWidget, PopupBaseType1> declaredDragonBoatWidget(
    "DragonBoatWidget", [](auto& type) {
      type.Field("dragonBoatList", &DragonBoatWidget::dragonBoatList);
      type.Operation("OnClickActionMenuClose", &DragonBoatWidget::HideActionMenu);
      type.Operation("OnClickActionHelpClose", &DragonBoatWidget::HideHelpActionMenu);
      type.Operation("OnClickActionShipping", &DragonBoatWidget::OnClickActionShipping);
      type.Operation("OnClickActionHelpShipping", &DragonBoatWidget::OnClickActionHelpShipping);
      type.Operation("OnClickActionHelp", &DragonBoatWidget::OnClickActionHelp);
      type.Operation("OnClickShortCut", &DragonBoatWidget::OnClickShortCut);
      type.Operation("OnClickClose", &DragonBoatWidget::OnClickClose);
      type.Operation("OnNavigateBack", &DragonBoatWidget::OnClickClose);
    });

// Locks the boats for a request. Returns false if this boat is not built or another request waits for its answer.
static bool LockBuiltBoat(int boatIndex) {
  // The boat is checked first, so a missing boat never leaves the lock taken. After true, the
  // caller must see to the unlocking.
  return DataManager::Instance().Boats.Contains(boatIndex) && LockStorage::Boat->TryLock();
}

DragonBoatWidget* DragonBoatWidget::Find() {
  auto* screen = WidgetManager::Instance().Get<DragonBoatWidget>();
  return screen && screen->viewInitialized ? screen : nullptr;
}

DragonBoatWidget* DragonBoatWidget::FindWithOwnBoats() { return LessonBoat::IsShown() ? nullptr : Find(); }

void DragonBoatWidget::PlayLoadSound() { SoundManager::Instance().PlayUI(-1, "3D-Ship-Load", 0.6f, false); }

void DragonBoatWidget::TellBoxIsFilled() {
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_AlreadyHelped");
}

void DragonBoatWidget::Start() { SetupViewTransform(object->At("Child")); }

void DragonBoatWidget::OnSetupView() {
  // The wait panel follows the same lock that the requests take, so no request has to show or hide
  // it itself.
  viewTransform->At<TWaitPanel>("WaitPanel")->Bind(LockStorage::Boat->Lock).EndWith(this);
}

void DragonBoatWidget::OnUpdateView() {
  // Must come before the redraw: the lanes read the flag there, and it makes the boats appear in
  // place although `isMove` is true.
  InitDragonBoat();
  SetDragonBoatView(true);
}

void DragonBoatWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

// ---- The lanes

DragonBoat* DragonBoatWidget::Reload(int boatIndex) {
  // Boat 1 is element 0. With 3 lanes, boat 3 gives element 2, while 0 and 4 give nullptr.
  DragonBoat* boat =
      boatIndex >= 1 && boatIndex <= std::ssize(dragonBoatList) ? dragonBoatList[boatIndex - 1].Get() : nullptr;
  if (boat) boat->SetDragonBoatData(boatIndex);
  return boat;
}

void DragonBoatWidget::InitDragonBoat() {
  for (const auto& boat : dragonBoatList) boat->isInit = true;
}

void DragonBoatWidget::SetDragonBoatView(bool isMove) {
  for (int index = 1; index <= std::ssize(dragonBoatList); index++) SetDragonBoatView(isMove, index);
}

void DragonBoatWidget::SetDragonBoatView(bool isMove, int refID) {
  DragonBoat* boat = Reload(refID);
  // A moving boat still gets its new data from Reload(). Only the redraw is left out, since it
  // would interfere with the movement.
  if (boat && !boat->IsMoveEffect.Value()) boat->UpdateDragonBoatView(isMove);
}

void DragonBoatWidget::MoveOutBoatForSend(int boatRefID) {
  if (DragonBoat* boat = Reload(boatRefID)) boat->MoveOutViewForSend();
}

// Starts no departure here. The lane is redrawn from its reloaded data, and the boat sails in.
void DragonBoatWidget::MoveOutBoatForSwitch(int boatRefID) {
  if (DragonBoat* boat = Reload(boatRefID)) boat->UpdateDragonBoatView(true);
}

void DragonBoatWidget::BuildBoat(int index) {
  // LockBuiltBoat() would refuse here, because the boat to be built does not exist yet.
  if (LockStorage::Boat->TryLock()) NetworkHelper::SendBoatAdd(index)->Unlock(LockStorage::Boat);
}

// Also redraws the lanes after the new boat, because the next boat is now offered there.
void DragonBoatWidget::BuildBoatComplete(int index) {
  // Reload() returns nullptr after the last lane, which ends the loop. With 4 lanes and `index` 2,
  // lane 2 sails in, lanes 3 and 4 are redrawn in place, and 5 stops it.
  for (int later = index; DragonBoat* boat = Reload(later); later++) boat->UpdateDragonBoatView(later == index);
}

void DragonBoatWidget::ReceiveBoatReward(int boatIndex) {
  if (!LockBuiltBoat(boatIndex)) return;
  // Refills the crates if the collecting failed. The boat is looked up again, because the data may
  // have changed while the request was under way.
  auto restoreUnlessReceived = [this, boatIndex](bool isReceived) {
    if (!isReceived && DataManager::Instance().Boats.Contains(boatIndex)) Reload(boatIndex)->RestoreReward();
  };
  NetworkHelper::SendBoatRewardCollectItem(boatIndex)
      ->Unlock(LockStorage::Boat)
      ->OnSuccess([boatIndex] {
        // Captures no `this`: the screen open now may be a different one from the sender, or there
        // may be none.
        if (DragonBoatWidget* screen = FindWithOwnBoats()) screen->Reload(boatIndex)->MoveOutViewForReward();
      })
      ->Then(GOAction<bool>::New(object)->OnLive(restoreUnlessReceived));
}

void DragonBoatWidget::RequestTimeSkipByAd(int boatIndex) {
  if (!LockBuiltBoat(boatIndex)) return;
  // Tied to `object` because the callback uses `this`. All lanes are redrawn, without sailing in.
  NetworkHelper::SendBoatRewardCoolTimeSkipByAd(boatIndex)->Unlock(LockStorage::Boat)->OnSuccess(object, [this] {
    SetDragonBoatView(false);
  });
}

// ---- The menus over a box

engine::SceneObject* DragonBoatWidget::OpenMenu(std::string_view name, const DragonBoatSlotItem& cell, int boatIndex) {
  auto stuff = Designs().Stuff->Item(cell.box->ItemRef());
  // Refusing before anything is stored keeps the previous choice intact. The lock matters because
  // a request under way may be about to change this very box.
  if (LockStorage::Boat->IsLocked() || !stuff) return nullptr;
  selectedBox_ = cell.box;
  curTabIndex_ = boatIndex;

  engine::SceneObject* menu = viewTransform->At(name);
  menu->SetActive(true);
  // The menu is first put on the cell and then shifted in its local coordinates. The reverse order
  // would lose the shift.
  menu->SetPosition(cell.object->Position());
  menu->SetLocalPosition(menu->LocalPosition() + engine::Vector3(30, -30, 0));

  engine::SceneObject* contents = menu->At("Child");
  auto texts = BlueprintExtensions::L10N(stuff);
  int count = selectedBox_->ItemCount();
  std::int64_t held = Me().GetStuffCount(stuff->ID());
  contents->At<engine::Label>("Item/Name")->text = texts ? texts->ExtName() : "";
  contents->At<engine::Label>("Item/Desc")->text = texts ? texts->Desc() : "";
  auto* amounts = contents->At<engine::Label>("Item/Count");
  amounts->text = MaterialList::HeldOfNeeded(held, count);
  amounts->effectColor = MaterialList::kDarkRedOutline;
  // Widened before multiplying, so a large product does not overflow 32 bits: 50,000 times 50,000
  // is 2,500,000,000, above the 32-bit limit of 2,147,483,647.
  contents->At<engine::Label>("Reward/Reward2Label")->text = ToNumberString(std::int64_t{stuff->BoatExp()} * count);
  // Find() allows for a menu that has no coin label, in which case the coins are skipped.
  if (engine::SceneObject* coins = contents->Find("Reward/Reward1Label"))
    coins->GetComponent<engine::Label>()->text = ToNumberString(std::int64_t{stuff->BoatHelpCoin()} * count);
  return contents;
}

void DragonBoatWidget::ShowActionMenu(const DragonBoatSlotItem& cell, int boatIndex) {
  engine::SceneObject* menu = OpenMenu("Action", cell, boatIndex);
  if (!menu) return;
  // Must follow OpenMenu(), which sets the curTabIndex_ that this check reads.
  bool canAsk = IsNeedHelpPossible();
  menu->At<TButtonEnabler>("Help")->enableButton = canAsk;
  menu->At<engine::Label>("Help/Label")->effectColor =
      canAsk ? engine::Color::FromBytes(42, 123, 67) : engine::Color(0.5f, 0.5f, 0.5f);
}

void DragonBoatWidget::ShowHelpMenu(const DragonBoatSlotItem& cell, int boatIndex) {
  OpenMenu("HelpAction", cell, boatIndex);
}

void DragonBoatWidget::HideActionMenu() { viewTransform->At("Action")->SetActive(false); }

void DragonBoatWidget::HideHelpActionMenu() { viewTransform->At("HelpAction")->SetActive(false); }

bool DragonBoatWidget::IsNeedHelpPossible() const {
  // A boat that is not in the data gives false. Otherwise a single box in NeedHelp is enough to
  // refuse the whole boat.
  auto* boat = DataManager::Instance().Boats.Find(curTabIndex_);
  return boat && std::ranges::none_of((*boat)->BoxList, [](const auto& box) {
           return box->HelpState() == Kivra::BoatBoxHelpState::NeedHelp;
         });
}

void DragonBoatWidget::OnClickActionShipping() {
  // While another request is under way the menu stays open, so the player can press again
  // afterwards.
  if (LockStorage::Boat->IsLocked()) return;
  SupplyStuff();
  HideActionMenu();
}

void DragonBoatWidget::OnClickActionHelpShipping() {
  if (LockStorage::Boat->IsLocked()) return;
  SupplyStuff();
  HideHelpActionMenu();
}

// Sends the goods for the chosen box by one of three ways: through a payment if too few are held,
// through a confirmation if the crop would run out, or at once. All three end in the same `send`
// action.
void DragonBoatWidget::SupplyStuff() {
  std::int32_t itemRef = selectedBox_->ItemRef(), count = selectedBox_->ItemCount();
  int depth = GetComponent<engine::Panel>()->depth;
  // The boat and box numbers are copied now, because a dialog may run `send` later, when another
  // menu has already changed the selection.
  auto send = GOAction<>::New(object)->OnLive(
      [this, boatIndex = curTabIndex_, boxNo = selectedBox_->BoxNo()] { SendBoatBoxSupply(boatIndex, boxNo); });

  if (Me().GetStuffCount(itemRef) < count) {
    auto wanted = std::make_shared<Kivra::MaterialItem>();
    wanted->SetItemRef(itemRef);
    // This is the full need, not the shortfall: with 3 of 5 held, the payment is given 5.
    wanted->SetCount(count);
    WidgetManager::Instance().CrystalPayment(wanted, send, nullptr, depth);
  } else if (DataHelper::IsEmptyCropAfterSupply(itemRef, count, 0)) {
    WidgetManager::Instance().CropSeedConfirm({itemRef}, send, nullptr, depth);
  } else {
    send->Do();
  }
}

void DragonBoatWidget::SendBoatBoxSupply(int boatIndex, std::int16_t boxNo) {
  // Checked only when the goods are really sent, since a dialog may have been open since the click
  // and the lock or the boat may have changed.
  if (!LockBuiltBoat(boatIndex)) return;
  // In the player's own town the request takes a list of boxes, here with just one. In another
  // town the helper's request takes a single box number.
  auto request = DataManager::Instance().IsInMyTown() ? NetworkHelper::SendBoatBoxSupply(boatIndex, {boxNo})
                                                      : NetworkHelper::SendBoatBoxSupplyItem(boatIndex, boxNo);
  request->Unlock(LockStorage::Boat)->OnSuccess(PlayLoadSound)->OnCatch("AlreadyHelpedBox", TellBoxIsFilled);
}

void DragonBoatWidget::OnClickActionHelp() {
  // Hidden before the check, so the menu closes even if the request cannot be sent.
  HideActionMenu();
  if (!LockBuiltBoat(curTabIndex_)) return;
  NetworkHelper::SendBoatHelp(curTabIndex_, selectedBox_->BoxNo())
      ->Unlock(LockStorage::Boat)
      ->OnSuccess(object, [this, boatIndex = curTabIndex_] { SetDragonBoatView(false, boatIndex); });
}

void DragonBoatWidget::OnClickShortCut() {
  if (!selectedBox_) return;
  // Read before the screen is left, so the shortcut does not depend on the selection afterwards.
  std::int32_t itemRef = selectedBox_->ItemRef();
  UIManager::Instance().ChangeToBasicState();
  ShortCutHelper::Stuff(itemRef, false);
}
