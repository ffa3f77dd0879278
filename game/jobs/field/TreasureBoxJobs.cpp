/*
 * Decides from the player's treasure box record whether a box stands in the town, and keeps two
 * timers for it. ApplyTreasureBox() sets the timer for the next box and then either replaces the
 * boxes in the town or has the present one picked up. One timer asks the server for a new box when
 * its time has come; the other clears the boxes when the present one expires. Changes to a box
 * that is already there update the box, the record and the first timer together.
 */
#include "game/jobs/field/TreasureBoxJobs.h"

#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/jobs/JobRunner.h"
#include "game/core/jobs/UIJobManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/TreasureBoxData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/containers/KVList.h"
#include "game/net/requests/TreasureBoxRequests.h"
#include "game/services/TipIconManager.h"
#include "game/services/adverts/RewardAds.h"
#include "game/world/finds/TreasureBoxController.h"
#include "game/world/finds/TreasureBoxManager.h"
#include "schema/design/RandomBox.h"
#include "schema/wire/TreasureBox.h"

namespace {

using Box = std::shared_ptr<Kivra::TreasureBoxNew>;

// How long a box needs to vanish. The next one only appears after that.
constexpr double kSecondsToVanish = 1.2;

// Routines that wait for the next box, and for the end of the present one.
engine::RoutineHandle nextBoxCt, nowBoxCt;

engine::DateTime Now() { return ServerNow(); }

// Stops the old routine first, so that a handle never has two running. Without a runner the new
// routine is dropped and the handle is left empty.
void Restart(engine::RoutineHandle& timer, engine::Routine routine) {
  timer.Stop();
  JobRunner* runner = UIJobManager::Instance().Runner();
  timer = runner ? runner->StartRoutine(std::move(routine)) : engine::RoutineHandle();
}

// Returns nullptr if the box is not in the scene.
std::shared_ptr<TreasureBoxController> ControllerOfBox(const std::shared_ptr<TreasureBoxData>& box) {
  return box ? GetOrNull(TreasureBoxManager::Instance().Ctrls, box->InstanceID) : nullptr;
}

bool HasRoomForBox() {
  DataManager& data = DataManager::Instance();
  return !data.IsInAllianceTown() && !data.Town->IsNftLand();
}

void AddBox(const Box& record) {
  DataManager& data = DataManager::Instance();
  auto make = [&](std::int64_t) { return std::make_shared<TreasureBoxData>(*record, record->FieldSlotRef()); };
  // Nothing is spawned unless a new entry was made.
  if (auto box = AddOrNull(data.TreasureBoxes, record->TreasureBoxRef(), make))
    TreasureBoxManager::Instance().Spawn(box);
}

void ReplaceBox(const Box& record) {
  DataManager& data = DataManager::Instance();
  // Counted before the removal empties the container.
  auto former = static_cast<double>(data.TreasureBoxes.size());
  Jobs::RemoveAllBoxs();
  if (former == 0) {
    AddBox(record);
  } else {
    // The wait grows with the number of boxes that have to vanish: two boxes make 2 * 1.2 = 2.4
    // seconds.
    TimerManager::Instance().RunAfter(former * kSecondsToVanish, [record] {
      // The player may have received another record during the wait. The pointers are compared, so
      // an outdated box does not appear.
      if (Me().TreasureBox == record) AddBox(record);
    });
  }
  // Starts at once, even if the box itself appears later.
  if (data.IsInMyTown()) Restart(nowBoxCt, Jobs::NowBoxRefreshTimer(record->ExpirationAt()));
}

void PickUpBox(const Box& record) {
  if (auto controller = ControllerOfBox(GetOrNull(DataManager::Instance().TreasureBoxes, record->TreasureBoxRef()))) {
    TipIconManager::Instance().Hide(TipIconType::TreasureBox);
    controller->OnPickUpTreasure();
  }
  // Stopped even if the box has no controller, since no box is left to expire.
  nowBoxCt.Stop();
}

// Returns whether the box can appear. Some boxes open only for an advert, which has to be ready.
bool CanAppear(const Box& record) {
  auto design = Designs().TreasureBox->Item(record->TreasureBoxRef());
  if (!design) return false;
  return design->Type() != Kivra::Blueprint::TreasureBoxType::AD ||
         (RewardAds::Find() && RewardAds::Find()->IsReadyTresureBoxAd());
}

}  // namespace

