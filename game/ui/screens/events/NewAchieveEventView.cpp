/*
 * Lays out an event with numbered steps, one row for each, and sends the player's claims for them.
 * RequestLayOut empties the view, finds out the concrete type of the record and passes it with the
 * matching claim handler to LayOut, which builds the rows and remembers the next step to collect
 * in canRewardSlot. ScrollToRewardable then moves to that row once the screen is expanded. A tap
 * on a row comes back through the stored handler, which takes a lock shared by the three claims
 * before it sends the request.
 */
#include "game/ui/screens/events/NewAchieveEventView.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/events/EventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/net/requests/EventRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetBaseEx.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/events/EventCentre.h"
#include "game/ui/screens/events/MoneyAccumulationSlot.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "game/ui/screens/shared/GlideToRow.h"
#include "game/ui/screens/shop/SalePrice.h"
#include "schema/design/Billing.h"
#include "schema/design/GoalEvent.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/GoalEvent.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <utility>

using engine::SceneObject;

static const engine::Declares<NewAchieveEventView> declaredNewAchieveEventView("NewAchieveEventView", [](auto& type) {
  type.Field("moneyAccumulationSlotPrefab", &NewAchieveEventView::moneyAccumulationSlotPrefab);
  type.Field("uiGrid", &NewAchieveEventView::uiGrid);
  type.Field("scrollView", &NewAchieveEventView::scrollView);
  type.Field("expireTimer", &NewAchieveEventView::expireTimer);
  type.Field("refreshTimer", &NewAchieveEventView::refreshTimer);
  type.Operation("OnTimeout", &NewAchieveEventView::OnTimeout);
});
static const engine::Declares<AchieveEventView, NewAchieveEventView> declaredAchieveEventView("AchieveEventView");

namespace {

template <class Record>
const Record* RecordAs(const EventData::AnyRecord& record) {
  // Null when the record is empty or of another type. The pointer owns nothing and is valid just
  // as long as the record.
  return dynamic_cast<const Record*>(record.get());
}

// LayOut picks one of these overloads by the type of the event. Spent crystals have a fixed text,
// while the other two build the key of the text from the event's action and insert the goal.
std::string GoalOf(const Kivra::MoneyAchieveEvent&, std::int32_t) { return StringUtil::GetUIString("Event_UsedDia"); }
std::string GoalOf(const Kivra::GoalItemEvent& event, std::int32_t goal) {
  return StringUtil::GetUIString(fmt::format("Event_GoalItem_{}", NameOf(event.GoalItemEventAction())),
                                 ToNumberString(goal));
}
std::string GoalOf(const Kivra::GoalAchieveEvent& event, std::int32_t goal) {
  return StringUtil::GetUIString(fmt::format("Event_GoalAchieve_{}", NameOf(event.GoalAchieveEventAction())),
                                 ToNumberString(goal));
}

}  // namespace

void NewAchieveEventView::RequestLayOut(std::shared_ptr<EventData> event, bool isChangeData) {
  eventData = std::move(event);
  // Forgotten before the rows are removed, so that the scrolling below can't aim at a row of the
  // previous layout.
  canRewardSlot = nullptr;
  TransformExtensions::RemoveChildren(uiGrid->object);
  object->At("ScrollView/Desc/Button")->SetActive(false);
  object->At("ScrollView/Desc/BillingBox")->SetActive(false);
  // References into eventData, which the view holds, so they stay valid during the layout. If mine
  // is empty, the casts give null and the rows show no progress.
  const auto &info = eventData->EventInfo, &mine = eventData->AvatarEventInfo;
  if (auto* spending = RecordAs<Kivra::MoneyAchieveEvent>(info)) {
    LayOut(*spending, RecordAs<Kivra::AvatarMoneyAchieveEvent>(mine), spending->EndAt(),
           &NewAchieveEventView::OnClickMoneyAchieve);
  } else if (auto* deeds = RecordAs<Kivra::GoalAchieveEvent>(info)) {
    LayOut(*deeds, RecordAs<Kivra::AvatarGoalAchieveEvent>(mine), deeds->EndAt(),
           &NewAchieveEventView::OnClickGoalAchieve);
  } else if (auto* pass = RecordAs<Kivra::GoalItemEvent>(info)) {
    // Players who have bought the event have more time to collect its rewards.
    auto* bought = RecordAs<Kivra::AvatarGoalItemEvent>(mine);
    ShowPrice(*pass, bought);
    LayOut(*pass, bought, bought ? pass->RewardExpireAt() : pass->EndAt(), &NewAchieveEventView::OnClickGoalItem);
  }
  uiGrid->Reposition();
  scrollView->InvalidateBounds();
  if (isChangeData) scrollView->ResetPosition();
  // An earlier routine or tween would still pull the view towards a row that has just been
  // removed.
  StopRoutine(scrolling_);
  engine::Tweens::Cancel(scrollView->object);
  if (canRewardSlot) scrolling_ = StartRoutine(ScrollToRewardable());
}

