/*
 * Takes over a boat from its wire record and later applies the servers' changes to single boxes.
 */
#include "game/data/town/BoatData.h"

#include "game/foundation/containers/FindBy.h"
#include "schema/wire/Boat.h"

BoatData::BoatData(const Kivra::Boat& boat)
    : BoatState(boat.BoatState()),
      RewardAt(boat.RewardAt()),
      BoxList(boat.BoxList()),
      RewardList(boat.RewardList()),
      TradingTimeMinute(boat.RewardCoolTime()) {}

void BoatData::UpdateBoatBoxItem(const Kivra::BoatChangeBoxState& changeSet) {
  if (auto box = FindBy(BoxList, &Kivra::BoatBox::BoxNo, changeSet.BoxNo())) {
    box->SetBoxState(changeSet.BoxState());
    box->SetHelperId(changeSet.HelperId());
    box->SetHelpState(changeSet.HelpState());
  }
  // The stamp is touched even if no box has this number.
  BoxUpdatedAt.Touch();
}
