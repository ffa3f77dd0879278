/*
 * Puts together a trade for one visitor: a ware to give, a ware wanted in return, and the stamps
 * it costs. The two sides are held in sell and buy, and isSetSellItem says which one is active;
 * the list, the touches on it and the count buttons all work on that side. Open() must supply the
 * visitor and the slot before the view updates, because the title and the level filter read the
 * visitor. OnClickOk() copies the offer, closes the screen and only then sends it.
 */
#include "game/ui/screens/roadshop/TradeWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/input/LongKeyTarget.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "game/ui/screens/shared/BackFromShop.h"
#include "game/ui/screens/shared/SellbyNpcSlot.h"
#include "schema/design/Constant.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"

#include <algorithm>

using engine::SceneObject;
using Constant = Kivra::Blueprint::ConstantType;
using StuffType = Kivra::Blueprint::StuffType;

static const engine::Declares<TradeWidget, OwnGoodsScreen> declaredTradeWidget("TradeWidget", [](auto& type) {
  type.Operation("OnClickTradeItemSlot", &TradeWidget::OnClickTradeItemSlot);
  type.Operation("OnClickCountPlus", &TradeWidget::OnClickCountPlus);
  type.Operation("OnClickCountMinus", &TradeWidget::OnClickCountMinus);
  type.Operation("OnClickChargeStamp", &TradeWidget::OnClickChargeStamp);
  type.Operation("OnClickOk", &TradeWidget::OnClickOk);
  type.Operation("OnClickClose", &TradeWidget::OnClickClose);
  // The back key takes the same path as the close button, so the tab is remembered either way.
  type.Operation("OnNavigateBack", &TradeWidget::OnClickClose);
});

// Limits the wanted side, where the player's own stock does not matter.
static constexpr std::int32_t kMostWanted = 10;

static int StampsNeeded() { return ConstantOf(Constant::OneToOneTradePercelStampCount); }

// The slot is looked for before anything opens, so a full stall gives an alert and no screen. The
// view changes in a pushed job, which is why everything is captured by value. The fill function
// runs last and can put an earlier offer back in place.
void TradeWidget::Open(std::shared_ptr<AvatarData> visitor, const std::function<void(TradeWidget&)>& fill) {
  std::int16_t slot = RoadShopWares::FindFreeSlot();
  if (slot == 0) return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Visitor_NoRoadshopSlot");
  JobHelper::Push([=] {
    UIManager::Instance().ChangeToGUIView<TradeWidget>([=](TradeWidget& view) {
      view.visitorInfo = visitor;
      view.slotNo = slot;
      if (fill) fill(view);
    });
  });
}

void TradeWidget::OnUpdateView() {
  // Both are reset before the base class updates, so that no rows from an earlier showing are
  // reused. Those were filtered by the level of the visitor at that time.
  lists.clear();
  shownList_.reset();
  OwnGoodsScreen::OnUpdateView();
  viewTransform->At<TWidgetTitle>("Title")->Text =
      StringUtil::GetUIString("Trade_Title", visitorInfo->Nickname.Value());
  rightChildView->At<engine::Label>("Count")->text = ToNumberString(StampsNeeded());
  UpdateButtons();
  for (Side* side : {&sell, &buy}) ShowSide(*side);
  // UpdateButtons() has already shown the current stamps, so the first value is skipped. Later
  // changes, such as bought stamps, update the count and the button.
  Me().Ticket->FxChangedAt.Skip(1).Subscribe([this] { UpdateStamps(); }).EndWith(whileShown);
}

void TradeWidget::OnDestroy() { GUIUtil::ClearGrayByNode(rightChildView->At("Ok")); }

// ---- The list

