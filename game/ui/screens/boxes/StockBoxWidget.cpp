/*
 * Lists what the player can still collect and turns a tap on a row into the matching network
 * request. SetupView() builds the entries anew from the player's data, purchases first and partner
 * rewards after them. OnUpdateView() fills the grid, subscribes to billing changes and then warns
 * about entries that have ended or soon will. The lock LockStorage::StockBox ties the taps
 * together: a tap does nothing while an earlier request holds it.
 */
#include "game/ui/screens/boxes/StockBoxWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/boxes/StockBoxSlot.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Billing.h"

static const engine::Declares<StockBoxWidget, PopupBaseType1> declaredStockBoxWidget("StockBoxWidget", [](auto& type) {
  type.Field("slotGrid", &StockBoxWidget::slotGrid);
  type.Operation("OnClickClose", &StockBoxWidget::OnClickClose);
  type.Operation("OnNavigateBack", &StockBoxWidget::OnClickClose);
});

void StockBoxWidget::Start() {
  emptyView = object->At("Child/Panel/Empty");
  SetupViewTransform(object->At("Child"));
}

void StockBoxWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void StockBoxWidget::SetupView(bool keepsPosition) {
  const MyAvatarData& me = Me();
  std::vector<std::shared_ptr<StockCellData>> entries;
  auto add = [&entries](const auto& entry) {
    // The index is the size before the push, so it runs on across both lists. With 3 purchases,
    // the first reward gets index 3.
    entries.push_back(std::make_shared<StockCellData>(static_cast<int>(entries.size()), entry));
  };
  for (const auto& billing : me.BillingBox) add(billing);
  for (const auto& reward : me.OfferwallRewards) add(reward);
  slotGrid->Fill(entries, keepsPosition ? UIReuseGrid::Place::Kept : UIReuseGrid::Place::Start);
  emptyView->SetActive(entries.empty());
}

void StockBoxWidget::OnUpdateView() {
  SetupView(false);
  // The grid has just been filled, so the first notification is skipped. Later ones keep the
  // scroll position, because the list may change while the player is looking at it.
  Me().BillingChangedAt.Skip(1).Subscribe([this] { SetupView(true); }).EndWith(whileShown);

  bool isAnyLost = false, isAnyUrgent = false;
  slotGrid->ForEachItem<StockCellData>([&](const StockCellData* entry) {
    isAnyLost |= !entry->IsCollectable();
    isAnyUrgent |= entry->isNeedAlert();
  });
  // One dialog covers the whole box, and a lost entry takes precedence over an urgent one. As this
  // is outside SetupView(), a refill after a billing change does not show it again.
  if (isAnyLost || isAnyUrgent) {
    AskPlayer::Okay(StringUtil::GetUIString(isAnyLost ? "StockBox_ExpiredEvent" : "StockBox_Alert"));
  }
}

void StockBoxWidget::OnClickGetItem(const StockBoxSlot& slot) {
  auto entry = slot.itemData;
  // The entry is tested before the lock, so a slot without data cannot take the lock and keep it.
  if (!entry || !LockStorage::StockBox->TryLock()) return;
  engine::Vector2 from = GUIUtil::UIWorldToUIScreenPoint(slot.object->Position());
  const auto& billing = entry->Billing;
  auto request = billing ? NetworkHelper::SendBillingCollect(billing->BillingNo(), billing->SaleItemRef(),
                                                             billing->ThirdParty(), from)
                         : NetworkHelper::SendOfferwallRewardCollect(entry->OfferwallReward->OrderId(), from);
  // The request takes over the release of the lock. Without this, later taps would stop at
  // TryLock().
  request->Unlock(LockStorage::StockBox);
}

void StockBoxWidget::OnClickClose() {
  if (!IsExpanded()) return;
  HudNews::StockBox = true;
  Hide();
}
