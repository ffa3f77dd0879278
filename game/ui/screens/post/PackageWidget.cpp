/*
 * Runs the parcel screen in two modes, chosen by readMode. When writing, the player picks goods in
 * the storage, comes back through EnableView and sends them with OnClickOkay. When reading,
 * OnClickReceive takes the goods out and OnClickDelete removes the parcel. Sending, collecting and
 * removing share LockStorage::Package, so one of them has to finish before the next can start.
 */
#include "game/ui/screens/post/PackageWidget.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/social/PickedUpPost.h"
#include "game/data/town/PackageData.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/jobs/player/FlyInJobs.h"
#include "game/net/requests/PackageRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/views/items/StoreRoom.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/post/LetterGuideWidget.h"
#include "game/ui/screens/shared/BackFromShop.h"
#include "game/ui/screens/storage/StorageItemSlot.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Common.h"
#include "schema/wire/Package.h"

#include <utility>

static const engine::Declares<PackageWidget, WrittenPostWidget> declaredPackageWidget("PackageWidget", [](auto& type) {
  type.Operation("OnClickSelectItem", &PackageWidget::OnClickSelectItem);
  type.Operation("OnClickReceive", &PackageWidget::OnClickReceive);
});

void PackageWidget::OpenToWrite() { GoOnWriting(nullptr); }

// Static, because it also has to work when the screen that held the goods is gone. The lambda
// keeps its own pointer to them, and nullptr starts a parcel without goods.
void PackageWidget::GoOnWriting(const std::shared_ptr<StorageCellData>& contents) {
  UIManager::Instance().ChangeToGUIView<PackageWidget>([=](PackageWidget& parcel) {
    parcel.SetWriteMode();
    parcel.selectCellData = contents;
  });
}

// Starts in read mode with the post picked up last. For writing, the callback in GoOnWriting has
// to run after this, or the mode would be set back to reading.
void PackageWidget::Awake() {
  const PickedUpPost& post = PickedUpPost::Last;
  SetReadMode(static_cast<std::int32_t>(post.number), post.parcel);
}

void PackageWidget::SetReadMode(std::int32_t packageNo, std::shared_ptr<Kivra::PackageDetail> newPackageDetail) {
  readMode = true;
  packageID = packageNo;
  packageDetail = std::move(newPackageDetail);
}

// Looks the record up anew on each call, because the parcel can disappear while the screen is
// open. Callers have to handle nullptr.
std::shared_ptr<PackageData> PackageWidget::FindPackage() const {
  auto found = DataManager::Instance().Packages.Find(packageID);
  return found ? *found : nullptr;
}

// Needs packageDetail, so it may be called in read mode only.
TItem PackageWidget::Contents() const {
  return {TItemType::Stuff, packageDetail->ItemRef(), packageDetail->ItemCount()};
}

void PackageWidget::OnSetupView() {
  viewTransform->At("Ticket")->SetActive(!readMode);
  viewTransform->At("ReceiveButton")->SetActive(readMode);
  // Only the collider is switched off: the button stays visible, because it shows the goods to the
  // reader.
  viewTransform->At<engine::BoxCollider2D>("SelectButton")->SetEnabled(!readMode);
  if (readMode) {
    // The goods come from packageDetail, which stays even if the town's record is gone. Without a
    // record there is no removal date to show and nothing can be received.
    auto parcel = FindPackage();
    ShowForReading(*packageDetail, parcel ? parcel->RemoveAt : engine::DateTime());
    viewTransform->At<engine::Sprite>("SelectButton")->spriteName = "StitchBoxBrown";
    ShowItem(Contents());
    ShowWhetherFull(parcel && parcel->ItemState == Kivra::PackageItemState::Uncollected);
  } else {
    ShowForWriting();
    ShowChosen();
    // ShowStamps is the one place that sets ticketCount, so OnClickOkay depends on this
    // subscription to know of the stamps, including those bought while the screen is open.
    Me().Ticket->FxChangedAt.Subscribe([this] { ShowStamps(); }).EndWith(whileShown);
  }
}

void PackageWidget::OnDestroy() {
  // The object may be destroyed before viewTransform is set, hence the test.
  if (viewTransform) GUIUtil::ClearGrayByNode(viewTransform->At("ReceiveButton"));
}

void PackageWidget::ShowItem(const TItem& item) {
  // The label and background are hints for an empty box and would lie over the picture of the
  // goods.
  for (const char* hint : {"SelectButton/Label", "SelectButton/ItemBG"}) viewTransform->At(hint)->SetActive(false);
  viewTransform->At<engine::Label>("SelectButton/Count")->text = ToNumberString(item.count);
  viewTransform->At<engine::TextureWidget>("SelectButton/Icon")->texture = item.Picture();
}

void PackageWidget::ShowStamps() {
  const auto& tickets = Me().Ticket;
  ticketCount = tickets->FindItemByRefType(Kivra::Blueprint::TicketType::PackageStamp);
  viewTransform->At<engine::Label>("Ticket/Icon/Label")->text = ToNumberString(ticketCount);
  WidgetExtensions::SetFulfilled(viewTransform->At<engine::Label>("OK/Icon/Label"), ticketCount > 0);
}