OwnGoodsScreen::Rows TradeWidget::GoodsOfTab() {
  // Keeps one list for each pair of side and tab, so going back to a pair brings back its rows
  // without building them again. Going from the giving side to the wanted side on tab 0 stores the
  // grid's rows under {true, 0} and looks for {false, 0}; if that is not found, AllGoods() builds
  // it. The grid must still hold the old rows at this point. Extracting removes the entry, as its
  // rows move on to the grid.
  if (shownList_) lists[*shownList_] = std::move(uiGrid->items);
  shownList_ = {isSetSellItem, currentTabIndex};
  auto known = lists.extract(*shownList_);
  return known ? std::move(known.mapped()) : isSetSellItem ? OwnGoods() : AllGoods();
}

// Goods must suit both partners, so the lower level counts: with a visitor at level 12 and a
// player at level 30, goods up to level 12 are listed.
OwnGoodsScreen::Rows TradeWidget::OwnGoods() {
  int level = std::min(visitorInfo->Level, Me().Level);
  Rows rows;
  for (const auto& [id, goods] : (currentTabIndex == TabIndexSeed ? Me().Seed : Me().Stuff)->Items) {
    const auto& stuff = goods->StuffRef;
    if (stuff && stuff->LevLimit() <= level && stuff->CanDeal()) AddRow(rows, goods);
  }
  return rows;
}

// Walks the design table rather than the player's stores, so goods the player has none of can be
// wished for as well. Each tab leaves out only the type that belongs to the other, which means
// that goods of neither type appear in both.
OwnGoodsScreen::Rows TradeWidget::AllGoods() {
  int level = std::min(visitorInfo->Level, Me().Level);
  StuffType elsewhere = currentTabIndex == TabIndexSeed ? StuffType::Barn : StuffType::Silo;
  Rows rows;
  for (const auto& [id, stuff] : Designs().Stuff->Records()) {
    if (stuff->Type() == elsewhere || stuff->LevLimit() > level || !stuff->CanDeal()) continue;
    const auto& store = stuff->Type() == StuffType::Silo ? Me().Seed : Me().Stuff;
    AddRow(rows, std::make_shared<StorageStuffItemData>(stuff, store->FindItemByRefID(id)));
  }
  return rows;
}

void TradeWidget::OnReleaseItemSlot() { WidgetManager::Instance().Hide(TooltipStorageItem::kID); }

// ---- The two sides

void TradeWidget::OnClickTradeItemSlot(SceneObject* box) {
  bool isSell = box->Name() == sell.box;
  // A touch on the side that is already active must not rebuild the list.
  if (isSell == isSetSellItem) return;
  isSetSellItem = isSell;
  UpdateButtons();
  ResetLayout();
}

// Picking a ware starts its side again at a count of 1, even if the same ware was picked before.
void TradeWidget::OnClickItemSlot(SceneObject* row) {
  auto* slot = row->GetComponent<SellbyNpcSlot>();
  if (!IsExpanded() || !slot->roadShopCellData) return;
  WidgetManager::Instance().Hide(TooltipStorageItem::kID);
  Side& side = ActiveSide();
  side.itemRef = slot->seletedRefId;
  side.count = 1;
  // Has 64 bits to match the count in store, as std::min needs equal types. The smaller value then
  // fits into 32 bits. If 10 may be sold and 3 are in store, the player can give at most 3.
  std::int64_t most = ConstantOf(Constant::RoadShopItemSellCountMax);
  side.maxCount =
      isSetSellItem ? static_cast<std::int32_t>(std::min(most, slot->roadShopCellData->Data->Count())) : kMostWanted;
  ShowSide(side);
  UpdateButtons();
}

// The count is shown even for a side without a ware, but its icon and range are left alone until
// one is picked.
void TradeWidget::ShowSide(Side& side) {
  UpdateCount(side);
  if (side.itemRef == 0) return;
  SceneObject* box = rightChildView->At(side.box);
  box->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetStuffIconTextureById(side.itemRef);
  // The callback keeps a reference to the side, so ShowSide() must be given the members sell or
  // buy, never a temporary copy.
  SetRange(box->At("Minus"), box->At("Plus"), 1, side.maxCount,
           [&side, target = box->At<LongKeyTarget>("Count")] { side.count = target->GetCurrentValue(); });
}

