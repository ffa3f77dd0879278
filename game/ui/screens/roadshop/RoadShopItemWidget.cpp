/*
 * Shows a single ware, laid out as a trade if it names a trader and as a sale otherwise, and sends
 * the player's decisions about it to the servers. Open() hands the ware to the view, OnSetupView()
 * fills the matching layout and then follows updates of the stall. The buttons act only while
 * IsExpanded() holds. Their requests share the stall's lock with the other roadshop screens, so a
 * tap during another request is dropped rather than queued.
 */
#include "game/ui/screens/roadshop/RoadShopItemWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/TItemType.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "game/ui/screens/roadshop/RoadShopAdvertWait.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "schema/design/Constant.h"
#include "schema/design/Stuff.h"
#include "schema/wire/RoadShop.h"

using engine::Label;

static const engine::Declares<RoadShopItemWidget, PopupBaseType1> declaredRoadShopItemWidget(
    "RoadShopItemWidget", [](auto& type) {
      type.Field("sellView", &RoadShopItemWidget::sellView);
      type.Field("tradeView", &RoadShopItemWidget::tradeView);
      type.Field("advertWait", &RoadShopItemWidget::advertWait);
      type.Operation("DumpItem", &RoadShopItemWidget::DumpItem);
      type.Operation("AcceptItem", &RoadShopItemWidget::AcceptItem);
      type.Operation("OnClickOk", &RoadShopItemWidget::OnClickOk);
      type.Operation("OnClickAdCoolTimeSkip", &RoadShopItemWidget::OnClickAdCoolTimeSkip);
      type.Operation("OnClickClose", &RoadShopItemWidget::OnClickClose);
      // Navigating back runs the same method as the close button and so obeys the same
      // IsExpanded() check.
      type.Operation("OnNavigateBack", &RoadShopItemWidget::OnClickClose);
    });

static std::shared_ptr<Kivra::Blueprint::Stuff> StuffOf(std::int32_t stuffRef) {
  return Designs().Stuff->Item(stuffRef);
}

void RoadShopItemWidget::Open(std::shared_ptr<Kivra::RoadShopItem> item) {
  WidgetManager::Instance().Show<RoadShopItemWidget>([&](RoadShopItemWidget* view) { view->shopItem = item; });
}

void RoadShopItemWidget::Start() { SetupViewTransform(object->At("Child")); }

void RoadShopItemWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  ResetLayout();
  // Skips the first notification, because ResetLayout() has just filled the view. The check below
  // compares pointers, so the screen also closes if the slot now holds another ware.
  DataManager::Instance()
      .Town->RoadShopUpdatedAt.Skip(1)
      .Subscribe([this] {
        // The ware may be gone if the screen was opened while a request to take it back waited for its answer.
        if (RoadShopWares::InSlot(shopItem->SlotNo()) != shopItem) return Hide();
        // Only a sale is filled again. A trade keeps what ShowTrade() wrote when the screen was
        // set up.
        if (sellView->IsActive()) ShowSale();
      })
      .EndWith(this);
}

void RoadShopItemWidget::ResetLayout() {
  if (!shopItem) return;
  // A trader ID of 0 marks an ordinary sale. Exactly one of the two views is active afterwards.
  bool isTrade = shopItem->TraderId() != 0;
  sellView->SetActive(!isTrade);
  tradeView->SetActive(isTrade);
  isTrade ? ShowTrade() : ShowSale();
}

// ---- A trade

void RoadShopItemWidget::FillBox(std::string_view box, std::int32_t stuffRef, std::int32_t count) const {
  auto stuff = StuffOf(stuffRef);
  if (!stuff) return;
  engine::SceneObject* place = tradeView->At(box);
  place->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetItemIconTextureByName(stuff->Name());
  place->At<Label>("Count")->text = std::to_string(count);
}

void RoadShopItemWidget::ShowTrade() {
  bool isAtHome = DataManager::Instance().IsInMyTown();
  // The boxes are named from the viewer's side. If a stall offers 3 of one thing for 5 of another,
  // the owner sees 3 under "Sell" and 5 under "Buy", while the visitor sees 5 under "Sell" and 3
  // under "Buy".
  const char *given = isAtHome ? "Sell" : "Buy", *wanted = isAtHome ? "Buy" : "Sell";
  FillBox(given, shopItem->StuffRef(), shopItem->Count());
  FillBox(wanted, shopItem->TradeItemRef(), shopItem->TradeItemCount());
  auto stuff = StuffOf(shopItem->TradeItemRef());
  // An offer that asks for nothing counts as fulfilled. Goods without a design count as not held,
  // and testing for them first keeps the null pointer from being used.
  bool isHeld = shopItem->TradeItemRef() == 0 ||
                (stuff && DataHelper::GetStorage(stuff->Type())->HasItem(stuff->ID(), shopItem->TradeItemCount()));
  WidgetExtensions::SetFulfilled(tradeView->At(wanted)->At<Label>("Count"), isHeld);
  tradeView->At("Trash")->SetActive(isAtHome);
  tradeView->At("Accept")->SetActive(!isAtHome);
  tradeView->At<TButtonEnabler>("Accept")->enableButton = isHeld;
}

