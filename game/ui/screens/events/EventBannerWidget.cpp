/*
 * Fills a grid with banners for the offers that are open to the player now, and opens an offer
 * when its banner is touched. RefreshView first collects the offers in slots and then draws them,
 * so that child i of the grid stands for slots[i]; clicks and the routine that runs once a second
 * rely on the same pairing. The routine rewrites the time left, takes out offers that have ended
 * and shrinks the widget when none remain. After any change to slots the grid must be drawn again.
 */
#include "game/ui/screens/events/EventBannerWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/paging/TFlickPanel.h"
#include "game/ui/screens/events/LimitedItemEventWidget.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/shop/ChanceShopWidget.h"
#include "schema/design/ChanceShop.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/ItemEvent.h"

#include <algorithm>

static const engine::Declares<EventBannerWidget, PopupBaseSlideH> declaredEventBannerWidget(
    "EventBannerWidget", [](auto& type) {
      type.Field("uiGrid", &EventBannerWidget::uiGrid);
      type.Operation("OnClickWidget", &EventBannerWidget::OnClickWidget);
    });

namespace {

constexpr const char *ChanceImg = "HUD_InterfaceButton_15", *LimitItemEventImg = "W_FirstCome";

// Returns how many of this item are bought and wait to be collected.
std::int64_t CountInBillingBox(const MyAvatarData& me, std::int32_t saleItemRef) {
  return std::ranges::count(me.BillingBox, saleItemRef, &Kivra::Billing::SaleItemRef);
}

// The start and end times themselves count as closed, and the item must still be in stock for all
// players. The player's share includes packs that wait in the billing box: with a SaleQty of 3, a
// BuyCount of 1 and two packs waiting, 3 < 3 fails and the event is closed.
bool IsOpenToPlayer(const MyAvatarData& me, const Kivra::LimitedItemEvent& event) {
  engine::DateTime now = ServerNow();
  if (event.StartAt() >= now || event.EndAt() <= now) return false;
  if (event.TotalBuyCount() >= event.TotalSaleQty() || me.Level < event.LevLimit()) return false;
  std::int64_t bought = CountInBillingBox(me, event.LimitedItemEventRef());
  auto& known = me.AvatarLimitedItemEventList;
  auto mine = std::ranges::find(known, event.LimitedItemEventRef(), &Kivra::AvatarLimitedItemEvent::SaleItemRef);
  if (mine != known.end()) bought += (*mine)->BuyCount();
  return bought < event.SaleQty();
}

bool IsOpenToPlayer(const MyAvatarData& me, const Kivra::AvatarChanceShop& offer) {
  auto design = Designs().ChanceShop->Item(offer.SaleItemRef());
  if (!design || offer.ExpireAt() <= ServerNow()) return false;
  // Unless purchases are unlimited, a single bought item in the billing box closes the offer.
  return design->UnLimitedPurchase() || CountInBillingBox(me, offer.SaleItemRef()) == 0;
}

void OpenLimitedEvent(std::int32_t eventRef) {
  HUDSupport::OpenView<LimitedItemEventWidget>([eventRef](auto& view) { view.SetData(eventRef); });
}

}  // namespace

void EventBannerWidget::Start() {
  SetupViewTransform(object->At("Child"));
  const MyAvatarData& me = Me();
  for (const engine::Stamp* offers : {&me.BillingChangedAt, &me.ChanceShopsChangedAt, &me.LimitedItemsChangedAt})
    offers->Skip(1).Subscribe([this] { RefreshView(); }).EndWith(this);
}

void EventBannerWidget::RefreshView() {
  UpdateSlotData();
  ResetLayout();
}

void EventBannerWidget::UpdateSlotData() {
  slots.clear();
  const MyAvatarData& me = Me();
  auto& events = me.LimitedItemEventList;
  // Only the first open event gets a banner, whereas each open special offer below gets its own.
  auto event = std::ranges::find_if(events, [&](auto& each) { return IsOpenToPlayer(me, *each); });
  if (event != events.end()) {
    slots.push_back(
        {LimitItemEventImg, (*event)->EndAt(), [ref = (*event)->LimitedItemEventRef()] { OpenLimitedEvent(ref); }});
  }
  for (auto& offer : me.AvatarChanceShopList) {
    if (!IsOpenToPlayer(me, *offer)) continue;
    slots.push_back({ChanceImg, offer->ExpireAt(), [ref = offer->SaleItemRef()] { ChanceShopWidget::Offer(ref); }});
  }
  // Ends the routine of the previous list before a new one starts, so that two never work on slots
  // at once.
  expiry_.Stop();
  if (slots.empty()) return Shrink();
  expiry_ = StartRoutine(CheckEndTime());
}

void EventBannerWidget::ResetLayout() {
  for (int i = 0; i < uiGrid->ChildCount(); i++) {
    engine::SceneObject* banner = uiGrid->Child(i);
    // Slots beyond the children of the grid have no banner: with 4 children and 6 slots, the last
    // two wait until others have ended.
    bool isUsed = i < std::ssize(slots);
    banner->SetActive(isUsed);
    if (isUsed) ResetSlot(*banner, slots[i]);
  }
  uiGrid->GetComponent<engine::Grid>()->Reposition();
  uiGrid->Parent()->GetComponent<TFlickPanel>()->SetUpdate();
}

void EventBannerWidget::ResetSlot(const engine::SceneObject& view, const EventBannerSlot& slot) {
  WriteTimeLeft(view, slot);
  view.At<engine::Sprite>("Image")->spriteName = slot.spriteName;
}

void EventBannerWidget::WriteTimeLeft(const engine::SceneObject& view, const EventBannerSlot& slot) {
  view.At<engine::Label>("Time/Label")->text =
      StringUtil::GetShortTimeSpanString(slot.endTime - ServerNow(), true, true);
}

void EventBannerWidget::OnClickWidget(engine::SceneObject* slot) {
  auto index = static_cast<std::size_t>(GUIUtil::NumberOf(*slot));
  if (index >= slots.size()) return;
  // Copied, because the action may lead to a refresh that clears slots while it still runs.
  auto onClick = slots[index].onClick;
  onClick();
}

engine::Routine EventBannerWidget::CheckEndTime() {
  while (!slots.empty()) {
    // Removal moves later offers forward: if the second of three ends, the third takes child 1 and
    // child 2 is hidden. So the whole grid is drawn anew, not only the times.
    if (std::erase_if(slots, [](auto& slot) { return slot.endTime <= ServerNow(); }) > 0) {
      ResetLayout();
      uiGrid->Parent()->GetComponent<engine::ScrollView>()->ResetPosition();
    }
    for (int i = 0; i < std::min<int>(uiGrid->ChildCount(), static_cast<int>(slots.size())); i++) {
      WriteTimeLeft(*uiGrid->Child(i), slots[i]);
    }
    // This wait also follows the removal of the last offer, so the widget shrinks a second after
    // its banners were hidden.
    co_yield engine::WaitForSeconds(1);
  }
  Shrink();
}
