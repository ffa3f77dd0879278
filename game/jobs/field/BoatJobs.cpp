#include "game/jobs/field/BoatJobs.h"

#include "game/data/DataManager.h"
#include "game/data/town/BoatData.h"
#include "game/net/ServerTime.h"
#include "game/ui/screens/orders/DragonBoatWidget.h"
#include "game/world/props/DeliveryPot.h"
#include "schema/wire/Boat.h"

void Jobs::SetBoatData(const std::vector<std::shared_ptr<Kivra::Boat>>& boatList) {
  if (boatList.empty()) return;
  DataManager& data = DataManager::Instance();
  for (const auto& boat : boatList) data.Boats[boat->BoatRef()] = std::make_shared<BoatData>(*boat);
  data.BoatUpdatedAt.Touch();
}

static std::shared_ptr<BoatData> KnownBoat(std::int32_t boatRef) {
  auto* boat = DataManager::Instance().Boats.Find(boatRef);
  return boat ? *boat : nullptr;
}

static void DockBoat(const Kivra::Boat& boat) {
  DataManager& data = DataManager::Instance();
  data.Boats[boat.BoatRef()] = std::make_shared<BoatData>(boat);
  // At home, whoever has asked for it lets it sail in.
  DragonBoatWidget* screen = DragonBoatWidget::Find();
  if (screen && !data.IsInMyTown()) screen->SetDragonBoatView(true, boat.BoatRef());
  if (DeliveryPot* pot = DeliveryPot::Find()) pot->SetDragonAdded();
}

static void ChangeBoatBox(const Kivra::BoatChangeBoxState& change) {
  auto boat = KnownBoat(change.BoatRef());
  if (!boat) return;
  boat->UpdateBoatBoxItem(change);
  if (DragonBoatWidget* screen = DragonBoatWidget::Find()) screen->SetDragonBoatView(false);
}

static void ChangeBoatState(const Kivra::BoatChangeState& change) {
  auto boat = KnownBoat(change.BoatRef());
  if (!boat) return;
  boat->RewardAt = change.RewardAt();
  boat->RewardList = change.RewardList();
  boat->BoatState = change.BoatState();
  if (change.BoatState() != Kivra::BoatState::SupplyDone) return;
  boat->DepartAt = ServerNow();
  if (DragonBoatWidget* screen = DragonBoatWidget::Find()) screen->MoveOutBoatForSend(change.BoatRef());
  if (DeliveryPot* pot = DeliveryPot::Find()) pot->SetDragonLeave(change.BoatRef());
}

static void CallBoatBack(const Kivra::BoatChangeRewardAt& change) {
  auto boat = KnownBoat(change.BoatRef());
  if (!boat) return;
  boat->CoolTimeSkipped = true;
  boat->RewardAt = change.RewardAt();
  if (DragonBoatWidget* screen = DragonBoatWidget::Find()) screen->UpdateRewardCoolTime(change.BoatRef());
  if (DeliveryPot* pot = DeliveryPot::Find()) pot->SetDragonCall(change.BoatRef());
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
  DataManager::Instance().BoatUpdatedAt.Touch();
  co_return;
}
