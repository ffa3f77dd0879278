/*
 * Builds a calendar with a cell for each day and a final present, and sends the player's claims to
 * the servers. RequestLayOut empties the view and chooses a path by event type: LayOutStarter
 * collects the days from the design tables, while LayOut takes them from the event itself. Both
 * use AddDay and ShowFinish, whose cells call the two click handlers. The handlers read the type
 * and id from eventData, so it has to match the calendar on the screen, and they share one lock.
 */
#include "game/ui/screens/events/AttendanceEventView.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/events/EventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/containers/FindBy.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/net/requests/EventRequests.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/events/EventCentre.h"
#include "game/ui/screens/events/LoginEventSlot.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "schema/design/Attendance.h"
#include "schema/wire/Attendance.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

using engine::SceneObject;

static const engine::Declares<AttendanceEventView> declaredAttendanceEventView("AttendanceEventView", [](auto& type) {
  type.Field("slotTemplate", &AttendanceEventView::slotTemplate);
  type.Field("uiGrid", &AttendanceEventView::uiGrid);
  type.Field("specialItem", &AttendanceEventView::specialItem);
  type.Field("timer", &AttendanceEventView::timer);
  type.Operation("OnTimeout", &AttendanceEventView::OnTimeout);
});

void AttendanceEventView::RequestLayOut(std::shared_ptr<EventData> event) {
  // The previous event is kept for comparison, so that an update of the same calendar leaves the
  // scroll position alone. The new event must not be null.
  auto shown = std::exchange(eventData, std::move(event));
  bool isSame = shown && shown->EventType == eventData->EventType && shown->EventId == eventData->EventId;
  // Removes the days of the previous calendar, because several calendars use this view.
  TransformExtensions::RemoveChildren(uiGrid->object);
  // Both stay hidden if the data for the calendar turn out to be missing below.
  specialItem->object->SetActive(false);
  timer->SetActive(false);
  const MyAvatarData& me = Me();
  // Any type other than the starter and the event calendar is treated as the comeback calendar.
  // The click handlers make the same choice and have to be changed together with this one.
  if (eventData->EventType == PayEventType::AttendanceStarter) {
    LayOutStarter();
  } else if (eventData->EventType != PayEventType::AttendanceEvent) {
    if (me.AttendanceComebackEvent && me.AvatarAttendanceComebackEvent)
      LayOut(*me.AttendanceComebackEvent, *me.AvatarAttendanceComebackEvent);
  } else if (auto calendar =
                 FindBy(me.AttendanceEvents, &Kivra::AttendanceEvent::AttendanceEventRef, eventData->EventId)) {
    // The calendar holds the days, and this record holds how far the player has come. A cell needs
    // both, so without the record nothing is laid out.
    auto progress = FindBy(me.AvatarAttendanceEvents, &Kivra::AvatarAttendanceEvent::AttendanceRef, eventData->EventId);
    if (progress) {
      LayOut(*calendar, *progress);
    } else {
      DCon::LogError("avatarAttendanceEvent null AttendanceEventRef:{0}", eventData->EventId);
    }
  }
  uiGrid->Reposition();
  if (!isSame) uiGrid->object->Parent()->GetComponent<engine::ScrollView>()->ResetPosition();
}

template <class Event, class Progress>
void AttendanceEventView::LayOut(const Event& event, const Progress& progress) {
  GetComponentInParent<EventCentre>()->CheckExpireTime(timer.Get(), event.EndAt(), false);
  int place = 0;
  // The running place only names the cell, starting from 0. The day's own number decides its state
  // and is what a claim sends.
  for (const auto& day : event.DayList()) AddDay(*day, day->DayNo(), place++, progress);
  ShowFinish(event, place, progress);
}

void AttendanceEventView::LayOutStarter() {
  const auto& progress = Me().AvatarAttendanceStarter;
  const auto& tables = Designs();
  auto starter = progress ? tables.AttendanceStarter->Item(progress->AttendanceStarterRef()) : nullptr;
  if (!starter) return;
  GetComponentInParent<EventCentre>()->CheckExpireTime(timer.Get(), progress->ExpireAt(), false);
  std::vector<std::shared_ptr<Kivra::Blueprint::AttendanceStarterDay>> days;
  // The table holds the days of different starter calendars, so those of this one are picked out
  // first.
  for (const auto& [id, day] : tables.AttendanceStarterDay->Records()) {
    if (day->AttendanceStarter() == starter->ID()) days.push_back(day);
  }
  // Cells are added in the order of this list, so it has to follow the day numbers.
  std::ranges::stable_sort(days, {}, [](const auto& day) { return day->Day(); });
  for (const auto& day : days) AddDay(*day, day->Day(), day->Day(), *progress);
  ShowFinish(*starter, static_cast<int>(days.size()), *progress);
}