void RoadShopItemWidget::AcceptItem() {
  auto lock = LockStorage::Roadshop;
  auto stuff = StuffOf(shopItem->StuffRef());
  // The lock is the last condition, so a tap that fails an earlier one does not take it.
  if (!IsExpanded() || !stuff || !lock->TryLock()) return;
  engine::Vector2 place = GUIUtil::UIWorldToUIScreenPoint(object->Position());
  // Both requests take the same arguments, so the choice is only which function to call: a trade
  // offered to this player goes one way, any other ware the ordinary way.
  auto* send = RoadShopWares::IsOfferedToMe(*shopItem) ? &NetworkHelper::SendRoadShopItemTradeBuy
                                                       : &NetworkHelper::SendRoadShopItemBuy;
  send(shopItem->SlotNo(), place, stuff->Type())->Unlock(lock);
  // Closes without waiting for the answer. The request holds on to the lock.
  WidgetManager::Instance().Hide(kID);
}

// ---- A sale

void RoadShopItemWidget::ShowSale() {
  auto stuff = StuffOf(shopItem->StuffRef());
  sellView->At<Label>("Name")->text = ItemTexts::Of(TItemType::Stuff, shopItem->StuffRef()).name;
  if (stuff)
    sellView->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetItemIconTextureByName(stuff->Name());
  sellView->At<Label>("Count")->text = std::to_string(shopItem->Count());
  sellView->At<Label>("Price")->text = std::to_string(shopItem->Price());
  // Taking back an expired ware is free: the cost and its icon give way to "Free", and the
  // button's price below becomes 0 to match.
  bool isExpired = RoadShopWares::IsExpired(*shopItem);
  // The label takes the constant's own text, and stays empty if the table lacks it.
  auto cost = Designs().Constant->Item(Kivra::Blueprint::ConstantType::RoadShopItemDeleteCostCrystal);
  sellView->At<Label>("Trash/Cost")->text = cost ? cost->Value() : std::string();
  sellView->At("Trash/Cost")->SetActive(!isExpired);
  sellView->At("Trash/Icon")->SetActive(!isExpired);
  sellView->At("Trash/Free")->SetActive(isExpired);
  int crystals = ConstantOf(Kivra::Blueprint::ConstantType::RoadShopItemDeleteCostCrystal);
  TDoubleClickButton::SetPrice(sellView->At("Trash"), isExpired ? 0 : crystals);
  SetAdState();
}

// Shows whether the ware is advertised, or why it cannot be. An expired ware cannot be advertised, because nobody can
// buy it.
void RoadShopItemWidget::SetAdState() {
  bool isAdvertised = shopItem->AdvertState() == Kivra::RoadShopItemAdvertState::Advert;
  bool isExpired = RoadShopWares::IsExpired(*shopItem);
  // An advertised ware does not wait, even while the cool time runs. One that is neither
  // advertised nor expired waits until IsOver(); with 90 seconds left, its toggle is hidden and
  // the countdown shows instead.
  bool waits = isExpired || (!isAdvertised && !RoadShopAdvertWait::IsOver());
  engine::SceneObject* toggle = sellView->At("AD");
  toggle->SetActive(!waits);
  toggle->At("Checkon")->SetActive(isAdvertised);
  toggle->At("Checkoff")->SetActive(!isAdvertised);
  if (!waits) return advertWait->Hide();
  // Paying to end the cool time would not help an expired ware, so the crystal button disappears.
  advertWait->object->At("Crystal")->SetActive(!isExpired);
  if (isExpired) {
    advertWait->object->SetActive(true);
    advertWait->object->At<Label>("Time")->text = StringUtil::GetUIString("ShippingTooltip_Timeover");
  } else {
    // The countdown ends on the same condition that IsOver() tests, so this second call finds no
    // wait and brings the toggle back.
    advertWait->Begin([this] { SetAdState(); });
  }
}

bool RoadShopItemWidget::IsSoldMeanwhile() {
  if (!RoadShopWares::IsSold(*shopItem)) return false;
  WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "RoadShop_Alert_SoldOut");
  WidgetManager::Instance().Hide(kID);
  return true;
}

void RoadShopItemWidget::OnClickOk() {
  // IsSoldMeanwhile() comes last because it has effects of its own: it alerts the player and
  // closes the screen.
  if (IsExpanded() && !LockStorage::Roadshop->IsLocked() && !IsSoldMeanwhile()) RequestItemAdvert();
}

void RoadShopItemWidget::RequestItemAdvert() const {
  auto lock = LockStorage::Roadshop;
  // A ware that is advertised already is left alone, so the toggle cannot switch an advert off.
  if (shopItem->AdvertState() != Kivra::RoadShopItemAdvertState::None || !lock->TryLock()) return;
  NetworkHelper::SendRoadShopItemAdvert(shopItem->SlotNo())->Unlock(lock);
}

void RoadShopItemWidget::OnClickAdCoolTimeSkip() {
  // Once the skip is paid for, the advert is requested straight away, without another tap on the
  // toggle.
  if (IsExpanded()) advertWait->Skip([this] { RequestItemAdvert(); });
}

void RoadShopItemWidget::DumpItem() {
  // A ware that was sold in the meantime can no longer be taken back, so that is checked before
  // anything is sent.
  if (!IsExpanded() || IsSoldMeanwhile() || !LockStorage::Roadshop->TryLock()) return;
  if (shopItem->TraderId() != 0) {
    NetworkHelper::SendRoadShopItemTradeRemove(shopItem->SlotNo(), RoadShopWares::StampTicket(), {});
  } else {
    NetworkHelper::SendRoadShopItemRemove(shopItem->SlotNo(), {});
  }
  WidgetManager::Instance().Hide(kID);
}

void RoadShopItemWidget::OnClickClose() {
  if (IsExpanded()) WidgetManager::Instance().Hide(kID);
}
