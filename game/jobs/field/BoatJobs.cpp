/*
 * Keeps the town's own boats and passes their changes on to the boat screen and to the landing
 * place in the world. Each change is written to the boat's data first, and only then are the
 * screen and the landing place told, so that they can read the new values. Either of them may be
 * absent, in which case the data still changes. Apart from a newly added boat, changes to unknown
 * boats are ignored.
 */
#include "game/jobs/field/BoatJobs.h"

#include "game/data/DataManager.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/LessonBoat.h"
#include "game/foundation/ServerTime.h"
#include "game/ui/screens/orders/DragonBoatWidget.h"
#include "game/world/props/DeliveryPot.h"
#include "schema/wire/Boat.h"

void Jobs::SetBoatData(const std::vector<std::shared_ptr<Kivra::Boat>>& boatList) {
  // An empty list keeps the boats known so far and doesn't count as an update.
  if (boatList.empty()) return;
  // There is one boat for each reference, so a later record replaces an earlier one.
  for (const auto& boat : boatList) LessonBoat::Own()[boat->BoatRef()] = std::make_shared<BoatData>(*boat);
  DataManager::Instance().BoatUpdatedAt.Touch();
}

static std::shared_ptr<BoatData> KnownBoat(std::int32_t boatRef) {
  auto* boat = LessonBoat::Own().Find(boatRef);
  return boat ? *boat : nullptr;
}

// Returns the place where boats land. nullptr if the town has none, or while it shows a lesson's boat.
static DeliveryPot* FindBoatPot() { return LessonBoat::IsShown() ? nullptr : DeliveryPot::Find(); }

static void DockBoat(const Kivra::Boat& boat) {
  // Has to be asked before the boat is stored, as afterwards it would always be known. A known
  // reference means that the boat isn't newly built.
  bool isBuilt = !KnownBoat(boat.BoatRef());
  LessonBoat::Own()[boat.BoatRef()] = std::make_shared<BoatData>(boat);
  DragonBoatWidget* screen = DragonBoatWidget::FindWithOwnBoats();
  if (screen && isBuilt) {
    screen->BuildBoatComplete(boat.BoatRef());
  } else if (screen && !DataManager::Instance().IsInMyTown()) {
    screen->SetDragonBoatView(true, boat.BoatRef());  // at home, the code that has requested the boat shows it
  }
  // The landing place is told about new and known boats alike.
  if (DeliveryPot* pot = FindBoatPot()) pot->SetDragonAdded();
}

static void ChangeBoatBox(const Kivra::BoatChangeBoxState& change) {
  auto boat = KnownBoat(change.BoatRef());
  if (!boat) return;
  boat->UpdateBoatBoxItem(change);
  if (DragonBoatWidget* screen = DragonBoatWidget::FindWithOwnBoats()) screen->SetDragonBoatView(false);
}

static void ChangeBoatState(const Kivra::BoatChangeState& change) {
  auto boat = KnownBoat(change.BoatRef());
  if (!boat) return;
  boat->RewardAt = change.RewardAt();
  boat->RewardList = change.RewardList();
  boat->BoatState = change.BoatState();
  // Only a finished supply sends the boat off. Any other state ends here with the data updated.
  if (change.BoatState() != Kivra::BoatState::SupplyDone) return;
  // The change brings no time of departure, so the server's clock at this moment is taken.
  boat->DepartAt = ServerNow();
  if (DragonBoatWidget* screen = DragonBoatWidget::FindWithOwnBoats()) screen->MoveOutBoatForSend(change.BoatRef());
  if (DeliveryPot* pot = FindBoatPot()) pot->SetDragonLeave(change.BoatRef());
}

static void CallBoatBack(const Kivra::BoatChangeRewardAt& change) {
  auto boat = KnownBoat(change.BoatRef());
  if (!boat) return;
  // Marks that the new reward time comes from a shortened wait, before the screen shows that time.
  boat->CoolTimeSkipped = true;
  boat->RewardAt = change.RewardAt();
  if (DragonBoatWidget* screen = DragonBoatWidget::FindWithOwnBoats()) screen->UpdateRewardCoolTime(change.BoatRef());
  if (DeliveryPot* pot = FindBoatPot()) pot->SetDragonCall(change.BoatRef());
}

engine::Routine Jobs::ApplyTownBoatChange(Changes<Kivra::BoatChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& add = change->BoatChangeAdd()) {
      if (add->NewBoat()) DockBoat(*add->NewBoat());
    } else if (const auto& box = change->BoatChangeBoxState()) {
      ChangeBoatBox(*box);
    } else if (const auto& state = change->BoatChangeState()) {
      ChangeBoatState(*state);
    } else if (const auto& rewardAt = change->BoatChangeRewardAt()) {
      CallBoatBack(*rewardAt);
    }
  }
  // One touch after the loop covers the whole list, so whoever watches this time finds all changes
  // done.
  DataManager::Instance().BoatUpdatedAt.Touch();
  co_return;
}