void TradeWidget::ChangeCount(int step) {
  Side& side = ActiveSide();
  // Refuses a step that leaves the range instead of clamping it: at 3 of 3, a step of 1 would give
  // 4 and is ignored.
  if (side.itemRef == 0 || side.count + step < 1 || side.count + step > side.maxCount) return;
  side.count += step;
  UpdateCount(side);
}

void TradeWidget::UpdateCount(const Side& side) const {
  rightChildView->At(side.box)->At<LongKeyTarget>("Count")->UpdateTargetValue(side.count);
}

// The count buttons appear only on the active side and only once it has a ware. ChangeCount()
// works on the active side, so a visible button always changes the box it belongs to.
void TradeWidget::UpdateButtons() {
  UpdateStamps();
  for (const Side* side : {&sell, &buy}) {
    SceneObject* box = rightChildView->At(side->box);
    bool isActive = side == &ActiveSide();
    box->At("On")->SetActive(isActive);
    for (const char* button : {"Minus", "Plus"}) box->At(button)->SetActive(isActive && side->itemRef != 0);
  }
}

// ---- Stamps

bool TradeWidget::HasStamps() const {
  return Me().Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::PackageStamp) >= StampsNeeded();
}

void TradeWidget::UpdateStamps() {
  std::int32_t stamps = Me().Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::PackageStamp);
  rightChildView->At<engine::Label>("Stamp/Count")->text = ToNumberString(stamps);
  SceneObject* button = rightChildView->At("Ok");
  // Gray does not mean that a touch is pointless: without enough stamps, OnClickOk() leads to the
  // ticket shop.
  HasStamps() ? GUIUtil::SetNodeToColor(button) : GUIUtil::SetNodeToGray(button, true);
}

// Copies the visitor, both sides and the active side, so that the offer can be restored after the
// visit to the shop. Reopening goes through Open(), which looks for a free slot again, as the old
// one may have been filled by then.
void TradeWidget::OnClickChargeStamp() {
  RememberTab();
  auto reopen = [visitor = visitorInfo, given = sell, wanted = buy, isGiving = isSetSellItem] {
    Open(visitor, [=](TradeWidget& view) {
      view.sell = given;
      view.buy = wanted;
      view.isSetSellItem = isGiving;
    });
  };
  UIManager::Instance().ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::PackageStamp, BackFromShop(reopen));
}

// ---- The offer

void TradeWidget::OnClickOk() {
  if (!IsExpanded()) return;
  if (!HasStamps()) return OnClickChargeStamp();
  if (sell.count < 1) return WidgetManager::Instance().Alert(AlertMessageType::Info, "Visitor_Error");
  // Uses copies, because the question about the last seeds is answered after this screen has closed.
  auto send = [slot = slotNo, given = sell, wanted = buy, visitor = visitorInfo] {
    NetworkHelper::SendRoadShopItemSellTrade(slot, given.itemRef, static_cast<std::int16_t>(given.count), visitor->ID,
                                             wanted.itemRef, static_cast<std::int16_t>(wanted.count),
                                             RoadShopWares::StampTicket(), visitor->Nickname.Value());
  };
  // Whatever is needed from this screen is read before ChangeToBasicState() leaves it, including
  // the panel depth for the question about the seeds.
  bool usesLastSeeds = DataHelper::IsEmptyCropAfterSupply(sell.itemRef, sell.count, 0);
  std::int32_t given = sell.itemRef;
  int depth = GetComponent<engine::Panel>()->depth;
  UIManager::Instance().ChangeToBasicState();
  if (!usesLastSeeds) return send();
  WidgetManager::Instance().CropSeedConfirm({given}, GOAction<>::New()->OnAlways(send), nullptr, depth);
}

void TradeWidget::OnClickClose() {
  if (!IsExpanded()) return;
  // The tab is saved while the screen is still up, before the change of view.
  RememberTab();
  UIManager::Instance().ChangeToBasicState();
}
