// The sales of both event screens: packs, lucky bags, and offers that pay out repeatedly.

#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "game/net/requests/GiftBagRequests.h"
#include "game/net/requests/RequestFrame.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/events/EventCentre.h"
#include "game/ui/screens/events/LimitedItemSlot.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shop/SalePrice.h"
#include "game/ui/screens/shop/TSaleItemButton.h"
#include "schema/design/Billing.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Common.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/LuckyBag.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using Kivra::Blueprint::SaleItemCategory;

namespace {

// Gives null both when no tab is chosen and when the tab holds another kind of event, so a single
// null check covers both in the methods below. A tab that is set must have eventData, because it
// is read without a check.
template <class Record>
std::shared_ptr<Record> RecordOf(const EventCentre::Tab& tab) {
  return tab ? std::dynamic_pointer_cast<Record>(tab->eventData->EventInfo) : nullptr;
}

}  // namespace

// Category and number must both match, so an offer with the same number in another category is not
// taken. The result is null when nothing matches. ShowPack hands that on to the button as it is,
// while the buying methods stop.
std::shared_ptr<Kivra::SaleItem> EventOffers::Find(SaleItemCategory category, std::int32_t saleItemRef) {
  auto& offers = Me().PaymentEventList;
  auto found = std::ranges::find_if(
      offers, [&](const auto& offer) { return offer->Category() == category && offer->ID() == saleItemRef; });
  return found == offers.end() ? nullptr : *found;
}

// Counts entries, not different items, so a pack that waits twice in the box counts as 2. The
// limits below add this number to the purchases on record.
int EventOffers::CountDeliveries(std::int32_t saleItemRef) {
  return static_cast<int>(std::ranges::count(Me().BillingBox, saleItemRef, &Kivra::Billing::SaleItemRef));
}

void EventOffers::ShowMoneyButton(const SceneObject& button, bool isOffered) {
  // A button without a click handler stays disabled even while the item is offered.
  bool canBePaid = !button.GetComponent<engine::Button>()->onClick.IsEmpty();
  button.GetComponent<TButtonEnabler>()->enableButton = isOffered && canBePaid;
}

void EventOffers::BuyPack(SaleItemCategory category, std::int32_t saleItemRef) {
  auto offer = Find(category, saleItemRef);
  // Offers for real money cannot be bought here.
  if (!offer || offer->Payment() > 0 || !LockStorage::SaleItem->TryLock()) return;
  auto purchase = NetworkHelper::SendSpecialItemEventBuy(saleItemRef)->Unlock(LockStorage::SaleItem);
  // Only daily and monthly packs have a query of their own. For every other category query stays
  // null, and the method ends with the purchase already sent.
  auto* query = category == SaleItemCategory::DailyItemEventSlot   ? NetworkHelper::SendDailyGiftBag
                : category == SaleItemCategory::MonthItemEventSlot ? NetworkHelper::SendMonthGiftBag
                                                                   : nullptr;
  if (!query) return;
  // The servers tell only on request how many of these packs the player has bought. With ReqGiftTimes above 0, the next
  // answer updates the screen.
  purchase->Then([query](const std::string&) {
    // Raises the counter to at least 1 without lowering a higher one: 0 becomes 1, and 3 stays 3.
    // It must be set before the query is sent, so that the answer finds it.
    NetworkHelper::ReqGiftTimes = std::max(NetworkHelper::ReqGiftTimes, 1);
    query();
  });
}

void EventCentre::RefreshPrices() {
  // Hands each button the offer it already has, which makes it draw the price again. Buttons
  // without an offer, such as those of sold out packs, are left alone.
  for (auto* button : eventView->GetComponentsInChildren<TSaleItemButton>()) {
    if (button->paymentEvent) button->SetView(button->paymentEvent);
  }
}

// ---- The first payment

void EventCentre::ResetPaymentFirstEventLayout(SceneObject& view) {
  bool hasPaid = Me().PaymentFirst;
  view.At<TButtonEnabler>("Button")->enableButton = !hasPaid;
  view.At<Label>("Button/Label")->text = StringUtil::GetUIString(hasPaid ? "BTN_Paid" : "BTN_Payment");
}

void EventCentre::OnClickGoCrystalShop() { UIManager::Instance().ShowDiamondShopWidget(); }

// ---- Packs

void EventCentre::ResetLuxuryItemEventLayOut(SceneObject& view) {
  auto event = RecordOf<Kivra::SpecialItemEvent>(currentPayEvent);
  // This layout shows only the first slot of the event. The check for an empty list must come
  // before front(), which has no defined result on an empty one.
  if (!event || event->SlotList().empty()) return;
  const auto& slot = *event->SlotList().front();
  auto mine = FindBy(Me().AvatarSpecialItemEventList, &Kivra::AvatarSpecialItemEvent::SpecialItemEventRef,
                     event->SpecialItemEventRef());
  // A player who has no record for the event, or one without slots, has bought nothing yet.
  int bought = mine && !mine->SlotList().empty() ? mine->SlotList().front()->BuyCount() : 0;
  ShowPack(view, {.category = SaleItemCategory::SpecialItemEventSlot,
                  .saleItemRef = slot.SaleItemRef(),
                  .bought = bought + EventOffers::CountDeliveries(slot.SaleItemRef()),
                  .limit = slot.PurchaseCount(),
                  .endAt = event->EndAt()});
}

