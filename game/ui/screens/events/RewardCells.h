#pragma once

#include "game/ui/framework/views/items/TItem.h"

#include <functional>
#include <vector>

// What a pack or a step of an event brings, in the numbered cells "1", "2" ... of its row.
namespace RewardCells {

// Things first, then money.
std::vector<TItem> ListOf(const engine::thrift::Record& record);
// Cells that are not needed are hidden; what has no cell is not shown. Some come on top of what is offered.
void Fill(const engine::SceneObject& cells, const std::vector<TItem>& items,
          const std::function<bool(const TItem&)>& isBonus = {});

}  // namespace RewardCells
