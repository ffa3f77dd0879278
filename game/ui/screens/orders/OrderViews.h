#pragma once

#include "game/services/quests/TimedOrder.h"

#include <cstdint>

namespace engine {
class SceneObject;
}

class TItemView;

// Functions that the screens of orders with a time limit share.
namespace OrderViews {

// A price in coins, or in crystals if `Coin` is 0.
struct Price {
  std::int32_t Coin = 0, Crystal = 0;

  bool IsAffordable() const;
  // `button` needs the children "Label", "Coin" and "Crystal".
  void ShowOn(engine::SceneObject* button) const;
};

// Returns the row with the price of the next extension or change of reward. The table's last row is for the last one
// that the player can buy.
template <class Table>
auto CostRow(const Table& table, std::int32_t remainCount) {
  std::int32_t last = 0;
  for (const auto& [id, row] : table.Records()) last = id > last ? id : last;
  return table.Item(last - remainCount + 1);
}

void ShowRewardItem(TItemView& view, const TimedOrder::Design& design);
// Shows the reward. The order is closed when the player takes it.
void ShowReward(const TimedOrder& order);
void ShowExpireMessage(const TimedOrder& order);

}  // namespace OrderViews