void EventCentre::ShowPack(SceneObject& view, const Pack& pack) {
  // The limit is taken literally here: a limit of 0 means that the pack is never on sale.
  // LimitedItemSlot differs, as it knows a value for unlimited packs.
  bool isOnSale = pack.bought < pack.limit;
  SceneObject* timeLeft = view.At("Desc/RemainTime");
  // Hidden first, so that a time shown for an earlier pack does not stay when this one is sold out
  // or has no end. A default DateTime stands for no end.
  timeLeft->SetActive(false);
  if (isOnSale && pack.endAt != engine::DateTime()) CheckExpireTime(timeLeft, pack.endAt, false);
  view.At<TSaleItemButton>("Button")->SetView(isOnSale ? EventOffers::Find(pack.category, pack.saleItemRef) : nullptr);
  // With a limit of 1 the count would tell nothing new, so the text stays empty. With a limit of 3
  // and one bought, the text gets 1 and 3.
  view.At<Label>("Desc/Label")->text =
      pack.limit < 2
          ? ""
          : StringUtil::GetUIString("Event_BuyCount", std::to_string(pack.bought), std::to_string(pack.limit));
}

// Buys the single pack whose button was touched. Another event may be shown by now.
void EventCentre::OnClickGetItem() {
  const auto& pack = eventView->At<TSaleItemButton>("LuxuryItemEvent/Button")->paymentEvent;
  if (pack) EventOffers::BuyPack(pack->Category(), pack->ID());
}

void EventCentre::ResetSpecialItemEventLayOut(SceneObject& view) {
  auto event = RecordOf<Kivra::SpecialItemEvent>(currentPayEvent);
  if (!event) return;
  auto* grid = view.At<engine::Grid>("ScrollView/Slots");
  // The rows are built anew on each refresh, so the old ones have to go first, or the packs would
  // appear twice.
  TransformExtensions::RemoveChildren(grid->object);
  CheckExpireTime(view.At("ScrollView/Desc/RemainTime"), event->EndAt(), false);
  int place = 0;
  for (const auto& slot : event->SlotList()) {
    SceneObject* row = QuestViews::AddCell(*grid, *specialItemSlotPrefab, fmt::format("{:02}", place++));
    // The row gets the number of the event as well, because it looks up by itself how often the
    // player has bought this pack.
    row->GetComponent<LimitedItemSlot>()->UpdateSlot(slot, event->SpecialItemEventRef());
  }
  ShowRows(view, *grid);
}

// Places the rows before the bounds of the list are invalidated, since the bounds depend on where
// the rows are. The list jumps back to its start only when isChangeData is set, so a mere refresh
// keeps the player's place.
void EventCentre::ShowRows(const SceneObject& view, engine::Grid& grid) {
  grid.Reposition();
  auto* list = view.At<engine::ScrollView>("ScrollView");
  list->InvalidateBounds();
  if (isChangeData) list->ResetPosition();
}

// ---- Offers that pay out repeatedly

void EventCentre::ResetPeriodItemEventLayOut(SceneObject& view) {
  auto event = RecordOf<Kivra::PeriodItemEvent>(currentPayEvent);
  if (!event) return;
  const MyAvatarData& me = Me();
  std::int32_t id = event->PeriodItemEventRef();
  // The next sale begins only after everything that is paid for was collected.
  bool isWaiting = EventOffers::CountDeliveries(id) > 0, isReady = me.CanCollect(id);
  // Exactly one of three parts is shown: Button while the item can be bought, BillingBox while a
  // delivery waits, and Reward otherwise. Since isOffered excludes a waiting delivery, the first
  // two cannot appear together.
  bool isOffered = !isWaiting && !isReady && me.CanBuyPeriodItem(id);
  SceneObject* reward = view.At("Reward");
  view.At("Button")->SetActive(isOffered);
  EventOffers::ShowMoneyButton(*view.At("Button"), isOffered);
  view.At("BillingBox")->SetActive(isWaiting);
  reward->SetActive(!isOffered && !isWaiting);
  if (isOffered || isWaiting) return;

  auto* label = reward->At<Label>("Button/Label");
  // This text stays when the payout is ready or none is to follow. Otherwise the countdown writes
  // the time left into the same label.
  label->text = StringUtil::GetUIString("Receive");
  reward->At<TButtonEnabler>("Button")->enableButton = isReady;
  // After the last payout there is no next one to count down to.
  if (!isReady && me.GetPeriodItemRemainDays(id) > 0 && event->EndAt() > ServerNow()) PeriodNextGetTime(label);
  reward->At<Label>("Remain")->text =
      StringUtil::GetUIString("Period_Remain", ToNumberString(std::max(me.GetPeriodItemRemainDays(id), 0)));

  // Only one kind of payout is shown, and the first that is set wins. An event with 50 crystals
  // and 10 hearts shows the 50 crystals.
  const auto& ticket = event->Ticket();
  TItem payout = event->Crystal() > 0 ? TItem{TItemType::Crystal, 0, event->Crystal()}
                 : event->Heart() > 0 ? TItem{TItemType::Heart, 0, event->Heart()}
                 : ticket             ? TItem{TItemType::Ticket, ticket->ItemRef(), ticket->Count()}
                                      : TItem{};
  // Without a payout the icon and its quantity stay as they were.
  if (payout.count < 1) return;
  reward->At<engine::TextureWidget>("Icon")->texture = payout.Picture();
  reward->At<Label>("Icon/Qty")->text = ToNumberString(payout.count);
}

