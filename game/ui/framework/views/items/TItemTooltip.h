#pragma once

#include "engine/scene/Component.h"
#include "game/data/player/TItemType.h"

#include <cstdint>
#include <string>

// Explains an item while a finger lies on it.
class TItemTooltip final : public engine::Component {
 public:
  // The kinds of stars, which are extra products of lucky work.
  enum class LuckSubItem : std::int32_t {
    NONE = 0,
    GOLD = 1,
    SILVER = 2,
    COPPER = 3,
    EMERALD = 4,
    SAPPHIRE = 5,
    GLASS = 6
  };

  // Whether the tooltip has a button that leads to where the item is made. It then stays open when the finger lets go.
  bool isShowShortCut = false;

  void SetItem(TItemType newItemType, std::int32_t newItemRef, LuckSubItem newLuckSubItem = LuckSubItem::NONE);
  // Adds a count such as "3/10" to the tooltip: how many the player has, and how many are needed.
  void SetCountAtTop(std::int64_t numerator, std::int32_t denominator);

  void ShowTooltip();
  void HideTooltip();

 private:
  void ShowMessage(const std::string& text);
  std::string GetLuckText() const;

  TItemType itemType = TItemType::None;
  std::int32_t itemRef = 0;
  LuckSubItem luckSubItem = LuckSubItem::NONE;
  bool _isShowingCountAtTop = false;
  std::int64_t _numerator = 0;
  std::int32_t _denominator = 0;
};
