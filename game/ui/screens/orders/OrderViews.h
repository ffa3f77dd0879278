#pragma once

#include "game/services/quests/TimedOrder.h"

#include <cstdint>

namespace engine {
class SceneObject;
}

class TItemView;

// What the screens of time orders and willow orders share.
namespace OrderViews {

// Coins, or crystals when it costs no coins.
struct Price {
  std::int32_t Coin = 0, Crystal = 0;

  bool IsAffordable() const;
  // On a button with the children "Label", "Coin" and "Crystal".
  void ShowOn(engine::SceneObject* button) const;
};

// Each extension and each switch costs more than the one before: the last row is for the last one that is left.
template <class Table>
auto CostRow(const Table& table, std::int32_t remainCount) {
  std::int32_t last = 0;
  for (const auto& [id, row] : table.Records()) last = id > last ? id : last;
  return table.Item(last - remainCount + 1);
}

void ShowRewardItem(TItemView& view, const TimedOrder::Design& design);
// Taking it closes the order.
void ShowReward(const TimedOrder& order);
void ShowExpireMessage(const TimedOrder& order);

}  // namespace OrderViews
