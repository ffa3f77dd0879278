#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/draws/AwardSlot.h"

#include <cstdint>

class PrizeDetails;
class UIReuseGrid;

// Lists the prizes of a card bag with their chances, and shows details of the selected one. Its template is
// UI/DrawParts/PrizeList.
class PrizeList final : public engine::Component, public IAwardPreviewer {
 public:
  void Show(std::int32_t cardID);

  float GetDivisionPercent() const override { return _divisionPercent; }
  void UpdateSelect(AwardSlot& slot) override;

  engine::Ref<UIReuseGrid> slotGrid;
  engine::Ref<PrizeDetails> details;
  bool isPerview = false;  // whether the details show a prize's multiplier instead of its amount

 private:
  float _divisionPercent = 10000;
};
