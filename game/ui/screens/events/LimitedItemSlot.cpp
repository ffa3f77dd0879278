/*
 * Fills one row of the special item event with the contents of a pack, its price button and the
 * purchase count. UpdateSlot must run before OnClickGetItem, which buys the pack that was stored
 * last.
 */
#include "game/ui/screens/events/LimitedItemSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/containers/FindBy.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/events/DailyEventItemSlot.h"
#include "game/ui/screens/events/EventCentre.h"
#include "game/ui/screens/events/RewardCells.h"
#include "game/ui/screens/shop/TSaleItemButton.h"
#include "schema/design/Billing.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/ItemEvent.h"

static const engine::Declares<LimitedItemSlot> declaredLimitedItemSlot("LimitedItemSlot", [](auto& type) {
  type.Operation("OnClickGetItem", &LimitedItemSlot::OnClickGetItem);
});

void LimitedItemSlot::UpdateSlot(std::shared_ptr<Kivra::SpecialItemEventSlot> pack, std::int32_t eventId) {
  slot = std::move(pack);
  RewardCells::Fill(*object->At("Child/Grid"), RewardCells::ListOf(*slot));
  auto event = FindBy(Me().AvatarSpecialItemEventList, &Kivra::AvatarSpecialItemEvent::SpecialItemEventRef, eventId);
  // The player may have no record for the event, or none for this slot. Both cases count as zero
  // bought.
  auto mine = event ? FindBy(event->SlotList(), &Kivra::AvatarSpecialItemEventSlot::Slot, slot->Slot()) : nullptr;
  // Adds the packs that wait for delivery: 2 on record and 1 in the box make 3, which sells out a
  // limit of 3.
  int bought = (mine ? mine->BuyCount() : 0) + EventOffers::CountDeliveries(slot->SaleItemRef());
  int limit = slot->PurchaseCount();
  // The unlimited value must be tested before the comparison, since it is a marker and not a
  // number of packs.
  bool isLimited = limit != DailyEventItemSlot::PURCHASE_UNLIMITED, isOnSale = !isLimited || bought < limit;
  object->At<TSaleItemButton>("Child/Button")
      ->SetView(isOnSale
                    ? EventOffers::Find(Kivra::Blueprint::SaleItemCategory::SpecialItemEventSlot, slot->SaleItemRef())
                    : nullptr);
  object->At<engine::Label>("Child/Text")->text =
      isLimited ? StringUtil::GetUIString("Event_BuyCount", std::to_string(bought), std::to_string(limit)) : "";
}

void LimitedItemSlot::OnClickGetItem() {
  EventOffers::BuyPack(Kivra::Blueprint::SaleItemCategory::SpecialItemEventSlot, slot->SaleItemRef());
}
