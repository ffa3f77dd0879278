#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/views/items/TItemView.h"

#include <memory>
#include <vector>

namespace engine {
class Template;
}

// A row of items that the player gets or has.
class TItemGrid final : public engine::Component {
 public:
  std::shared_ptr<engine::Template> slotPrefab;  // the template of a slot, with a TItemView
  std::vector<TItem> items;

  void AddItem(TItemType type, std::int32_t itemRef, std::int32_t count) { items.push_back({type, itemRef, count}); }
  void AddItem(TItemType type, const Kivra::RewardItem& reward);
  // Shows all items. Adds slots if there are too few.
  void UpdateView();
};
