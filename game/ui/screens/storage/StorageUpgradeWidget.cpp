/*
 * Leads an upgrade from the display of both capacities to the request and the closing of the view.
 * The opener sets isSeed before Show(), and OnUpdateView() then loads the grades and materials
 * that the click handlers use. Changes in the barn mark ViewIsDirty, and a sampled subscription
 * redraws the figures and buttons. The barn's lock keeps a second request from starting before the
 * first is answered.
 */
#include "game/ui/screens/storage/StorageUpgradeWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/WareHouseRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/screens/shared/ChanceShopCounter.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "schema/design/Building.h"
#include "schema/design/ChanceShop.h"

static const engine::Declares<StorageUpgradeWidget, PopupBaseType1> declaredStorageUpgradeWidget(
    "StorageUpgradeWidget", [](auto& type) {
      type.Operation("OnPressMaterialItem", &StorageUpgradeWidget::OnPressMaterialItem);
      type.Operation("OnClickUpgradeConfirm", &StorageUpgradeWidget::OnClickUpgradeConfirm);
      type.Operation("OnClickCrystal", &StorageUpgradeWidget::OnClickCrystal);
      type.Operation("OnClickExpandClose", &StorageUpgradeWidget::OnClickExpandClose);
      type.Operation("OnNavigateBack", &StorageUpgradeWidget::OnClickExpandClose);
    });

namespace {

std::shared_ptr<Kivra::Blueprint::WareHouse> PresentGradeOf(bool isSilo) {
  const MyAvatarData& player = Me();
  return Designs().WareHouse->Item((isSilo ? player.Seed : player.Stuff)->WareHouseRef());
}

Kivra::Blueprint::ChanceShopAction EnlargingOf(bool isSilo) {
  using enum Kivra::Blueprint::ChanceShopAction;
  return isSilo ? SiloCapacityIncrease : BarnCapacityIncrease;
}

}  // namespace

std::shared_ptr<Kivra::Blueprint::WareHouse> StorageUpgradeWidget::NextGradeOf(bool isSilo) {
  auto present = PresentGradeOf(isSilo);
  // Null also results if the present grade has no design record.
  return present ? BlueprintStorage::Instance().GetNextWarehouse(isSilo, present->Grade()) : nullptr;
}

void StorageUpgradeWidget::Awake() { SetupViewTransform(object->At("Child")); }

void StorageUpgradeWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  matStorageData = Me().Stuff;
  // Handlers just mark the view, so several changes within one frame cost a single redraw.
  auto soil = [this] { ViewIsDirty = true; };
  matStorageData->FxChangedAt.Subscribe(soil).EndWith(this);
  matStorageData->Lock.Subscribe(soil).EndWith(this);
  ViewIsDirty.SampleFrame()
      .Where([](bool isDirty) { return isDirty; })
      .Subscribe([this] {
        // Cleared before the redraw, so a change that arrives during it marks the view again and
        // is not lost.
        ViewIsDirty = false;
        UpdateAllMaterialItems();
        UpdateAvailability();
      })
      .EndWith(this);
}

void StorageUpgradeWidget::OnUpdateView() {
  curStorageRef = PresentGradeOf(isSeed);
  nextStorageRef = NextGradeOf(isSeed);
  // There must be a next grade here. StorageWidget checks this before it calls Show().
  materials = MaterialList::Of(*nextStorageRef);
  engine::SceneObject* view = viewTransform->At("UpgradeView");
  view->At<TWidgetTitle>("Title")->StringID = isSeed ? "Storage_Upgrade_Silo" : "Storage_Upgrade_Barn";
  view->At("Capacity/Icon/0")->SetActive(isSeed);
  view->At("Capacity/Icon/1")->SetActive(!isSeed);
  // The labels and buttons are filled by the subscription from OnSetupView(), not here.
  ViewIsDirty = true;
}

void StorageUpgradeWidget::UpdateAllMaterialItems() {
  engine::SceneObject* view = viewTransform->At("UpgradeView");
  view->At<engine::Label>("Capacity/From")->text = ToNumberString(curStorageRef->Capacity());
  view->At<engine::Label>("Capacity/To")->text = ToNumberString(nextStorageRef->Capacity());
  view->At<engine::Label>("CrystalBtn/Qtys")->text = ToNumberString(materials.Price());
  materials.Show(view->At("Req"), "Qtys", engine::Color::Black());
  view->At<engine::Grid>("Req")->Reposition();
}

void StorageUpgradeWidget::UpdateAvailability() {
  // At most one button shows: the upgrade button if the materials are held, the crystal button if
  // some are missing, and neither while the barn is locked.
  bool isFree = IsExpanded() && !matStorageData->IsLocked(), isHeld = materials.IsHeld();
  viewTransform->At("UpgradeView/UpgradeBtn")->SetActive(isFree && isHeld);
  auto* crystalButton = viewTransform->At<TButtonEnabler>("UpgradeView/CrystalBtn");
  crystalButton->enableButton = isFree && !isHeld;
  crystalButton->object->SetActive(isFree && !isHeld);
}

void StorageUpgradeWidget::OnPressMaterialItem(engine::SceneObject* slot) {
  if (IsExpanded()) materials.ShowTooltip(slot);
}

void StorageUpgradeWidget::OnClickUpgradeConfirm() {
  // TryLock() comes last, because a lock taken before a failed check would have no answer to
  // release it.
  if (!IsExpanded() || !materials.IsHeld() || !matStorageData->TryLock()) return;
  // The store is copied into the callback, since isSeed may name the other store when the answer
  // comes.
  auto onSuccess = GOAction<>::New()->OnAlways([isSilo = isSeed] {
    ChanceShopCounter::Reset(EnlargingOf(isSilo));
    // On a slow connection the player may look at the other store by now, whose size the celebration would show.
    if (auto* screen = StorageWidget::Find(); screen && screen->IsAtStore(isSilo)) screen->ShowExpandCompleteView(true);
  });
  // Closing needs a living view, but the lock is released in the part that runs even if the view
  // is gone.
  auto onAnswer = GOAction<>::New(object)
                      ->OnLive([this] { OnClickExpandClose(); })
                      ->OnAlways([lock = NetworkHelper::Guard(matStorageData)] { lock.Release(); });
  auto* send = isSeed ? NetworkHelper::SendSiloCapacityIncrease : NetworkHelper::SendBarnCapacityIncrease;
  send(nextStorageRef->ID(), onAnswer, onSuccess);
}

void StorageUpgradeWidget::OnClickCrystal() {
  // The confirm handler repeats its checks after the purchase, so nothing is sent if materials are
  // still missing or the barn has been locked meanwhile.
  if (IsExpanded()) materials.BuyShortfall(matStorageData)->OnSuccess(object, [this] { OnClickUpgradeConfirm(); });
}

void StorageUpgradeWidget::OnClickExpandClose() {
  // Several paths lead here: the close button, navigating back, the server's answer and
  // StorageWidget::SubHide(). The check keeps a view that is already closed from being counted as
  // closed again.
  if (!IsExpanded()) return;
  if (auto* screen = StorageWidget::Find()) screen->UpdateItemView();
  Hide();
  if (DataManager::Instance().IsInMyTown()) ChanceShopCounter::CountClosing(EnlargingOf(isSeed));
}
