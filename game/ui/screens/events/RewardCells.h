#pragma once

#include "game/ui/framework/views/items/TItem.h"

#include <functional>
#include <vector>

// Shows the rewards of a pack or of an event's step in the numbered cells "1", "2" ... of its row.
namespace RewardCells {

// Returns the record's rewards: items first, then money.
std::vector<TItem> ListOf(const engine::thrift::Record& record);
// Hides cells that are not needed. Items beyond the last cell are not shown. `isBonus` tells which items are marked as
// a bonus.
void Fill(const engine::SceneObject& cells, const std::vector<TItem>& items,
          const std::function<bool(const TItem&)>& isBonus = {});

}  // namespace RewardCells