template <class Day, class Progress>
void AttendanceEventView::AddDay(const Day& day, std::int16_t dayNo, int name, const Progress& progress) {
  // Two digits keep the names in order as text: "02" comes before "10", while "2" would come after
  // it.
  SceneObject* slot = QuestViews::AddCell(*uiGrid, *slotTemplate, fmt::format("{:02}", name));
  slot->SetLocalScale({0.85f, 0.85f, 1});
  // Only the day that the player can attend now is enabled. With a LastAttendDayNo of 3 and a
  // CanAttendDayNo of 4, the cell of day 4 gets todayEnable and the others do not.
  slot->GetComponent<LoginEventSlot>()->UpdateSlot(
      {.dayNo = dayNo,
       .reward = LoginEventSlot::RewardOf(day),
       .onClick = [this](SceneObject* touched) { OnClickLoginEventRewardSlot(touched); },
       .totalCheckCount = progress.LastAttendDayNo(),
       .todayEnable = progress.CanAttendDayNo() == dayNo});
}

// Shows the present for attending all days. Its dayNo is -1, so that LoginEventSlot shows it as collected with a
// totalCheckCount of 0, as ready with -2 and as still to come with -3.
template <class Progress>
void AttendanceEventView::ShowFinish(const engine::thrift::Record& rewards, int days, const Progress& progress) {
  // Compares a day number with a number of days, so the days have to be numbered from 1 without
  // gaps. With 7 days, a last attended day of 5 gives -3. Day 7 gives -2 and an enabled present,
  // and once that is taken the state is 0 and no longer enabled.
  bool isAttended = progress.LastAttendDayNo() == days, isTaken = progress.CompleteRewarded();
  specialItem->object->SetActive(true);
  specialItem->UpdateSlot({.dayNo = -1,
                           .reward = LoginEventSlot::RewardOf(rewards),
                           .onClick = [this](SceneObject* touched) { OnClickLoginEventFinishRewardSlot(touched); },
                           .totalCheckCount = isTaken      ? 0
                                              : isAttended ? -2
                                                           : -3,
                           .todayEnable = isAttended && !isTaken,
                           .dayCount = days});
}

void AttendanceEventView::OnClickLoginEventRewardSlot(SceneObject* slot) {
  auto* day = slot->GetComponent<LoginEventSlot>();
  // The order matters, because TryLock takes the lock: a cell without a present to collect must
  // return before that, or the lock would stay taken with no request to release it.
  if (!day->rewardable || !LockStorage::LoginEvent->TryLock()) return;
  auto send = eventData->EventType == PayEventType::AttendanceStarter ? NetworkHelper::SendAttendanceStarterAttend
              : eventData->EventType == PayEventType::AttendanceEvent
                  ? NetworkHelper::SendAttendanceEventAttend
                  : NetworkHelper::SendAttendanceComebackEventAttend;
  send(GUIUtil::UIWorldToUIScreenPoint(slot->Position()), eventData->EventId, day->dayNo)
      ->Unlock(LockStorage::LoginEvent);
}

void AttendanceEventView::OnClickLoginEventFinishRewardSlot(SceneObject* slot) {
  if (!slot->GetComponent<LoginEventSlot>()->rewardable || !LockStorage::LoginEvent->TryLock()) return;
  // The final present belongs to the whole calendar, so these requests carry the event's id but no
  // day number.
  auto send = eventData->EventType == PayEventType::AttendanceStarter ? NetworkHelper::SendAttendanceStarterReward
              : eventData->EventType == PayEventType::AttendanceEvent
                  ? NetworkHelper::SendAttendanceEventReward
                  : NetworkHelper::SendAttendanceComebackEventReward;
  send(GUIUtil::UIWorldToUIScreenPoint(slot->Position()), eventData->EventId)->Unlock(LockStorage::LoginEvent);
}

void AttendanceEventView::OnTimeout() { UIManager::Instance().ChangeToBasicState(); }