// Builds the rows for each of the event types. endAt is separate from event.EndAt() because a
// bought event counts down to another date, and claim is the member function that a tap on these
// rows calls.
template <class Event, class Progress>
void NewAchieveEventView::LayOut(const Event& event, const Progress* progress, engine::DateTime endAt, Claim claim) {
  GetComponentInParent<EventCentre>()->CheckExpireTime(expireTimer.Get(), endAt, false);
  // Hidden first, because ShowRefresh touches this timer only if another start lies before the end
  // of the event.
  refreshTimer->SetActive(false);
  if (event.Repeat()) ShowRefresh(event.StartAt(), event.EndAt());
  for (const auto& step : event.StepList()) {
    std::int16_t number = step->Step();
    SceneObject* row = QuestViews::AddCell(*uiGrid, *moneyAccumulationSlotPrefab, fmt::format("{:02}", number));
    // RewardStep is the last step collected. At 2, steps 1 and 2 are completed, step 3 is the next
    // one and step 4 has to wait. Without a record of the player no step is next.
    bool isNext = progress && progress->RewardStep() + 1 == number;
    if (isNext && !canRewardSlot) canRewardSlot = row;
    row->GetComponent<MoneyAccumulationSlot>()->UpdateSlot(
        {.goalText = GoalOf(event, step->GoalValue()),
         .goal = step->GoalValue(),
         .value = progress ? progress->ActionValue() : 0,
         .completed = progress && progress->RewardStep() >= number,
         .canReward = isNext,
         .countsCrystals = std::is_same_v<Event, Kivra::MoneyAchieveEvent>,
         .onClick = [this, claim, id = eventData->EventId,
                     number](SceneObject* slot) { (this->*claim)(slot, id, number); }},
        *step);
  }
}

// Shows when a repeated event starts again: each day at the time of its first start.
void NewAchieveEventView::ShowRefresh(engine::DateTime startAt, engine::DateTime endAt) {
  // Rounds up to whole days since the first start: after 2.25 days the next start is startAt plus
  // 3 days. Before the first start the negative count becomes 0, so startAt itself is next.
  double days = std::max(std::ceil((ServerNow() - startAt).TotalDays()), 0.0);
  engine::DateTime next = startAt.AddDays(days);
  if (next < endAt) GetComponentInParent<EventCentre>()->CheckExpireTime(refreshTimer.Get(), next, true);
}

void NewAchieveEventView::ShowPrice(const Kivra::GoalItemEvent& event, bool isBought) {
  SceneObject *desc = object->At("ScrollView/Desc"), *button = desc->At("Button"), *icon = button->At("Icon");
  auto offer = EventOffers::Find(Kivra::Blueprint::SaleItemCategory::GoalItemEvent, event.SaleItemRef());
  bool isForMoney = offer && offer->Payment() > 0 && !isBought;
  // While deliveries are counted for a money offer, BillingBox takes the place of the button.
  bool isWaiting = isForMoney && EventOffers::CountDeliveries(event.SaleItemRef()) > 0;
  desc->At("BillingBox")->SetActive(isWaiting);
  button->SetActive(!isWaiting);
  // The price stays empty for a bought event, for a money offer and for a missing offer. An empty
  // price hides the icon.
  TItem price = offer && !isForMoney && !isBought ? SalePrice::Of(*offer) : TItem();
  icon->SetActive(price.type != TItemType::None);
  if (icon->IsActiveSelf()) icon->GetComponent<engine::TextureWidget>()->texture = price.Picture();
  std::string text = isBought                        ? StringUtil::GetUIString("BTN_Paid")
                     : isForMoney                    ? StringUtil::GetUIString("BTN_Payment")
                     : price.type != TItemType::None ? ToNumberString(price.count)
                                                     : "";
  button->At<engine::Label>("Label")->text = text;
  TDoubleClickButton::SetPrice(button, SalePrice::CrystalsIn(price));
  bool lacksTickets = price.type == TItemType::Ticket && !SalePrice::CanPay(price);
  button->GetComponent<TButtonEnabler>()->enableButton = !isBought && !isForMoney && !lacksTickets;
}

engine::Routine NewAchieveEventView::ScrollToRewardable() {
  // Yields until the screen is expanded; without such a parent there is nothing to wait for.
  // canRewardSlot is tested again after that wait.
  auto* screen = GetComponentInParent<WidgetBaseEx>();
  while (screen && !screen->IsExpanded()) co_yield nullptr;
  // The first step is visible without scrolling, together with the event's description.
  if (canRewardSlot && canRewardSlot->SiblingIndex() > 0) GlideToRow(*scrollView, *canRewardSlot);
}

// ---- Claims

void NewAchieveEventView::OnClickMoneyAchieve(SceneObject* slot, std::int32_t eventId, std::int16_t step) {
  auto& running = Me().MoneyAchieveEventList;
  // The event may have left the list while its row was still shown. The test comes before the
  // lock, because a return after TryLock would leave it held.
  if (!FindBy(running, &Kivra::MoneyAchieveEvent::MoneyAchieveEventRef, eventId)) return;
  // A second tap is ignored until the first claim releases the lock, whichever kind of event it
  // was for.
  if (!LockStorage::LoginEvent->TryLock()) return;
  NetworkHelper::SendMoneyAchieveEventRewardCollect(eventId, step, GUIUtil::UIWorldToUIScreenPoint(slot->Position()))
      ->Unlock(LockStorage::LoginEvent);
}

void NewAchieveEventView::OnClickGoalItem(SceneObject* slot, std::int32_t eventId, std::int16_t step) {
  if (!LockStorage::LoginEvent->TryLock()) return;
  NetworkHelper::SendGoalItemEventRewardCollect(eventId, step, GUIUtil::UIWorldToUIScreenPoint(slot->Position()))
      ->Unlock(LockStorage::LoginEvent);
}

void NewAchieveEventView::OnClickGoalAchieve(SceneObject* slot, std::int32_t eventId, std::int16_t step) {
  if (!LockStorage::LoginEvent->TryLock()) return;
  NetworkHelper::SendGoalAchieveEventRewardCollect(eventId, step, GUIUtil::UIWorldToUIScreenPoint(slot->Position()))
      ->Unlock(LockStorage::LoginEvent);
}

void NewAchieveEventView::OnTimeout() { UIManager::Instance().ChangeToBasicState(); }
