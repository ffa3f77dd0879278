/*
 * Asks the server which daily and monthly gift bags the player has bought and writes the answers
 * into the player's records. The sale items from these answers are kept in two maps, and a later
 * billing change that adds one of them makes the code ask again. A daily bag with tickets leads to
 * a second request, whose refusal closes the slot. The event screen is told through
 * EventData->ChangedAt.
 */
#include "game/net/requests/GiftBagRequests.h"

#include "game/data/DataManager.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/Lists.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Common.h"
#include "schema/wire/ItemEvent.h"

#include <map>

namespace NetworkHelper {

int ReqGiftTimes = 0;
bool ReqMonthTag = false;

namespace {

using Jobs::FindOrAdd;

// The daily and monthly bags that the player has bought.
std::map<int, int> _dailySlotDic, _monthSlotDic;

// Skips changes that carry no addition. Gives false while `saleItems` is empty, so nothing is
// asked again before an answer has listed a purchase.
bool GrantsOneOf(const Changes<Kivra::BillingChangeBase>& changes, const std::map<int, int>& saleItems) {
  return std::ranges::any_of(changes, [&](auto& change) {
    return change->BillingChangeAdd() && saleItems.contains(change->BillingChangeAdd()->SaleItemRef());
  });
}

// Resets the purchase counts when the server lists no purchases, because what was sold out can be bought again after
// midnight.
template <class Record>
void ForgetPurchases(const std::vector<std::shared_ptr<Record>>& records) {
  // Records and slots stay in the list, and only their counts go to zero. If no count was above
  // zero, ChangedAt is not touched, so repeated empty answers cause no further updates.
  bool hadSome = false;
  for (auto& record : records) {
    for (auto& slot : record->SlotList()) {
      hadSome |= slot->BuyCount() > 0;
      slot->SetBuyCount(0);
    }
  }
  if (hadSome) Me().EventData->ChangedAt.Touch();
}

// Records the purchase in its slot and in all others that sell this bag, because the player buys a bag and not a slot.
template <class Slot, class Change>
void BookPurchase(std::vector<std::shared_ptr<Slot>>& slots, const Change& change, std::map<int, int>& saleItems) {
  // Goes first, so that the loop below also reaches a slot that was only now added. If slots 1 and
  // 3 both hold sale item 70 and the change gives slot 1 a count of 2, both slots get 2.
  FindOrAdd(slots, &Slot::Slot, &Slot::SetSlot, change.Slot())->SetSaleItemRef(change.SaleItemRef());
  for (auto& slot : slots) {
    if (slot->SaleItemRef() != change.SaleItemRef()) continue;
    slot->SetBuyCount(change.BuyCount());
    slot->SetBuyDate(change.BuyDate());
  }
  saleItems.try_emplace(change.SaleItemRef());
}

// Counts an answer that lists purchases. Updates the event screen if ReqGiftTimes is then above 1.
void CountGiftAnswer() {
  // Daily and monthly answers share this counter, so from 0 one answer of each kind is enough to
  // reach 2 and touch ChangedAt.
  if (++ReqGiftTimes > 1) Me().EventData->ChangedAt.Touch();
}

std::shared_ptr<Kivra::DailyItemEvent> DailyEvent(std::int32_t eventRef) {
  return FindBy(Me().DailyItemEventList, &Kivra::DailyItemEvent::DailyItemEventRef, eventRef);
}

// Looks the event up again, because the list may have changed while the request was under way. A
// count of zero also makes CheckPurchase skip the slot later.
void CloseDailySlot(std::int32_t eventRef, std::int16_t slotNo) {
  auto event = DailyEvent(eventRef);
  if (!event) return DCon::LogError("[DailyItemEventPurchaseCheck] Search by ID Failed  ID : {0}", eventRef);
  for (auto& slot : event->SlotList()) {
    if (slot->Slot() == slotNo) slot->SetPurchaseCount(0);
  }
  Me().EventData->ChangedAt.Touch();
}

// Takes a bag with tickets off sale if the player may not hold any more of them.
void CheckPurchase(const Kivra::DailyItemEvent& event, std::int16_t slotNo) {
  std::int32_t eventRef = event.DailyItemEventRef();
  auto slot = FindBy(event.SlotList(), &Kivra::DailyItemEventSlot::Slot, slotNo);
  if (!slot) return DCon::LogError("[PurchaseCheck] Not Found  ID : {0} SlotNumber : {1}", eventRef, slotNo);
  if (slot->PurchaseCount() == 0 || slot->Ticket().empty()) return;
  auto request = New<Kivra::PurchaseLimitReq>();
  request->SetEventID(eventRef);
  for (auto& ticket : slot->Ticket()) request->ItemIDList().push_back(ticket->ItemRef());
  // Captures the two numbers and not `event`, a reference that may no longer be valid when the
  // answer comes.
  Ask<Kivra::PurchaseLimitAck>(request, [=](auto& ack) {
    if (!ack.CanBuy()) CloseDailySlot(eventRef, slotNo);
  });
}

}  // namespace

Context SendDailyGiftBag() {
  auto onSuccess = [](auto& ack) {
    using Record = Kivra::AvatarDailyItemEvent;
    auto& records = Me().AvatarDailyItemEventList;
    if (ack.DailyItemEventChangeList().empty()) return ForgetPurchases(records);
    for (const auto& change : ack.DailyItemEventChangeList()) {
      auto event = DailyEvent(change->DailyItemEventRef());
      // Purchases of an unknown event, or of one outside its time, are neither booked nor checked.
      // The end is exclusive: from 10:00 to 12:00, 10:00 still counts and 12:00 does not.
      if (!event || ServerNow() < event->StartTime() || ServerNow() >= event->EndTime()) continue;
      auto record =
          FindOrAdd(records, &Record::DailyItemEventRef, &Record::SetDailyItemEventRef, change->DailyItemEventRef());
      BookPurchase(record->SlotList(), *change, _dailySlotDic);
      CheckPurchase(*event, change->Slot());
    }
    CountGiftAnswer();
  };
  return Ask<Kivra::DailyItemEventQueryAck>(New<Kivra::DailyItemEventQueryReq>(), onSuccess)->NoAutoWarning();
}

Context SendMonthGiftBag() {
  auto onSuccess = [](auto& ack) {
    using Record = Kivra::AvatarMonthItemEvent;
    auto& records = Me().AvatarMonthItemEventList;
    // Cleared before the early return, so that an answer without purchases resets it too.
    ReqMonthTag = false;
    if (ack.MonthItemEventChangeList().empty()) return ForgetPurchases(records);
    for (const auto& change : ack.MonthItemEventChangeList()) {
      auto record =
          FindOrAdd(records, &Record::MonthItemEventRef, &Record::SetMonthItemEventRef, change->MonthItemEventRef());
      BookPurchase(record->SlotList(), *change, _monthSlotDic);
    }
    CountGiftAnswer();
  };
  return Ask<Kivra::MonthItemEventQueryAck>(New<Kivra::MonthItemEventQueryReq>(), onSuccess)->NoAutoWarning();
}

void SendPurchaseLimit(std::vector<std::int32_t> itemIDList, Guard guard, Core::Action<> onCanBuy) {
  auto request = New<Kivra::PurchaseLimitReq>();
  request->SetItemIDList(std::move(itemIDList));
  Ask<Kivra::PurchaseLimitAck>(request, [=](auto& ack) {
    // Released before the warning and before `onCanBuy`, so that the callback may lock the screen
    // again for its own request.
    guard.Release();
    if (!ack.CanBuy()) return Warn("OverPurchaseLimit", nullptr);
    if (onCanBuy) onCanBuy();
  });
}

void DailyGidtIsSendReq(const std::vector<std::shared_ptr<Kivra::BillingChangeBase>>& billingChanges) {
  if (GrantsOneOf(billingChanges, _dailySlotDic)) SendDailyGiftBag();
}

void MonthGidtIsSendReq(const std::vector<std::shared_ptr<Kivra::BillingChangeBase>>& billingChanges) {
  if (GrantsOneOf(billingChanges, _monthSlotDic)) SendMonthGiftBag();
}

}  // namespace NetworkHelper
