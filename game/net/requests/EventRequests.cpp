/*
 * Sends the claims for attendance and event rewards and brings the local data up to date with the
 * answers. A function fills in a request and returns the context of Ask(), whose callback runs
 * later, once the server has accepted, so the callbacks capture their arguments by value. Rewards
 * pass through GiveRewards() or, for world action events, GiveWorldActionRewards(); both return
 * what was gained, for the event log. The change lists that describe the calendar or event itself
 * are applied separately in the same callback, and their order relative to the rewards differs
 * between requests.
 */
#include "game/net/requests/EventRequests.h"

#include "game/data/DataManager.h"
#include "game/data/events/GlobalEventData.h"
#include "game/jobs/events/AttendanceJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Attendance.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/WorldActionEvent.h"

namespace NetworkHelper {
namespace {

// Returns a request for today's present. First opens the new day in the calendars, because they may not have noticed
// midnight yet.
template <class Request>
std::shared_ptr<Request> NewOfToday() {
  // Handed over before the request even exists, so this job is ahead of the jobs that the answer
  // will bring. Claims of a collected reward or of a missed day use New() directly, because they
  // do not depend on today having been opened.
  JobHelper::Push(Jobs::OpenNextDays);
  return New<Request>();
}

// The rewards fly in from `position`, where the player has claimed them. What does not fit comes by mail.
template <class Ack>
EventLogArgs GiveRewards(const Ack& ack, engine::Vector2 position) {
  // The assets go first and are kept in a variable, so that the return value can pair them with
  // the result of the non-assets. Both calls get the same `position`.
  auto assets = Acquire(AssetsOf(ack), position);
  return {assets, ApplyNonAssets(NonAssetsOf(ack).Set(position, ack.MailChangeList()))};
}

// Does for world action events what GiveRewards() does for the others, but without a position on
// the screen and without a mail list. It also calls the caller's handler, so a callback that uses
// it must not call Follow() again.
template <class Ack>
EventLogArgs GiveWorldActionRewards(const Ack& ack, const GOAction<>::Pointer& ackHandler) {
  // The event's own state goes first, so it has been handed over before the rewards and before the
  // handler is called.
  Apply(ack.WorldActionEventChangeList());
  auto assets = Acquire(AssetsOf(ack));
  auto mail = ApplyNonAssets(NonAssetsOf(ack));
  // Comes after all the changes of the answer, but before the caller's log entry, because this
  // function is evaluated as an argument of Log().
  Follow(ackHandler);
  return {assets, mail};
}

}  // namespace

// The calendar's changes are applied before the rewards here, whereas the event calendars below
// give the rewards first. `month` and `dayNo` are sent as they come, with no check of their range.
Context SendAttendanceBasicAttend(std::int16_t month, std::int16_t dayNo, engine::Vector2 position) {
  auto request = NewOfToday<Kivra::AttendanceBasicAttendReq>();
  request->SetMonth(month);
  request->SetDayNo(dayNo);
  return Ask<Kivra::AttendanceBasicAttendAck>(request, [=](auto& ack) {
    Apply(ack.AttendanceBasicChangeList());
    GiveRewards(ack, position);
  });
}

// Claims a day that has passed, so it does not open the new day first as
// SendAttendanceBasicAttend() does. The request has the same two fields, and the day alone would
// not do, as it repeats in each month.
Context SendAttendanceBasicExtraAttend(std::int16_t month, std::int16_t dayNo, engine::Vector2 position) {
  auto request = New<Kivra::AttendanceBasicExtraAttendReq>();
  request->SetMonth(month);
  request->SetDayNo(dayNo);
  return Ask<Kivra::AttendanceBasicExtraAttendAck>(request, [=](auto& ack) {
    Apply(ack.AttendanceBasicChangeList());
    GiveRewards(ack, position);
    // The extra day costs crystals, so the answer can also move events that count money. The other
    // attendance answers have no such list applied.
    Apply(ack.MoneyAchieveEventChangeList());
  });
}

// Unlike the basic calendar, an event calendar is found by its id, and `dayNo` counts within it,
// so no month is sent.
Context SendAttendanceEventAttend(engine::Vector2 position, std::int32_t eventId, std::int16_t dayNo) {
  auto request = NewOfToday<Kivra::AttendanceEventAttendReq>();
  request->SetAttendanceEventRef(eventId);
  request->SetDayNo(dayNo);
  return Ask<Kivra::AttendanceEventAttendAck>(request, [=](auto& ack) {
    GiveRewards(ack, position);
    Apply(ack.AttendanceEventChangeList());
  });
}

// Claims the reward of the event itself, not of one day: the request names no day, and today need
// not be opened for it.
Context SendAttendanceEventReward(engine::Vector2 position, std::int32_t eventId) {
  auto request = New<Kivra::AttendanceEventRewardReq>();
  request->SetAttendanceEventRef(eventId);
  return Ask<Kivra::AttendanceEventRewardAck>(request, [=](auto& ack) {
    GiveRewards(ack, position);
    Apply(ack.AttendanceEventChangeList());
  });
}

// Has the same parameters as SendAttendanceEventAttend(), but the id goes into the field for
// comeback events. The compiler cannot tell the two kinds of id apart, so the caller must choose
// the right function.
Context SendAttendanceComebackEventAttend(engine::Vector2 position, std::int32_t eventId, std::int16_t dayNo) {
  auto request = NewOfToday<Kivra::AttendanceComebackEventAttendReq>();
  request->SetAttendanceComebackEventRef(eventId);
  request->SetDayNo(dayNo);
  return Ask<Kivra::AttendanceComebackEventAttendAck>(request, [=](auto& ack) {
    GiveRewards(ack, position);
    Apply(ack.AttendanceComebackEventChangeList());
  });
}

Context SendAttendanceComebackEventReward(engine::Vector2 position, std::int32_t eventId) {
  auto request = New<Kivra::AttendanceComebackEventRewardReq>();
  request->SetAttendanceComebackEventRef(eventId);
  return Ask<Kivra::AttendanceComebackEventRewardAck>(request, [=](auto& ack) {
    GiveRewards(ack, position);
    Apply(ack.AttendanceComebackEventChangeList());
  });
}

Context SendAttendanceStarterAttend(engine::Vector2 position, std::int32_t eventId, std::int16_t dayNo) {
  auto request = NewOfToday<Kivra::AttendanceStarterAttendReq>();
  request->SetAttendanceStarterRef(eventId);
  request->SetDayNo(dayNo);
  return Ask<Kivra::AttendanceStarterAttendAck>(request, [=](auto& ack) {
    GiveRewards(ack, position);
    // The daily starter answer can also change equipment, which is applied here on its own, apart
    // from GiveRewards(). The answer to SendAttendanceStarterReward() has no such step.
    Apply(ack.AttendanceStarterChangeList(), ack.EquipChangeList());
  });
}

Context SendAttendanceStarterReward(engine::Vector2 position, std::int32_t eventId) {
  auto request = New<Kivra::AttendanceStarterRewardReq>();
  request->SetAttendanceStarterRef(eventId);
  return Ask<Kivra::AttendanceStarterRewardAck>(request, [=](auto& ack) {
    GiveRewards(ack, position);
    Apply(ack.AttendanceStarterChangeList());
  });
}

Context SendMoneyAchieveEventRewardCollect(std::int32_t eventId, std::int16_t stepNo, engine::Vector2 position) {
  auto request = New<Kivra::MoneyAchieveEventRewardCollectReq>();
  request->SetMoneyAchieveEventRef(eventId);
  request->SetStep(stepNo);
  return Ask<Kivra::MoneyAchieveEventRewardCollectAck>(request, [=](auto& ack) {
    // Kept in a variable because the event's changes are applied between the giving and the log
    // entry.
    auto rewards = GiveRewards(ack, position);
    Apply(ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnMoneyAchieveEventRewardCollect, eventId, stepNo, rewards);
  });
}

Context SendGoalItemEventRewardCollect(std::int32_t saleItemRefID, std::int16_t step, engine::Vector2 position) {
  auto request = New<Kivra::GoalItemEventRewardCollectReq>();
  request->SetSaleItemRef(saleItemRefID);
  request->SetStep(step);
  return Ask<Kivra::GoalItemEventRewardCollectAck>(request, [=](auto& ack) {
    Apply(ack.GoalItemEventChangeList());
    // GiveRewards() runs as an argument of Log(), after the event's changes have been applied.
    // Whoever drops or moves the log entry must keep this call, or the player's local data would
    // miss the rewards.
    Log(&EventLogManager::OnGoalItemEventRewardCollect, saleItemRefID, step, GiveRewards(ack, position));
  });
}

Context SendGoalAchieveEventRewardCollect(std::int32_t eventRefID, std::int16_t step, engine::Vector2 position) {
  auto request = New<Kivra::GoalAchieveEventRewardCollectReq>();
  request->SetGoalAchieveEventRef(eventRefID);
  request->SetStep(step);
  return Ask<Kivra::GoalAchieveEventRewardCollectAck>(request, [=](auto& ack) {
    Apply(ack.GoalAchieveEventChangeList());
    // As with the goal item event, the rewards are given while the arguments of Log() are
    // evaluated, so the call does more than write a log entry.
    Log(&EventLogManager::OnGoalAchieveEventRewardCollect, eventRefID, step, GiveRewards(ack, position));
  });
}

// Hands over `count` pieces for the common goal. The answer's event changes come first, then the
// player's own assets, and the handler follows when both have been passed on.
Context SupplyWorldActionEventStuff(std::int32_t eventRef, std::int16_t count, GOAction<>::Pointer ackHandler) {
  auto request = New<Kivra::WorldActionEventStuffSupplyReq>();
  request->SetEventRef(eventRef);
  request->SetSupplyCount(count);
  return Ask<Kivra::WorldActionEventStuffSupplyAck>(request, [=](auto& ack) {
    Apply(ack.WorldActionEventChangeList());
    auto assets = Acquire(AssetsOf(ack));
    Follow(ackHandler);
    Log(&EventLogManager::OnWorldActionEventStuffSupply, eventRef, assets);
  });
}

Context RequestWorldActionEventProgress(std::int32_t eventRef, GOAction<>::Pointer ackHandler) {
  auto request = New<Kivra::WorldActionEventProgressReq>();
  request->SetEventRef(eventRef);
  return Ask<Kivra::WorldActionEventProgressAck>(request, [=](auto& ack) {
    // The job may run after this callback has returned, when the reference `ack` is no longer
    // valid, so the progress is captured by itself. The condition keeps the job from dereferencing
    // a missing progress.
    JobHelper::PushIf(ack.Progress(), [=, progress = ack.Progress()] {
      DataManager::Instance().GlobalEvent->SetEventData(eventRef, *progress);
    });
    // Called even if the answer had no progress, so a handler must not take new event data for
    // granted.
    Follow(ackHandler);
  });
}

Context CollectWorldActionEventStepReward(std::int32_t eventRef, std::int16_t step, GOAction<>::Pointer ackHandler) {
  auto request = New<Kivra::WorldActionEventStepRewardCollectReq>();
  request->SetEventRef(eventRef);
  request->SetStep(step);
  return Ask<Kivra::WorldActionEventStepRewardCollectAck>(request, [=](auto& ack) {
    // GiveWorldActionRewards() applies the answer and calls `ackHandler` before Log() itself
    // starts, so the entry is written last.
    Log(&EventLogManager::OnWorldActionEventStepRewardCollect, eventRef, step, GiveWorldActionRewards(ack, ackHandler));
  });
}

Context CollectWorldActionEventGoalReward(std::int32_t eventRef, GOAction<>::Pointer ackHandler) {
  auto request = New<Kivra::WorldActionEventGoalRewardCollectReq>();
  request->SetEventRef(eventRef);
  return Ask<Kivra::WorldActionEventGoalRewardCollectAck>(request, [=](auto& ack) {
    Log(&EventLogManager::OnWorldActionEventGoalRewardCollect, eventRef, GiveWorldActionRewards(ack, ackHandler));
  });
}

// `rank` goes into the log but not into the request. The server gets the event alone, so a wrong
// rank here would spoil the log entry, not the claim.
Context CollectWorldActionEventRankingReward(std::int32_t eventRef, std::int32_t rank, GOAction<>::Pointer ackHandler) {
  auto request = New<Kivra::WorldActionEventRankingRewardCollectReq>();
  request->SetEventRef(eventRef);
  return Ask<Kivra::WorldActionEventRankingRewardCollectAck>(request, [=](auto& ack) {
    Log(&EventLogManager::OnWorldActionEventRankingRewardCollect, eventRef, rank,
        GiveWorldActionRewards(ack, ackHandler));
  });
}

}  // namespace NetworkHelper