void Jobs::ApplyTreasureBox() {
  DataManager& data = DataManager::Instance();
  const Box& record = Me().TreasureBox;
  if (!record) {
    // Without a record no box can expire. The timer for the next box is stopped in the player's
    // own town only.
    nowBoxCt.Stop();
    if (data.IsInMyTown()) nextBoxCt.Stop();
    return;
  }
  // Comes before the check below, so the next box is still asked for if this one cannot appear.
  NextBoxRefreshTimerAgain(record->NextAt());
  if (CanAppear(record)) ApplyTreasureBoxPlace(record);
}

void Jobs::ApplyTreasureBoxPlace(const std::shared_ptr<Kivra::TreasureBoxNew>& treasureBox) {
  if (treasureBox->FieldSlotRef() < 0) return;
  // Both conditions must hold. A box opened 2 of 3 times is left until it expires; one opened 3 of
  // 3 times is not.
  bool isLeft = treasureBox->ExpirationAt() > Now() && treasureBox->OpenNumber() < treasureBox->MaxOpenNumber();
  bool canStand = isLeft && HasRoomForBox();
  canStand ? ReplaceBox(treasureBox) : PickUpBox(treasureBox);
}

void Jobs::RemoveAllBoxs() {
  // Takes the boxes out first, so the container is already empty while the controllers react. The
  // clear() makes that certain, because a container that was moved from need not be empty.
  auto boxes = std::move(DataManager::Instance().TreasureBoxes);
  DataManager::Instance().TreasureBoxes.clear();
  for (const auto& [id, box] : boxes) {
    if (auto controller = ControllerOfBox(box)) controller->OnPickUpTreasure();
  }
}

static void Apply(const Kivra::TreasureBoxNewChangeState& change) {
  DataManager& data = DataManager::Instance();
  auto box = GetOrNull(data.TreasureBoxes, change.TreasureBoxRef());
  // A change for a box that is not in the data is dropped, and the record and the timers stay as
  // they are.
  if (!box) return;
  box->SetState(change.State());
  // The record is kept in line with the box, because ApplyTreasureBox() decides from the record.
  if (const Box& record = Me().TreasureBox) {
    record->SetState(change.State());
    record->SetOpenNumber(change.OpenNumber());
    record->SetClaimedState(change.ClaimedState());
    record->SetDailyOpenCount(change.DailyOpenCount());
    record->SetNextAt(change.NextAt());
  }
  Jobs::NextBoxRefreshTimerAgain(change.NextAt());
  bool isOver = change.OpenNumber() >= change.MaxOpenNumber() || change.ExpirationAt() < Now();
  auto controller = ControllerOfBox(box);
  // Picked up when the openings are used up, such as 3 of 3, or the time has run out.
  if (isOver && controller) controller->OnPickUpTreasure();
}

engine::Routine Jobs::ApplyTreasureBoxChanges(std::vector<std::shared_ptr<Kivra::TreasureBoxNewChangeBase>> changes) {
  for (const auto& change : changes) {
    if (change->TreasureBoxNewChangeState()) Apply(*change->TreasureBoxNewChangeState());
  }
  co_return;
}

engine::Routine Jobs::NextBoxRefreshTimer(engine::DateTime nextAt) {
  // Asks again every minute until an answer ends this loop.
  for (;; co_yield engine::WaitForSeconds(60)) {
    // During a journey the connection may already belong to a town that has not been entered yet, and outside the
    // player's own town the answer would be ignored.
    while (nextAt >= Now() || SceneHelper::FindSceneTransition() || !DataManager::Instance().IsInMyTown()) {
      co_yield engine::WaitForSeconds(1);
    }
    // The loop has no exit of its own. It goes on until nextBoxCt is stopped or restarted, and
    // after each wait of a minute the conditions above are checked again.
    NetworkHelper::SendTreasureBoxInfoReq(Now());
  }
}

void Jobs::NextBoxRefreshTimerAgain(engine::DateTime nextAt) {
  // A time that has passed does not restart the timer, so a routine that is already asking goes on
  // undisturbed.
  if (nextAt > Now() && DataManager::Instance().IsInMyTown()) Restart(nextBoxCt, NextBoxRefreshTimer(nextAt));
}

engine::Routine Jobs::NowBoxRefreshTimer(engine::DateTime expirationAt) {
  while (expirationAt >= Now()) co_yield engine::WaitForSeconds(1);
  // Reached within about a second after the expiration, since the loop above compares the server
  // time once a second.
  RemoveAllBoxs();
  TipIconManager::Instance().Hide(TipIconType::TreasureBox);
}
