#pragma once

#include "game/ui/framework/views/items/TItem.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class SceneObject;
class Texture;
}  // namespace engine

// What a tier of fame brings: tickets, and so many percent more crystals for whoever pays.
struct FameRewards {
  explicit FameRewards(const Kivra::Blueprint::Fame& tier);

  static std::shared_ptr<engine::Texture> BonusPicture();

  // Each child of the list gets one of them, in order; those that are left over are hidden. Returns how many are shown.
  using ShowTicket = std::function<void(engine::SceneObject* child, const TItem& ticket)>;
  using ShowBonus = std::function<void(engine::SceneObject* child, std::int32_t percent)>;
  int ShowIn(engine::SceneObject& list, const ShowTicket& showTicket, const ShowBonus& showBonus) const;

  std::vector<TItem> tickets;
  std::int32_t bonusPercent = 0;
};

// After a pop-up of the fame was closed: back into the town, unless it was opened from one of these screens.
void LeaveFameUnlessOver(std::initializer_list<std::string_view> screens);