// Counts down to the next payout in the given label. At the end ChangeState draws the screen
// again, which checks anew whether the payout can be collected. The label is held as a plain
// pointer, so the countdown must end, through countdowns_, before the label is gone.
void EventCentre::PeriodNextGetTime(Label* label) {
  Countdown(
      Me().GetNextItemGetAt(currentPayEvent->eventID), 1,
      [label](engine::TimeSpan left) { label->text = StringUtil::GetShortTimeSpanString(left); },
      [this] { ChangeState(); })
      .EndWith(countdowns_);
}

void EventCentre::OnClickPeriodItemCollect(SceneObject* button) {
  auto event = RecordOf<Kivra::PeriodItemEvent>(currentPayEvent);
  // Takes the same lock as the calendar, so a payout and a present cannot be requested at the same
  // time.
  if (!event || !LockStorage::LoginEvent->TryLock()) return;
  NetworkHelper::SendPeriodItemEventRewardCollect(event->PeriodItemEventRef(),
                                                  GUIUtil::UIWorldToUIScreenPoint(button->Position()))
      ->Unlock(LockStorage::LoginEvent);
}

// ---- The lucky bag

void EventCentre::ResetLuckyBagEventLayout(SceneObject& view) {
  auto event = RecordOf<Kivra::LuckyBagEvent>(currentPayEvent);
  if (!event) return;
  std::int32_t id = event->LuckyBagEventRef();
  CheckExpireTime(view.At("Desc/RemainTime"), event->EndAt(), false);
  SceneObject* button = view.At("Button");
  // While a bought bag waits for delivery the button is hidden, and no offer is set on it. The
  // next call after the delivery shows it again with the current offer.
  button->SetActive(EventOffers::CountDeliveries(id) == 0);
  if (button->IsActiveSelf()) {
    button->GetComponent<TSaleItemButton>()->SetView(EventOffers::Find(SaleItemCategory::LuckyBagEvent, id));
  }
}

void EventCentre::OnClickGetLuckyBagItem() {
  auto event = RecordOf<Kivra::LuckyBagEvent>(currentPayEvent);
  // The early look at the lock keeps a click during a running request from leading the player to a
  // shop. The lock is taken only after the payment check, so that no return in between has to
  // release it.
  if (!event || LockStorage::LoginEvent->IsLocked()) return;
  auto offer = EventOffers::Find(SaleItemCategory::LuckyBagEvent, event->LuckyBagEventRef());
  TItem price = SalePrice::InMoney(offer);
  // This check also stands between a missing offer and offer->ID() below, so InMoney has to answer
  // a null offer with the type None.
  if (price.type == TItemType::None || !SalePrice::CanPayOrShowWay(price)) return;
  if (!LockStorage::LoginEvent->TryLock()) return;
  NetworkHelper::SendLuckyBagItemEventBuy(offer->ID())->Unlock(LockStorage::LoginEvent);
}

// ---- Goals that have to be bought

void EventCentre::OnClickGoalItemPayButton() {
  auto event = RecordOf<Kivra::GoalItemEvent>(currentPayEvent);
  auto offer = event ? EventOffers::Find(SaleItemCategory::GoalItemEvent, event->SaleItemRef()) : nullptr;
  // Covers a tab with another kind of event as well as an event whose offer is not listed. After
  // this line event is not null either.
  if (!offer) return;
  TItem price = SalePrice::Of(*offer);
  if (price.type == TItemType::None) return;
  // No shop sells these tickets, so a player without enough of them is not led to one. The button is disabled then.
  if (price.type == TItemType::Ticket ? !SalePrice::CanPay(price) : !SalePrice::CanPayOrShowWay(price)) return;
  // Shares its lock with BuyPack, so a goal and a pack cannot be bought at the same moment.
  if (!LockStorage::SaleItem->TryLock()) return;
  NetworkHelper::SendGoalItemEventBuy(event->SaleItemRef(), {}, false)->Unlock(LockStorage::SaleItem);
}
