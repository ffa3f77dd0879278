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

// The rewards of a tier of fame: tickets, and a bonus in percent on crystals that the player buys.
struct FameRewards {
  explicit FameRewards(const Kivra::Blueprint::Fame& tier);

  static std::shared_ptr<engine::Texture> BonusPicture();

  // Shows each reward in a child of the list, in order, and hides the other children. Returns how many are shown.
  using ShowTicket = std::function<void(engine::SceneObject* child, const TItem& ticket)>;
  using ShowBonus = std::function<void(engine::SceneObject* child, std::int32_t percent)>;
  int ShowIn(engine::SceneObject& list, const ShowTicket& showTicket, const ShowBonus& showBonus) const;

  std::vector<TItem> tickets;
  std::int32_t bonusPercent = 0;
};

// Call this after closing a pop-up about fame. Goes back to the town, unless one of `screens` is open below.
void LeaveFameUnlessOver(std::initializer_list<std::string_view> screens);
