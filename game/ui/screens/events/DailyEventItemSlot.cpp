/*
 * Shows one offer of a daily, monthly or special item event: its items, its buy button and how
 * often the player has bought it. Each UpdateSlot stores the sale item, fills the cells, asks
 * CountBought for the player's purchases and ends with ShowSale and ShowCount. ShowSale also
 * stores the category. OnClickGetItem buys by this stored pair, so a click refers to the offer
 * that was shown last.
 */
#include "game/ui/screens/events/DailyEventItemSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/events/EventCentre.h"
#include "game/ui/screens/events/RewardCells.h"
#include "game/ui/screens/shop/TSaleItemButton.h"
#include "schema/design/Billing.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/ItemEvent.h"

#include <algorithm>
#include <tuple>

using Kivra::Blueprint::SaleItemCategory;

static const engine::Declares<DailyEventItemSlot> declaredDailyEventItemSlot("DailyEventItemSlot", [](auto& type) {
  type.Operation("OnClickGetItem", &DailyEventItemSlot::OnClickGetItem);
});

namespace {

constexpr const char *TO_SCROLL_GRID_PATH = "Child/ScrollView/Grid", *TO_GRID_PATH = "Child/Grid";

// Looks for the player's record of the event and then for the slot in it. Either may be missing,
// which counts as no purchase.
template <class Progress, class Ref>
int CountBought(const std::vector<std::shared_ptr<Progress>>& records, Ref ref, std::int32_t eventId,
                std::int16_t slotNo) {
  auto record = FindBy(records, ref, eventId);
  if (!record) return 0;
  for (const auto& mine : record->SlotList()) {
    if (mine->Slot() == slotNo) return mine->BuyCount();
  }
  return 0;
}

template <class Slot>
bool IsShopBonus(const Slot& slot, const TItem& item) {
  // Without a main item nothing is a bonus. With a main item of 10, item 12 is a bonus and item 10
  // is not.
  return static_cast<int>(slot.MainContentType()) != 0 && slot.MainItemID() != 0 && slot.MainItemID() != item.itemRef;
}

}  // namespace

template <class Slot>
void DailyEventItemSlot::ShowSorted(const engine::SceneObject& cells, const Slot& slot) {
  auto items = RewardCells::ListOf(slot);
  // Puts the main item first, because false sorts before true, and the others by rising reference.
  // With a main item of 20, the items 10, 20 and 30 become 20, 10, 30.
  std::ranges::stable_sort(
      items, {}, [&slot](const TItem& item) { return std::tuple(item.itemRef != slot.MainItemID(), item.itemRef); });
  RewardCells::Fill(cells, items, [&slot](const TItem& item) { return IsShopBonus(slot, item); });
}

void DailyEventItemSlot::UpdateSlot(const Kivra::DailyItemEventSlot& slot, std::int32_t eventId) {
  // Has to be set before ShowSale, which uses it to find the offer.
  saleItemRef_ = slot.SaleItemRef();
  ShowSorted(*object->At(TO_GRID_PATH), slot);
  int limit = slot.PurchaseCount(),
      bought = CountBought(Me().AvatarDailyItemEventList, &Kivra::AvatarDailyItemEvent::DailyItemEventRef, eventId,
                           slot.Slot());
  // With a limit of 3, the offer is on sale after 2 purchases and no longer after 3.
  ShowSale(SaleItemCategory::DailyItemEventSlot, limit == PURCHASE_UNLIMITED || bought < limit);
  // A limit of 0 hides the count just as an unlimited offer does.
  ShowCount(bought, limit, limit != 0 && limit != PURCHASE_UNLIMITED);
}

void DailyEventItemSlot::UpdateSlot(const Kivra::MonthItemEventSlot& slot, std::int32_t eventId) {
  saleItemRef_ = slot.SaleItemRef();
  // The items of a monthly offer keep the order of the list, without the main item in front and
  // without bonus marks.
  RewardCells::Fill(*object->At(TO_GRID_PATH), RewardCells::ListOf(slot));
  int limit = slot.PurchaseCount(),
      bought = CountBought(Me().AvatarMonthItemEventList, &Kivra::AvatarMonthItemEvent::MonthItemEventRef, eventId,
                           slot.Slot());
  // The monthly offer has no unlimited case: its limit is always applied, and the count is always
  // shown.
  ShowSale(SaleItemCategory::MonthItemEventSlot, bought < limit);
  ShowCount(bought, limit, true);
}

void DailyEventItemSlot::UpdateSlot(const Kivra::SpecialItemEventSlot& slot, std::int32_t eventId,
                                    engine::DateTime endAt) {
  saleItemRef_ = slot.SaleItemRef();
  ShowSorted(*object->At(TO_SCROLL_GRID_PATH), slot);
  int limit = slot.PurchaseCount(),
      bought = CountBought(Me().AvatarSpecialItemEventList, &Kivra::AvatarSpecialItemEvent::SpecialItemEventRef,
                           eventId, slot.Slot());
  // Captures a copy of endAt, because the check can run after this method has returned. The offer
  // expires by the servers' clock, and only once endAt has passed.
  object->At<TSaleItemButton>("Child/Button")->onExpiredCheck = [endAt] { return endAt < ServerNow(); };
  ShowSale(SaleItemCategory::SpecialItemEventSlot, limit == PURCHASE_UNLIMITED || bought < limit);
  ShowCount(bought, limit, limit != PURCHASE_UNLIMITED);
}

void DailyEventItemSlot::ShowSale(SaleItemCategory category, bool isOnSale) {
  category_ = category;
  // An offer that is used up is not looked up at all; the button gets nullptr instead.
  object->At<TSaleItemButton>("Child/Button")->SetView(isOnSale ? EventOffers::Find(category, saleItemRef_) : nullptr);
}

void DailyEventItemSlot::ShowCount(int bought, int limit, bool isLimited) {
  object->At<engine::Label>("Child/Text")->text =
      isLimited ? StringUtil::GetUIString("Event_BuyCount", std::to_string(bought), std::to_string(limit)) : "";
}

void DailyEventItemSlot::OnClickGetItem() { EventOffers::BuyPack(category_, saleItemRef_); }