// `isFull` means that the goods are still in the parcel. Otherwise the button is both disabled and
// gray.
void PackageWidget::ShowWhetherFull(bool isFull) {
  engine::SceneObject* button = viewTransform->At("ReceiveButton");
  button->GetComponent<engine::Button>()->SetEnabled(isFull);
  isFull ? GUIUtil::SetNodeToColor(button) : GUIUtil::SetNodeToGray(button, true);
}

// ---- Sending a parcel

void PackageWidget::OnClickSelectItem() {
  // The view is hidden rather than closed, so the text and the chosen goods are still there when
  // EnableView shows it again.
  viewTransform->SetActive(false);
  // The storage gets a copy, because the player may change the count there and then cancel.
  auto chosen = selectCellData ? std::make_shared<StorageCellData>(*selectCellData) : nullptr;
  WidgetManager::Instance().Show<StorageWidget>([chosen](StorageWidget* storage) {
    if (!storage) return;
    storage->isPackageMode = true;
    storage->startAsExpandView = false;
    storage->packageSlotData = chosen;
  });
}

void PackageWidget::EnableView(std::shared_ptr<StorageCellData> chosen) {
  viewTransform->SetActive(true);
  // nullptr must not replace an earlier choice, or leaving the storage without a change would
  // empty the parcel.
  if (chosen) selectCellData = std::move(chosen);
  ShowChosen();
}

void PackageWidget::ShowChosen() {
  // Until goods are chosen, the hints in the box stay visible.
  if (!selectCellData) return;
  ShowItem({TItemType::Stuff, selectCellData->RefID, static_cast<std::int32_t>(selectCellData->UsedCount)});
}

// Checks the place, then the stamps, then the goods, and takes the lock last, so that a refusal
// leaves nothing locked. The two refusals that lead to another screen save the text in Unsent()
// first. The alert about absent goods leaves this screen open, so there is nothing to save.
void PackageWidget::OnClickOkay() {
  if (!IsExpanded() || LockStorage::Package->IsLocked()) return;
  auto place = PlaceUnderPlayer();
  if (!place) {  // the player has walked on while writing
    Unsent() = Message().text;
    return LetterGuideWidget::Open(UILetterType::Package);
  }
  if (ticketCount == 0) {
    Unsent() = Message().text;
    // Holds the goods themselves and not `this`, because the screen may be gone when the player
    // returns from the shop.
    auto reopen = [contents = selectCellData] { GoOnWriting(contents); };
    UIManager::Instance().ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::PackageStamp, BackFromShop(reopen));
  } else if (!selectCellData) {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "HudParcel_Desc6");
  } else if (LockStorage::Package->TryLock()) {
    // The count is cut to 16 bits here, so a choice above 32,767 would not arrive as shown.
    KeepUnlessSent(NetworkHelper::SendPackageAdd(CleanMessage(), selectCellData->RefID,
                                                static_cast<std::int16_t>(selectCellData->UsedCount), place)
                      ->Unlock(LockStorage::Package));
    // Closes at once, without waiting for the answer to the request.
    UIManager::Instance().ChangeToBasicState();
  }
}

// ---- Reading a parcel

void PackageWidget::OnClickReceive() {
  if (!readMode || LockStorage::Package->IsLocked()) return;
  TItem goods = Contents();
  if (!StoreRoom({&goods, 1}).Fits(goods)) {
    // Goods go into either the silo or the barn, and the dialog has to be about the one that is
    // full.
    bool isForSilo = StoreRoom::GoesIntoSilo(goods);
    return UIManager::Instance().StorageFullOnGUI(isForSilo ? Kivra::Blueprint::StuffType::Silo
                                                            : Kivra::Blueprint::StuffType::Barn);
  }
  // Locks only after the check for room, because the return above would otherwise leave the lock
  // held.
  if (!LockStorage::Package->TryLock()) return;
  engine::Vector3 from = viewTransform->At("SelectButton")->LocalPosition();
  // The effect starts before the request, because the request carries its ID. It begins at the box
  // in which the goods are shown.
  std::int64_t effect = Jobs::SpawnStorageFX(from.x, from.y, from.z, 0, goods.itemRef, goods.count, false);
  // The screen stays open after success. The button turns gray, and the empty parcel can still be
  // deleted.
  NetworkHelper::SendPackageCollect(packageID, SenderID(), effect)
      ->Unlock(LockStorage::Package)
      ->OnSuccess(object, [this] { ShowWhetherFull(false); });
}

void PackageWidget::OnClickDelete() {
  if (!IsExpanded() || LockStorage::Package->IsLocked()) return;
  auto parcel = FindPackage();
  // A parcel that is gone or already emptied has no goods to lose, so the player is not asked.
  if (!parcel || parcel->ItemState == Kivra::PackageItemState::Collected) return Delete();
  // The answer may come after this screen has gone, so the callback is guarded.
  AskPlayer::YesOrNo(StringUtil::GetUIString("HudParcel_Warning_Delete"), engine::Guarded(this, [this] { Delete(); }));
}

// Tries the lock itself, although OnClickDelete has looked at it: another request may have taken
// it while the question was open.
void PackageWidget::Delete() {
  if (!LockStorage::Package->TryLock()) return;
  // Leaves the screen only once the parcel is removed. If the request fails, the player still sees
  // it.
  NetworkHelper::SendPackageRemove(packageID)->Unlock(LockStorage::Package)->OnSuccess(object, [] {
    UIManager::Instance().ChangeToBasicState();
  });
}
