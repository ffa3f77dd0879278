#include "game/data/town/BoatData.h"

#include "schema/wire/Boat.h"

#include <algorithm>

BoatData::BoatData(const Kivra::Boat& boat)
    : BoatState(boat.BoatState()),
      RewardAt(boat.RewardAt()),
      BoxList(boat.BoxList()),
      RewardList(boat.RewardList()),
      TradingTimeMinute(boat.RewardCoolTime()) {}

void BoatData::UpdateBoatBoxItem(const Kivra::BoatChangeBoxState& changeSet) {
  auto box = std::ranges::find_if(BoxList, [&](const auto& b) { return b->BoxNo() == changeSet.BoxNo(); });
  if (box != BoxList.end()) {
    (*box)->SetBoxState(changeSet.BoxState());
    (*box)->SetHelperId(changeSet.HelperId());
    (*box)->SetHelpState(changeSet.HelpState());
  }
  BoxUpdatedAt.Touch();
}
